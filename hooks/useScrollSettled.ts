import { useEffect, useRef, useState } from 'react';

import { settledHandlers, type SettledHandlers } from '@/lib/platform/scroll-settled';

/**
 * Props for a scroll view that tell where it came to rest, by touch, wheel or key, in both builds.
 * A list with an `onScroll` of its own calls `settled.onScroll?.(event)` in there.
 *
 * With the `interval` at which a list of choices snaps, they also tell where it is heading as soon as the user lets
 * go: a press that closes the list in full turn takes that choice.
 */
export function useScrollSettled(
  onSettled: (offset: { x: number; y: number }) => void,
  interval?: number,
): SettledHandlers {
  const latest = useRef(onSettled);
  useEffect(() => {
    latest.current = onSettled;
    // The browser still reports the scroll of a list that has just gone, at offset 0.
    return () => {
      latest.current = () => {};
    };
  });
  // In the browser the handlers share a timer, so there is one set of them for the view's whole life.
  // eslint-disable-next-line react-hooks/refs -- read when the list rests, not while drawing
  const [handlers] = useState(() => settledHandlers((offset) => latest.current(offset), interval));
  return handlers;
}
