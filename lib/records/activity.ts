import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow, type Message } from '@/lib/http/table';
import { readDates } from '@/lib/records/read-dates';
import type { DayResult, Done, Result } from '@/lib/utils/result';

/** The columns that hold a number. */
export type OutputMeasure =
  | 'steps_count'
  | 'exercise_calories_burned'
  | 'exercise_duration_minutes'
  | 'blood_glucose_avg'
  | 'blood_glucose_min'
  | 'blood_glucose_max'
  | 'blood_glucose_latest'
  | 'blood_glucose_readings_count'
  | 'heart_rate_avg'
  | 'heart_rate_latest'
  | 'heart_rate_min'
  | 'heart_rate_max'
  | 'resting_heart_rate'
  | 'hrv_avg'
  | 'blood_pressure_systolic'
  | 'blood_pressure_diastolic'
  | 'blood_oxygen_avg'
  | 'blood_oxygen_min'
  | 'sleep_total_minutes'
  | 'sleep_deep_minutes'
  | 'sleep_rem_minutes'
  | 'sleep_core_minutes'
  | 'body_weight'
  | 'bmi'
  | 'body_fat_percent'
  | 'body_temperature'
  | 'respiratory_rate'
  | 'bmr'
  | 'neat'
  | 'tef'
  | 'tdee_total'
  | 'calorie_deficit';

/** One day of activity, vitals and energy balance. */
export type DailyOutputRow = Record<OutputMeasure, number | null> & {
  id: string;
  user_id: string;
  date: string;
  exercise_type: string | null;
  created_at: string;
  updated_at: string;
};

/** The known columns of a day. `DatedOutput` always has the user and the date. */
export type DailyOutputFields = Partial<DailyOutputRow>;
type DatedOutput = DailyOutputFields & Pick<DailyOutputRow, 'user_id' | 'date'>;

const UPSERT = { on_conflict: 'user_id,date' };

interface OutputQuery {
  table: string;
  userId: string;
  date: string;
  label: string;
  /** The error when the day has no row */
  none: Message;
  /** Whether the user gets no message about a failed request */
  silent?: boolean;
}

async function readOutput({
  table,
  userId,
  date,
  label,
  none,
  silent,
}: OutputQuery): Promise<DayResult<DailyOutputRow>> {
  const result = await callTable<DailyOutputRow[]>('GET', table, {
    query: { user_id: `eq.${userId}`, date: `eq.${date}`, select: '*', limit: 1 },
    label,
    silent,
  });
  if (!result.success) return failed(result.error);
  const row = firstRow(result);
  return row ? { success: true, data: row } : { ...failed(none), empty: true };
}

export const getTodayOutput = (userId: string, { silent = false } = {}): Promise<DayResult<DailyOutputRow>> =>
  readOutput({
    silent,
    table: 'daily_output',
    userId,
    date: getLocalDateString(),
    label: 'getTodayOutput',
    none: { zh: '今日暂无运动数据', en: 'No activity yet today' },
  });

export const getHistoryOutput = (userId: string, date: string): Promise<DayResult<DailyOutputRow>> =>
  readOutput({
    table: 'daily_output_history',
    userId,
    date,
    label: 'getHistoryOutput',
    none: { zh: '该日期暂无运动数据', en: 'No activity on this day' },
  });

export async function upsertTodayOutput(
  userId: string,
  fields: DailyOutputFields,
): Promise<Result<DailyOutputRow>> {
  const result = await callTable<DailyOutputRow[]>('POST', 'daily_output', {
    query: UPSERT,
    prefer: 'return=representation,resolution=merge-duplicates',
    body: { user_id: userId, date: getLocalDateString(), updated_at: new Date().toISOString(), ...fields },
    silent: true,
    label: 'upsertTodayOutput',
  });
  if (!result.success) return failed(result.error);
  const row = firstRow(result);
  return row ? { success: true, data: row } : failed({ zh: '同步失败', en: 'Sync failed' });
}

/** Stores today's weight in kg. Resolves to true once the day's row has it. */
export async function recordTodayWeight(userId: string | null | undefined, weight: number): Promise<boolean> {
  if (!userId || !(weight > 0)) return false;
  const date = getLocalDateString();
  const values = { body_weight: weight, updated_at: new Date().toISOString() };
  const patch = () =>
    callTable<DailyOutputRow[]>('PATCH', 'daily_output', {
      query: { user_id: `eq.${userId}`, date: `eq.${date}` },
      prefer: 'return=representation',
      body: values,
      silent: true,
      label: 'recordTodayWeight',
    });
  const patched = await patch();
  if (!patched.success) return false;
  if (firstRow(patched)) return true;

  // The sync of the health data creates the same row when the app opens. These zeros must not replace its values.
  const inserted = await callTable<DailyOutputRow[]>('POST', 'daily_output', {
    query: UPSERT,
    prefer: 'return=representation,resolution=ignore-duplicates',
    body: {
      user_id: userId,
      date,
      steps_count: 0,
      exercise_calories_burned: 0,
      exercise_duration_minutes: 0,
      exercise_type: null,
      ...values,
    },
    silent: true,
    label: 'recordTodayWeight',
  });
  if (!inserted.success) return false;
  const last = firstRow(inserted) ? inserted : await patch();
  return last.success && firstRow(last) !== null;
}

