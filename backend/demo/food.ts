import { isWholeNumber, NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';
import { namedMeal } from '../functions/ai/meal';
import type { Dish } from './menu';

type Amounts = Record<NutrientKey, number>;

/** All 49, 0 where nothing is given: as the app writes them. */
export const nutrients = (amounts: Partial<Amounts>) =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key }) => [key, round(amounts[key] ?? 0, isWholeNumber(key) ? 0 : 2)]),
  ) as Amounts;

/** What the local AI would have made of the dish. */
export const mealOf = ({ made }: Dish): { portion: string; amounts: Amounts } => {
  const meal = namedMeal(made, 'en');
  if (!meal) throw new Error(`No known food in "${made}"`);
  const isDrink = meal.waterOnly || meal.foods.every(({ food }) => food.drink);
  return { portion: `${round(meal.grams)} ${isDrink ? 'ml' : 'g'}`, amounts: nutrients(meal.nutrition) };
};
