import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CameraColors, OVER_PICTURE } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';

interface Props {
  title: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A part of the meal choice below its title. */
export function Section({ title, style, children }: Props) {
  return (
    <View style={[styles.section, style]}>
      <AppText size="caption" weight="semiBold" style={styles.title}>
        {title}
      </AppText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8 },
  title: { ...OVER_PICTURE, letterSpacing: 1.5, textTransform: 'uppercase', color: CameraColors.lightAccent },
});
