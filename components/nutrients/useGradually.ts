import { startTransition, useEffect, useState } from 'react';

/** A screen full of cards */
const FIRST = 6;
const STEP = 4;

/** How many rows of a long list are rendered by now: a few more after each frame, so that nothing stands still. */
export function useGradually(total: number): number {
  const [count, setCount] = useState(FIRST);
  useEffect(() => {
    if (count >= total) return;
    const frame = requestAnimationFrame(() => startTransition(() => setCount(count + STEP)));
    return () => cancelAnimationFrame(frame);
  }, [count, total]);
  return count;
}
