import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export interface SettledHandlers {
  onScroll?: (event: ScrollEvent) => void;
  onScrollEndDrag?: (event: ScrollEvent) => void;
  onMomentumScrollEnd?: (event: ScrollEvent) => void;
}

/**
 * Props for a scroll view that report where it comes to rest: after the momentum, or after the drag when
 * there is none.
 */
export function settledHandlers(onSettled: (offset: { x: number; y: number }) => void): SettledHandlers {
  return {
    onScrollEndDrag: ({ nativeEvent }) => {
      const speed = Math.abs(nativeEvent.velocity?.y ?? 0) + Math.abs(nativeEvent.velocity?.x ?? 0);
      if (speed < 0.01) onSettled(nativeEvent.contentOffset);
    },
    onMomentumScrollEnd: ({ nativeEvent }) => onSettled(nativeEvent.contentOffset),
  };
}
