import { isWholeNumber, NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';
import { mealFrom } from '../functions/ai/meals/meal';
import { findFoods } from '../functions/ai/reading/find-foods';
import type { Dish } from './menu';

type Amounts = Record<NutrientKey, number>;

/** All 49 nutrients as the app stores them, with 0 for those that are not given. */
export const nutrients = (amounts: Partial<Amounts>) =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key }) => [key, round(amounts[key] ?? 0, isWholeNumber(key) ? 0 : 2)]),
  ) as Amounts;

/** The dish as the local AI would recognise it. */
export const mealOf = ({ made }: Dish): { portion: string; amounts: Amounts } => {
  const meal = mealFrom(findFoods(made), 'en');
  if (!meal) throw new Error(`No known food in "${made}"`);
  const isDrink = meal.waterOnly || meal.foods.every(({ food }) => food.drink);
  return { portion: `${round(meal.grams)} ${isDrink ? 'ml' : 'g'}`, amounts: nutrients(meal.nutrition) };
};
