/*
 * Draws the viewfinder's glowing border with a short tick in the middle of each side. All of it
 * sits in one animated layer, so border and ticks pulse together.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

import { CameraColors, VIEWFINDER_RADIUS } from '@/components/camera/look';
import { fade } from '@/constants/theme';
import { useUncovered } from '@/hooks/useLayer';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const pulse = {
  animationName: { from: { opacity: 0.2 }, to: { opacity: 1 } },
  animationDuration: 1200,
  animationTimingFunction: cubicBezier(0.42, 0, 0.58, 1),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

/** The pulsing edge of the viewfinder. */
export function ViewfinderGlow({ color = CameraColors.accent }: { color?: string }) {
  const still = useReduceMotion();
  // The pulse runs only while this is true and motion is allowed. Otherwise the glow stays at full
  // opacity.
  const uncovered = useUncovered();
  const tick = { backgroundColor: fade(color, 0.45) };
  return (
    <Animated.View aria-hidden style={[styles.glow, uncovered && !still && pulse]}>
      <View style={[styles.border, { borderColor: color, boxShadow: `0 0 16px ${fade(color, 0.9)}` }]} />
      <View style={[styles.flat, tick, { top: -1 }]} />
      <View style={[styles.flat, tick, { bottom: -1 }]} />
      <View style={[styles.upright, tick, { left: -1 }]} />
      <View style={[styles.upright, tick, { right: -1 }]} />
    </Animated.View>
  );
}

/**
 * Each tick is 24 points long, and the margin of -12 centers it on its side. Being 2 points thick
 * and offset by -1, it straddles the outer edge of the border.
 */
const styles = StyleSheet.create({
  glow: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  border: {
    ...StyleSheet.absoluteFill,
    borderRadius: VIEWFINDER_RADIUS,
    borderWidth: 2.5,
  },
  flat: { position: 'absolute', borderRadius: 1, left: '50%', marginLeft: -12, width: 24, height: 2 },
  upright: { position: 'absolute', borderRadius: 1, top: '50%', marginTop: -12, width: 2, height: 24 },
});
