import { getLocalDateString } from '@/lib/dates/local-date';
import { getTodayNutrition, NO_DAY } from '@/lib/records/ledger';
import { getAvailableHistoryDates, getHistoryNutrition } from '@/lib/records/ledger-history';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { rowOn } from '@/lib/today/today-row';
import { createLatest } from '@/lib/utils/latest';
import type { DayResult } from '@/lib/utils/result';
import { createStore } from '@/lib/utils/store';

export interface ShownDay {
  /** YYYY-MM-DD */
  date: string;
  /** What was eaten; null for a day without a record. */
  row: DailyInputRow | null;
  /** "failed" when there is nothing to show since the day could not be read. */
  state: 'loading' | 'read' | 'failed';
}

/** Past days lie in another table than today. */
async function readDay(userId: string, date: string): Promise<DayResult<DailyInputRow>> {
  if (date !== getLocalDateString()) return getHistoryNutrition(userId, date);
  const result = await getTodayNutrition(userId);
  return !result.success && result.error === NO_DAY ? { ...result, empty: true } : result;
}

/** The same object renders nothing again. */
const unlessEqual = <T>(held: T, next: T): T => (JSON.stringify(held) === JSON.stringify(next) ? held : next);

/** The day on show of one user, and the days that can be shown. It asks for nothing by itself. */
export function createTrackDays(userId: string | null) {
  const shown = createStore<ShownDay>({
    date: getLocalDateString(),
    row: null,
    state: userId ? 'loading' : 'read',
  });
  const dates = createStore<readonly string[]>([]);
  const dayReads = createLatest();
  const dateReads = createLatest();

  /** Reads the day on show. False when that failed, and for a day without a record. What is known of it stays. */
  async function load(): Promise<boolean> {
    if (!userId) return false;
    const { isCurrent } = dayReads.begin();
    shown.set((held) => (held.state === 'failed' ? { ...held, state: 'loading' } : held));
    const { date } = shown.get();
    const result = await readDay(userId, date);
    if (!isCurrent()) return result.success;
    if (!result.success && !result.empty) {
      shown.set((held) => (held.state === 'loading' ? { ...held, state: 'failed' } : held));
    } else {
      const row = result.success ? result.data : null;
      // Midnight has passed meanwhile: the new day comes with its event.
      if (row && row.date !== date) return true;
      shown.set((held) => unlessEqual(held, { date, row, state: 'read' }));
    }
    return result.success;
  }

  async function loadDates(): Promise<void> {
    if (!userId) return;
    const { isCurrent } = dateReads.begin();
    const result = await getAvailableHistoryDates(userId);
    if (isCurrent() && result.success) dates.set((held) => unlessEqual(held, result.dates));
  }

  function show(date: string): void {
    if (date !== shown.get().date) shown.set({ date, row: null, state: 'loading' });
    void load();
  }

  return {
    shown,
    /** The past days with a record, newest first. */
    dates,
    load,
    show,
    isToday: () => shown.get().date === getLocalDateString(),

    /** Reads the day on show and the list of days. */
    async refresh(): Promise<boolean> {
      const read = await load();
      // The first read of a new day adds the day before to the list.
      void loadDates();
      return read;
    },

    /** Shows the last day before with a record, if there is one, and tells which. */
    showPrevious(): string | null {
      const date = dates.get().find((other) => other < shown.get().date) ?? null;
      if (date) show(date);
      return date;
    },

    /** After midnight, whatever was on show: on the new day nothing was eaten yet. */
    beginToday(): void {
      const date = getLocalDateString();
      shown.set(({ row, state }) => ({
        date,
        row: row && rowOn(row, date),
        state: state === 'read' ? state : 'loading',
      }));
    },
  };
}
