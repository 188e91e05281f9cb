import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { callTable } from '@/lib/http/table';
import type { MealRecordRow } from '@/lib/records/meals';
import { uuid } from '@/lib/platform/random';
import type { Done } from '@/lib/utils/result';
import { withTimeout } from '@/lib/utils/wait';

const KCAL_A_MINUTE = 6;
/** The page waits for the answer before it says that a session was logged. */
const SAVE_MS = 10_000;

/** Names one session: however often it is sent, it is stored in one row. */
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
/** Somebody who wants to run does not wait for a bad network. */
const ADVICE_MS = 2500;

/**
 * The server finds a user's records by their date. Who logs around midnight or travels has them under the day before,
 * too.
 */
const sinceYesterday = () => `gte.${addDays(getLocalDateString(), -1)}`;

export interface RecentActivity {
  hasWater: boolean;
  hasMeal: boolean;
}

/** What speaks against running now. Without an answer nothing does. */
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

/** Today's sessions, the first one first; null when they cannot be read. */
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

/** Stored as "5分钟"; in English "5 min". */
export const formatPortion = (portion: string, zh: boolean): string =>
  zh ? portion : portion.replace(/^.*?(\d+)分钟.*$/, '$1 min');
