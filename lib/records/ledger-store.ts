import { kv } from '@/lib/kv';

/**
 * What is still to be sent to the server for a user's ledger. It outlasts a sign-out, since the same user may come
 * back, and goes when somebody else signs in.
 */
const KEYS = {
  /** Days to re-sync because their records or totals have changed */
  changed: 'ledger_owed_days_v1::',
  /** Days to re-sync because they were archived */
  archived: 'ledger_archived_days_v1::',
  /** Days whose totals were raised for a meal that is not stored yet */
  raised: 'ledger_raised_days_v1::',
  /** Past days that the server has not accepted yet */
  kept: 'ledger_kept_archives_v1::',
  /** Meals that are not known to be stored */
  attempts: 'meal_attempts_v1::',
} as const;
type Name = keyof typeof KEYS;

const keyOf = (name: Name, userId: string) => `${KEYS[name]}${userId}` as const;

export const readUnsent = (name: Name, userId: string): unknown => kv.getJson(keyOf(name, userId));

/** Who is signed in. Calls of an earlier user can end later, and must not leave anything then. */
let onlyUser: string | null = null;

/** False when the store is full. */
export function saveUnsent(name: Name, userId: string, value: object): boolean {
  if (onlyUser && onlyUser !== userId) return false;
  const key = keyOf(name, userId);
  return Object.keys(value).length > 0 ? kv.setJson(key, value) : kv.remove(key);
}

/** Called whenever a user is known, in each tab of a browser. */
export function forgetUnsentOfOthers(userId: string): void {
  onlyUser = userId;
  const isOthers = (key: string) =>
    Object.values(KEYS).some((start) => key.startsWith(start) && key !== start + userId);
  for (const key of kv.keys().filter(isOthers)) kv.remove(key);
}
