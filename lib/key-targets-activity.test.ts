/*
 * Checks the pinned state of the key targets, the delayed refresh of their lock screen activity
 * and the short names of nutrients. Fake timers stand in for the refresh delay.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import {
  clearKeyTargetsActivity,
  isKeyTargetsPinned,
  setKeyTargetsPinned,
  shortNutrientName,
  startKeyTargetsSync,
} from '@/lib/key-targets-activity';
import { lockScreenActivity } from '@/lib/platform/lock-screen-activity';
import { emitAppEvent } from '@/lib/tab-events';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('stays pinned until the user says otherwise, and again for the next user', () => {
  expect(isKeyTargetsPinned()).toBe(true);
  expect(setKeyTargetsPinned('anna', false)).toBe(false);
  expect(isKeyTargetsPinned()).toBe(false);
  clearKeyTargetsActivity();
  expect(isKeyTargetsPinned()).toBe(true);
});

it('refreshes once after several events, and not after it was stopped', () => {
  const refresh = vi.spyOn(lockScreenActivity, 'refresh');
  const stop = startKeyTargetsSync('anna');
  // The events come 500 ms apart, and each restarts the wait of 1500 ms. Counted from the first
  // event, the refresh would come 500 ms after the last.
  for (const event of ['meals-changed', 'water-unit-changed', 'day-changed'] as const) {
    vi.advanceTimersByTime(500);
    emitAppEvent(event);
  }
  vi.advanceTimersByTime(1499);
  expect(refresh).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(refresh).toHaveBeenCalledTimes(1);
  // Leaves a refresh waiting, which `stop` has to cancel.
  emitAppEvent('meals-changed');
  stop();
  emitAppEvent('meals-changed');
  vi.advanceTimersByTime(5000);
  expect(refresh).toHaveBeenCalledTimes(1);
});

// Long English labels keep ten letters and a dot unless the key has a fixed short form. Chinese
// labels are cut to six characters without a dot.
it.each([
  ['monounsaturated_fat', 'Monounsaturated Fat', 'en', 'MUFA'],
  ['vitamin_b5', 'Pantothenic Acid (B5)', 'en', 'Pantotheni.'],
  ['magnesium', 'Magnesium', 'en', 'Magnesium'],
  ['monounsaturated_fat', '单不饱和脂肪', 'zh', '单不饱和脂肪'],
  ['monounsaturated_fat', '单不饱和脂肪酸', 'zh', '单不饱和脂肪'],
] as const)('%s, "%s" in %s reads %s', (key, label, locale, name) => {
  expect(shortNutrientName({ key, label }, locale)).toBe(name);
});
