import { useState } from 'react';

import { useDay } from '@/hooks/useDay';
import { createNutritionTotals } from '@/lib/today/nutrition-totals';

export { MEAL_TYPES } from '@/constants/meal-types';
export { JUICE_PRESETS } from '@/lib/today/nutrition-totals';

/**
 * The day's totals, and operations that add to them without recording a meal. The app's screens use `useDay`
 * and `logMeal` instead.
 */
export function useNutrition(userId: string | null | undefined) {
  const { day, row } = useDay(userId);
  const [loading, setLoading] = useState(false);
  return {
    todayNutrition: row,
    loading,
    async loadTodayNutrition(): Promise<void> {
      setLoading(true);
      await day.load();
      setLoading(false);
      void day.loadMealLog();
    },
    getNutritionContext: day.getNutritionContext,
    ...createNutritionTotals(userId),
  };
}

export type UseNutritionResult = ReturnType<typeof useNutrition>;
