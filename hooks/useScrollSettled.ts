import { useEffect, useRef, useState } from 'react';

import { settledHandlers, type SettledHandlers } from '@/lib/platform/scroll-settled';

/**
 * Props for a scroll view that report where it came to rest, on the phone and in the browser. A list that has
 * its own `onScroll` must call `settled.onScroll?.(event)` in it.
 *
 * `interval` is the distance at which a list of choices snaps. With it, the props also report where the list
 * is heading as soon as the user lets go. A press that closes the list while it still moves then takes that
 * choice.
 */
export function useScrollSettled(
  onSettled: (offset: { x: number; y: number }) => void,
  interval?: number,
): SettledHandlers {
  const latest = useRef(onSettled);
  useEffect(() => {
    latest.current = onSettled;
    // For a list that has just unmounted, the browser still reports a scroll to offset 0.
    return () => {
      latest.current = () => {};
    };
  });
  // In the browser the handlers share a timer, so they are created once for the life of the view.
  // eslint-disable-next-line react-hooks/refs -- read when the list rests, not while drawing
  const [handlers] = useState(() => settledHandlers((offset) => latest.current(offset), interval));
  return handlers;
}
