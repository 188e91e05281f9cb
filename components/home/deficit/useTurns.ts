import { useEffect, useState } from 'react';

import { useReduceMotion } from '@/hooks/useReduceMotion';

interface Turns {
  count: number;
  everyMs: number;
  /** Duration of the fade-out, and of the fade-in after it */
  fadeMs: number;
  /** Whether the user sees the texts. */
  running: boolean;
}

/** Shows several texts in turn, of which `turn` is the current one. Each fades out before the next one fades in. */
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
    /** Style for an animated view around the text */
    style: { opacity: leaving ? 0 : 1, transitionProperty: 'opacity', transitionDuration: fadeMs } as const,
  };
}
