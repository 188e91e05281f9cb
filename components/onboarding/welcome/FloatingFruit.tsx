/*
 * Scatters fruit drawings over fixed places on the screen, one for each place, and lets them drift
 * up and down at their own pace. The kinds, durations and phases are drawn once per mount and kept
 * in state, while the positions follow the window size on each render. With reduced motion the
 * same fruit is shown without drifting.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { FRUIT_KINDS, FruitIcon } from '@/components/onboarding/welcome/FruitIcon';

/** Upper left corners of the fruit, as shares of the screen's width and height. */
// prettier-ignore
const PLACES: readonly (readonly [left: number, top: number])[] = [
  [0.04, 0.04], [0.36, 0.02], [0.66, 0.05], [0.88, 0.03],
  [0.18, 0.11], [0.5, 0.1], [0.78, 0.14],
  [0.06, 0.2], [0.3, 0.2], [0.58, 0.22], [0.86, 0.22],
  [0.14, 0.3], [0.42, 0.32], [0.72, 0.32],
  [0.02, 0.42], [0.26, 0.44], [0.54, 0.44], [0.82, 0.42],
  [0.12, 0.55], [0.4, 0.56], [0.68, 0.56], [0.92, 0.55],
  [0.04, 0.68], [0.3, 0.68], [0.58, 0.7], [0.84, 0.68],
  [0.16, 0.8], [0.46, 0.82], [0.74, 0.8],
  [0.06, 0.92],
];

/**
 * Opacity peaks halfway, at -9, so a fruit brightens once on the way up and once on the way down.
 * Both ends use 0.7, the same as the resting style.
 */
const float = {
  '0%': { opacity: 0.7, transform: [{ translateY: 0 }] },
  '50%': { opacity: 1, transform: [{ translateY: -9 }] },
  '100%': { opacity: 0.7, transform: [{ translateY: -18 }] },
};

/** Chooses the fruit at random, so that the page looks different each time. */
const pickFruit = () =>
  PLACES.map(([left, top], slot) => ({
    type: FRUIT_KINDS[Math.floor(Math.random() * FRUIT_KINDS.length)],
    left,
    top,
    size: 48 + 8 * (slot % 3),
    /** Duration of the way up or down, in ms */
    duration: 2400 + 1600 * Math.random(),
    phase: Math.random(),
  }));

/** Fruit and vegetables that float behind a page. */
export function FloatingFruit() {
  const { width, height } = useWindowDimensions();
  const still = useReducedMotion();
  // The function is passed and not called, so React runs it for the first render only. Calling it
  // in the render and using its result directly would swap the fruit and its timing each time.
  const [fruit] = useState(pickFruit);
  // The list keeps its order and length, so the index is a stable key. The negative delay spreads
  // the fruit out: a phase of 0.5 with a duration of 3000 starts 1500 ms into the movement.
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      {fruit.map(({ type, left, top, size, duration, phase }, slot) => (
        <Animated.View
          key={slot}
          style={[
            styles.fruit,
            { left: left * width, top: top * height },
            !still && {
              animationName: float,
              animationDuration: duration,
              animationDelay: -phase * duration,
              animationTimingFunction: 'ease-in-out',
              animationDirection: 'alternate',
              animationIterationCount: 'infinite',
            },
          ]}
        >
          <FruitIcon type={type} size={size} />
        </Animated.View>
      ))}
    </View>
  );
}

/**
 * The two opacities multiply: a resting fruit shows at 0.7 × 0.3 = 0.21, and a floating one
 * reaches 0.3 at most.
 */
const styles = StyleSheet.create({
  layer: { overflow: 'hidden', pointerEvents: 'none', opacity: 0.3 },
  fruit: { position: 'absolute', opacity: 0.7 },
});
