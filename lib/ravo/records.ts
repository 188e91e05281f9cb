import type { MealType } from '@/constants/meal-types';
import { type FoodData, waterFood } from '@/lib/nutrition/food-record';
import type { RavoOptions } from '@/lib/ravo/types';
import { updateChatMessageFoodRecorded } from '@/lib/records/chat-history';
import { insertMealRecord, type MealRecordInput } from '@/lib/records/meals';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import { withTimeout } from '@/lib/utils/wait';

/** A meal waits this long for the id of the reply that described it. */
const LINK_MS = 5000;

async function store({ userId, reloadNutrition }: RavoOptions, record: MealRecordInput): Promise<boolean> {
  if (!userId) return false;
  const stored = await insertMealRecord(userId, record);
  if (!stored.success) console.log('[Ravo] meal record error:', stored.error);
  // Also after a failure: the day then gives back what it counted already.
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  reloadNutrition?.();
  return stored.success;
}

interface Meal {
  food: FoodData;
  mealType: MealType;
  /** The chat row of the reply, which is still being stored */
  reply: Promise<number | undefined>;
}

/** Whether the meal now stands in the day. */
export async function recordFood(options: RavoOptions, { food, mealType, reply }: Meal): Promise<boolean> {
  const [aiMessageId, counted] = await Promise.all([withTimeout(LINK_MS, reply), options.recordMeal?.(food)]);
  // The record below sets the day right.
  if (counted && !counted.ok) console.log('[Ravo] recordMeal failed:', counted.error);
  const stored = await store(options, {
    source: 'ai_chat',
    mealType,
    foodName: food.name,
    foodPortion: food.portion,
    foodData: food,
    aiMessageId,
  });
  if (stored && aiMessageId) void updateChatMessageFoodRecorded(aiMessageId);
  return stored;
}

export async function recordWater(options: RavoOptions, name: string, ml: number): Promise<boolean> {
  await options.addWater?.(ml);
  return store(options, { source: 'quick_water', foodName: name, foodData: waterFood(name, `${ml}ml`, ml) });
}
