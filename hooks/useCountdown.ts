import { useEffect, useState } from 'react';

interface Count {
  /** When the count reaches 0, in epoch milliseconds. */
  end: number;
  left: number;
}

const from = (seconds: number): Count => ({ end: Date.now() + seconds * 1000, left: seconds });

/**
 * Counts whole seconds down to 0. It follows the clock, so the count goes on while the user is in another app
 * to read the code.
 */
export function useCountdown(startWith = 0) {
  const [{ end, left }, setCount] = useState(() => from(startWith));

  useEffect(() => {
    if (left <= 0) return;
    const untilNext = end - Date.now() - (left - 1) * 1000;
    const timer = setTimeout(() => {
      const now = Math.ceil((end - Date.now()) / 1000);
      setCount({ end, left: Math.max(0, Math.min(left - 1, now)) });
    }, untilNext);
    return () => clearTimeout(timer);
  }, [end, left]);

  return { left, start: (seconds: number) => setCount(from(seconds)), stop: () => setCount(from(0)) };
}
