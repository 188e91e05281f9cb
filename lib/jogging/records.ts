import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { callTable } from '@/lib/http/table';
import type { MealRecordRow } from '@/lib/records/meals';
import { uuid } from '@/lib/platform/random';
import type { Done } from '@/lib/utils/result';
import { withTimeout } from '@/lib/utils/wait';

const KCAL_A_MINUTE = 6;
/** Time limit for storing a session, since the page waits for the result. */
const SAVE_MS = 10_000;

/** Identifies a session, so that it is stored in one row however often it is sent. */
export interface JoggingEntry {
  id: string;
  date: string;
}

export const newEntry = (): JoggingEntry => ({ id: uuid(), date: getLocalDateString() });

/** Stores the session, or its longer time if it is stored already. */
export async function insertJoggingRecord(
  userId: string,
  seconds: number,
  { id, date }: JoggingEntry,
): Promise<Done> {
  const minutes = Math.max(1, Math.floor(seconds / 60));
  const result = await callTable('POST', 'meal_records', {
    query: { on_conflict: 'user_id,attempt_id' },
    prefer: 'resolution=merge-duplicates',
    body: {
      user_id: userId,
      attempt_id: id,
      date,
      source: 'slow_jogging',
      food_name: '原地超慢跑',
      food_portion: `${minutes}分钟`,
      calories: minutes * KCAL_A_MINUTE,
      protein: 0,
      carbs: 0,
      fat: 0,
    },
    silent: true,
    timeout: SAVE_MS,
    label: 'insertJoggingRecord',
  });
  return result.success ? { success: true } : result;
}

const MINUTE_MS = 60_000;
const AFTER_WATER_MS = 10 * MINUTE_MS;
const AFTER_MEAL_MS = 20 * MINUTE_MS;
const MEALS = ['ai_chat', 'quick_juice'];
/** Time limit for looking up recent meals, so that a bad network does not hold up a run. */
const ADVICE_MS = 2500;

/**
 * The server finds a user's records by their date. A record made around midnight or on a journey may have the date of
 * the day before.
 */
const sinceYesterday = () => `gte.${addDays(getLocalDateString(), -1)}`;

export interface RecentActivity {
  hasWater: boolean;
  hasMeal: boolean;
}

/**
 * Whether the user has just had water or a meal, which speaks against running now. Both are false if the server does
 * not answer in time.
 */
export async function checkRecentActivity(userId: string): Promise<RecentActivity> {
  const now = Date.now();
  const reading = callTable<Pick<MealRecordRow, 'source' | 'created_at'>[]>('GET', 'meal_records', {
    query: {
      user_id: `eq.${userId}`,
      date: sinceYesterday(),
      created_at: `gte.${new Date(now - AFTER_MEAL_MS).toISOString()}`,
      select: 'source,created_at',
    },
    silent: true,
    label: 'checkRecentActivity',
  });
  const result = await withTimeout(ADVICE_MS, reading);
  const rows = result?.success && Array.isArray(result.data) ? result.data : [];
  return {
    hasWater: rows.some(
      (row) => row.source === 'quick_water' && Date.parse(row.created_at) >= now - AFTER_WATER_MS,
    ),
    hasMeal: rows.some((row) => MEALS.includes(row.source)),
  };
}

export type JoggingRow = Pick<MealRecordRow, 'id' | 'created_at' | 'food_portion'>;

/** Today's sessions, the first one first. Null if they cannot be loaded. */
export async function fetchTodayJogging(userId: string): Promise<JoggingRow[] | null> {
  const today = getLocalDateString();
  const midnight = (date: string) => new Date(`${date}T00:00`).toISOString();
  const result = await callTable<JoggingRow[]>('GET', 'meal_records', {
    query: {
      user_id: `eq.${userId}`,
      source: 'eq.slow_jogging',
      date: sinceYesterday(),
      created_at: [`gte.${midnight(today)}`, `lt.${midnight(addDays(today, 1))}`],
      select: 'id,created_at,food_portion',
      order: 'created_at.asc',
    },
    silent: true,
    label: 'fetchTodayJogging',
  });
  return result.success && Array.isArray(result.data) ? result.data : null;
}

/** The stored portion is "5分钟". English users see "5 min". */
export const formatPortion = (portion: string, zh: boolean): string =>
  zh ? portion : portion.replace(/^.*?(\d+)分钟.*$/, '$1 min');
