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
  /** To come to rest. */
  restMs?: number;
}

const { Never } = ReduceMotion;

/** Swings between 0 and 1 while it is active. It runs by itself, however busy the app is. */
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
