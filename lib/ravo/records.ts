import type { MealType } from '@/constants/meal-types';
import { type FoodData, waterFood } from '@/lib/nutrition/food-record';
import type { RavoOptions } from '@/lib/ravo/types';
import { updateChatMessageFoodRecorded } from '@/lib/records/chat-history';
import { insertMealRecord, type MealRecordInput } from '@/lib/records/meals';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import { logMeal } from '@/lib/today/log-meal';
import { withTimeout } from '@/lib/utils/wait';

/** How long a meal waits for the id of the reply that described it before it is stored without one */
const LINK_MS = 5000;

/**
 * `isCounted`: the screen has already added the food to the day's totals. Otherwise `logMeal` does so and stores the
 * record.
 */
async function log(options: RavoOptions, meal: MealRecordInput, isCounted: boolean): Promise<boolean> {
  const { userId, reloadNutrition } = options;
  if (!userId) return false;
  const logged = await (isCounted ? insertMealRecord(userId, meal) : logMeal(userId, meal));
  if (!logged.success) console.log('[Ravo] meal record error:', logged.error);
  if (isCounted) emitAppEvent(APP_EVENT_MEALS_CHANGED);
  reloadNutrition?.();
  return logged.success;
}

interface Meal {
  food: FoodData;
  mealType: MealType;
  /** The id of the chat row with the reply that described the food, once that row is stored */
  reply: Promise<number | undefined>;
}

/** Resolves to whether the meal was stored. */
export async function recordFood(options: RavoOptions, { food, mealType, reply }: Meal): Promise<boolean> {
  const { recordMeal } = options;
  const [aiMessageId, counted] = await Promise.all([withTimeout(LINK_MS, reply), recordMeal?.(food)]);
  // A failure here is only logged: storing the record computes the day's totals anew.
  if (counted && !counted.ok) console.log('[Ravo] recordMeal failed:', counted.error);
  const meal = { mealType, foodName: food.name, foodPortion: food.portion, foodData: food, aiMessageId };
  const logged = await log(options, { source: 'ai_chat', ...meal }, recordMeal !== undefined);
  if (logged && aiMessageId) void updateChatMessageFoodRecorded(aiMessageId);
  return logged;
}

export async function recordWater(options: RavoOptions, name: string, ml: number): Promise<boolean> {
  await options.addWater?.(ml);
  const meal = { foodName: name, foodData: waterFood(name, `${ml}ml`, ml) };
  return log(options, { source: 'quick_water', ...meal }, options.addWater !== undefined);
}
