import type { MealRecordRow } from '@/lib/records/meals';
import { createStore, useStore } from '@/lib/utils/store';

/**
 * Today's meals as `createMealDay` has last loaded them, so that other views need no request of their own. After
 * midnight these are yesterday's meals until the next load, so check their `date`.
 */
const snapshot = createStore<{ userId: string; meals: readonly MealRecordRow[] } | null>(null);

export const publishTodayMeals = (userId: string, meals: readonly MealRecordRow[]): void =>
  snapshot.set({ userId, meals });

export const clearTodayMeals = (): void => snapshot.set(null);

type UserId = string | null | undefined;
type Meals = readonly MealRecordRow[] | null;

/** Null until this user's meals were loaded. */
export function getTodayMealsSnapshot(userId: UserId): Meals {
  const held = snapshot.get();
  return held && held.userId === userId ? held.meals : null;
}

export function useTodayMeals(userId: UserId): Meals {
  const held = useStore(snapshot);
  return held && held.userId === userId ? held.meals : null;
}
