import { LATER_METRICS, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { type FoodData, foodWith } from '@/lib/nutrition/food-record';
import type { MealRecordRow } from '@/lib/records/meals';

/** Converts a logged meal back to the data of a recognised food. */
export function mealRowToFoodCardData(meal: MealRecordRow): FoodData {
  const nutrients = NUTRITION_METRICS.map(({ key, field }) => [field, meal[key] ?? 0]);
  return foodWith({
    ...(Object.fromEntries(nutrients) as Partial<FoodData>),
    name: meal.food_name ?? '',
    portion: meal.food_portion ?? '',
  });
}

/** The food as JSON for the AI's review. The net carbohydrates are listed under two names. */
export function foodCardToReviewJson(food: FoodData): string {
  const nutrients = NUTRITION_METRICS.flatMap((metric) => {
    const amount = food[metric.field] ?? (LATER_METRICS.includes(metric) ? 0 : undefined);
    const entry = [metric.key, amount];
    return metric.key === 'carbs' ? [['net_carbs', amount], entry] : [entry];
  });
  return JSON.stringify({ food_name: food.name, portion: food.portion, ...Object.fromEntries(nutrients) });
}