/** Returns only the known values, so that the history keeps its own values for the rest. */
function archiveForm({ id: _, created_at: _created, updated_at: _updated, ...row }: DatedOutput) {
  return Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null && value !== undefined));
}

const sendToHistory = (body: unknown, label: string) =>
  callTable('POST', 'daily_output_history', {
    query: UPSERT,
    prefer: 'resolution=merge-duplicates',
    body,
    silent: true,
    label,
  });

export async function archiveDailyOutput(row: DatedOutput): Promise<Done> {
  const result = await sendToHistory(archiveForm(row), 'archiveDailyOutput');
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '归档运动数据失败', en: 'The activity could not be archived' });
}

/** The server refuses a list whose rows have different fields, so rows are sent grouped by their fields. */
export async function batchArchiveDailyOutput(rows: readonly DatedOutput[]): Promise<Done> {
  const groups = new Map<string, object[]>();
  for (const form of rows.map(archiveForm)) {
    const fields = Object.keys(form).sort().join();
    groups.set(fields, [...(groups.get(fields) ?? []), form]);
  }
  const results = await Promise.all(
    [...groups.values()].map((forms) => sendToHistory(forms, 'batchArchiveDailyOutput')),
  );
  const refused = results.find((result) => !result.success);
  return refused && !refused.success
    ? failed(refused.error, { zh: '批量归档失败', en: 'Some days could not be archived' })
    : { success: true };
}

/**
 * Removes the energy balance from a row of `daily_output`. The row was stored without the day's meals, so its balance
 * looks as if the user had eaten nothing.
 */
export const withoutBalance = (row: DailyOutputRow): DailyOutputRow => ({
  ...row,
  tef: null,
  calorie_deficit: null,
});

/**
 * Merges both tables, which may have the same past day. The history's values win; the live row fills gaps and provides
 * the weight.
 */
function mergeOutputRows(
  history: readonly DailyOutputRow[],
  live: readonly DailyOutputRow[],
): DailyOutputRow[] {
  const byDate = new Map(history.map((row) => [row.date, row]));
  for (const row of live) {
    const past = byDate.get(row.date);
    byDate.set(row.date, past ? fillGaps(past, row) : row);
  }
  return [...byDate.values()].sort((a, b) => b.date.localeCompare(a.date));
}

function fillGaps(past: DailyOutputRow, live: DailyOutputRow): DailyOutputRow {
  const known = Object.entries(live).filter(
    ([name, value]) =>
      value != null && (name === 'body_weight' || past[name as keyof DailyOutputRow] == null),
  );
  return { ...past, ...Object.fromEntries(known) };
}

/** The days before today, newest first. */
export async function getRecentOutputHistory(
  userId: string,
  days = 30,
): Promise<{ success: boolean; data: DailyOutputRow[]; error?: string }> {
  const today = getLocalDateString();
  const query = { user_id: `eq.${userId}`, select: '*', order: 'date.desc' };
  const [history, live] = await Promise.all([
    callTable<DailyOutputRow[]>('GET', 'daily_output_history', {
      query: { ...query, date: `lt.${today}`, limit: days },
      label: 'getRecentOutputHistory',
    }),
    callTable<DailyOutputRow[]>('GET', 'daily_output', {
      query: { ...query, date: [`gte.${addDays(today, -days)}`, `lt.${today}`] },
      silent: true,
      label: 'getRecentOutputHistory.live',
    }),
  ]);
  if (!history.success && !live.success) return { ...failed(history.error), data: [] };
  const rows = mergeOutputRows(
    history.success ? (history.data ?? []) : [],
    live.success ? (live.data ?? []).map(withoutBalance) : [],
  );
  return { success: true, data: rows.slice(0, days) };
}

/** The weights of the last days, today included, oldest first. */
export async function getBodyWeightSeries(
  userId: string,
  days = 30,
): Promise<{ success: boolean; data: { date: string; weight: number }[] }> {
  const read = (table: string) =>
    callTable<{ date: string; body_weight: number }[]>('GET', table, {
      query: {
        user_id: `eq.${userId}`,
        date: `gte.${addDays(getLocalDateString(), 1 - days)}`,
        body_weight: 'not.is.null',
        select: 'date,body_weight',
        order: 'date.asc',
      },
      silent: true,
      label: 'getBodyWeightSeries',
    });
  const [live, history] = await Promise.all([read('daily_output'), read('daily_output_history')]);
  if (!live.success && !history.success) return { success: false, data: [] };

  const weights = new Map<string, number>();
  for (const result of [history, live]) {
    for (const row of (result.success && result.data) || []) {
      const weight = Number(row.body_weight);
      if (weight > 0) weights.set(row.date, weight);
    }
  }
  const series = [...weights].map(([date, weight]) => ({ date, weight }));
  return { success: true, data: series.sort((a, b) => a.date.localeCompare(b.date)) };
}

/** The archived days, newest first. */
export async function getOutputHistoryDates(userId: string): Promise<{ success: boolean; dates: string[] }> {
  const result = await readDates('daily_output_history', userId, 'getOutputHistoryDates');
  return result.success ? result : { success: false, dates: [] };
}
