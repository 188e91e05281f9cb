import { callTable } from '@/lib/http/table';
import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import { isRecord, isTextList } from '@/lib/utils/json';

/**
 * The records (meals and doses) decide what a day holds. Its totals are changed beside them, so the two can
 * differ after a failed re-sync or a lost answer. Such a day is noted here and re-synced before the ledger is
 * read again, also in a later run of the app.
 *
 * A day can have totals without a single record. It keeps them when it was merely archived.
 */
type Cause = 'changed' | 'archived';

function owedDays(userId: string, cause: Cause): string[] {
  const stored = readUnsent(cause, userId);
  return isTextList(stored) ? stored : [];
}

export function oweSync(userId: string, cause: Cause, ...dates: string[]): void {
  saveUnsent(cause, userId, [...new Set([...owedDays(userId, cause), ...dates])]);
}

function crossOut(userId: string, cause: Cause, date: string): void {
  saveUnsent(
    cause,
    userId,
    owedDays(userId, cause).filter((day) => day !== date),
  );
}

/** The server cannot add up a day yet that still waits on this phone to be archived. */
function isKept(userId: string, date: string): boolean {
  const kept = readUnsent('kept', userId);
  return isRecord(kept) && date in kept;
}

/** Asks the server to add the day up again from its records, whether it is today or in the history. */
export async function settleDay(userId: string, date: string, cause: Cause = 'changed'): Promise<void> {
  const result = await callTable('POST', 'rpc/sync_daily_input_from_meals', {
    body: { p_user_id: userId, p_date: date, p_archived: cause === 'archived' },
    silent: true,
    label: 'syncDailyInputFromMeals',
  });
  if (result.success && !isKept(userId, date)) crossOut(userId, cause, date);
  else oweSync(userId, cause, date);
}

/** Re-syncs the noted days. True when there were any. */
export async function settleOwedDays(userId: string): Promise<boolean> {
  const changed = owedDays(userId, 'changed');
  const archived = owedDays(userId, 'archived');
  await Promise.all([
    ...changed.map((date) => settleDay(userId, date)),
    ...archived.map((date) => settleDay(userId, date, 'archived')),
  ]);
  return changed.length + archived.length > 0;
}
