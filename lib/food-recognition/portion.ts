import { NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import { type FoodData, nutrientOf } from '@/lib/nutrition/food-record';
import { PRINTED_DIGITS, readPrinted } from '@/lib/utils/printed-number';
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

const NUMBER = `${PRINTED_DIGITS}(?:\\.\\d+)?`;
/** Matches the number of a weight or volume. In a range such as "300-350 g" both numbers match. */
const WEIGHT = new RegExp(`${NUMBER}(?=(?:\\s*[-–~]\\s*${NUMBER})?\\s*(?:g|ml|oz|克|毫升)(?![a-z]))`, 'gi');

/** Matches a cup with its size, such as "Medium (16oz)". The cup's name is dropped when the amount changes. */
const CUP = /^[^()]+ \((\d+oz)\)$/;

/** Returns the food in a larger or smaller serving, rounded to the decimals that the card shows. */
export function scaleFood(food: FoodData, factor: number): FoodData {
  const weight = (grams: number) => Math.max(1, round(grams * factor));
  const scaled: FoodData = {
    ...food,
    // The weights in this text are scaled, too, because the list of meals shows no other weight.
    portion: food.portion.replace(CUP, '$1').replace(WEIGHT, (digits) => String(weight(readPrinted(digits)))),
  };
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
