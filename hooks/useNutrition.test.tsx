// @vitest-environment jsdom
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { getLocalDateString } from '@/lib/dates/local-date';
import {
  type ChangeOutcome,
  changeTodayNutrition,
  type DailyInputRow,
  getTodayNutrition,
} from '@/lib/records/ledger';
import { getTodayMealRecords, type MealRecordRow } from '@/lib/records/meals';
import { emitAppEvent } from '@/lib/tab-events';
import { formatMealLog } from '@/lib/today/nutrition-totals';

import { useNutrition } from './useNutrition';

vi.mock('@/lib/records/ledger', () => ({ changeTodayNutrition: vi.fn(), getTodayNutrition: vi.fn() }));
vi.mock('@/lib/records/meals', () => ({
  getTodayMealRecords: vi.fn(async () => ({ success: true, data: [] })),
}));
vi.mock('@/lib/records/evaluation-cache', () => ({
  invalidateEvaluationCache: vi.fn(async () => ({ success: true })),
}));

const row = (water: number, date = getLocalDateString()) =>
  ({ date, intake_water_current: water, intake_calories_current: 500 }) as DailyInputRow;
const answer = (water: number) => ({ success: true as const, data: row(water) });

beforeEach(() => void vi.mocked(getTodayNutrition).mockResolvedValue(answer(100)));
afterEach(() => {
  cleanup();
  vi.clearAllMocks();
});

/** An answer that comes when told. */
function later<T>() {
  let resolve: (value: T) => void = () => {};
  const promise = new Promise<T>((done) => (resolve = done));
  return { promise, resolve };
}

async function openScreen() {
  const screen = renderHook(({ user }) => useNutrition(user), { initialProps: { user: 'anna' } });
  await act(() => screen.result.current.loadTodayNutrition());
  return { ...screen, water: () => screen.result.current.todayNutrition?.intake_water_current };
}

it('shows water at once, keeps what the server says, and takes back what it refused', async () => {
  const { result, water } = await openScreen();
  const write = later<ChangeOutcome>();
  vi.mocked(changeTodayNutrition).mockReturnValueOnce(write.promise);
  let added: Promise<boolean> | undefined;
  act(() => void (added = result.current.addWater(250)));
  expect(water()).toBe(350);
  await act(async () => {
    write.resolve(answer(600));
    expect(await added).toBe(true);
  });
  expect(water()).toBe(600);

  vi.mocked(changeTodayNutrition).mockResolvedValueOnce({
    success: false,
    error: 'HTTP 500',
    at: 'write',
  });
  await act(async () => expect(await result.current.addWater(250)).toBe(false));
  expect(water()).toBe(600);
});

it('drops the late answer for another user', async () => {
  const { result, rerender } = await openScreen();
  const read = later<Awaited<ReturnType<typeof getTodayNutrition>>>();
  vi.mocked(getTodayNutrition).mockReturnValueOnce(read.promise);
  act(() => void result.current.loadTodayNutrition());
  rerender({ user: 'ben' });
  expect(result.current.todayNutrition).toBeNull();
  await act(async () => read.resolve(answer(900)));
  expect(result.current.todayNutrition).toBeNull();
});

it('tells the AI of today only, with the meals that were logged', async () => {
  const { result } = await openScreen();
  expect(result.current.getNutritionContext()).toMatch(/^User's today intake:/);
  vi.mocked(getTodayMealRecords).mockResolvedValueOnce({
    success: true,
    data: [
      { created_at: '2027-03-05T09:30:00', source: 'ai_chat', food_name: 'Tea', calories: 2 },
    ] as MealRecordRow[],
  });
  await act(async () => emitAppEvent('meals-changed'));
  expect(result.current.getNutritionContext()).toMatch(/\n\n\[Today's Meal Log\]\n- 09:30 Tea \(~2kcal\)$/);
  act(() => emitAppEvent('day-changed'));
  expect(result.current.getNutritionContext()).not.toContain('Meal Log');

  vi.mocked(getTodayNutrition).mockResolvedValueOnce({ success: true, data: row(0, '2020-01-01') });
  await act(() => result.current.loadTodayNutrition());
  expect(result.current.getNutritionContext()).toBe('');
});

it('does nothing without a user', async () => {
  const { result } = renderHook(() => useNutrition(null));
  const juice = await result.current.addJuice('apple');
  expect([juice, await result.current.addWater(100)]).toEqual([false, false]);
  expect(changeTodayNutrition).not.toHaveBeenCalled();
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
