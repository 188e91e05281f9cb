import { getLocalDateString } from '@/lib/dates/local-date';
import { getAvailableHistoryDates, getHistoryNutrition } from '@/lib/records/ledger-history';
import { dayOf, type Today } from '@/lib/today/day';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';

interface ShownDay extends Today {
  /** YYYY-MM-DD */
  date: string;
}

/** Keeps the held object when nothing has changed, so that no view renders again. */
const unlessEqual = <T>(held: T, next: T): T => (JSON.stringify(held) === JSON.stringify(next) ? held : next);

/**
 * The day that one user is looking at, and the days that can be shown. `shown` holds the row of a past day
 * only; today's row is in `dayOf`. Nothing is read until `show` or `refresh` is called.
 */
export function createTrackDays(userId: string | null) {
  const shown = createStore<ShownDay>({ date: getLocalDateString(), row: null, state: 'loading' });
  const dates = createStore<readonly string[]>([]);
  const dayReads = createLatest();
  const dateReads = createLatest();

  /**
   * Reads the day that is shown. Resolves to false when that fails, and for a past day without a record.
   * After a failure the known values stay.
   */
  async function load(): Promise<boolean> {
    if (!userId) return false;
    const { isCurrent } = dayReads.begin();
    const { date } = shown.get();
    if (date === getLocalDateString()) return dayOf(userId).load();

    shown.set((held) => (held.state === 'failed' ? { ...held, state: 'loading' } : held));
    const result = await getHistoryNutrition(userId, date);
    if (!isCurrent()) return result.success;
    if (result.success || result.empty)
      shown.set((held) =>
        unlessEqual(held, { date, row: result.success ? result.data : null, state: 'read' }),
      );
    else shown.set((held) => (held.state === 'loading' ? { ...held, state: 'failed' } : held));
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
    show,

    /** Reads the day that is shown, and the list of days. */
    async refresh(): Promise<boolean> {
      const read = await load();
      // The first read of a new day adds the day before to the list.
      void loadDates();
      return read;
    },

    /** Shows the previous day that has a record, and returns its date. Null when there is none. */
    showPrevious(): string | null {
      const date = dates.get().find((other) => other < shown.get().date) ?? null;
      if (date) show(date);
      return date;
    },
  };
}
