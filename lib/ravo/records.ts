import type { MealType } from '@/constants/meal-types';
import { type FoodData, waterFood } from '@/lib/nutrition/food-record';
import { updateChatMessageFoodRecorded } from '@/lib/records/chat-history';
import type { MealRecordInput } from '@/lib/records/meals';
import { logMeal } from '@/lib/today/log-meal';
import { withTimeout } from '@/lib/utils/wait';

/** A meal waits this long for the id of the reply that described it. */
const LINK_MS = 5000;

type UserId = string | undefined;

async function log(userId: UserId, meal: MealRecordInput): Promise<boolean> {
  if (!userId) return false;
  const logged = await logMeal(userId, meal);
  if (!logged.success) console.log('[Ravo] meal record error:', logged.error);
  return logged.success;
}

interface Meal {
  food: FoodData;
  mealType: MealType;
  /** The chat row of the reply, which is still being stored */
  reply: Promise<number | undefined>;
}

/** Whether the meal now stands in the day. */
export async function recordFood(userId: UserId, { food, mealType, reply }: Meal): Promise<boolean> {
  const aiMessageId = await withTimeout(LINK_MS, reply);
  const meal = { mealType, foodName: food.name, foodPortion: food.portion, foodData: food, aiMessageId };
  const logged = await log(userId, { source: 'ai_chat', ...meal });
  if (logged && aiMessageId) void updateChatMessageFoodRecorded(aiMessageId);
  return logged;
}

export const recordWater = (userId: UserId, name: string, ml: number): Promise<boolean> =>
  log(userId, { source: 'quick_water', foodName: name, foodData: waterFood(name, `${ml}ml`, ml) });
