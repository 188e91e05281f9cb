/*
 * Pins its children to the bottom of the parent, centred at the camera's width.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { CAMERA_WIDTH } from '@/constants/camera-layout';

/** Holds controls at the bottom edge, above the system's navigation bar. */
export function BottomBar({ gap = 24, ...props }: ViewProps & { gap?: number }) {
  const { bottom } = useSafeAreaInsets();
  // An inset of 34 with the default gap gives 58. A `style` from the caller is replaced, because
  // this one follows the spread.
  return <View {...props} style={[styles.bar, { bottom: bottom + gap }]} />;
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    alignSelf: 'center',
    width: CAMERA_WIDTH,
    paddingHorizontal: 24,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
});
