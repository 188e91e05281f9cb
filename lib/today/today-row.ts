import { changeCount, createTodayNutrition, getTodayNutrition, NO_DAY } from '@/lib/records/ledger';
import { newDay } from '@/lib/records/ledger-day';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { Result } from '@/lib/utils/result';
import { createStore } from '@/lib/utils/store';

/** The row as it counts on this date: on a new day nothing was eaten yet, and the targets stay. */
export const rowOn = (row: DailyInputRow, date: string): DailyInputRow =>
  row.date === date ? row : { ...row, ...newDay(row), date };

interface Ahead {
  userId: string;
  /** When the answer came; until then it counts as fresh. */
  answeredAt: number;
  reply: Promise<Result<DailyInputRow>>;
  row: DailyInputRow | null;
  /** The ledger's count of changes when it was asked for. */
  changes: number;
}

/** Older than this, a day that was read ahead may have changed since. */
const AHEAD_MS = 10_000;
let ahead: Ahead | null = null;

/** Asks for the day while the screen that shows it still loads. The screen begins with the answer. */
export function readTodayAhead(userId: string): void {
  const reply = getTodayNutrition(userId);
  const mine: Ahead = { userId, answeredAt: Infinity, reply, row: null, changes: changeCount() };
  ahead = mine;
  void reply.then((result) => {
    mine.answeredAt = Date.now();
    if (result.success) mine.row = result.data;
  });
}

const aheadFor = (userId: string | null | undefined): Ahead | null =>
  ahead &&
  ahead.userId === userId &&
  ahead.changes === changeCount() &&
  Date.now() - ahead.answeredAt < AHEAD_MS
    ? ahead
    : null;

async function readToday(userId: string, silent: boolean): Promise<Result<DailyInputRow>> {
  const early = aheadFor(userId);
  ahead = null;
  let result = early && (await early.reply);
  // The first try may have been too early for the network.
  if (!result || (!result.success && result.error !== NO_DAY))
    result = await getTodayNutrition(userId, silent);
  return !result.success && result.error === NO_DAY ? createTodayNutrition(userId) : result;
}

/** A screen's copy of one user's day. It asks for nothing before `load`. */
export function createTodayRow(userId: string | null | undefined) {
  const store = createStore<DailyInputRow | null>(aheadFor(userId)?.row ?? null);
  let begun = 0;
  let newest = 0;

  return {
    store,

    /** False when the day could not be read. What was shown then stays. */
    async load(silent = false): Promise<boolean> {
      if (!userId) return false;
      const mine = ++begun;
      const result = await readToday(userId, silent);
      if (!result.success) return false;
      // An older load may be answered after a newer one.
      if (mine < newest) return true;
      newest = mine;
      const { data } = result;
      // Most loads bring nothing new. The same object then renders nothing again.
      store.set((held) => (JSON.stringify(held) === JSON.stringify(data) ? held : data));
      return true;
    },
  };
}
