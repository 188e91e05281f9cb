import { useState } from 'react';

import { useFocused } from '@/hooks/useFocused';
import { useAppActive, useLive } from '@/hooks/useLive';

/** After so long a choice is about another time of day. */
const CHOICE_MS = 3_600_000;

/**
 * What fits the time of day, for as long as the card is there: overnight, too. What the user chooses instead stands for
 * an hour, or until the app is closed.
 */
export function useTimely<T extends string | number>(byClock: (now: Date) => T) {
  const [choice, setChoice] = useState<{ value: T; at: number } | null>(null);
  const focused = useFocused();
  const inFront = useAppActive() && focused;
  const read = () => (choice && Date.now() - choice.at < CHOICE_MS ? choice.value : byClock(new Date()));
  const choose = (value: T) => setChoice({ value, at: Date.now() });
  return [useLive(read, inFront), choose] as const;
}
