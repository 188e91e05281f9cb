import type { SettledHandlers } from './scroll-settled';

const REST_MS = 120;

interface WebHandlers extends SettledHandlers {
  onWheel?: () => void;
  onTouchMove?: () => void;
}

/**
 * Browsers do not report the end of a scroll, so the list counts as settled when no scroll event came for a moment. A
 * list of choices, which has an `interval`, also settles when the user presses anything. So a press on a button gets
 * the choice to which the user has just scrolled.
 */
export function settledHandlers(
  onSettled: (offset: { x: number; y: number }) => void,
  interval?: number,
): WebHandlers {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let offset = { x: 0, y: 0 };
  /** Whether the user is scrolling. A press must not settle a list that is scrolling by itself to a pressed row. */
  let byUser = false;

  const settle = () => {
    clearTimeout(timer);
    document.removeEventListener('pointerdown', settle, true);
    byUser = false;
    onSettled(offset);
  };
  const noteUser = () => {
    byUser = true;
  };

  return {
    onScroll: ({ nativeEvent }) => {
      offset = { ...nativeEvent.contentOffset };
      clearTimeout(timer);
      timer = setTimeout(settle, REST_MS);
      if (byUser) document.addEventListener('pointerdown', settle, true);
    },
    ...(interval !== undefined && { onWheel: noteUser, onTouchMove: noteUser }),
  };
}
