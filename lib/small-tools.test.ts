/*
 * Checks small helpers at the edges where simpler code goes wrong: rounding, calendar days, the
 * local store, change listeners, outdated runs and ids. The groups don't depend on each other.
 */
import { describe, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import { createLatest } from '@/lib/latest';
import { addDays, daysBetween, getLocalDateString, parseLocalDate } from '@/lib/local-date';
import { kvStore } from '@/lib/platform/kv-store';
import { round } from '@/lib/round';
import { createStore } from '@/lib/store';
import { uuid } from '@/lib/uuid';

describe('round', () => {
  it.each([
    [2.5, 0, 3],
    [-2.5, 0, -2],
    [-0.4, 0, 0],
    [1.005, 2, 1.01],
    [0.1 + 0.2, 1, 0.3],
    [(502 / 400) * 100, 0, 126],
    [67.6 - 59.1, 0, 9],
    [1e21, 0, 1e21],
    [1.5e-9, 2, 0],
  ])('%d to %d places is %d', (value, decimals, expected) => {
    // `toBe` tells 0 from -0, so the row with -0.4 also proves that no -0 comes back. 1.5e-9 is
    // already written with an exponent, which the shift must add to: -9 + 2 = -7.
    expect(round(value, decimals)).toBe(expected);
  });
});

describe('local dates', () => {
  it('counts calendar days over months, leap years and changes of the clock', () => {
    expect(addDays('2024-02-28', 2)).toBe('2024-03-01');
    expect(addDays('2025-01-01', -1)).toBe('2024-12-31');
    // Where the clock goes forward on 10 March, these two midnights are only 47 hours apart, so
    // whole days of 24 hours would count 1. In other time zones this line can't show that.
    expect(daysBetween('2024-03-09', '2024-03-11')).toBe(2);
    expect(daysBetween('2024-03-11', '2024-03-09')).toBe(-2);
  });

  it('reads a date as local midnight and refuses what is no day', () => {
    expect(getLocalDateString(parseLocalDate('2024-12-17')!)).toBe('2024-12-17');
    // `Date` would turn 30 February into 1 March without complaint. Missing zeros and an added
    // time are refused as well.
    for (const text of ['2024-02-30', '2024-1-1', '', null, '2024-01-01T00:00']) {
      expect(parseLocalDate(text)).toBeNull();
    }
  });
});

describe('kv', () => {
  it('answers for a broken store instead of throwing', () => {
    const broken = vi.spyOn(kvStore, 'set').mockImplementation(() => {
      throw new Error('full');
    });
    expect(kv.set('a', '1')).toBe(false);
    // The real `set` must be back before the next line, which stores broken JSON for `getJson` to
    // read.
    broken.mockRestore();
    kv.set('a', '{');
    expect(kv.getJson('a')).toBeNull();
  });
});

describe('store', () => {
  it('tells each subscription of a change once and none of an equal value', () => {
    const store = createStore(1);
    const heard = vi.fn();
    const offFirst = store.subscribe(heard);
    // The same function again is a second subscription: 2 is heard twice, and after `offFirst` the
    // other one still hears 5.
    store.subscribe(heard);
    store.set(1);
    store.set((n) => n + 1);
    offFirst();
    store.set(5);
    expect(heard.mock.calls).toEqual([[2], [2], [5]]);
  });
});

it('latest: a newer run and a cancel make the older ones stale', () => {
  const latest = createLatest();
  const first = latest.begin();
  const second = latest.begin();
  expect([first.isCurrent(), second.isCurrent()]).toEqual([false, true]);
  latest.cancel();
  expect(second.isCurrent()).toBe(false);
});

it('uuid gives version 4 ids', () => {
  // The third group must begin with the version, 4, and the fourth with 8, 9, a or b.
  expect(uuid()).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
});
