import { useState } from 'react';

import { useFocused } from '@/hooks/useFocused';
import { useAppActive, useLive } from '@/hooks/useLive';

/** How long the user's choice is kept. Later it is about another time of day. */
const CHOICE_MS = 3_600_000;

/**
 * Returns `byClock` of the current time, which stays up to date even if the card is mounted overnight. A
 * value that the user chooses replaces it for an hour or until the app is closed. With `dayOf`, the choice
 * also ends when it no longer means the day for which it was made.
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
