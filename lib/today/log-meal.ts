import { getLocalDateString } from '@/lib/dates/local-date';
import { failed } from '@/lib/http/table';
import { isPossibleFood } from '@/lib/nutrition/food-record';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import { syncDailyInputFromMeals } from '@/lib/records/ledger';
import {
  IMPOSSIBLE_AMOUNTS,
  insertMealRecord,
  type MealRecordInput,
  type MealRecordRow,
} from '@/lib/records/meals';
import { refreshWaterProgress } from '@/lib/reminders/water-progress';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import { dayOf } from '@/lib/today/day';
import type { Result } from '@/lib/utils/result';

const TRY_LATER = { zh: '请稍后重试', en: 'Please try again later' };
const PAST_DAY = { zh: '这一天已经结束', en: 'That day is over' };

/**
 * Logs what somebody has eaten or drunk: adds it to the day, stores its record, and lets all that show them follow.
 * `at` is a time earlier today. The error is a text for the user.
 */
export async function logMeal(
  userId: string,
  meal: MealRecordInput,
  at?: Date,
): Promise<Result<MealRecordRow>> {
  const food = meal.foodData;
  if (!isPossibleFood(food)) return failed(IMPOSSIBLE_AMOUNTS);
  const date = getLocalDateString(at);
  const isOver = () => at !== undefined && date !== getLocalDateString();
  if (isOver()) return failed(PAST_DAY);

  const day = dayOf(userId);
  const raised = await day.raise(food, true, async () => {
    if (!isOver()) return insertMealRecord(userId, meal, at?.toISOString(), true);
    // Midnight came in between.
    void syncDailyInputFromMeals(userId, date);
    return failed(PAST_DAY);
  });
  if (!raised.success) {
    console.log('[logMeal] day not raised:', raised.error);
    // Only the answer may have been lost. The read then takes it back.
    void day.load(true);
    return failed(TRY_LATER);
  }
  const { stored = failed(TRY_LATER) } = raised;
  if (stored.success) void invalidateEvaluationCache(userId);
  // A moment later, since the user should read first that it is logged: what follows renders half of home.
  setTimeout(() => {
    // Also after a failure: the day then gives back what it has counted already.
    emitAppEvent(APP_EVENT_MEALS_CHANGED);
    if (stored.success) day.keep(raised.data);
  });
  if (stored.success && food.isWaterOnly) void refreshWaterProgress(userId, raised.data);
  return stored;
}
