import { Easing, ReduceMotion, type WithTimingConfig } from 'react-native-reanimated';

export const EASE_OUT = Easing.bezier(0.22, 1, 0.36, 1);
export const EASE_IN = Easing.bezier(0.4, 0, 1, 1);

/**
 * The tour follows the system's "reduce motion" setting itself, even when it changes. The animation library would use
 * the setting from the app's start, and would skip the short movements that the tour keeps.
 */
export const { Never } = ReduceMotion;

export const over = (duration: number, easing: WithTimingConfig['easing'] = Easing.inOut(Easing.quad)) => ({
  duration,
  easing,
  reduceMotion: Never,
});
