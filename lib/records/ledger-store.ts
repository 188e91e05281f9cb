import { kv } from '@/lib/kv';

/**
 * Ledger data that still has to be sent to the server. It survives a sign-out, since the same user may come back, and
 * is deleted when another user signs in.
 */
const KEYS = {
  /** Days to re-sync because their records or totals have changed */
  changed: 'ledger_owed_days_v1::',
  /** Days to re-sync because they were archived */
  archived: 'ledger_archived_days_v1::',
  /** Days whose totals were changed for a meal or dose whose record may be missing */
  raised: 'ledger_raised_days_v1::',
  /** Past days that the server has not accepted yet */
  kept: 'ledger_kept_archives_v1::',
  /** Meals that are not known to be stored */
  attempts: 'meal_attempts_v1::',
} as const;
type Name = keyof typeof KEYS;

const keyOf = (name: Name, userId: string) => `${KEYS[name]}${userId}` as const;

export const readUnsent = (name: Name, userId: string): unknown => kv.getJson(keyOf(name, userId));

/** The signed-in user. Calls for an earlier user can end later and must not store anything then. */
let onlyUser: string | null = null;

/** Returns false when nothing was stored, since the storage is full or another user has signed in. */
export function saveUnsent(name: Name, userId: string, value: object): boolean {
  if (onlyUser && onlyUser !== userId) return false;
  const key = keyOf(name, userId);
  return Object.keys(value).length > 0 ? kv.setJson(key, value) : kv.remove(key);
}

/** Deletes the data of all other users. Called whenever the signed-in user becomes known, in each browser tab. */
export function forgetUnsentOfOthers(userId: string): void {
  onlyUser = userId;
  const isOthers = (key: string) =>
    Object.values(KEYS).some((start) => key.startsWith(start) && key !== start + userId);
  for (const key of kv.keys().filter(isOthers)) kv.remove(key);
}
