import { useEffect } from 'react';

import { mealDayOf } from '@/lib/meals/meal-day';
import { useTodayMeals } from '@/lib/today/today-meals';
import { useStore } from '@/lib/utils/store';

/**
 * Today's meals with their photos and favourites. They follow the app's events; a screen that comes into view
 * calls `day.load()` besides.
 */
export function useMealDay(userId: string) {
  const day = mealDayOf(userId);
  useEffect(() => day.follow(), [day]);
  const { photos, failed } = useStore(day.store);
  /** The names whose stars are lit. */
  const { lit } = useStore(day.favorites.store);
  /** Null until they were loaded. */
  const meals = useTodayMeals(userId);
  return { day, meals, photos, failed, lit };
}
