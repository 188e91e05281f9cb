import { startTransition, useEffect, useState } from 'react';

const STEP = 2;

/** How many rows of a long list are rendered by now: two more with each frame, so that nothing stands still. */
export function useGradually(total: number): number {
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (count >= total) return;
    const frame = requestAnimationFrame(() => startTransition(() => setCount(count + STEP)));
    return () => cancelAnimationFrame(frame);
  }, [count, total]);
  return count;
}
