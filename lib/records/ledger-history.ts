/*
 * Reads finished days from the history table and lists the days that have data, without writing
 * anything. A failed request is passed on as a result whose success is false. The functions that
 * return lists add an empty one in that case, so a caller can go through it without a check.
 */
import { callTable, failed, firstRow } from '@/lib/http/table';
import { readDates } from '@/lib/records/read-dates';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';
import { joinCalls } from '@/lib/utils/join-calls';
import type { DayResult } from '@/lib/utils/result';

/** Simultaneous calls for the same day share one request. */
export const getHistoryNutrition: (userId: string, date: string) => Promise<DayResult<DailyInputHistoryRow>> =
  joinCalls(async (userId, date) => {
    const result = await callTable<DailyInputHistoryRow[]>('GET', 'daily_input_history', {
      query: { user_id: `eq.${userId}`, date: `eq.${date}`, select: '*', limit: 1 },
      label: 'getHistoryNutrition',
    });
    // A failed request returns without the "empty" mark that a day without a row gets below.
    // Callers can thus tell a broken connection from a day that has no data.
    if (!result.success) return failed(result.error);
    const row = firstRow(result);
    return row
      ? { success: true, data: row }
      : { ...failed({ zh: '无该日数据', en: 'No data for this day' }), empty: true };
  });

/** The archived rows, newest first. */
export async function getRecentNutritionHistory(
  userId: string,
  limit = 30,
): Promise<{ success: boolean; data: DailyInputHistoryRow[]; error?: string }> {
  const result = await callTable<DailyInputHistoryRow[]>('GET', 'daily_input_history', {
    query: { user_id: `eq.${userId}`, select: '*', order: 'date.desc', limit },
    label: 'getRecentNutritionHistory',
  });
  // A successful answer without data also becomes an empty list, so data is an array in both
  // cases.
  return result.success ? { success: true, data: result.data ?? [] } : { ...failed(result.error), data: [] };
}

/** The archived days, newest first. */
export async function getAvailableHistoryDates(
  userId: string,
): Promise<{ success: boolean; dates: string[]; error?: string }> {
  const result = await readDates('daily_input_history', userId, 'getAvailableHistoryDates');
  return result.success ? result : { ...failed(result.error), dates: [] };
}

/** The days with a logged meal, newest first. */
export async function getMealRecordDates(userId: string): Promise<{ success: boolean; dates: string[] }> {
  const result = await readDates('meal_records', userId, 'getMealRecordDates');
  // The result type has no field for an error, so the reason of a failure is dropped here.
  return result.success ? result : { success: false, dates: [] };
}
