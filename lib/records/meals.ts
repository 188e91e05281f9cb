import { isWholeNumber, NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow } from '@/lib/http/table';
import { type FoodData, nutrientOf } from '@/lib/nutrition/food-record';
import { updateChatMessageFoodRecorded } from '@/lib/records/chat-history';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import { changeToday, syncDailyInputFromMeals } from '@/lib/records/ledger';
import { removeMeal } from '@/lib/records/ledger-math';
import { inTurn } from '@/lib/records/ledger-queue';
import type { Done, Result } from '@/lib/utils/result';
import { round } from '@/lib/utils/round';

/** Where a record comes from. Records of "slow_jogging" hold energy that was burned, not eaten. */
export type MealRecordSource =
  | 'ai_chat'
  | 'quick_water'
  | 'quick_coffee'
  | 'quick_beverage'
  | 'quick_juice'
  | 'quick_supplement'
  | 'slow_jogging';

export type MealRecordRow = Record<NutrientKey, number | null> & {
  /** Later records have higher ids. */
  id: number;
  user_id: string;
  date: string;
  created_at: string;
  source: MealRecordSource;
  meal_type: string | null;
  food_name: string | null;
  food_portion: string | null;
  /** The chat message whose reply described the food */
  ai_message_id: number | null;
  /** Where the photo lies in the storage */
  image_path: string | null;
  meal_review: string | null;
};

export interface MealRecordInput {
  source: MealRecordSource;
  mealType?: string | null;
  foodName: string;
  foodPortion?: string | null;
  foodData: FoodData;
  aiMessageId?: number | null;
  imagePath?: string | null;
  mealReview?: string | null;
}

const nutrientColumns = (food: FoodData) =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key, field }) => {
      const amount = nutrientOf(food, field);
      return [key, isWholeNumber(key) ? round(amount) : amount];
    }),
  );

/** The time with random microseconds. They identify the record when the answer to its insertion was lost. */
function markedTime(time: string | undefined): string {
  const mark = String(Math.floor(Math.random() * 1000)).padStart(3, '0');
  return (time ? new Date(time) : new Date()).toISOString().replace('Z', `${mark}Z`);
}

async function findRecord(userId: string, createdAt: string) {
  const result = await callTable<MealRecordRow[]>('GET', 'meal_records', {
    query: { user_id: `eq.${userId}`, created_at: `eq.${createdAt}`, select: '*' },
    silent: true,
    label: 'insertMealRecord.find',
  });
  return result.success && firstRow(result) ? result : null;
}

/** Meals that may or may not be stored, by their content: the network failed before we knew. */
const unclear = new Map<string, { createdAt: string; since: number }>();
/** Within this time, inserting the same meal again counts as a second attempt. */
const ATTEMPT_MS = 5 * 60_000;

/**
 * Stores a meal of today; `createdAt` gives it another time of the day. The caller raises the totals first.
 */
export async function insertMealRecord(
  userId: string,
  input: MealRecordInput,
  createdAt?: string,
): Promise<Result<MealRecordRow>> {
  const date = getLocalDateString();
  const result = await inTurn(userId, () => storeOnce(userId, date, input, createdAt));
  // Also after a failure: the totals must not keep the nutrients of a meal that is not listed.
  void syncDailyInputFromMeals(userId, date);
  const row = result.success ? firstRow(result) : null;
  return row ? { success: true, data: row } : failed(result.success ? '' : result.error, '插入记录失败');
}

/** Stores the meal once, also when the server accepted it and its answer was lost. */
async function storeOnce(userId: string, date: string, input: MealRecordInput, time?: string) {
  const { source, foodName, foodData } = input;
  const meal = JSON.stringify([userId, date, source, foodName, foodData, time]);
  const last = unclear.get(meal);
  unclear.delete(meal);
  const earlier =
    last && Date.now() - last.since < ATTEMPT_MS ? await findRecord(userId, last.createdAt) : null;
  if (earlier) return earlier;

  const createdAt = markedTime(time);
  const result = await callTable<MealRecordRow[]>('POST', 'meal_records', {
    prefer: 'return=representation',
    body: {
      user_id: userId,
      date,
      created_at: createdAt,
      source,
      meal_type: input.mealType || null,
      food_name: foodName,
      food_portion: input.foodPortion || null,
      ...nutrientColumns(foodData),
      ai_message_id: input.aiMessageId || null,
      image_path: input.imagePath ?? null,
      meal_review: input.mealReview ?? null,
    },
    label: 'insertMealRecord',
  });
  if (result.success || (result.status && result.status < 500)) return result;
  const stored = await findRecord(userId, createdAt);
  if (!stored) unclear.set(meal, { createdAt, since: Date.now() });
  return stored ?? result;
}

/** Deletes a meal and subtracts its nutrients from the day that holds them. */
export async function deleteMealRecord(
  userId: string,
  recordId: MealRecordRow['id'],
  record: Pick<MealRecordRow, 'ai_message_id' | 'date'>,
): Promise<Done> {
  const result = await inTurn(userId, async () => {
    const deletion = await callTable<MealRecordRow[]>('DELETE', 'meal_records', {
      query: { id: `eq.${recordId}`, user_id: `eq.${userId}` },
      prefer: 'return=representation',
      label: 'deleteMealRecord',
    });
    // The server returns nothing for a meal that was already deleted; its nutrients are subtracted already.
    const deleted = deletion.success ? firstRow(deletion) : null;
    if (deleted && deleted.source !== 'slow_jogging') {
      await changeToday(userId, (row) => (row.date === deleted.date ? removeMeal(row, deleted) : null));
    }
    return deletion;
  });
  void syncDailyInputFromMeals(userId, record.date);
  if (!result.success) return failed(result.error, '删除记录失败');

  await Promise.all([
    record.ai_message_id ? updateChatMessageFoodRecorded(record.ai_message_id, 0) : null,
    invalidateEvaluationCache(userId),
  ]);
  return { success: true };
}

/** What was eaten and drunk today, the latest first. */
export async function getTodayMealRecords(userId: string): Promise<Result<MealRecordRow[]>> {
  const result = await callTable<MealRecordRow[]>('GET', 'meal_records', {
    query: {
      user_id: `eq.${userId}`,
      source: 'neq.slow_jogging',
      date: `eq.${getLocalDateString()}`,
      select: '*',
      order: 'id.desc',
    },
    label: 'getTodayMealRecords',
  });
  return result.success
    ? { success: true, data: result.data ?? [] }
    : failed(result.error, '获取餐次记录失败');
}
