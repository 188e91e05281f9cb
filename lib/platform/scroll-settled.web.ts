import type { SettledHandlers } from './scroll-settled';

const REST_MS = 120;

interface WebHandlers extends SettledHandlers {
  onWheel?: () => void;
  onTouchMove?: () => void;
}

/**
 * Browsers report no end of a scroll: the list has settled when no scroll event came for a moment. A press does not
 * wait for it: a list of choices, which has an `interval`, then settles at once where the user has turned it to.
 */
export function settledHandlers(
  onSettled: (offset: { x: number; y: number }) => void,
  interval?: number,
): WebHandlers {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let offset = { x: 0, y: 0 };
  /** On its own way to a row that was pressed the list must not stop in between. */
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
