import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

import { restAfterFling } from '@/lib/platform/fling';
import { clamp } from '@/lib/utils/clamp';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export interface SettledHandlers {
  onScroll?: (event: ScrollEvent) => void;
  onScrollEndDrag?: (event: ScrollEvent) => void;
  onMomentumScrollEnd?: (event: ScrollEvent) => void;
}

interface Offset {
  x: number;
  y: number;
}

/**
 * Props for a scroll view that report where it comes to rest: after the momentum, or after the drag when
 * there is none.
 *
 * A list of choices that snaps to every `interval`, with the deceleration "fast", is reported as soon as the user
 * lets go, too: what closes it does not wait for its rest, seconds later.
 */
export function settledHandlers(onSettled: (offset: Offset) => void, interval?: number): SettledHandlers {
  return {
    onScrollEndDrag: ({ nativeEvent }) => {
      const { contentOffset, contentSize, layoutMeasurement, velocity = { x: 0, y: 0 } } = nativeEvent;
      if (interval === undefined) {
        if (Math.abs(velocity.x) + Math.abs(velocity.y) < 0.01) onSettled(contentOffset);
        return;
      }
      const rest = (axis: 'x' | 'y', size: 'width' | 'height') =>
        clamp(
          restAfterFling(contentOffset[axis], velocity[axis], interval),
          0,
          Math.max(0, contentSize[size] - layoutMeasurement[size]),
        );
      onSettled({ x: rest('x', 'width'), y: rest('y', 'height') });
    },
    onMomentumScrollEnd: ({ nativeEvent }) => onSettled(nativeEvent.contentOffset),
  };
}
