import { useEffect } from 'react';

import { useToday } from '@/hooks/useToday';
import { mealDayOf } from '@/lib/meals/meal-day';
import { useTodayMeals } from '@/lib/today/today-meals';
import { useStore } from '@/lib/utils/store';

/**
 * Today's meals with their photos and favourites, kept up to date by the app's events. A screen that comes into view
 * also calls `day.load()`. `meals` is null until they are loaded.
 */
export function useMealDay(userId: string) {
  const day = mealDayOf(userId);
  useEffect(() => day.follow(), [day]);
  const { photos, failed } = useStore(day.store);
  /** The names of the meals whose star is lit. */
  const { lit } = useStore(day.favorites.store);
  const held = useTodayMeals(userId);
  const today = useToday();
  // After midnight, `held` has yesterday's meals until today's are loaded. That can happen before `today` changes.
  const meals = held?.filter(({ date }) => date >= today) ?? null;
  return { day, meals, photos, failed, lit };
}
