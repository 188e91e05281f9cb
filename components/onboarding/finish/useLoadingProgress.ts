import { useEffect, useEffectEvent, useState } from 'react';

const TOTAL_MS = 10_000;
const FIRST_TICK_MS = 280;
/** Time in which the bar fills up and can be seen full */
const FULL_MS = 650;

/**
 * Counts from 0 to 1 in about ten seconds, in uneven steps that may run a little ahead of the clock, and then
 * calls `onDone` once.
 */
export function useLoadingProgress(onDone: () => void): number {
  const [progress, setProgress] = useState(0);
  const done = useEffectEvent(onDone);
  useEffect(() => {
    const start = performance.now();
    let reached = 0;
    let timer = setTimeout(tick, FIRST_TICK_MS);
    function tick() {
      const elapsed = performance.now() - start;
      const over = elapsed >= TOTAL_MS;
      reached = over ? 1 : Math.min(1, Math.max(reached + Math.random() * 0.025, elapsed / TOTAL_MS));
      setProgress(reached);
      timer = over ? setTimeout(() => done(), FULL_MS) : setTimeout(tick, 200 + Math.random() * 350);
    }
    return () => clearTimeout(timer);
  }, []);
  return progress;
}
