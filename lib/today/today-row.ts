import { createTodayNutrition, getTodayNutrition, NO_DAY } from '@/lib/records/ledger';
import { NO_INTAKE } from '@/lib/records/ledger-day';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { createStore } from '@/lib/utils/store';

/** The row as it counts on this date: on a new day nothing was eaten yet, and the targets stay. */
export const rowOn = (row: DailyInputRow, date: string): DailyInputRow =>
  row.date === date ? row : { ...row, ...NO_INTAKE, date };

/** A screen's copy of one user's day. Nothing is read before `load`. */
export function createTodayRow(userId: string | null | undefined) {
  const store = createStore<DailyInputRow | null>(null);
  let begun = 0;
  let newest = 0;

  return {
    store,

    /** False when the day could not be read. What was shown then stays. */
    async load(): Promise<boolean> {
      if (!userId) return false;
      const mine = ++begun;
      let result = await getTodayNutrition(userId);
      if (!result.success && result.error === NO_DAY) result = await createTodayNutrition(userId);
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
