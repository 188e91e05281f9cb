/*
 * Stacks a grabber, an optional heading and the children on a themed surface. It keeps no state
 * and the grabber is a plain view that handles no touches. The caller's `style` is applied last,
 * so it can override the padding or the background.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Radius, Space } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /**
   * An empty string counts as no title: neither the heading nor its bottom margin is rendered.
   */
  title?: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The usual surface of a small bottom sheet: rounded top, grabber, centred title. */
export function SheetBody({ title, children, style }: Props) {
  const colors = useColors();
  return (
    <View style={[styles.body, { backgroundColor: colors.background }, style]}>
      <View style={[styles.grabber, { backgroundColor: colors.border }]} />
      {title ? (
        <AppText role="heading" size="title" style={styles.title}>
          {title}
        </AppText>
      ) : null}
      {children}
    </View>
  );
}

/**
 * React Native views don't shrink by default, so `flexShrink` lets a tall body give way to a
 * parent of limited height.
 */
const styles = StyleSheet.create({
  body: {
    flexShrink: 1,
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    paddingHorizontal: 20,
    paddingTop: 10,
    paddingBottom: Space.l,
  },
  grabber: { alignSelf: 'center', width: 40, height: 4, borderRadius: 2, marginBottom: 14 },
  title: { textAlign: 'center', marginBottom: 14 },
});
