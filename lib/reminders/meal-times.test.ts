/*
 * Checks how reminder times are derived from logged meals, first with plain records and then with
 * rows read from the bench's database.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';

let bench: Bench;
let meals: typeof import('./meal-times');
beforeAll(async () => {
  bench = await startBench();
  meals = await import('./meal-times');
});
afterAll(() => bench.close());

/**
 * The times are read as local and stored in UTC, as ISO strings. All fall on one day, since only
 * the time of day matters here.
 */
const at = (meal_type: string, ...times: string[]) =>
  times.map((time) => ({ meal_type, created_at: new Date(`2027-03-04T${time}`).toISOString() }));

it('proposes a time shortly before each meal is usually logged', () => {
  const { typicalMealTimes } = meals;
  // Sorted, the lunches have 12:40 in the middle, and 15 minutes less is 12:25. Breakfast gives
  // 07:58, which rounds to 08:00.
  expect(typicalMealTimes([...at('lunch', '13:05', '12:10', '12:40'), ...at('breakfast', '08:13')])).toEqual({
    lunch: '12:25',
    breakfast: '08:00',
  });
  // Of two records the later one counts: 12:30 becomes 12:15.
  expect(typicalMealTimes(at('dinner', '12:30', '12:00'))).toEqual({ dinner: '12:15' });
  // 00:10 less 15 minutes would fall on the day before, so it stops at midnight.
  expect(typicalMealTimes(at('breakfast', '00:10'))).toEqual({ breakfast: '00:00' });
});

it('goes by the main meals of the last thirty days', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-05T12:00:00') });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const user = await bench.signIn();
  // The two lunches at 15:00 differ from the first in `date`, which decides whether they count.
  // With them the middle would be 15:00 and the result 14:45.
  const logged = [
    ...at('lunch', '12:40').map((meal) => ({ ...meal, date: '2027-03-04' })),
    ...at('lunch', '15:00', '15:00').map((meal) => ({ ...meal, date: '2027-01-20' })),
    ...at('snack', '16:00').map((meal) => ({ ...meal, date: '2027-03-04' })),
  ];
  for (const { meal_type, created_at, date } of logged) {
    await bench.sql(
      `insert into public.meal_records (user_id, source, meal_type, created_at, date) values ($1, 'text', $2, $3, $4)`,
      [user, meal_type, created_at, date],
    );
  }
  expect(await meals.analyzeTypicalMealTimes(user)).toEqual({ lunch: '12:25' });
  bench.fault({ path: 'rest/v1/meal_records', method: 'GET', status: 500 });
  expect(await meals.analyzeTypicalMealTimes(user)).toEqual({});
  vi.useRealTimers();
});
