import type { AppLocale } from '@/constants/i18n/locale';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { fetchPromptDirectly, getSystemPrompt } from '@/lib/ai-system-prompt';
import type { FoodData } from '@/lib/nutrition/food-record';

const PROMPT = 'ravo_meal_recorded';

/** Values for the placeholders in the server's template */
function valuesOf(food: FoodData): Map<string, string | number> {
  const nutrients = NUTRITION_METRICS.map(({ key, field }): [string, number] => [
    // The app's `carbs` are net carbohydrates.
    key === 'carbs' ? 'net_carbs' : key,
    Number.isFinite(food[field]) ? (food[field] ?? 0) : 0,
  ]);
  return new Map<string, string | number>([
    ['food_name', food.name],
    ['portion', food.portion],
    ...nutrients,
  ]);
}

/** The message that Ravo gets in the user's name after a meal was recorded with the camera. */
export async function mealMessage(food: FoodData, locale: AppLocale): Promise<string> {
  const values = valuesOf(food);
  const template = getSystemPrompt(PROMPT, locale) ?? (await fetchPromptDirectly(PROMPT, locale));
  // A replacer function, since a replacement string would expand a "$&" in the food's name.
  if (template) return template.replace(/\{\{(\w+)\}\}/g, (_, name) => String(values.get(name) ?? 0));
  const calories = values.get('calories');
  return locale === 'zh'
    ? `我刚记录了 ${food.name}(${food.portion}),约 ${calories} kcal。请简短分析这餐。`
    : `I just logged ${food.name} (${food.portion}), ~${calories} kcal. Briefly analyze this meal.`;
}
