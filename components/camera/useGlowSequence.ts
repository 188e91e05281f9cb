import { useEffect, useRef, useState } from 'react';

interface Props {
  /** One for each target, in their order: whether it may glow. */
  available: readonly boolean[];
  /** Turning it off takes the sequence back to its beginning. */
  armed: boolean;
  /** Begins at once with the first target; else it waits for `begin`. */
  autoStart: boolean;
  /** The pause before a target. */
  gapMs?: number;
}

const NOT_STARTED = { step: 0, first: 0, started: false };

/** The next target that may glow, counted from 1; 0 when there is none. */
const following = (available: readonly boolean[], step: number) =>
  available.findIndex((may, index) => may && index >= step) + 1;

/** Tells which target glows now (`step`, counted from 1; 0 for none). The end of each `GlowRing` calls `next`. */
export function useGlowSequence({ available, armed, autoStart, gapMs = 1000 }: Props) {
  const [place, setPlace] = useState(NOT_STARTED);
  const [mode, setMode] = useState({ armed: false, autoStart: false });
  if (mode.armed !== armed || mode.autoStart !== autoStart) {
    setMode({ armed, autoStart });
    if (!armed) setPlace(NOT_STARTED);
    else if (autoStart && !place.started) {
      const first = following(available, 0);
      setPlace({ step: first, first, started: true });
    }
  }

  const latest = useRef(available);
  useEffect(() => void (latest.current = available));
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), [armed]);

  const moveOnFrom = (from: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      const step = following(latest.current, from);
      if (step) setPlace((now) => ({ ...now, step }));
    }, gapMs);
  };

  return {
    step: place.step,
    /** The target glows without anything before it. */
    isFirst: place.step !== 0 && place.step === place.first,
    begin() {
      if (!armed || place.started) return;
      setPlace({ ...place, started: true });
      moveOnFrom(0);
    },
    next: () => moveOnFrom(place.step),
  };
}
