import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { CAMERA_WIDTH } from '@/constants/camera-layout';

interface Props {
  /** The column's distances from the top and the bottom of the screen. Without a `top` its content is centred. */
  top?: number;
  bottom?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Holds the texts and controls of a stage. The column is as wide as a phone in any window. */
export function StageColumn({ top, bottom = 0, style, children }: Props) {
  return (
    <View style={[styles.place, top === undefined ? styles.middle : { top, bottom }]}>
      <View style={[styles.column, top !== undefined && styles.whole, style]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  // The padding leaves room for the close button.
  middle: { justifyContent: 'center', paddingVertical: 60 },
  column: {
    width: CAMERA_WIDTH,
    flexShrink: 1,
    minHeight: 0,
    alignItems: 'center',
    paddingHorizontal: 20,
    gap: 12,
  },
  whole: { flex: 1 },
});
