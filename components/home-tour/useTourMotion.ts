import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import {
  Easing,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { EASE_IN, EASE_OUT, Never, over } from '@/components/home-tour/timing';
import type { Rect } from '@/lib/home-tour/spotlight';

const GLIDE_MS = 380;
/** Distance in points by which the callout rises into its place */
const RISE = 12;
const STILL_RING = 0.8;

/** The animated values of the tour: the hole, the dark area and the ring around it, and the callout. */
export function useTourMotion(still: boolean) {
  const { width, height } = useWindowDimensions();
  const hole = useSharedValue<Rect>({ x: width / 2, y: height / 2, width: 0, height: 0 });
  const dim = useSharedValue(0);
  const ring = useSharedValue(0);
  const callout = useSharedValue(0);
  const offset = useSharedValue(RISE);

  const brief = (ms: number) => (still ? Math.min(ms, 120) : ms);

  useEffect(() => {
    if (still) return ring.set(STILL_RING);
    const swell = (opacity: number) => withTiming(opacity, over(900, Easing.inOut(Easing.sin)));
    ring.set(0.55);
    ring.set(withRepeat(withSequence(Never, swell(0.95), swell(0.45)), -1, true, undefined, Never));
  }, [still, ring]);

  /** Shows the callout after `delay` ms, when the hole has nearly reached its place. */
  const enter = (delay: number) => {
    offset.set(RISE);
    callout.set(withDelay(delay, withTiming(1, over(brief(280), EASE_OUT)), Never));
    offset.set(withDelay(delay, withTiming(0, over(brief(300), EASE_OUT)), Never));
  };

  return {
    hole,
    dim,
    ring,
    callout,
    offset,
    brief,
    open(first: Rect) {
      hole.set(first);
      dim.set(withTiming(1, over(brief(320), EASE_OUT)));
      enter(180);
    },
    moveTo(next: Rect) {
      hole.set(withTiming(next, over(brief(GLIDE_MS), EASE_OUT)));
      enter(Math.round(0.45 * brief(GLIDE_MS)));
    },
    /** Returns the duration in ms. */
    hideCallout(): number {
      const ms = brief(140);
      callout.set(withTiming(0, over(ms, EASE_IN)));
      offset.set(withTiming(-6, over(ms, EASE_IN)));
      return ms;
    },
    bringBack() {
      callout.set(withTiming(1, over(brief(200), EASE_OUT)));
      offset.set(withTiming(0, over(brief(200), EASE_OUT)));
    },
    /** Returns the duration in ms. */
    close(): number {
      ring.set(withTiming(0, over(brief(160))));
      callout.set(withTiming(0, over(brief(160), EASE_IN)));
      dim.set(withTiming(0, over(brief(240), EASE_IN)));
      return brief(260);
    },
  };
}

export type TourMotion = ReturnType<typeof useTourMotion>;
