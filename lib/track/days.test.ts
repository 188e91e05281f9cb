/*
 * Tests stepping through past days with a fake clock and mocked reads, so that answers arrive at
 * chosen moments. The helper `open` creates the days for one user, refreshes them and lets the
 * list of dates arrive; the tests then step back and compare date, calories and state.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { getAvailableHistoryDates, getHistoryNutrition } from '@/lib/records/ledger-history';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';
import { createTrackDays } from '@/lib/track/days';

vi.mock('@/lib/today/day', () => ({ dayOf: () => ({ load: today }) }));
vi.mock('@/lib/records/ledger-history', () => ({
  getHistoryNutrition: vi.fn(),
  getAvailableHistoryDates: vi.fn(),
}));

/**
 * Hoisted like the vi.mock calls, whose factory for the day refers to it.
 */
const today = vi.hoisted(() => vi.fn());
const OFFLINE = { success: false, error: 'offline' } as const;
/**
 * The calories follow from the date, so a row shows which day it belongs to: 2026-03-07 gives 700.
 */
const dayOf = (date: string, kcal = Number(date.slice(8)) * 100) => ({
  success: true as const,
  data: { date, intake_calories_current: kcal } as DailyInputHistoryRow,
});
/**
 * Newest first, as showPrevious takes the first date before the shown one. The 5th and the 2nd are
 * left out, so a step must skip them.
 */
const PAST = ['2026-03-07', '2026-03-06', '2026-03-04', '2026-03-03', '2026-03-01'];

beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(new Date('2026-03-08T22:00'));
  today.mockResolvedValue(true);
  vi.mocked(getHistoryNutrition).mockImplementation(async (_, date) => dayOf(date));
  vi.mocked(getAvailableHistoryDates).mockResolvedValue({ success: true, dates: PAST });
});
afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

async function open() {
  const days = createTrackDays('anna');
  await days.refresh();
  // refresh does not wait for the list of dates. This lets its pending promise settle.
  await vi.advanceTimersByTimeAsync(0);
  return {
    ...days,
    shown: () => ({ ...days.shown.get(), row: days.shown.get().row?.intake_calories_current }),
  };
}

it('five steps back at once end on the fifth day, whatever order the answers come in', async () => {
  // The oldest day answers first: the 1st after 100 ms, the 7th after 700 ms.
  vi.mocked(getHistoryNutrition).mockImplementation(
    (_, date) => new Promise((done) => setTimeout(() => done(dayOf(date)), Number(date.slice(8)) * 100)),
  );
  const days = await open();
  // All five steps run before any answer, which works because the shown date changes at once.
  expect(PAST.map(() => days.showPrevious())).toEqual(PAST);
  expect(days.showPrevious()).toBeNull();
  expect(days.shown()).toEqual({ date: '2026-03-01', row: undefined, state: 'loading' });
  await vi.advanceTimersByTimeAsync(100);
  expect(days.shown()).toEqual({ date: '2026-03-01', row: 100, state: 'read' });
  // By now the four later answers have come too, and none may replace the day that is shown.
  await vi.advanceTimersByTimeAsync(1000);
  expect(days.shown()).toEqual({ date: '2026-03-01', row: 100, state: 'read' });
});

it('a refused reload leaves what is known, and a day that could not be read is not an empty one', async () => {
  const days = await open();
  days.showPrevious();
  await vi.advanceTimersByTimeAsync(0);
  vi.mocked(getHistoryNutrition).mockResolvedValue(OFFLINE);
  vi.mocked(getAvailableHistoryDates).mockResolvedValue({ ...OFFLINE, dates: [] });
  expect(await days.refresh()).toBe(false);
  expect([days.shown().row, days.dates.get()]).toEqual([700, PAST]);

  days.showPrevious();
  await vi.advanceTimersByTimeAsync(0);
  expect(days.shown()).toEqual({ date: '2026-03-06', row: undefined, state: 'failed' });
  // `empty` marks a day without a record. It counts as read, although refresh still returns false.
  vi.mocked(getHistoryNutrition).mockResolvedValue({ ...OFFLINE, empty: true });
  expect(await days.refresh()).toBe(false);
  expect(days.shown()).toEqual({ date: '2026-03-06', row: undefined, state: 'read' });
});
