/*
 * Draws three dots that rise and brighten one after the other in an endless wave. Each dot has its
 * own keyframes over the same cycle.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { Space } from '@/constants/theme';
import { useFocused } from '@/hooks/useFocused';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useColors } from '@/hooks/useTheme';

const CYCLE_MS = 960;
/** The delay between two dots, in percent of the cycle. */
const STEP = 100 / 6;
const LOW = { opacity: 0.3, transform: [{ translateY: 0 }] };
const HIGH = { opacity: 1, transform: [{ translateY: -4 }] };

/**
 * A step is a sixth of the cycle, or 160 ms. The first dot peaks at about 33% and is down at 67%;
 * the third starts at 33%, peaks at 67% and lands at the end.
 */
const WAVE = [0, 1, 2].map((dot) => ({
  '0%': LOW,
  [`${dot * STEP}%`]: LOW,
  [`${(dot + 2) * STEP}%`]: HIGH,
  [`${(dot + 4) * STEP}%`]: LOW,
  '100%': LOW,
}));

/** Three moving dots for something that is loading. */
export function LoadingDots() {
  const { tint } = useColors();
  const still = useReduceMotion();
  // Without the animation the dots stay visible, at the resting opacity from the styles.
  const moves = useFocused() && !still;
  return (
    <View aria-hidden style={styles.row}>
      {WAVE.map((wave, dot) => (
        <Animated.View
          key={dot}
          style={[
            styles.dot,
            { backgroundColor: tint },
            moves && {
              animationName: wave,
              animationDuration: CYCLE_MS,
              animationIterationCount: 'infinite',
              animationTimingFunction: 'ease-in-out',
            },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Space.xs },
  dot: { width: 6, height: 6, borderRadius: 3, opacity: 0.3 },
});
