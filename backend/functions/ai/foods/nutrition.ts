import { isWholeNumber, NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';
import type { Food } from './foods';
import { micronutrients } from './micronutrients';

export type Nutrition = Record<NutrientKey, number>;

const KEYS = NUTRITION_METRICS.map((metric) => metric.key);

/** The share of minerals in a food's weight. All that is neither minerals nor macronutrients is water. */
const ASH = 0.01;

export function nutritionOf(food: Food, grams: number): Nutrition {
  const [weight, calories, protein, carbs, fat, fiber, gi] = food.portion;
  const scale = grams / weight;
  const known = micronutrients(food.made, grams, fat * scale, food.own);
  const water = Math.max(0, weight * (1 - ASH) - protein - carbs - fat - fiber);
  const printed = { calories, protein, carbs, fat, fiber, water };
  return Object.fromEntries(
    KEYS.map((key) => {
      if (key === 'gi') return [key, gi];
      return [key, key in printed ? printed[key as keyof typeof printed] * scale : (known[key] ?? 0)];
    }),
  ) as Nutrition;
}

/** Adds foods up to one meal. Its glycaemic index is the mean, weighted by carbohydrates. */
export function sumOf(foods: Nutrition[]): Nutrition {
  const total = (key: NutrientKey) => foods.reduce((sum, food) => sum + food[key], 0);
  const carbs = foods.reduce((sum, food) => sum + (food.gi > 0 ? food.carbs : 0), 0);
  const gi = carbs && foods.reduce((sum, food) => sum + food.gi * food.carbs, 0) / carbs;
  return Object.fromEntries(KEYS.map((key) => [key, key === 'gi' ? gi : total(key)])) as Nutrition;
}

/** Rounds as on a label: no decimals from 100 up, one from 10 up, two below. */
const printed = (value: number) => round(value, value >= 100 ? 0 : value >= 10 ? 1 : 2);

/** The 49 amounts under the keys that AI replies use. */
export const replyNutrients = (nutrition: Nutrition) =>
  Object.fromEntries(
    KEYS.map((key) => [
      key === 'carbs' ? 'net_carbs' : key,
      isWholeNumber(key) ? round(nutrition[key]) : printed(nutrition[key]),
    ]),
  );
