/*
 * Shows a small wave of four bars, each stretched and brightened by its own endless keyframes. The
 * keyframes are computed once at module load, and the component just attaches them. With reduced
 * motion the bars stand still at full height and opacity.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

import { CameraColors } from '@/components/camera/look';
import { useReduceMotion } from '@/hooks/useReduceMotion';

const low = { opacity: 0.35, transform: [{ scaleY: 0.15 }] };
const high = { opacity: 1, transform: [{ scaleY: 0.88 }] };

const BARS = [
  { color: CameraColors.accent, delay: 0, half: 420 },
  { color: CameraColors.violet, delay: 90, half: 500 },
  { color: '#c084fc', delay: 180, half: 460 },
  { color: CameraColors.accent, delay: 60, half: 530 },
].map(({ color, delay, half }) => {
  // The second bar waits 90 ms, rises for 500 and falls for 500, so its cycle is 1090 ms. It stays
  // low until 8.3% and peaks at 54.1%.
  const cycle = delay + 2 * half;
  const share = (ms: number) => `${(100 * ms) / cycle}%` as const;
  return {
    color,
    // Every cycle includes the delay, so that the bars drift apart.
    bounce: {
      animationName: { from: low, [share(delay)]: low, [share(delay + half)]: high, to: low },
      animationDuration: cycle,
      animationTimingFunction: cubicBezier(0.42, 0, 0.58, 1),
      animationIterationCount: 'infinite',
    } as const,
  };
});

/** Four bouncing bars that show that the AI is working. */
export function ThinkingWave() {
  const still = useReduceMotion();
  return (
    <View aria-hidden style={styles.wave}>
      {BARS.map(({ color, bounce }, index) => (
        <Animated.View key={index} style={[styles.bar, { backgroundColor: color }, !still && bounce]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  wave: { width: 20, height: 16, flexDirection: 'row', alignItems: 'center', gap: 2 },
  bar: { width: 3, height: 14, borderRadius: 2 },
});
