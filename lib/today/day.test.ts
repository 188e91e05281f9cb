import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { waterFood } from '@/lib/nutrition/food-record';
import {
  type ChangeOutcome,
  changeTodayNutrition,
  createTodayNutrition,
  getTodayNutrition,
  NO_DAY,
  syncDailyInputFromMeals,
} from '@/lib/records/ledger';
import { getTodayMealRecords, type MealRecordRow } from '@/lib/records/meals';
import { emitAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { createDay, rowOn } from '@/lib/today/day';
import { formatMealLog } from '@/lib/today/meal-log';
import type { Result } from '@/lib/utils/result';

vi.mock('@/lib/records/ledger', async (original) => ({
  ...(await original<typeof import('@/lib/records/ledger')>()),
  getTodayNutrition: vi.fn(),
  createTodayNutrition: vi.fn(),
  changeTodayNutrition: vi.fn(),
}));
vi.mock('@/lib/records/meals', () => ({ getTodayMealRecords: vi.fn() }));

let writes = 0;
/** Each row is newer than the rows before it. */
const row = (kcal: number, date = '2026-03-09') =>
  ({
    date,
    updated_at: `2026-03-09T12:00:${String(++writes).padStart(4, '0')}`,
    intake_calories_current: kcal,
    intake_calories_target: 2000,
    intake_water_current: 100,
    gi_count: 3,
  }) as DailyInputRow;
const read = (data: DailyInputRow): Result<DailyInputRow> & { success: true } => ({ success: true, data });
const OFFLINE = { success: false, error: 'offline' } as const;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-09T12:00') });
  vi.mocked(getTodayNutrition).mockImplementation(async () => read(row(500)));
  vi.mocked(getTodayMealRecords).mockResolvedValue({ success: true, data: [] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

const shown = (day: ReturnType<typeof createDay>) => day.store.get().row;
/** A promise that the test resolves when it wants. */
function later<T>() {
  let resolve: (value: T) => void = () => {};
  const promise = new Promise<T>((done) => (resolve = done));
  return { promise, resolve };
}

it('keeps what is known when a read fails, and says so only when nothing is known', async () => {
  const day = createDay('anna');
  vi.mocked(getTodayNutrition).mockResolvedValueOnce(OFFLINE);
  expect([await day.load(), day.store.get()]).toEqual([false, { row: null, state: 'failed' }]);
  const repeated = day.load(true);
  expect(day.store.get().state).toBe('failed');
  expect([await repeated, shown(day)]).toMatchObject([true, { intake_calories_current: 500 }]);

  const heard = vi.fn();
  day.store.subscribe(heard);
  vi.mocked(getTodayNutrition).mockResolvedValueOnce(OFFLINE);
  expect(await day.load()).toBe(false);
  vi.mocked(getTodayNutrition).mockResolvedValueOnce(read(shown(day)!));
  expect(await day.load()).toBe(true);
  expect(heard).not.toHaveBeenCalled();
});

it('drops the answer to an older read that comes after a newer one', async () => {
  const day = createDay('anna');
  const [older, newer] = [row(500), row(800)];
  const answers: ((result: Result<DailyInputRow>) => void)[] = [];
  vi.mocked(getTodayNutrition).mockImplementation(() => new Promise((done) => answers.push(done)));
  const loads = [day.load(), day.load()];
  answers[1](read(newer));
  await loads[1];
  answers[0](read(older));
  await loads[0];
  expect(shown(day)).toBe(newer);
});

it('opens the day of a user who has none yet', async () => {
  vi.mocked(getTodayNutrition).mockResolvedValue({ success: false, error: NO_DAY });
  vi.mocked(createTodayNutrition).mockResolvedValue(read(row(0)));
  const day = createDay('anna');
  expect([await day.load(), shown(day)]).toMatchObject([true, { intake_calories_current: 0 }]);
});

it.each([
  { case: 'at once', after: 0, reads: 1 },
  { case: 'seconds later', after: 5_000, reads: 1 },
  { case: 'a minute later', after: 60_000, reads: 2 },
  { case: 'after something was logged', after: 0, logged: true, reads: 2 },
])('the first screen needs no read of its own for a day read ahead $case', async (given) => {
  const day = createDay('anna');
  day.readAhead();
  if (given.after > 0) await vi.advanceTimersByTimeAsync(given.after);
  if (given.logged) void syncDailyInputFromMeals('anna');
  await day.load();
  expect(getTodayNutrition).toHaveBeenCalledTimes(given.reads);
  await day.load();
  expect(getTodayNutrition).toHaveBeenCalledTimes(given.reads + 1);
});

it('shows a glass at once, keeps what the server says, and takes back what it refused', async () => {
  const day = createDay('anna');
  await day.load();
  const drink = (outcome: Promise<ChangeOutcome>) => {
    vi.mocked(changeTodayNutrition).mockReturnValueOnce(outcome);
    return day.raise(waterFood('', '', 250), true);
  };
  const water = () => shown(day)?.intake_water_current;
  const [first, second] = [later<ChangeOutcome>(), later<ChangeOutcome>()];
  const drinks = [drink(first.promise), drink(second.promise)];
  expect(water()).toBe(600);
  first.resolve(read({ ...row(500), intake_water_current: 350 }));
  await drinks[0];
  expect(water()).toBe(600);
  second.resolve({ ...OFFLINE, at: 'write' });
  await drinks[1];
  expect(water()).toBe(350);
});

it('tells the AI of today only, and of every change up to now', async () => {
  const day = createDay('anna');
  const unfollow = day.follow();
  expect(await day.readNutritionContext()).toMatch(/^User's today intake:\n- Calories: 500\/2000/);

  const meal = { created_at: '2026-03-09T09:30:00', source: 'ai_chat', food_name: 'Tea', calories: 2 };
  const [eaten, listed] = [later<Result<DailyInputRow>>(), later<Result<MealRecordRow[]>>()];
  vi.mocked(getTodayNutrition).mockReturnValueOnce(eaten.promise);
  vi.mocked(getTodayMealRecords).mockReturnValueOnce(listed.promise);
  emitAppEvent('meals-changed');
  const told = day.readNutritionContext();
  eaten.resolve(read(row(502)));
  listed.resolve({ success: true, data: [meal as MealRecordRow] });
  expect(await told).toMatch(/Calories: 502[^]+\n\n\[Today's Meal Log\]\n- 09:30 Tea \(~2kcal\)$/);
  expect(getTodayNutrition).toHaveBeenCalledTimes(2);

  // Without an answer the AI gets the last known values, but never yesterday's.
  vi.mocked(getTodayNutrition).mockReturnValue(new Promise(() => {}));
  emitAppEvent('meals-changed');
  const late = day.readNutritionContext();
  await vi.advanceTimersByTimeAsync(3_000);
  expect(await late).toContain('Calories: 502');
  vi.setSystemTime(new Date('2026-03-10T00:01'));
  emitAppEvent('day-changed');
  expect(day.getNutritionContext()).toBe('');
  unfollow();
});

it('tells the AI of no meal of yesterday, also before the clock has noticed midnight', async () => {
  const tea = { created_at: '2026-03-09T09:30:00', source: 'ai_chat', food_name: 'Tea' } as MealRecordRow;
  vi.mocked(getTodayMealRecords).mockResolvedValueOnce({ success: true, data: [tea] });
  const day = createDay('anna');
  expect(await day.readNutritionContext()).toContain('09:30 Tea');
  vi.setSystemTime(new Date('2026-03-10T00:00:10'));
  vi.mocked(getTodayNutrition).mockResolvedValue(read(row(0, '2026-03-10')));
  await day.load();
  expect(day.getNutritionContext()).not.toContain('Tea');
  expect(await day.readNutritionContext()).toMatch(/Calories: 0\/(?!.*Tea)/s);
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

it('lists the day in the order in which it was eaten', () => {
  const meals = [
    { created_at: '2027-03-05T10:00:00', source: 'ai_chat', food_name: 'Green tea', calories: 0, water: 200 },
    {
      created_at: '2027-03-05T09:30:00',
      source: 'quick_coffee',
      food_name: 'Black coffee',
      calories: 2,
      water: 200,
    },
    { created_at: '2027-03-05T08:05:00', source: 'quick_water', food_name: 'Water', calories: 0, water: 250 },
  ] as const;
  expect(formatMealLog(meals)).toBe('- 08:05 Water +250ml\n- 09:30 Black coffee (~2kcal)\n- 10:00 Green tea');
});
