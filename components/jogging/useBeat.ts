import { useEffect } from 'react';
import {
  ReduceMotion,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useReduceMotion } from '@/hooks/useReduceMotion';

interface Beat {
  outMs: number;
  backMs: number;
  /** Time for the return to 0 when `active` ends */
  restMs?: number;
}

const { Never } = ReduceMotion;

/** A value that swings between 0 and 1 while `active`. The animation stays in time even when the app is busy. */
export function useBeat(active: boolean, { outMs, backMs, restMs = 200 }: Beat): SharedValue<number> {
  const moves = !useReduceMotion() && active;
  const value = useSharedValue(0);
  useEffect(() => {
    if (!moves) return;
    const swing = withSequence(
      Never,
      withTiming(1, { duration: outMs, reduceMotion: Never }),
      withTiming(0, { duration: backMs, reduceMotion: Never }),
    );
    value.set(withRepeat(swing, -1, false, undefined, Never));
    return () => value.set(withTiming(0, { duration: restMs, reduceMotion: Never }));
  }, [moves, outMs, backMs, restMs, value]);
  return value;
}
