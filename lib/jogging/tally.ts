import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';

/** The goal for a day, in sessions of five minutes. */
export const DAILY_SESSIONS = 4;

const KEY = 'jogging_sessions_v1';

/** Today's sessions on this phone that reached the goal. */
export function loadLocalSessions(): number {
  const stored = kv.getJson(KEY);
  if (!isRecord(stored) || stored.date !== getLocalDateString()) return 0;
  return typeof stored.count === 'number' ? stored.count : 0;
}

export const saveLocalSessions = (count: number): boolean =>
  kv.setJson(KEY, { date: getLocalDateString(), count });
