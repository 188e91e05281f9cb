import { beforeEach, expect, it, vi } from 'vitest';

import {
  createTodayNutrition,
  getTodayNutrition,
  NO_DAY,
  syncDailyInputFromMeals,
} from '@/lib/records/ledger';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { createTodayRow, readTodayAhead, rowOn } from '@/lib/today/today-row';
import type { Result } from '@/lib/utils/result';

vi.mock('@/lib/records/ledger', async (original) => ({
  ...(await original<typeof import('@/lib/records/ledger')>()),
  getTodayNutrition: vi.fn(),
  createTodayNutrition: vi.fn(),
}));

const row = (kcal: number, date = '2026-03-09') =>
  ({ date, intake_calories_current: kcal, intake_calories_target: 2000, gi_count: 3 }) as DailyInputRow;
const read = (data: DailyInputRow): Result<DailyInputRow> => ({ success: true, data });

beforeEach(() => void vi.resetAllMocks());

it('tells nobody of a row that is the same, and keeps the old one when a load fails', async () => {
  const day = createTodayRow('anna');
  const heard = vi.fn();
  day.store.subscribe(heard);
  vi.mocked(getTodayNutrition).mockImplementation(async () => read(row(500)));
  expect([await day.load(), await day.load()]).toEqual([true, true]);
  expect(heard).toHaveBeenCalledTimes(1);

  vi.mocked(getTodayNutrition).mockResolvedValue({ success: false, error: 'offline' });
  expect(await day.load()).toBe(false);
  expect(day.store.get()).toEqual(row(500));
  expect(createTodayNutrition).not.toHaveBeenCalled();
});

it('drops the answer of an older load that comes after a newer one', async () => {
  const day = createTodayRow('anna');
  const answers: ((result: Result<DailyInputRow>) => void)[] = [];
  vi.mocked(getTodayNutrition).mockImplementation(() => new Promise((done) => answers.push(done)));
  const loads = [day.load(), day.load()];
  answers[1](read(row(800)));
  await loads[1];
  answers[0](read(row(500)));
  await loads[0];
  expect(day.store.get()).toEqual(row(800));
});

it('opens the day of a user who has none yet', async () => {
  vi.mocked(getTodayNutrition).mockResolvedValue({ success: false, error: NO_DAY });
  vi.mocked(createTodayNutrition).mockResolvedValue(read(row(0)));
  readTodayAhead('anna');
  const day = createTodayRow('anna');
  expect(await day.load()).toBe(true);
  expect(day.store.get()).toEqual(row(0));
  expect(getTodayNutrition).toHaveBeenCalledTimes(1);
});

it.each([
  { after: 5_000, by: 'anna', first: row(500), reads: 1 },
  { after: 60_000, by: 'anna', first: null, reads: 2 },
  { after: 5_000, by: 'ben', first: null, reads: 2 },
])('begins with a day read ahead: $after ms later, for $by', async ({ after, by, first, reads }) => {
  vi.useFakeTimers();
  vi.mocked(getTodayNutrition).mockResolvedValue(read(row(500)));
  readTodayAhead('anna');
  await vi.advanceTimersByTimeAsync(after);
  const day = createTodayRow(by);
  expect(day.store.get()).toEqual(first);
  await day.load();
  expect(getTodayNutrition).toHaveBeenCalledTimes(reads);
  await day.load();
  expect(getTodayNutrition).toHaveBeenCalledTimes(reads + 1);
  vi.useRealTimers();
});

it('reads the day again when something was logged since it was read ahead', async () => {
  vi.mocked(getTodayNutrition).mockResolvedValue(read(row(500)));
  readTodayAhead('anna');
  await syncDailyInputFromMeals('anna');
  vi.mocked(getTodayNutrition).mockResolvedValue(read(row(800)));
  const day = createTodayRow('anna');
  expect(day.store.get()).toBeNull();
  await day.load();
  expect(day.store.get()).toEqual(row(800));
});

it('counts the row of another date as a day that has just begun', () => {
  const raised = { intake_water_target: 3000, usual_water_target: 2000 };
  const yesterday = { ...row(2100, '2026-03-08'), ...raised };
  expect(rowOn(yesterday, '2026-03-09')).toMatchObject({
    date: '2026-03-09',
    intake_calories_current: 0,
    intake_calories_target: 2000,
    intake_water_target: 2000,
    gi_count: 0,
  });
  expect(rowOn(yesterday, '2026-03-08')).toBe(yesterday);
});
