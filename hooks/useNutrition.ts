import { useEffect, useState } from 'react';

import { createNutritionTotals } from '@/lib/today/nutrition-totals';
import { useStore } from '@/lib/utils/store';

export { MEAL_TYPES } from '@/constants/meal-types';
export { JUICE_PRESETS } from '@/lib/today/nutrition-totals';

/** Today's totals for one screen. Nothing is read before `loadTodayNutrition` or a first addition. */
export function useNutrition(userId: string | null | undefined) {
  const [unit, setUnit] = useState(() => ({ userId, totals: createNutritionTotals(userId) }));
  // A new user gets a new unit. Late answers for the previous user only reach the old one.
  if (unit.userId !== userId) setUnit({ userId, totals: createNutritionTotals(userId) });

  const { totals } = unit;
  useEffect(() => totals.listen(), [totals]);
  const { todayNutrition, loading } = useStore(totals.store);
  const { loadTodayNutrition, recordMeal, addWater, addJuice, getNutritionContext } = totals;
  return { todayNutrition, loading, loadTodayNutrition, recordMeal, addWater, addJuice, getNutritionContext };
}

export type UseNutritionResult = ReturnType<typeof useNutrition>;
