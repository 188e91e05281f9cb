import { extractFoodDataFromJSON, readData } from '@/lib/nutrition-parser/from-json';
import { extractFoodDataFromResponse, foodInTable } from '@/lib/nutrition-parser/from-text';
import type { CardAmount } from '@/lib/nutrition-parser/serving-size';
import type { FoodData } from '@/lib/nutrition/food-record';

export type { FoodData, FoodItem } from '@/lib/nutrition/food-record';
export { extractFoodDataFromJSON, extractFoodDataFromResponse };
export { isWarning, withoutDataRows } from '@/lib/nutrition-parser/data-rows';
export { extractGIValue } from '@/lib/nutrition-parser/glycemic-index';
export { amountOnCard } from '@/lib/nutrition-parser/meal';
export {
  detectWaterIntake,
  readableReply,
  readableSoFar,
  stripJSONBlock,
  withoutData,
} from '@/lib/nutrition-parser/reply-text';
export {
  detectSugarFlag,
  detectSugarFlagUnified,
  stripSugarFlagRow,
} from '@/lib/nutrition-parser/sugar-flag';

/**
 * Reads the food from a reply of the AI. Null when the reply has no food that can be recorded.
 * Valid JSON is preferred to a table in the same reply, and a table to damaged JSON. They are never mixed.
 * `card` is set when the reply describes a food's label. It has the amount eaten, because many labels only have values
 * per 100 g.
 */
export function extractFoodData(reply: string, locale: string, card?: CardAmount): FoodData | null {
  const { food, sound } = readData(reply, locale, card);
  if (!food) return extractFoodDataFromResponse(reply, card);
  if (!sound) return foodInTable(reply, card) ?? food;
  console.log('[NutritionParser] JSON 解析成功:', food.name, food.calories, 'kcal');
  return food;
}
