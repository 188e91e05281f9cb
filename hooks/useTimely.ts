import { useState } from 'react';

import { useFocused } from '@/hooks/useFocused';
import { useAppActive, useLive } from '@/hooks/useLive';

/** After so long a choice is about another time of day. */
const CHOICE_MS = 3_600_000;

/**
 * What fits the time of day, for as long as the card is there: overnight, too. What the user chooses instead stands for
 * an hour, until the app is closed, or until it means another day: `dayOf` tells which one it means.
 */
export function useTimely<T extends string | number>(
  byClock: (now: Date) => T,
  dayOf?: (value: T, now: Date) => string,
) {
  const [choice, setChoice] = useState<{ value: T; at: number; day?: string } | null>(null);
  const focused = useFocused();
  const inFront = useAppActive() && focused;
  const read = () => {
    const now = new Date();
    const stands =
      choice && now.getTime() - choice.at < CHOICE_MS && dayOf?.(choice.value, now) === choice.day;
    return stands ? choice.value : byClock(now);
  };
  const choose = (value: T) => setChoice({ value, at: Date.now(), day: dayOf?.(value, new Date()) });
  return [useLive(read, inFront), choose] as const;
}
