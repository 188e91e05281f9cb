import { expect, it, vi } from 'vitest';

// With its extension, the import finds the phone's module and not the browser's.
import { settledHandlers } from './scroll-settled.ts';

const ROW = 44;
const ROWS = 60;

/**
 * Lets go of the list at the offset `y` with `speed`, in points per millisecond. Returns the rows that are reported
 * before the list comes to rest.
 */
function letGo(y: number, speed: number, interval?: number) {
  const onSettled = vi.fn();
  const handlers = settledHandlers(onSettled, interval);
  const event = (at: number) =>
    ({
      nativeEvent: {
        contentOffset: { x: 0, y: at },
        contentSize: { width: 72, height: (ROWS + 4) * ROW },
        layoutMeasurement: { width: 72, height: 5 * ROW },
        velocity: { x: 0, y: speed },
      },
    }) as never;
  handlers.onScrollEndDrag?.(event(y));
  const early = onSettled.mock.calls.map(([offset]) => offset.y / ROW);
  handlers.onMomentumScrollEnd?.(event(10 * ROW));
  expect(onSettled).toHaveBeenLastCalledWith({ x: 0, y: 10 * ROW });
  return early;
}

// Speeds are negative when the finger moves up, towards later rows. A fling of Android runs on for 48 points at 1000
// points per second and for 160 at 2000.
it.each([
  ['a wheel that stands still between two rows goes to the nearer one', 4.4, 0, 4],
  ['a slow one, too', 4.6, -0.04, 5],
  ['a push goes on to the next row', 4.1, -0.3, 5],
  ['a push back to the one before', 4.9, 0.3, 4],
  ['a flick runs on', 4, -2, 8],
  ['and back', 20, 2, 16],
  ['no further than the first row', 2, 8, 0],
  ['nor the last', 50, -8, ROWS - 1],
])('%s', (_, at, speed, row) => {
  expect(letGo(at * ROW, speed, ROW)).toEqual([row]);
});

it('a list of pages is not reported before it rests', () => {
  expect(letGo(100, -2)).toEqual([]);
  expect(letGo(ROW, 0)).toEqual([1]);
});
