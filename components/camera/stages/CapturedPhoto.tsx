/*
 * Draws the photo at the place where it was taken and moves it to its compact place with a
 * transform alone. The layout box keeps the size of the frame, so the image is scaled and not laid
 * out again during the move.
 */
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import Animated, { cubicBezier, useReducedMotion } from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import type { Square } from '@/constants/camera-layout';
import { fade } from '@/constants/theme';

interface Props {
  uri: string;
  /** Where the photo was taken. */
  frame: Square;
  /** Where it moves to make room for what is told about it; without one it stays. */
  compact?: Square;
}

/** The photo that is being analysed. */
export function CapturedPhoto({ uri, frame, compact = frame }: Props) {
  const still = useReducedMotion();
  // Scaling keeps the centre in place, so the shift is measured between centres, not corners. From
  // x 31, size 328 to x 135, size 120 both centres are at 195: no sideways shift, and a scale of
  // about 0.37.
  const centre = (square: Square) => ({ x: square.x + square.size / 2, y: square.y + square.size / 2 });
  const [from, to] = [centre(frame), centre(compact)];
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.frame,
        { left: frame.x, top: frame.y, width: frame.size, height: frame.size },
        {
          transform: [
            { translateX: to.x - from.x },
            { translateY: to.y - from.y },
            { scale: compact.size / frame.size },
          ],
          transitionProperty: 'transform',
          transitionDuration: still ? 0 : 420,
          transitionTimingFunction: easeOut,
        },
      ]}
    >
      <Image source={{ uri }} contentFit="cover" style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const easeOut = cubicBezier(0.215, 0.61, 0.355, 1);

const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    borderRadius: 18,
    borderWidth: 2.5,
    borderColor: CameraColors.accent,
    backgroundColor: '#000000',
    boxShadow: `0 0 16px ${fade(CameraColors.accent, 0.6)}`,
    overflow: 'hidden',
  },
});
