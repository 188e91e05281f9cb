/*
 * Draws the particles that `makeParticles` creates and moves them with one shared clock. Each
 * animated style passes the clock's value to `frameAt`, so the motion needs no React render per
 * frame.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { frameAt, makeParticles, type Particle } from '@/components/overlays/welcome/particles';

/** The clock runs longer than the celebration can last. */
const CLOCK_MS = 20_000;

/** The moving petals, confetti and fireworks. They take no touches and are hidden from screen readers. */
export function Particles() {
  const { width, height } = useWindowDimensions();
  // The initializer runs at the first render only. A later change of the window's size does not
  // create new particles.
  const [particles] = useState(() => makeParticles(width, height, Math.random));
  const clock = useSharedValue(0);
  useEffect(() => {
    // Linear easing over an equal duration makes the value the elapsed time in ms: after 5 s it is
    // 5000.
    clock.set(withTiming(CLOCK_MS, { duration: CLOCK_MS, easing: Easing.linear }));
  }, [clock]);
  return (
    <View aria-hidden testID="particles" style={[StyleSheet.absoluteFill, styles.layer]}>
      {particles.map((particle, index) => (
        <Flying key={index} particle={particle} clock={clock} />
      ))}
    </View>
  );
}

function Flying({ particle, clock }: { particle: Particle; clock: SharedValue<number> }) {
  const place = useAnimatedStyle(() => {
    const { x, y, opacity, scale, rotate } = frameAt(particle, clock.get());
    // Moving comes before turning and scaling, so that neither of these bends or shortens the
    // path.
    return {
      opacity,
      transform: [{ translateX: x }, { translateY: y }, { rotate: `${rotate}deg` }, { scale }],
    };
  });
  return <Animated.View style={[styles.particle, shapeOf(particle), place]} />;
}

function shapeOf({ kind, size, color }: Particle): ViewStyle {
  const box = { width: size, height: size, backgroundColor: color };
  if (kind === 'firework') return { ...box, borderRadius: size / 2 };
  if (kind === 'confetti') return { ...box, height: 0.6 * size, borderRadius: 1.5 };
  // Three round corners and one nearly sharp one give the petal its tip.
  return { ...box, borderRadius: size, borderBottomRightRadius: 0.2 * size };
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'none', overflow: 'hidden' },
  particle: { position: 'absolute', left: 0, top: 0 },
});
