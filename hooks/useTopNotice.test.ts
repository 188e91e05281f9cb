// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { act } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import type { TopBannerId } from '@/hooks/useTopNotice';

import { useTopNotice } from './useTopNotice';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function notice(id: TopBannerId) {
  const dismiss = vi.fn();
  const view = renderHook(({ wanted }) => useTopNotice(id, wanted, dismiss), {
    initialProps: { wanted: true },
  });
  return { ...view, dismiss };
}
/**
 * `act` lets React apply what the timers changed before the next expectation.
 */
const pass = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));

it('lets the terms go first, and counts half a minute from when a notice shows', () => {
  // The update notice registers first, so the terms get their turn by the fixed order and not by
  // the time of mounting.
  const update = notice('update');
  const terms = notice('terms');
  expect([terms.result.current, update.result.current]).toEqual([true, false]);

  pass(20);
  // Unmounting takes the terms out of the shared list, which passes the turn on. The update's 30
  // seconds start here, not at its mounting 20 seconds earlier.
  terms.unmount();
  expect(update.result.current).toBe(true);
  pass(29);
  expect(update.dismiss).not.toHaveBeenCalled();

  // The user leaves the tabs and comes back: the time starts again.
  update.rerender({ wanted: false });
  expect(update.result.current).toBe(false);
  // Longer than the whole 30 seconds, so a timer that survived the hiding would fire here.
  pass(60);
  update.rerender({ wanted: true });
  pass(29);
  expect(update.dismiss).not.toHaveBeenCalled();
  pass(1);
  expect(update.dismiss).toHaveBeenCalledTimes(1);
  // The terms were shown for 20 seconds, and unmounting cleared their timer.
  expect(terms.dismiss).not.toHaveBeenCalled();
});
