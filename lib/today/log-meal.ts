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
 * Logs something that was eaten or drunk: adds it to the day, stores its record, and updates the views that
 * show them. `at` is a time earlier today. The error is a text for the user.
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
    // Midnight has passed since the food was added, so the totals of that day are added up from its records
    // again.
    void syncDailyInputFromMeals(userId, date);
    return failed(PAST_DAY);
  });
  if (!raised.success) {
    console.log('[logMeal] day not raised:', raised.error);
    // The server may have counted the food although its answer was lost. The next read corrects that.
    void day.load(true);
    return failed(TRY_LATER);
  }
  const { stored = failed(TRY_LATER) } = raised;
  if (stored.success) void invalidateEvaluationCache(userId);
  // Delayed, so that the user sees the confirmation first: these updates render half of the home tab.
  setTimeout(() => {
    // Emitted after a failure, too, so that what was already added to the day is removed again.
    emitAppEvent(APP_EVENT_MEALS_CHANGED);
    if (stored.success) day.keep(raised.data);
  });
  if (stored.success && food.isWaterOnly) void refreshWaterProgress(userId, raised.data);
  return stored;
}
