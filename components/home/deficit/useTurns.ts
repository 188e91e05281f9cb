import { useEffect, useState } from 'react';

import { useReduceMotion } from '@/hooks/useReduceMotion';

interface Turns {
  count: number;
  everyMs: number;
  /** For each way, out and in. */
  fadeMs: number;
  /** The user sees them. */
  running: boolean;
}

/** Which of several texts is on show. They take turns: one fades out before the next fades in. */
export function useTurns({ count, everyMs, fadeMs, running }: Turns) {
  const still = useReduceMotion();
  const [turn, setTurn] = useState(0);
  const [leaving, setLeaving] = useState(false);
  const runs = running && count > 1;

  useEffect(() => {
    if (!runs) return;
    let fading: ReturnType<typeof setTimeout> | undefined;
    const next = () => {
      setTurn((last) => last + 1);
      setLeaving(false);
    };
    const timer = setInterval(() => {
      if (still) return next();
      setLeaving(true);
      fading = setTimeout(next, fadeMs);
    }, everyMs);
    return () => {
      clearInterval(timer);
      clearTimeout(fading);
      setLeaving(false);
    };
  }, [runs, still, everyMs, fadeMs]);

  return {
    turn: turn % count,
    /** For an animated view around the text. */
    style: { opacity: leaving ? 0 : 1, transitionProperty: 'opacity', transitionDuration: fadeMs } as const,
  };
}
