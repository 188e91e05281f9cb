/*
 * Fills its parent with three layers that ignore touches: a diagonal gradient at the bottom, small
 * rising circles above it and three large glows on top. Sizes and positions are shares of the
 * window, so they are worked out again when the window changes. With reduced motion the circles
 * are left out and the glows keep their resting look. The movement is described as keyframe
 * styles, so no state or effect is needed to drive it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { WIZARD_PARTICLES } from '@/constants/onboarding/particles';

/** Opacity and size of a glow at rest and at its strongest. */
const breath = (opacity: [number, number], scale: [number, number]) => ({
  from: { opacity: opacity[0], transform: [{ scale: scale[0] }] },
  to: { opacity: opacity[1], transform: [{ scale: scale[1] }] },
});
const VIOLET = breath([0.06, 0.18], [1, 1.15]);
/**
 * The scale runs downwards here: this glow shrinks from 1.1 to 0.95 while it brightens, whereas
 * the other two grow.
 */
const BLUE = breath([0.04, 0.12], [1.1, 0.95]);
const GREEN = breath([0.05, 0.13], [0.9, 1.08]);

/** The background of the welcome page: a night sky with soft glows, and faint circles that rise. */
export function Backdrop() {
  const { width, height } = useWindowDimensions();
  const still = useReducedMotion();
  // The first keyframe is also applied as a plain style, so a glow that does not move still has
  // its faint opacity and size. Because the direction alternates, 4200 ms is one way only and a
  // full breath takes 8.4 seconds.
  const glow = (keyframes: ReturnType<typeof breath>, color: string, diameter: number) => [
    styles.glow,
    keyframes.from,
    { width: diameter, height: diameter, borderRadius: diameter / 2, backgroundColor: color },
    !still && {
      animationName: keyframes,
      animationDuration: 4200,
      animationTimingFunction: 'ease-in-out' as const,
      animationDirection: 'alternate' as const,
      animationIterationCount: 'infinite' as const,
    },
  ];
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      <LinearGradient
        colors={['#110828', '#0b1a3a', '#06130e']}
        locations={[0, 0.55, 1]}
        start={{ x: 0.3, y: 0 }}
        end={{ x: 0.7, y: 1 }}
        style={StyleSheet.absoluteFill}
      />
      {!still &&
        WIZARD_PARTICLES.map(({ x, size, opacity, duration, phase }) => {
          // Both ends lie outside the layer, which hides the jump when a round starts again. With
          // a height of 800 and a size of 10, a circle goes from 810, below the bottom edge, to
          // -30, above the top edge.
          const rise = {
            from: { transform: [{ translateY: height + size }] },
            to: { transform: [{ translateY: -(size + 20) }] },
          };
          // The phase doubles as the key, so no two particles may share one. The share x marks the
          // centre of a circle: 0.5 of a width of 400 with a size of 20 gives a left edge of 190.
          return (
            <Animated.View
              key={phase}
              style={[
                styles.particle,
                { left: x * width - size / 2, width: size, height: size, borderRadius: size / 2, opacity },
                {
                  animationName: rise,
                  animationDuration: duration,
                  // The negative delay starts the circle in the middle of its way.
                  animationDelay: -phase * duration,
                  animationTimingFunction: 'linear',
                  animationIterationCount: 'infinite',
                },
              ]}
            />
          );
        })}
      <Animated.View
        style={[glow(VIOLET, '#7c3aed', 0.9 * width), { top: -0.3 * width, left: -0.15 * width }]}
      />
      <Animated.View
        style={[glow(BLUE, '#0ea5e9', 0.7 * width), { top: 0.18 * height, right: -0.25 * width }]}
      />
      <Animated.View
        style={[glow(GREEN, '#10b981', 0.55 * width), { bottom: 0.1 * height, left: 0.1 * width }]}
      />
    </View>
  );
}

/**
 * Two glows hang over the sides of the layer and the circles start and end outside it, so the
 * overflow has to be cut off.
 */
const styles = StyleSheet.create({
  layer: { overflow: 'hidden', pointerEvents: 'none' },
  glow: { position: 'absolute' },
  particle: { position: 'absolute', top: 0, backgroundColor: 'rgba(255,255,255,0.06)' },
});
