// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';

import type { MealRecordRow } from '@/lib/records/meals';
import {
  clearTodayMeals,
  getTodayMealsSnapshot,
  publishTodayMeals,
  useTodayMeals,
} from '@/lib/today/today-meals';

// One mounted hook is taken through a change of user, because the store holds the meals of a
// single user at a time.
it('shows each user their own meals only', () => {
  const screen = renderHook(({ user }) => useTodayMeals(user), { initialProps: { user: 'anna' } });
  expect(screen.result.current).toBeNull();

  const meals = [{ id: 1 } as MealRecordRow];
  act(() => publishTodayMeals('anna', meals));
  expect(screen.result.current).toBe(meals);
  expect([getTodayMealsSnapshot('anna'), getTodayMealsSnapshot('ben')]).toEqual([meals, null]);

  // Anna's meals are still in the store here, so null comes from the comparison of user ids.
  screen.rerender({ user: 'ben' });
  expect(screen.result.current).toBeNull();
  // An empty list means loaded without meals, unlike null.
  act(() => publishTodayMeals('ben', []));
  expect(screen.result.current).toEqual([]);
  act(clearTodayMeals);
  expect(screen.result.current).toBeNull();
});
