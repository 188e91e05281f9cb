import { NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import { type FoodData, nutrientOf } from '@/lib/nutrition/food-record';
import { round } from '@/lib/utils/round';

const WHOLE: readonly NutrientField[] = ['calories', 'water'];
const TWO_DECIMALS: readonly NutrientField[] = [
  'vitaminB1',
  'vitaminB2',
  'vitaminB3',
  'vitaminB5',
  'vitaminB6',
  'vitaminB12',
  'vitaminC',
  'vitaminD2',
  'vitaminD3',
  'vitaminE',
  'vitaminK2',
  'iron',
  'zinc',
  'copper',
  'manganese',
  'coq10',
  'alcohol',
];
const decimalsOf = (field: NutrientField) =>
  WHOLE.includes(field) ? 0 : TWO_DECIMALS.includes(field) ? 2 : 1;

/** The same food in a larger or smaller serving, rounded to what the card shows. */
export function scaleFood(food: FoodData, factor: number): FoodData {
  const weight = (grams: number) => Math.max(1, round(grams * factor));
  const scaled: FoodData = { ...food };
  for (const { field } of NUTRITION_METRICS) {
    if (field !== 'gi') scaled[field] = round(nutrientOf(food, field) * factor, decimalsOf(field));
  }
  if (food.totalWeightG) scaled.totalWeightG = weight(food.totalWeightG);
  if (food.items) {
    scaled.items = food.items.map((item) =>
      item.weightG ? { ...item, weightG: weight(item.weightG) } : item,
    );
  }
  return scaled;
}
