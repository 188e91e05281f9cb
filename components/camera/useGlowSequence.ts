import { useEffect, useRef, useState } from 'react';

interface Props {
  /** Whether each target may glow, in the order of the sequence. */
  available: readonly boolean[];
  /** Whether the sequence may run. Turning it off resets the sequence. */
  armed: boolean;
  /** Whether the first target glows at once. Otherwise the sequence waits for `begin`. */
  autoStart: boolean;
  /** The pause before the next target. */
  gapMs?: number;
}

const NOT_STARTED = { step: 0, first: 0, started: false };

/** The number of the next target that may glow, counted from 1. 0 when there is none. */
const following = (available: readonly boolean[], step: number) =>
  available.findIndex((may, index) => may && index >= step) + 1;

/**
 * Lets several targets glow one after the other. `step` is the number of the glowing target, counted from 1, or 0 for
 * none. Each `GlowRing` calls `next` when it has finished.
 */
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
    /** Whether the sequence started with this target by itself. False after `begin`, which follows another glow. */
    isFirst: place.step !== 0 && place.step === place.first,
    begin() {
      if (!armed || place.started) return;
      setPlace({ ...place, started: true });
      moveOnFrom(0);
    },
    next: () => moveOnFrom(place.step),
  };
}
