import { callTable } from '@/lib/http/table';
import { kv } from '@/lib/kv';

/**
 * What a day holds is decided by its records, the meals and the doses. Its totals are raised and lowered
 * beside them, so the two can part: when a re-sync fails, or the answer to a write is lost. Such a day is
 * owed a re-sync, and gets it before the ledger is read again, be it in another run of the app.
 */
const owedKey = (userId: string) => `ledger_owed_days_v1::${userId}`;
const owedDays = (userId: string) => (kv.getJson(owedKey(userId)) ?? []) as string[];

export function oweSync(userId: string, ...dates: string[]): void {
  kv.setJson(owedKey(userId), [...new Set([...owedDays(userId), ...dates])]);
}

function crossOut(userId: string, date: string): void {
  const left = owedDays(userId).filter((day) => day !== date);
  if (left.length > 0) kv.setJson(owedKey(userId), left);
  else kv.remove(owedKey(userId));
}

/** Has the server add the day up anew from its records, whether it is today or in the history. */
export async function settleDay(userId: string, date: string): Promise<void> {
  const result = await callTable('POST', 'rpc/sync_daily_input_from_meals', {
    body: { p_user_id: userId, p_date: date },
    silent: true,
    label: 'syncDailyInputFromMeals',
  });
  if (result.success) crossOut(userId, date);
  else oweSync(userId, date);
}

/** True when there were any. */
export async function settleOwedDays(userId: string): Promise<boolean> {
  const owed = owedDays(userId);
  await Promise.all(owed.map((date) => settleDay(userId, date)));
  return owed.length > 0;
}
