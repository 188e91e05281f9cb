import type { MealRecordRow } from '@/lib/records/meals';

export const isWater = ({ source }: Pick<MealRecordRow, 'source'>): boolean => source === 'quick_water';

/** The day's totals: energy in kcal, and water in ml by its source. */
export function dayTotals(meals: readonly Pick<MealRecordRow, 'source' | 'calories' | 'water'>[]) {
  const totals = { foods: 0, calories: 0, quickWater: 0, foodWater: 0 };
  for (const meal of meals) {
    totals.calories += meal.calories ?? 0;
    if (isWater(meal)) {
      totals.quickWater += meal.water ?? 0;
    } else {
      totals.foods++;
      totals.foodWater += meal.water ?? 0;
    }
  }
  return totals;
}
