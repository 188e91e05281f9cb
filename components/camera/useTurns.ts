import { useEffect, useState } from 'react';

/** Steps through `count` texts. Each one fades out before the next appears. A single text stays. */
export function useTurns(count: number, { everyMs, fadeOutMs }: { everyMs: number; fadeOutMs: number }) {
  const [turn, setTurn] = useState(0);
  const [visible, setVisible] = useState(true);
  const turning = count > 1;

  useEffect(() => {
    if (!turning) return;
    const timer = setInterval(() => setVisible(false), everyMs);
    return () => clearInterval(timer);
  }, [turning, everyMs]);

  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => {
      setTurn((last) => last + 1);
      setVisible(true);
    }, fadeOutMs);
    return () => clearTimeout(timer);
  }, [visible, fadeOutMs]);

  return { turn, visible };
}
