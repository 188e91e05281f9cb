/*
 * Checks small time-based rules with hand-made clocks, so no test waits in real time. The
 * double-tap and wave cases pass times in as numbers. The day and home cases use Vitest's fake
 * timers, and `afterEach` restores the real ones.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { createDoubleTap } from '@/components/tabs/double-tap';
import { startDayClock } from '@/components/tabs/useDayClock';
import { gatherFrame } from '@/components/ui/decorative-frame';
import { setHomeReady, whenHomeReady } from '@/lib/startup/home-ready';
import { APP_EVENT_DAY_CHANGED, onAppEvent, type ScrollableTab } from '@/lib/tab-events';

beforeEach(() => {
  // Silences the line that the day clock logs when the day changes.
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
});

it.each<[string, [ScrollableTab, number][], boolean]>([
  [
    '349 ms apart',
    [
      ['index', 1000],
      ['index', 1349],
    ],
    true,
  ],
  [
    '350 ms apart',
    [
      ['index', 1000],
      ['index', 1350],
    ],
    false,
  ],
  [
    'another tab between',
    [
      ['index', 1000],
      ['track', 1050],
      ['index', 1100],
    ],
    false,
  ],
  ['the first press', [['index', 1000]], false],
])('a double tap: %s', (_, presses, double) => {
  // A new detector per case, since it remembers the last press. Only the result of the final press
  // is compared.
  const isDoubleTap = createDoubleTap();
  expect(presses.map(([tab, time]) => isDoubleTap(tab, time)).at(-1)).toBe(double);
});

it('a new day is announced once, also after several', () => {
  // Months count from 0, so this is 27 February, 30 seconds before midnight. The check after 60
  // seconds sees the 28th.
  vi.useFakeTimers({ now: new Date(2026, 1, 27, 23, 59, 30) });
  const heard = vi.fn();
  const stop = [startDayClock(), onAppEvent(APP_EVENT_DAY_CHANGED, heard)];
  vi.advanceTimersByTime(60_000);
  expect(heard).toHaveBeenCalledTimes(1);
  vi.setSystemTime(new Date(2026, 2, 3, 8, 0));
  // Five checks run here, but only the first finds a new day.
  vi.advanceTimersByTime(5 * 60_000);
  expect(heard).toHaveBeenCalledTimes(2);
  stop.forEach((end) => end());
});

it('a decorative wave moves about 30 times a second and never jumps', () => {
  const steps = [16, 16, 16, 16, 200, null].reduce<{ gathered: number; moved: number[] }>(
    ({ gathered, moved }, frame) => {
      // Three frames of 16 gather 48 and give a step of 48. The frame of 200 gives only 80.
      const next = gatherFrame(gathered, frame);
      return { gathered: next.gathered, moved: [...moved, next.step] };
    },
    { gathered: 0, moved: [] },
  );
  expect(steps).toEqual({ gathered: 16, moved: [0, 0, 48, 0, 80, 0] });
  expect(gatherFrame(0, 16, 0).step).toBe(16);
});

it('an action for the home screen runs when that is at rest, and only the newest one waits', () => {
  vi.useFakeTimers();
  const done: string[] = [];
  whenHomeReady(() => done.push('old'));
  whenHomeReady(() => done.push('new'));
  setHomeReady(true);
  // One millisecond short of the wait of 1,200.
  vi.advanceTimersByTime(1_199);
  expect(done).toEqual([]);
  vi.advanceTimersByTime(1);
  whenHomeReady(() => done.push('later'));
  vi.advanceTimersByTime(600);
  expect(done).toEqual(['new', 'later']);
  setHomeReady(false);
});
