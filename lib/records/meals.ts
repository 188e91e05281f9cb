import type { NutrientKey } from '@/constants/nutrition-metrics';
import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow } from '@/lib/http/table';
import { type FoodData, isPossibleFood, nutritionToDbPayload } from '@/lib/nutrition/food-record';
import { updateChatMessageFoodRecorded } from '@/lib/records/chat-history';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import { lastChangedDay, syncDailyInputFromMeals } from '@/lib/records/ledger';
import { inTurn } from '@/lib/records/ledger-queue';
import { oweSync } from '@/lib/records/ledger-settle';
import { beginAttempt, endAttempt, forgetAttempt, noteListed } from '@/lib/records/meal-attempts';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { Done, Result } from '@/lib/utils/result';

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
  /** The photo's path in the storage */
  image_path: string | null;
  meal_review: string | null;
  /** The id of the attempt that stored the record; null in older records */
  attempt_id: string | null;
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

export const IMPOSSIBLE_AMOUNTS = {
  zh: '营养数据有误，未记录',
  en: 'These amounts cannot be right, so nothing was recorded',
};

const toRow = (input: MealRecordInput) => ({
  source: input.source,
  meal_type: input.mealType || null,
  food_name: input.foodName,
  food_portion: input.foodPortion || null,
  ...nutritionToDbPayload(input.foodData),
  ai_message_id: input.aiMessageId || null,
  image_path: input.imagePath ?? null,
  meal_review: input.mealReview ?? null,
});

/**
 * Stores a meal of today, at `createdAt` or now. Raise the day's totals first. If this fails and the user logs the meal
 * again, it is still stored only once. `withinTurn`: the caller is already a job of the queue and reports failures
 * itself.
 */
export async function insertMealRecord(
  userId: string,
  input: MealRecordInput,
  createdAt?: string,
  withinTurn = false,
): Promise<Result<MealRecordRow>> {
  const { source, foodName, foodData } = input;
  if (!isPossibleFood(foodData)) return failed(IMPOSSIBLE_AMOUNTS);
  const date = getLocalDateString();
  const attempt = beginAttempt(userId, JSON.stringify([source, foodName, foodData, createdAt]), date);
  const row = {
    ...toRow(input),
    user_id: userId,
    date,
    created_at: createdAt ?? new Date().toISOString(),
    attempt_id: attempt.id,
  };
  const store = () => storeOnce(row, attempt.earlier !== undefined, withinTurn);
  const result = await (withinTurn ? store() : inTurn(userId, store));
  const stored = result.success ? firstRow(result) : null;
  // A successful answer ends the attempt even without a row: the server refuses an attempt whose meal was deleted.
  endAttempt(userId, attempt.id, result.success);
  // The totals are re-synced even after a failure, since they must not keep the nutrients of a meal that is not listed.
  // After midnight the day before may need it, too: its totals were raised, or a first attempt has stored the meal
  // there.
  const days = new Set([date, lastChangedDay(userId) ?? date, attempt.earlier?.date ?? date]);
  for (const day of days) void syncDailyInputFromMeals(userId, day);
  return stored
    ? { success: true, data: stored }
    : failed(result.success ? '' : result.error, { zh: '插入记录失败', en: 'The meal could not be saved' });
}

async function storeOnce(row: { user_id: string; attempt_id: string }, isRepeated: boolean, silent: boolean) {
  const result = await callTable<MealRecordRow[]>('POST', 'meal_records', {
    query: { on_conflict: 'user_id,attempt_id' },
    // A repeated attempt replaces the meal of the first one. A first one that arrives later changes nothing.
    prefer: `return=representation,resolution=${isRepeated ? 'merge' : 'ignore'}-duplicates`,
    body: row,
    silent,
    label: 'insertMealRecord',
  });
  const isClear = result.success ? firstRow(result) : result.status && result.status < 500;
  return isClear ? result : ((await findRecord(row.user_id, row.attempt_id)) ?? result);
}

/** This is short, since other jobs wait in the queue. Without an answer the user can log the meal again. */
const LOOKUP_MS = 5_000;

async function findRecord(userId: string, attemptId: string) {
  const result = await callTable<MealRecordRow[]>('GET', 'meal_records', {
    query: { user_id: `eq.${userId}`, attempt_id: `eq.${attemptId}`, select: '*' },
    silent: true,
    timeout: LOOKUP_MS,
    label: 'insertMealRecord.find',
  });
  return result.success && firstRow(result) ? result : null;
}

/**
 * Deletes a meal and resolves as soon as it is gone. The day's totals are added up again in the queue, and later reads
 * of the day wait for that.
 */
export async function deleteMealRecord(
  userId: string,
  recordId: MealRecordRow['id'],
  record: Pick<MealRecordRow, 'ai_message_id' | 'attempt_id' | 'date'>,
): Promise<Done> {
  const deletion = inTurn(userId, () => {
    // The app may be closed before the day is added up.
    oweSync(userId, 'changed', record.date);
    return callTable('DELETE', 'meal_records', {
      query: { id: `eq.${recordId}`, user_id: `eq.${userId}` },
      label: 'deleteMealRecord',
    });
  });
  // The totals are re-synced even after a failure, since only the answer may have been lost.
  void syncDailyInputFromMeals(userId, record.date);
  const result = await deletion;
  if (!result.success)
    return failed(result.error, { zh: '删除记录失败', en: 'The meal could not be deleted' });

  forgetAttempt(userId, record.attempt_id);
  if (record.ai_message_id) void updateChatMessageFoodRecorded(record.ai_message_id, 0);
  void invalidateEvaluationCache(userId);
  return { success: true };
}

/** The reads that are about to be sent, by user. */
const reads = new Map<string, Promise<Result<MealRecordRow[]>>>();

/**
 * Today's meals and drinks, the latest first. Screens that reload at the same moment share one read. Pass `silent` for
 * a repeated attempt, since the user already knows about the failure.
 */
export function getTodayMealRecords(userId: string, silent = false): Promise<Result<MealRecordRow[]>> {
  const begun = reads.get(userId);
  if (begun) return begun;
  const read = Promise.resolve().then(() => {
    reads.delete(userId);
    return readTodayMeals(userId, silent);
  });
  reads.set(userId, read);
  return read;
}

async function readTodayMeals(userId: string, silent: boolean): Promise<Result<MealRecordRow[]>> {
  const result = await callTable<MealRecordRow[]>('GET', 'meal_records', {
    query: {
      user_id: `eq.${userId}`,
      source: 'neq.slow_jogging',
      date: `eq.${getLocalDateString()}`,
      select: '*',
      order: 'id.desc',
    },
    silent,
    label: 'getTodayMealRecords',
  });
  if (!result.success)
    return failed(result.error, { zh: '获取餐次记录失败', en: 'The meals could not be loaded' });
  const meals = result.data ?? [];
  // A meal that was reported as failed may have been stored after the totals were added up.
  if (noteListed(userId, meals))
    void syncDailyInputFromMeals(userId).then(() => emitAppEvent(APP_EVENT_MEALS_CHANGED));
  return { success: true, data: meals };
}
