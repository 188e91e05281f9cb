/*
 * Draws the figure's bar and text inside animated wrappers driven by three shared values: `glow`
 * for bar and halo, `strength` for the text's opacity, `scale` for its size. One effect starts
 * glow and opacity when the rounded value changes, another starts the growth of a result. With
 * reduced motion neither effect starts an animation.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { FigureBar, type FigureProps, FigureText } from '@/components/home/deficit/Figure';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { round } from '@/lib/utils/round';

const easing = Easing.out(Easing.cubic);

/** The number with its bar, which glows when the number changes. The equation's result also grows for a moment. */
export function LivingFigure(props: FigureProps) {
  const { value, tone, result } = props;
  const still = useReduceMotion();
  const glow = useSharedValue(0);
  const strength = useSharedValue(1);
  const scale = useSharedValue(1);

  // Holds the last rounded value. It starts with the first one, so nothing glows on mount, nor
  // when a change disappears in rounding.
  const shown = useRef(round(value));
  useEffect(() => {
    if (shown.current === round(value)) return;
    // Stored before the check for reduced motion, so that turning motion back on does not replay
    // an old change.
    shown.current = round(value);
    if (still) return;
    // The step of 0 ms jumps to the peak, and the second one fades from there.
    glow.set(withSequence(withTiming(1, { duration: 0 }), withTiming(0, { duration: 800, easing })));
    strength.set(withSequence(withTiming(0.4, { duration: 0 }), withTiming(1, { duration: 600, easing })));
  }, [value, still, glow, strength]);

  useEffect(() => {
    if (!result || still) return;
    scale.set(withSequence(withTiming(1.06, { duration: 180 }), withTiming(1, { duration: 180 })));
  }, [value, result, still, scale]);

  // At the peak, with `glow` at 1, the bar is 1.6 times as wide and twice as high. At 0 it has its
  // normal size.
  const bar = useAnimatedStyle(() => ({
    transform: [{ scaleX: 1 + 0.6 * glow.get() }, { scaleY: 1 + glow.get() }],
  }));
  const halo = useAnimatedStyle(() => ({ opacity: glow.get() }));
  const number = useAnimatedStyle(() => ({
    opacity: strength.get(),
    transform: [{ scale: scale.get() }],
  }));
  return (
    <>
      <Animated.View style={bar}>
        <Animated.View style={[styles.halo, { boxShadow: `0 0 10px ${tone.shape}` }, halo]} />
        <FigureBar {...props} />
      </Animated.View>
      <Animated.View style={[styles.number, number]}>
        <FigureText {...props} />
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  halo: { ...StyleSheet.absoluteFill, borderRadius: 1.5 },
  number: { maxWidth: '100%' },
});
