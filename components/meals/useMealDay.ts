import { useEffect } from 'react';

import { useToday } from '@/hooks/useToday';
import { mealDayOf } from '@/lib/meals/meal-day';
import { useTodayMeals } from '@/lib/today/today-meals';
import { useStore } from '@/lib/utils/store';

/**
 * Today's meals with their photos and favourites. They follow the app's events; a screen that comes into view
 * calls `day.load()` besides. `meals` is null until they were loaded.
 */
export function useMealDay(userId: string) {
  const day = mealDayOf(userId);
  useEffect(() => day.follow(), [day]);
  const { photos, failed } = useStore(day.store);
  /** The names whose stars are lit. */
  const { lit } = useStore(day.favorites.store);
  const held = useTodayMeals(userId);
  const today = useToday();
  // After midnight yesterday's are still there until today's were loaded. Those may come before `today` has changed.
  const meals = held?.filter(({ date }) => date >= today) ?? null;
  return { day, meals, photos, failed, lit };
}
