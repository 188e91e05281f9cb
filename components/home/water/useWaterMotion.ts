import { useEffect, useRef } from 'react';
import {
  Easing,
  ReduceMotion,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { CALM, surfaceOf, WAVE_SPEED } from '@/components/home/water/cup-motion';
import { useDecorativeFrame } from '@/components/ui/useDecorativeFrame';
import type { HydrationStatus } from '@/lib/water/hydration';

/** Position of the hidden drop, above the cup. */
const NO_DROP = -100;
const SURGE = 3.6;
/** Smaller changes of the level are invisible and ignored. */
const SAME = 0.0005;

// With reduced motion the cup keeps some short movements. The library would skip them, so the cup checks the setting
// itself.
const { Never } = ReduceMotion;
const over = (duration: number, easing = Easing.inOut(Easing.quad)) => ({
  duration,
  easing,
  reduceMotion: Never,
});

interface Props {
  status: HydrationStatus | null;
  inFront: boolean;
  still: boolean;
}

/** The animated values of the water. Its level follows the day's amount, and its waves stop while nobody sees them. */
export function useWaterMotion({ status, inFront, still }: Props) {
  const level = useSharedValue(still && status ? status.fill : 0);
  /** Phase of the waves, in radians */
  const phase = useSharedValue(0);
  const amplitude = useSharedValue(CALM);
  const dropY = useSharedValue(NO_DROP);
  const rippleR = useSharedValue(0);
  const rippleOpacity = useSharedValue(0);
  const spark = useSharedValue(0);

  useDecorativeFrame(
    (ms) => {
      'worklet';
      phase.set(phase.get() + (ms / 1000) * WAVE_SPEED);
    },
    inFront && !still && status !== null,
  );

  const last = useRef<{ fill: number; goalReached: boolean } | null>(null);
  const { fill, goalReached } = status ?? {};
  useEffect(() => {
    if (fill === undefined || goalReached === undefined) return;
    const before = last.current;
    last.current = { fill, goalReached };

    if (!before) {
      level.set(still ? fill : withTiming(fill, over(600, Easing.out(Easing.cubic))));
      return;
    }
    if (Math.abs(fill - before.fill) > SAME) {
      if (still) {
        level.set(withTiming(fill, over(250)));
      } else {
        level.set(withSpring(fill, { damping: 14, stiffness: 90, mass: 1, reduceMotion: Never }));
        amplitude.set(
          withSequence(
            Never,
            withTiming(SURGE, over(160)),
            withTiming(CALM, over(1200, Easing.out(Easing.quad))),
          ),
        );
        if (fill > before.fill) drip();
      }
    }
    if (!before.goalReached && goalReached && !still) {
      spark.set(0);
      spark.set(withDelay(250, withTiming(1, over(950, Easing.out(Easing.quad))), Never));
    }

    /** Lets a drop fall onto the new surface, where a ring spreads from it. */
    function drip() {
      const ring = over(520, Easing.out(Easing.quad));
      const fading = over(520);
      dropY.set(-8);
      dropY.set(
        withTiming(surfaceOf(fill ?? 0), over(420, Easing.in(Easing.quad)), (landed) => {
          'worklet';
          if (!landed) return;
          dropY.set(NO_DROP);
          rippleR.set(2);
          rippleR.set(withTiming(24, ring));
          rippleOpacity.set(0.85);
          rippleOpacity.set(withTiming(0, fading));
        }),
      );
    }
  }, [fill, goalReached, still, level, amplitude, dropY, rippleR, rippleOpacity, spark]);

  return { level, phase, amplitude, dropY, rippleR, rippleOpacity, spark };
}

export type WaterMotion = ReturnType<typeof useWaterMotion>;
