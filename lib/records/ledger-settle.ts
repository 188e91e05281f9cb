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
type Cause = 'changed' | 'archived' | 'raised';

function owedDays(userId: string, cause: Cause): string[] {
  const stored = readUnsent(cause, userId);
  return isTextList(stored) ? stored : [];
}

export function oweSync(userId: string, cause: Cause, ...dates: string[]): void {
  saveUnsent(cause, userId, [...new Set([...owedDays(userId, cause), ...dates])]);
}

/** Days that this run of the app has raised: what they were raised for is still on its way. */
const raisedHere = new Set<string>();

/** The totals are raised first, and the meal is stored a moment later. The app may be closed in between. */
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
  if (!result.success || isKept(userId, date)) return oweSync(userId, cause, date);
  crossOut(userId, cause, date);
  if (cause === 'changed') crossOut(userId, 'raised', date);
}

/** Re-syncs the noted days. True when there were any. */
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
