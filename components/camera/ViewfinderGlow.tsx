import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

import { CameraColors, VIEWFINDER_RADIUS } from '@/components/camera/look';
import { fade } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const pulse = {
  animationName: { from: { opacity: 0.2 }, to: { opacity: 1 } },
  animationDuration: 1200,
  animationTimingFunction: cubicBezier(0.42, 0, 0.58, 1),
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const;

/** The pulsing edge of the viewfinder, which it fills. */
export function ViewfinderGlow() {
  const still = useReduceMotion();
  return (
    <Animated.View aria-hidden style={[styles.glow, !still && pulse]}>
      <View style={styles.border} />
      <View style={[styles.flat, { top: -1 }]} />
      <View style={[styles.flat, { bottom: -1 }]} />
      <View style={[styles.upright, { left: -1 }]} />
      <View style={[styles.upright, { right: -1 }]} />
    </Animated.View>
  );
}

const tick = {
  position: 'absolute',
  borderRadius: 1,
  backgroundColor: fade(CameraColors.accent, 0.45),
} as const;

const styles = StyleSheet.create({
  glow: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  border: {
    ...StyleSheet.absoluteFill,
    borderRadius: VIEWFINDER_RADIUS,
    borderWidth: 2.5,
    borderColor: CameraColors.accent,
    boxShadow: `0 0 16px ${fade(CameraColors.accent, 0.9)}`,
  },
  flat: { ...tick, left: '50%', marginLeft: -12, width: 24, height: 2 },
  upright: { ...tick, top: '50%', marginTop: -12, width: 2, height: 24 },
});
