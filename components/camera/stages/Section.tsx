import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CameraColors, OVER_PICTURE } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';

interface Props {
  title: string;
  /** Controls at the end of the title's line. */
  right?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A titled section of the view where the user chooses the meal type. */
export function Section({ title, right, style, children }: Props) {
  return (
    <View style={[styles.section, style]}>
      <View style={styles.line}>
        <AppText size="caption" weight="semiBold" style={styles.title}>
          {title}
        </AppText>
        {right}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...OVER_PICTURE, letterSpacing: 1.5, textTransform: 'uppercase', color: CameraColors.lightAccent },
});
