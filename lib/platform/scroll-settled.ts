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
 * Props for a scroll view that report where it comes to rest: after the momentum, or after the drag when there is no
 * momentum.
 *
 * Pass `interval` for a list of choices that snaps to every `interval` points, with the deceleration "fast". Its
 * resting place is also reported in advance, as soon as the user lets go. So the right choice is known even if the user
 * closes the list before it rests, which may take seconds.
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
