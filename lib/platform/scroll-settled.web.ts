import type { SettledHandlers } from './scroll-settled';

const REST_MS = 120;

interface WebHandlers extends SettledHandlers {
  onWheel?: (event: { nativeEvent: { deltaX: number; deltaY: number } }) => void;
  onTouchMove?: () => void;
}

/**
 * Browsers report no end of a scroll: the list has settled when no scroll event came for a moment. A press does not
 * wait for it. A list of choices, which has an `interval`, then settles at once where the user has turned it to.
 */
export function settledHandlers(
  onSettled: (offset: { x: number; y: number }) => void,
  interval?: number,
): WebHandlers {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let offset = { x: 0, y: 0 };
  /** Null unless the user turns the list: on its own way to a row that was pressed it must not stop in between. */
  let heading: typeof offset | null = null;

  const settle = (at: typeof offset) => {
    clearTimeout(timer);
    document.removeEventListener('pointerdown', settleNow, true);
    heading = null;
    onSettled(at);
  };
  const settleNow = () => settle(heading ?? offset);

  return {
    onScroll: ({ nativeEvent }) => {
      offset = { ...nativeEvent.contentOffset };
      clearTimeout(timer);
      timer = setTimeout(() => settle(offset), REST_MS);
      if (heading) document.addEventListener('pointerdown', settleNow, true);
    },
    ...(interval !== undefined && {
      // The list follows the mouse wheel with a delay.
      onWheel: ({ nativeEvent: { deltaX, deltaY } }) => {
        const { x, y } = heading ?? offset;
        heading = { x: x + deltaX, y: y + deltaY };
      },
      onTouchMove: () => {
        heading = offset;
      },
    }),
  };
}
