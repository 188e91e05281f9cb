import { useEffect, useEffectEvent, useRef, type RefObject } from 'react';
import type { FlatList } from 'react-native';
import {
  cancelAnimation,
  ReduceMotion,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import type { MealRecordRow } from '@/lib/records/meals';

/** The list is laid out after this time. */
const SETTLE_MS = 250;
const NEXT_TRY_MS = 300;
/** A slow phone needs many tries to lay out a long list. */
const GIVE_UP_MS = 10_000;
const PULSE_MS = 280;
const PULSES = 6;

interface Props {
  list: RefObject<FlatList<MealRecordRow> | null>;
  meals: readonly MealRecordRow[];
  /** The meal that the page was opened for */
  id: number | null;
}

/** Scrolls once to a meal, as soon as it is listed, and makes its frame pulse. */
export function useHighlight({ list, meals, id }: Props) {
  const pulse = useSharedValue(0);
  const done = useRef(false);
  const giveUpAt = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isListed = meals.some((meal) => meal.id === id);

  const scroll = () => {
    const index = meals.findIndex((meal) => meal.id === id);
    if (index >= 0) list.current?.scrollToIndex({ index, viewPosition: 0.25, animated: true });
  };
  const scrollNow = useEffectEvent(scroll);

  useEffect(() => {
    if (!isListed || done.current) return;
    done.current = true;
    giveUpAt.current = Date.now() + GIVE_UP_MS;
    timer.current = setTimeout(() => scrollNow(), SETTLE_MS);
    startPulse(pulse);
  }, [isListed, pulse]);

  useEffect(
    () => () => {
      clearTimeout(timer.current);
      cancelAnimation(pulse);
    },
    [pulse],
  );

  /** Rows far down are not laid out yet, so the list first scrolls to their estimated place and then tries again. */
  const onScrollToIndexFailed = (place: { index: number; averageItemLength: number }) => {
    list.current?.scrollToOffset({ offset: place.averageItemLength * place.index, animated: true });
    if (Date.now() < giveUpAt.current) timer.current = setTimeout(scroll, NEXT_TRY_MS);
  };
  /** A user who scrolls wants to see something else, so the search for the meal ends. */
  const onScrollBeginDrag = () => clearTimeout(timer.current);

  return { pulse, listProps: { onScrollToIndexFailed, onScrollBeginDrag } };
}

function startPulse(pulse: SharedValue<number>) {
  // The pulse shows people where to look, so it also plays when the system asks for reduced motion.
  const reduceMotion = ReduceMotion.Never;
  pulse.set(
    withRepeat(
      withTiming(1, { duration: PULSE_MS, reduceMotion }),
      2 * PULSES,
      true,
      undefined,
      reduceMotion,
    ),
  );
}
