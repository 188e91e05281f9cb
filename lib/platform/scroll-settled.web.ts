import type { SettledHandlers } from './scroll-settled';

const REST_MS = 120;

/** Browsers report no end of a scroll: the list has settled when no scroll event came for a moment. */
export function settledHandlers(onSettled: (offset: { x: number; y: number }) => void): SettledHandlers {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    onScroll: ({ nativeEvent }) => {
      const offset = { ...nativeEvent.contentOffset };
      clearTimeout(timer);
      timer = setTimeout(() => onSettled(offset), REST_MS);
    },
  };
}
