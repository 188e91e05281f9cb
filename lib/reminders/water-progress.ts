/*
 * Works out which of today's water reminders were followed, caches the result and passes it to the
 * lock-screen activity. A change of settings enters through `followReminderChange`, which fetches
 * the day's row and hands it to `refreshWaterProgress`. That function combines the drinks read
 * from the server with the row's totals. Both first look at the stored settings and go no further
 * unless water reminders and `liveActivity` are on.
 */
import { minuteOfDay } from '@/lib/dates/clock-time';
import { getLocalDateString, getLocalTimeString } from '@/lib/dates/local-date';
import { callTable } from '@/lib/http/table';
import { getTodayNutrition } from '@/lib/records/ledger';
import { loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { endAllWaterActivities, startOrUpdateWaterActivity } from '@/lib/reminders/water-activity';
import {
  computeWaterCompletedSlots,
  type Drink,
  getNextWaterReminderTime,
  getWaterReminderStats,
  setCachedWaterSlots,
} from '@/lib/reminders/water-slots';
import { getWaterUnit } from '@/lib/settings/units';
import type { DailyInputRow } from '@/lib/tables/daily-row';

/** The day's records that contain water, foods included. Empty when they can't be read. */
async function readDrinks(userId: string, date: string): Promise<Drink[]> {
  const result = await callTable<{ created_at: string; water: number }[]>('GET', 'meal_records', {
    query: { user_id: `eq.${userId}`, date: `eq.${date}`, water: 'gt.0', select: 'created_at,water' },
    silent: true,
    label: 'readDrinks',
  });
  const rows = result.success ? (result.data ?? []) : [];
  return rows.map((row) => ({ minOfDay: minuteOfDay(new Date(row.created_at)), ml: row.water }));
}

/**
 * Computes which of the day's water reminders were followed, if the user wants to see that. `justDrunk` (ml) is a drink
 * whose record is not stored yet.
 */
export async function refreshWaterProgress(userId: string, row: DailyInputRow, justDrunk = 0): Promise<void> {
  const water = loadReminderSettingsLocal()?.water;
  if (!water?.enabled || !water.liveActivity) return;
  // One moment serves the date, the unsaved drink and the next reminder. The read below takes
  // time, so a second look at the clock could already fall on the next day.
  const now = new Date();
  const today = getLocalDateString(now);
  const drinks = await readDrinks(userId, today);
  // This drink is missing from the rows just read. Passing `justDrunk` for a record that is
  // already stored would count it twice.
  if (justDrunk > 0) drinks.push({ minOfDay: minuteOfDay(now), ml: justDrunk });

  const progress = computeWaterCompletedSlots(drinks, now);
  // The total comes from the day's row, not from the sum of `drinks`, and `justDrunk` is not added
  // to it. The cache is stored under this amount, so `getCachedWaterSlots` answers only callers
  // that ask with the same total.
  const currentMl = row.intake_water_current ?? 0;
  setCachedWaterSlots(today, currentMl, progress.completedCount, progress.completedSlots);
  startOrUpdateWaterActivity({
    ...progress,
    currentMl,
    targetMl: row.intake_water_target ?? 0,
    nextReminder: getNextWaterReminderTime(now),
    unit: getWaterUnit(),
    upcomingReminders: getWaterReminderStats(now).upcoming,
    lastDrinkTime: justDrunk > 0 ? getLocalTimeString(now) : '',
    hideDynamic: water.hideDynamic ?? false,
  });
}

/** Call this after a change of the reminder settings. */
export async function followReminderChange(userId: string | undefined): Promise<void> {
  const water = loadReminderSettingsLocal()?.water;
  if (!water?.enabled || !water.liveActivity) return endAllWaterActivities();
  // Without a user, or when the day can't be read, nothing is updated.
  const day = userId && (await getTodayNutrition(userId));
  if (day && day.success) await refreshWaterProgress(userId, day.data);
}
