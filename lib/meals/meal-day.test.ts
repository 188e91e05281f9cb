/*
 * Tests how `createMealDay` loads today's meals when events, failures, slow photos and deletions
 * overlap. Reads of the meals wait in `answers` until a test replies, and fake timers control the
 * retries and time limits. The meals are checked through the shared snapshot of today, the failure
 * flag and the photos through the day's own store.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { deleteMealRecord, getTodayMealRecords, type MealRecordRow } from '@/lib/records/meals';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import { clearTodayMeals, getTodayMealsSnapshot } from '@/lib/today/today-meals';
import type { Result } from '@/lib/utils/result';

import { listFavorites } from './favorite-meals';
import { createMealDay } from './meal-day';
import { fetchMealImageMap } from './meal-photos';

vi.mock('@/lib/records/meals');
vi.mock('./favorite-meals');
vi.mock('./meal-photos');

const meals = (...ids: number[]) => ids.map((id) => ({ id }) as MealRecordRow);
const listed = () => getTodayMealsSnapshot('anna')?.map(({ id }) => id);

type Read = Result<MealRecordRow[]>;
let answers: ((read: Read) => void)[];
/**
 * Advancing by zero runs the waiting promise callbacks without moving the fake clock. With no read
 * waiting, it does only that.
 */
const answer = async (read: Read) => {
  answers.shift()?.(read);
  await vi.advanceTimersByTimeAsync(0);
};
const found = (...ids: number[]): Read => ({ success: true, data: meals(...ids) });

let day: ReturnType<typeof createMealDay>;
let leave: () => void;

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  // The snapshot outlives a single test, so meals from the previous one would otherwise still be
  // listed.
  clearTodayMeals();
  answers = [];
  vi.mocked(getTodayMealRecords).mockImplementation(() => new Promise((done) => answers.push(done)));
  vi.mocked(listFavorites).mockResolvedValue({ success: true, data: [] });
  vi.mocked(fetchMealImageMap).mockResolvedValue({});
  vi.mocked(deleteMealRecord).mockResolvedValue({ success: true });
  day = createMealDay('anna');
  leave = day.follow();
});
afterEach(() => {
  leave();
  vi.useRealTimers();
});

it('loads once more, however many reasons come during a load', async () => {
  void day.load();
  for (let reason = 0; reason < 4; reason++) emitAppEvent(APP_EVENT_MEALS_CHANGED);
  emitAppEvent(APP_EVENT_DAY_CHANGED);
  await answer(found(1));
  // The five events during the first read lead to one further read, which this answers.
  await answer(found(2, 1));
  expect(answers).toEqual([]);
  expect(getTodayMealRecords).toHaveBeenCalledTimes(2);
  expect(listed()).toEqual([2, 1]);
});

it('keeps the meals while a load fails, and tries again every four seconds', async () => {
  void day.load();
  await answer(found(1));
  // Each event starts a read at once, without waiting for the retry, so the first load and three
  // failures make four reads.
  for (let failure = 0; failure < 3; failure++) {
    emitAppEvent(APP_EVENT_MEALS_CHANGED);
    await answer({ success: false, error: 'offline' });
    expect([listed(), day.store.get().failed]).toEqual([[1], true]);
  }
  expect(getTodayMealRecords).toHaveBeenCalledTimes(4);
  // Three failures in a row leave one retry, not three: the count goes from 4 to 5. After the
  // success no more follow.
  await vi.advanceTimersByTimeAsync(4000);
  expect(getTodayMealRecords).toHaveBeenCalledTimes(5);
  await answer(found(2, 1));
  expect([listed(), day.store.get().failed]).toEqual([[2, 1], false]);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(getTodayMealRecords).toHaveBeenCalledTimes(5);
});

it('reads the favourites for their stars once', async () => {
  vi.mocked(listFavorites).mockResolvedValueOnce({ success: false, error: 'offline' });
  for (let log = 0; log < 4; log++) {
    void day.load();
    await answer(found(1));
  }
  // The first read fails, so the second load tries again. The third and fourth loads need no
  // further read.
  expect(listFavorites).toHaveBeenCalledTimes(2);
});

it('waits eight seconds for the photos at most', async () => {
  // This promise never settles, so only the time limit can end the wait for the photos.
  vi.mocked(fetchMealImageMap).mockReturnValueOnce(new Promise(() => {}));
  void day.load();
  await answer(found(1));
  expect(listed()).toEqual([1]);
  void day.load();
  // The meals are already listed, but the second load is held back until the photo wait ends: no
  // read at 7.9 seconds, one by 8.1.
  await vi.advanceTimersByTimeAsync(7900);
  expect(answers).toHaveLength(0);
  await vi.advanceTimersByTimeAsync(200);
  vi.mocked(fetchMealImageMap).mockResolvedValue({ 1: 'rice.jpg' });
  await answer(found(1));
  expect(day.store.get().photos).toEqual({ 1: 'rice.jpg' });
});

it('a deleted meal does not come back with an answer that was on its way', async () => {
  void day.load();
  await answer(found(2, 1));
  // This read is still open when meal 1 is deleted, so its answer below still contains that meal.
  void day.load();
  expect(await day.remove(meals(1)[0])).toBe(true);
  expect(listed()).toEqual([2]);
  await answer(found(2, 1));
  expect(listed()).toEqual([2]);
  await answer(found(2));
  expect(listed()).toEqual([2]);

  // A failed deletion must return false, keep the meal in the list and leave no read open.
  vi.mocked(deleteMealRecord).mockResolvedValue({ success: false, error: 'HTTP 500' });
  expect(await day.remove(meals(2)[0])).toBe(false);
  expect(listed()).toEqual([2]);
  expect(answers).toEqual([]);
});

it('rests once no screen shows the day', async () => {
  void day.load();
  await answer({ success: false, error: 'offline' });
  leave();
  // Long enough for the four-second retry to have come. Neither it nor the event may read while
  // nobody follows the day.
  await vi.advanceTimersByTimeAsync(10_000);
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  expect(getTodayMealRecords).toHaveBeenCalledTimes(1);
  // Storing the new function lets `afterEach` end this second follow too.
  leave = day.follow();
  void day.load();
  await answer(found(3));
  expect(listed()).toEqual([3]);
});
