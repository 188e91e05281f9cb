import { callTable } from '@/lib/http/table';
import { kv } from '@/lib/kv';
import { isTextList } from '@/lib/utils/json';

/**
 * The records (meals and doses) decide what a day holds. Its totals are changed beside them, so the two can
 * differ after a failed re-sync or a lost answer. Such a day is noted here and re-synced before the ledger is
 * read again, also in a later run of the app.
 */
const owedKey = (userId: string) => `ledger_owed_days_v1::${userId}`;

function owedDays(userId: string): string[] {
  const stored = kv.getJson(owedKey(userId));
  return isTextList(stored) ? stored : [];
}

export function oweSync(userId: string, ...dates: string[]): void {
  kv.setJson(owedKey(userId), [...new Set([...owedDays(userId), ...dates])]);
}

function crossOut(userId: string, date: string): void {
  const left = owedDays(userId).filter((day) => day !== date);
  if (left.length > 0) kv.setJson(owedKey(userId), left);
  else kv.remove(owedKey(userId));
}

/** Asks the server to add the day up again from its records, whether it is today or in the history. */
export async function settleDay(userId: string, date: string): Promise<void> {
  const result = await callTable('POST', 'rpc/sync_daily_input_from_meals', {
    body: { p_user_id: userId, p_date: date },
    silent: true,
    label: 'syncDailyInputFromMeals',
  });
  if (result.success) crossOut(userId, date);
  else oweSync(userId, date);
}

/** Re-syncs the noted days. True when there were any. */
export async function settleOwedDays(userId: string): Promise<boolean> {
  const owed = owedDays(userId);
  await Promise.all(owed.map((date) => settleDay(userId, date)));
  return owed.length > 0;
}
