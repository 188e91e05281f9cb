/*
 * Draws two stacked arrows that bob up and down at the right edge, or stand still if the user has
 * asked the system for reduced motion.
 */
import { StyleSheet } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';

import { ACCENT } from '@/components/onboarding/kit';
import { fade } from '@/constants/theme';

/**
 * Both the first frame and the plain style, so the arrows start without a jump and remain visible
 * at 0.45 when nothing moves.
 */
const REST = { opacity: 0.45, transform: [{ translateY: 0 }] };
/**
 * Played back and forth at 750 ms each way: 9 down and brighter, then back, in 1.5 seconds.
 */
const bob = { from: REST, to: { opacity: 0.95, transform: [{ translateY: 9 }] } };

/** Two arrows that hint at more text below. Touches pass through them. */
export function ScrollHint() {
  const still = useReducedMotion();
  return (
    <Animated.View
      style={[
        styles.pill,
        !still && {
          animationName: bob,
          animationDuration: 750,
          animationTimingFunction: 'ease-in-out',
          animationDirection: 'alternate',
          animationIterationCount: 'infinite',
        },
      ]}
    >
      <Svg
        width={20}
        height={26}
        fill="none"
        stroke={ACCENT}
        strokeWidth={2.2}
        strokeLinecap="round"
        aria-hidden
      >
        <Path d="M4 6L10 12L16 6" />
        <Path d="M4 14L10 20L16 14" opacity={0.5} />
      </Svg>
    </Animated.View>
  );
}

/**
 * Placed absolutely, so the hint lies over the text and takes no room in the layout.
 */
const styles = StyleSheet.create({
  pill: {
    ...REST,
    position: 'absolute',
    right: 12,
    top: '42%',
    padding: 6,
    borderRadius: 16,
    backgroundColor: fade(ACCENT, 0.12),
    pointerEvents: 'none',
  },
});
