import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import type { TourMotion } from '@/components/home-tour/useTourMotion';
import { OnDark } from '@/constants/theme';
import { useColorScheme } from '@/hooks/useTheme';
import type { Rect } from '@/lib/home-tour/spotlight';

const HOLE_RADIUS = 20;
const DIM_COLOR = 'rgba(0,0,0,0.66)';

const radiusOf = ({ width, height }: Rect) => {
  'worklet';
  return Math.min(HOLE_RADIUS, width / 2, height / 2);
};

/** A frame of this width around the hole. */
const frame = (hole: Rect, width: number) => {
  'worklet';
  return {
    left: hole.x - width,
    top: hole.y - width,
    width: hole.width + 2 * width,
    height: hole.height + 2 * width,
    borderRadius: radiusOf(hole) + width,
  };
};

/**
 * Darkens everything but a hole with round corners. `reach` is wide enough to cover the window, wherever the hole is.
 */
export function Spotlight({
  hole,
  dim,
  ring,
  reach,
}: Pick<TourMotion, 'hole' | 'dim' | 'ring'> & { reach: number }) {
  const dark = useColorScheme() === 'dark';
  const fading = useAnimatedStyle(() => ({ opacity: dim.get() }));
  // The dark area is one wide border: between several pieces the page would shine through.
  const around = useAnimatedStyle(() => frame(hole.get(), reach));
  const pulsing = useAnimatedStyle(() => ({ ...frame(hole.get(), 1), opacity: ring.get() }));
  return (
    <View style={styles.window}>
      <Animated.View style={[StyleSheet.absoluteFill, fading]}>
        <Animated.View style={[styles.dim, { borderWidth: reach }, around]} />
      </Animated.View>
      <Animated.View
        style={[styles.ring, { borderColor: dark ? OnDark.lightAccent : OnDark.accent }, pulsing]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  window: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  dim: { position: 'absolute', borderColor: DIM_COLOR },
  ring: { position: 'absolute', borderWidth: 2 },
});
