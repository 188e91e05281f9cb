import type { AppLocale } from '@/constants/i18n/locale';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { fetchPromptDirectly, getSystemPrompt } from '@/lib/ai-system-prompt';
import type { FoodData } from '@/lib/nutrition/food-record';

const PROMPT = 'ravo_meal_recorded';

/** The placeholders that the server's template may have. */
function valuesOf(food: FoodData): Map<string, string | number> {
  const nutrients = NUTRITION_METRICS.map(({ key, field }): [string, number] => [
    // Our carbohydrate is the net one.
    key === 'carbs' ? 'net_carbs' : key,
    Number.isFinite(food[field]) ? (food[field] ?? 0) : 0,
  ]);
  return new Map<string, string | number>([
    ['food_name', food.name],
    ['portion', food.portion],
    ...nutrients,
  ]);
}

/** What the user tells Ravo about a meal that was just recorded with the camera. */
export async function mealMessage(food: FoodData, locale: AppLocale): Promise<string> {
  const values = valuesOf(food);
  const template = getSystemPrompt(PROMPT, locale) ?? (await fetchPromptDirectly(PROMPT, locale));
  // By a function: a food's name may hold "$&".
  if (template) return template.replace(/\{\{(\w+)\}\}/g, (_, name) => String(values.get(name) ?? 0));
  const calories = values.get('calories');
  return locale === 'zh'
    ? `我刚记录了 ${food.name}(${food.portion}),约 ${calories} kcal。请简短分析这餐。`
    : `I just logged ${food.name} (${food.portion}), ~${calories} kcal. Briefly analyze this meal.`;
}
