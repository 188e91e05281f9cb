import { extractFoodDataFromJSON, readData } from '@/lib/nutrition-parser/from-json';
import { extractFoodDataFromResponse, foodInTable } from '@/lib/nutrition-parser/from-text';
import type { FoodData } from '@/lib/nutrition/food-record';

export type { FoodData, FoodItem } from '@/lib/nutrition/food-record';
export { extractFoodDataFromJSON, extractFoodDataFromResponse };
export { extractGIValue } from '@/lib/nutrition-parser/glycemic-index';
export {
  detectWaterIntake,
  readableReply,
  stripJSONBlock,
  withoutData,
} from '@/lib/nutrition-parser/reply-text';
export { gramsIn } from '@/lib/nutrition-parser/serving-size';
export {
  detectSugarFlag,
  detectSugarFlagUnified,
  stripSugarFlagRow,
} from '@/lib/nutrition-parser/sugar-flag';

/**
 * The food in a reply of the AI, or null when it names none that can be recorded.
 * Sound JSON data wins over a table in the same reply, a table over damaged data; they are never mixed.
 * `grams` is how much somebody has of a food whose label was read: many labels tell only what 100 g have.
 */
export function extractFoodData(reply: string, locale: string, grams?: number): FoodData | null {
  const { food, sound } = readData(reply, locale, grams);
  if (!food) return extractFoodDataFromResponse(reply, grams);
  if (!sound) return foodInTable(reply, grams) ?? food;
  console.log('[NutritionParser] JSON 解析成功:', food.name, food.calories, 'kcal');
  return food;
}
