import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed, firstRow } from '@/lib/http/table';
import { openToday, readToday, sendKeptArchives } from '@/lib/records/ledger-day';
import type { DailyInputPatch } from '@/lib/records/ledger-math';
import { inTurn } from '@/lib/records/ledger-queue';
import { noteRaised, oweSync, settleDay, settleOwedDays } from '@/lib/records/ledger-settle';
import type { DailyInputHistoryRow, DailyInputRow } from '@/lib/tables/daily-row';
import type { Result } from '@/lib/utils/result';

export type { DailyInputHistoryRow, DailyInputRow };

/** The error of a user who has no row yet. */
export const NO_DAY = '暂无数据';

/**
 * Today's row. The first read of a new local day archives the previous one and starts afresh. Pass `silent` for a
 * repeated attempt, since the user already knows about the failure.
 */
export function getTodayNutrition(userId: string, silent = false): Promise<Result<DailyInputRow>> {
  return inTurn(
    userId,
    async () => {
      const result = await readToday(userId, silent);
      if (!result.success) {
        missed.add(userId);
        return result;
      }
      return result.data ? { success: true, data: noteSeen(result.data) } : failed(NO_DAY);
    },
    'read',
  );
}

/** Each user's row as the server has last returned it */
const lastSeen = new Map<string, DailyInputRow>();
/** Users whose row could not be read since it was last seen */
const missed = new Set<string>();

function noteSeen(row: DailyInputRow): DailyInputRow {
  lastSeen.set(row.user_id, row);
  missed.delete(row.user_id);
  return row;
}

/**
 * Reads the day again. Resolves to true when another phone or browser tab has changed it, or may have done so while it
 * could not be read. The beginning of a new day does not count: everything is reloaded then anyway.
 */
export async function isChangedElsewhere(userId: string): Promise<boolean> {
  const seen = lastSeen.get(userId);
  const hasMissed = missed.has(userId);
  const result = await getTodayNutrition(userId, true);
  if (!result.success) return false;
  return hasMissed || (seen?.date === result.data.date && seen.updated_at !== result.data.updated_at);
}

/** Today's row, created with the user's targets if there is none yet. */
export const createTodayNutrition = (userId: string): Promise<Result<DailyInputRow>> =>
  inTurn(userId, () => openToday(userId));

/** Changes the day's targets. For its totals use `changeTodayNutrition`. */
export function updateTodayNutrition(
  userId: string,
  patch: DailyInputPatch,
  rowId?: DailyInputRow['id'],
): Promise<Result<DailyInputRow>> {
  // New targets also apply from tomorrow on. A usual water goal or replaced targets must not come back then.
  const body = {
    ...patch,
    ...('intake_water_target' in patch && { usual_water_target: null }),
    replaced_targets: null,
  };
  return inTurn(userId, async () => {
    const which: Query = rowId === undefined ? { date: `eq.${getLocalDateString()}` } : { id: `eq.${rowId}` };
    const result = await patchRow({ ...which, user_id: `eq.${userId}` }, body);
    if (!result.success) return result;
    return result.data ? { success: true, data: result.data } : failed(NO_ROW);
  });
}

type Query = Record<string, string>;
const NO_ROW = { zh: '更新失败: 0 rows', en: 'Update failed: 0 rows' };

/** The number of changes by this phone. A row that was read before the last one may be out of date. */
let changes = 0;
export const changeCount = (): number => changes;

/** `data` is null when no row matches the query. */
async function patchRow(
  query: Query,
  body: DailyInputPatch,
  silent = false,
): Promise<Result<DailyInputRow | null>> {
  changes++;
  const result = await callTable<DailyInputRow[]>('PATCH', 'daily_input', {
    query,
    prefer: 'return=representation',
    body,
    silent,
    label: 'updateTodayNutrition',
  });
  if (!result.success) return failed(result.error);
  const row = firstRow(result);
  return { success: true, data: row && noteSeen(row) };
}

/** `at` names the step that failed: opening the day, or writing the new totals. */
export type ChangeOutcome<Stored = unknown> =
  | { success: true; data: DailyInputRow; stored?: Stored }
  | { success: false; error: string; at: 'read' | 'write' };

type Change = (row: DailyInputRow) => DailyInputPatch | null;

/**
 * The day whose totals were changed last, by user. The meal's record follows a moment later, perhaps after midnight.
 */
const lastChanged = new Map<string, string>();
export const lastChangedDay = (userId: string): string | undefined => lastChanged.get(userId);

/**
 * Another device can write between our read and our write. Then we read again. The last attempt writes in any case,
 * since the re-sync after each record restores what the other device has added.
 */
const MAX_TRIES = 5;

/**
 * The only way to change today's totals. `change` gets the current row and returns the new values, or null for no
 * change. `recordFollows`: the caller stores a record of the change and reports failures itself. The next start then
 * re-syncs the day in case the record is missing. `store` stores the record in the same turn of the queue, since a
 * re-sync in between would undo the change.
 */
export const changeTodayNutrition = <Stored>(
  userId: string,
  change: Change,
  recordFollows = false,
  store?: () => Promise<Stored>,
): Promise<ChangeOutcome<Stored>> =>
  inTurn(userId, async () => {
    const changed = await changeToday(userId, change, recordFollows);
    return changed.success ? { ...changed, stored: await store?.() } : changed;
  });

/** Like `changeTodayNutrition`, for code that already runs as a job of the queue. */
export async function changeToday(
  userId: string,
  change: Change,
  recordFollows = false,
): Promise<ChangeOutcome<never>> {
  // The first attempt uses the row as last seen. It is rarely out of date, which saves a read before each meal.
  let seen = lastSeen.get(userId);
  for (let tries = 1; tries <= MAX_TRIES; tries++) {
    const opened: Result<DailyInputRow> =
      seen?.date === getLocalDateString()
        ? { success: true, data: seen }
        : await openToday(userId, recordFollows);
    seen = undefined;
    if (!opened.success) return { ...opened, at: 'read' };
    const row = opened.data;
    const patch = change(row);
    if (!patch) return opened;

    if (recordFollows) noteRaised(userId, row.date);
    const query: Query = { id: `eq.${row.id}`, user_id: `eq.${userId}`, date: `eq.${row.date}` };
    if (tries < MAX_TRIES) query.updated_at = `eq.${row.updated_at}`;
    const written = await patchRow(query, patch, recordFollows);
    if (!written.success) {
      // The answer may have been lost after the server accepted the write.
      oweSync(userId, 'changed', row.date);
      return { ...written, at: 'write' };
    }
    if (written.data) {
      lastChanged.set(userId, row.date);
      return { success: true, data: written.data };
    }
  }
  return { ...failed(NO_ROW), at: 'write' };
}

/** Sends the user's past days that the server has not accepted yet, and re-syncs the noted ones. */
export async function settleLedger(userId: string): Promise<void> {
  await inTurn(userId, async () => {
    await sendKeptArchives(userId);
    await settleOwedDays(userId);
  });
}

/** Adds up the day's totals again from its records. Resolves even after a failure, which is made up for later. */
export async function syncDailyInputFromMeals(userId: string, date = getLocalDateString()): Promise<void> {
  if (!userId) return;
  changes++;
  const notRun = await inTurn(userId, () => settleDay(userId, date), `sync ${date}`);
  if (notRun) oweSync(userId, 'changed', date);
}
