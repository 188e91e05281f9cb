/*
 * Turns the conversation state into endless animations of the orb's size, the ring's size, opacity
 * and rotation, and the glow. A table gives each layer a first step and an optional loop, and an
 * effect starts them on shared values that the returned styles read. Before the effect runs again
 * or the component unmounts, its cleanup cancels what is running, so a new state takes over from
 * the current values. With reduced motion the layers jump to their first targets and rest there.
 */
import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { RavoState } from '@/lib/ravo/types';

/**
 * Without an easing, `moveOf` uses 'inOut'.
 */
type Step = readonly [to: number, ms: number, easing?: keyof typeof EASINGS];

const EASINGS = {
  in: Easing.in(Easing.quad),
  out: Easing.out(Easing.quad),
  inOut: Easing.inOut(Easing.quad),
};

/** The first step of an animation, and the steps that repeat for as long as the state lasts. */
interface Motion {
  first: Step;
  /**
   * Has to end on the target of `first`, because each repeat begins again from that value and
   * would otherwise jump. Without a loop the layer rests at `first`.
   */
  loop?: readonly Step[];
}

/**
 * These names are the keys of both MOTIONS and the `layers` object in the effect.
 */
const LAYERS = ['scale', 'ringOpacity', 'ringScale', 'glow'] as const;
type Layer = (typeof LAYERS)[number];

/** "preparing" has no entry: while the microphone opens, the orb stays as it was. */
const MOTIONS: Record<Exclude<RavoState, 'preparing'>, Record<Layer, Motion>> = {
  idle: {
    scale: {
      first: [1, 300, 'out'],
      loop: [
        [1.05, 2000, 'inOut'],
        [1, 2000, 'inOut'],
      ],
    },
    ringOpacity: { first: [0.2, 300] },
    ringScale: {
      first: [1, 300, 'out'],
      loop: [
        [1.1, 3000, 'inOut'],
        [1, 3000, 'inOut'],
      ],
    },
    glow: { first: [0, 300] },
  },
  listening: {
    scale: {
      first: [1.05, 300, 'out'],
      loop: [
        [1.15, 400, 'out'],
        [1.05, 400, 'in'],
      ],
    },
    ringOpacity: {
      first: [0.2, 300],
      loop: [
        [0.6, 500],
        [0.2, 500],
      ],
    },
    ringScale: {
      first: [1.05, 300, 'out'],
      loop: [
        [1.25, 600],
        [1.05, 600],
      ],
    },
    glow: { first: [0.5, 300] },
  },
  thinking: {
    scale: {
      first: [1, 300, 'out'],
      loop: [
        [1.08, 800, 'inOut'],
        [1, 800, 'inOut'],
      ],
    },
    ringOpacity: {
      first: [0.15, 300],
      loop: [
        [0.5, 600],
        [0.15, 600],
      ],
    },
    ringScale: {
      first: [1.1, 300, 'out'],
      loop: [
        [1.3, 1000],
        [1.1, 1000],
      ],
    },
    glow: { first: [0.3, 300] },
  },
  speaking: {
    scale: {
      first: [1, 300, 'out'],
      loop: [
        [1.12, 300, 'out'],
        [1, 500, 'inOut'],
        [1.08, 250, 'out'],
        [1, 450, 'inOut'],
      ],
    },
    ringOpacity: {
      first: [0.15, 300],
      loop: [
        [0.45, 400],
        [0.15, 600],
      ],
    },
    ringScale: {
      first: [1.05, 300, 'out'],
      loop: [
        [1.2, 500],
        [1.05, 700],
      ],
    },
    glow: { first: [0.4, 300] },
  },
};

const TURN_MS = 3000;

const moveOf = ([to, duration, easing = 'inOut']: Step) =>
  withTiming(to, { duration, easing: EASINGS[easing] });

/**
 * Plays `first` once and then the loop without end, which is what -1 stands for. With `still`, the
 * value is set at once and nothing runs.
 */
function start(value: SharedValue<number>, { first, loop }: Motion, still: boolean) {
  if (still) value.set(first[0]);
  else if (!loop) value.set(moveOf(first));
  else value.set(withSequence(moveOf(first), withRepeat(withSequence(...loop.map(moveOf)), -1)));
}

/** Animated styles of the orb, its ring and its glow in each state. */
export function useOrbMotion(state: RavoState) {
  const still = useReduceMotion();
  // This and the next three values equal the first targets of "idle", so an orb that mounts idle
  // does not shift at the start.
  const scale = useSharedValue(1);
  const ringOpacity = useSharedValue(0.2);
  const ringScale = useSharedValue(1);
  const glow = useSharedValue(0);
  const turn = useSharedValue(0);

  useEffect(() => {
    const layers = { scale, ringOpacity, ringScale, glow };
    // The cleanup has stopped the rotation at some angle; this puts the ring upright for every
    // state, "preparing" included.
    turn.set(0);
    if (state !== 'preparing') {
      for (const layer of LAYERS) start(layers[layer], MOTIONS[state][layer], still);
    }
    if (state === 'thinking' && !still) {
      // Linear, so the ring does not slow down at each full turn; 360 degrees look like 0, which
      // hides the restart.
      const round = withTiming(360, { duration: TURN_MS, easing: Easing.linear });
      // Waits for the 300 ms first steps of the other layers.
      turn.set(withDelay(300, withRepeat(round, -1)));
    }
    return () => [scale, ringOpacity, ringScale, glow, turn].forEach(cancelAnimation);
  }, [state, still, scale, ringOpacity, ringScale, glow, turn]);

  // The glow value is a strength, not the final opacity: 0.5 while listening gives 0.15 * 0.5 =
  // 0.075.
  return {
    orb: useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] })),
    ring: useAnimatedStyle(() => ({
      opacity: ringOpacity.get(),
      transform: [{ scale: ringScale.get() }, { rotate: `${turn.get()}deg` }],
    })),
    glow: useAnimatedStyle(() => ({ opacity: 0.15 * glow.get() })),
  };
}
