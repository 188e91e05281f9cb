import { callTable } from '@/lib/http/table';
import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import { isRecord, isTextList } from '@/lib/utils/json';

/**
 * The meals and doses on record decide what a day contains. Its totals are stored separately and can differ from them
 * after a failed re-sync or a lost answer. Such a day is noted here and re-synced before the ledger is read again, even
 * after a restart. Some days have totals without any record. A re-sync for the cause "archived" keeps those totals, any
 * other sets them to 0.
 */
type Cause = 'changed' | 'archived' | 'raised';

function owedDays(userId: string, cause: Cause): string[] {
  const stored = readUnsent(cause, userId);
  return isTextList(stored) ? stored : [];
}

export function oweSync(userId: string, cause: Cause, ...dates: string[]): void {
  saveUnsent(cause, userId, [...new Set([...owedDays(userId, cause), ...dates])]);
}

/**
 * Days whose totals were raised since the app started. Their records may still be on the way, so they are not re-synced
 * yet.
 */
const raisedHere = new Set<string>();

/**
 * Remembers a day before its totals are raised. The record is stored a moment later, and the app may be closed in
 * between.
 */
export function noteRaised(userId: string, date: string): void {
  raisedHere.add(`${userId} ${date}`);
  oweSync(userId, 'raised', date);
}

function crossOut(userId: string, cause: Cause, date: string): void {
  saveUnsent(
    cause,
    userId,
    owedDays(userId, cause).filter((day) => day !== date),
  );
}

/** Whether the day still waits on this phone to be archived. The server cannot add it up before that. */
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
  if (!result.success || isKept(userId, date)) return oweSync(userId, cause, date);
  crossOut(userId, cause, date);
  if (cause === 'changed') crossOut(userId, 'raised', date);
}

/** Re-syncs the noted days. Resolves to true when there were any. */
export async function settleOwedDays(userId: string): Promise<boolean> {
  const raised = owedDays(userId, 'raised').filter((date) => !raisedHere.has(`${userId} ${date}`));
  const changed = [...new Set([...owedDays(userId, 'changed'), ...raised])];
  const archived = owedDays(userId, 'archived');
  await Promise.all([
    ...changed.map((date) => settleDay(userId, date)),
    ...archived.map((date) => settleDay(userId, date, 'archived')),
  ]);
  return changed.length + archived.length > 0;
}
