import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import { Radius } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';

/** The home screen has scrolled to the card after this time. */
const DELAY_MS = 450;
const FADE_MS = 350;
const PULSES = 6;

/** An outline that pulses a few times around the card it is in. */
export function FocusRing() {
  const { tint } = useColors();
  const level = useSharedValue(0);
  useEffect(() => {
    // The pulse shows people where to look, so it also plays when the system asks for reduced motion.
    const reduceMotion = ReduceMotion.Never;
    const timer = setTimeout(() => {
      haptic('medium');
      const fade = withTiming(1, { duration: FADE_MS, reduceMotion });
      level.set(withRepeat(fade, 2 * PULSES, true, undefined, reduceMotion));
    }, DELAY_MS);
    return () => {
      clearTimeout(timer);
      cancelAnimation(level);
    };
  }, [level]);
  const style = useAnimatedStyle(() => ({ opacity: level.get() }));
  return <Animated.View testID="focus-ring" style={[styles.ring, { borderColor: tint }, style]} />;
}

const styles = StyleSheet.create({
  ring: {
    ...StyleSheet.absoluteFill,
    borderRadius: Radius.card,
    borderWidth: 2,
    pointerEvents: 'none',
  },
});
