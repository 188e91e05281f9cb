import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { getLocalDateString } from '@/lib/dates/local-date';
import type { FoodData } from '@/lib/nutrition/food-record';
import {
  changeCount,
  type ChangeOutcome,
  changeTodayNutrition,
  createTodayNutrition,
  getTodayNutrition,
  NO_DAY,
} from '@/lib/records/ledger';
import { newDay } from '@/lib/records/ledger-day';
import { addFood, addWater } from '@/lib/records/ledger-math';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, onAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { createMealLog } from '@/lib/today/meal-log';
import { createStore } from '@/lib/utils/store';
import { withTimeout } from '@/lib/utils/wait';

/**
 * The row as it counts on `date`. A row from another day becomes that of a new day: all totals are 0, and a water goal
 * that was raised for one day returns to the usual one.
 */
export const rowOn = (row: DailyInputRow, date: string): DailyInputRow =>
  row.date === date ? row : { ...row, ...newDay(row), date };

export interface Today {
  /** Null until it was read. Just after midnight it is still yesterday's row, so read it through `rowOn`. */
  row: DailyInputRow | null;
  /** "failed" when there is nothing to show because the day could not be read. */
  state: 'loading' | 'read' | 'failed';
}

/** How long a day that was read ahead can be used. Later it may have changed. */
const AHEAD_MS = 10_000;
/** How long a request to the AI waits for the newest values. After that it takes the known ones. */
const CONTEXT_MS = 3_000;

/**
 * One user's day, shared by everything that shows it, adds to it or describes it to the AI. It follows the
 * app's events; a screen also calls `load` when it comes into view.
 */
export function createDay(userId: string) {
  const store = createStore<Today>({ row: null, state: userId ? 'loading' : 'read' });
  /** Counts the finished reads, including those that failed. */
  const reads = createStore(0);
  const mealLog = createMealLog(userId);
  let followers = 0;
  let stops: (() => void)[] = [];

  /** The newest row that came from the server. */
  let known: DailyInputRow | null = null;
  /** Water that is being sent, in ml. */
  let pouring = 0;
  let ahead: { found: ReturnType<typeof getTodayNutrition>; changes: number; answeredAt: number } | null =
    null;
  let last: Promise<boolean> | null = null;

  function show(): void {
    const row = known && pouring > 0 ? { ...known, ...addWater(known, pouring) } : known;
    if (row && row !== store.get().row) store.set({ row, state: 'read' });
  }

  function keep(row: DailyInputRow): void {
    // The answer to an older request may arrive late.
    if (known && row.updated_at <= known.updated_at) return;
    known = row;
    show();
  }

  async function read(silent: boolean): Promise<boolean> {
    const early = ahead;
    ahead = null;
    const isNew = early?.changes === changeCount() && Date.now() - early.answeredAt < AHEAD_MS;
    let found = isNew ? await early.found : null;
    // The early request may have been sent before there was a network.
    if (!found?.success && found?.error !== NO_DAY) found = await getTodayNutrition(userId, silent);
    const result = !found.success && found.error === NO_DAY ? await createTodayNutrition(userId) : found;
    if (result.success) keep(result.data);
    return result.success;
  }

  async function readOrFail(silent: boolean): Promise<boolean> {
    const success = await read(silent);
    if (!success) {
      last = null;
      if (!known) store.set({ row: null, state: 'failed' });
    }
    reads.set((count) => count + 1);
    return success;
  }

  /**
   * Reads the day. Resolves to false when that fails; the values that are shown then stay. A repeated try is
   * `silent`, because the user has already seen the error.
   */
  async function load(silent = false): Promise<boolean> {
    if (!userId) return false;
    if (!silent && store.get().state === 'failed') store.set({ row: null, state: 'loading' });
    last = readOrFail(silent);
    return last;
  }

  /** The text about today for the AI, with the values that are known. */
  function getNutritionContext(): string {
    const context = known?.date === getLocalDateString() ? formatNutritionContext(known) : '';
    const log = mealLog.text();
    return context && log ? `${context}\n\n[Today's Meal Log]\n${log}` : context;
  }

  return {
    store,
    reads,
    load,
    keep,
    loadMealLog: mealLog.load,
    getNutritionContext,

    /**
     * Requests the day while the screen that shows it is still loading. The first `load` then uses the answer. A
     * missing day is created by `load` and not here, so that no day begins before a screen shows it.
     */
    readAhead(): void {
      const early = { found: getTodayNutrition(userId, false), changes: changeCount(), answeredAt: Infinity };
      ahead = early;
      void early.found.then((found) => {
        early.answeredAt = Date.now();
        if (found.success) keep(found.data);
      });
    },

    /**
     * Adds a food to the totals. Water is shown at once, and removed again if it is refused. Other food is
     * shown when the caller passes the new row to `keep`: its record can still be refused, and each change of
     * the calories makes the AI evaluate the day again.
     */
    async raise<Stored>(
      food: FoodData,
      recordFollows: boolean,
      store?: () => Promise<Stored>,
    ): Promise<ChangeOutcome<Stored>> {
      const ml = food.isWaterOnly ? food.water : 0;
      pouring += ml;
      show();
      const result = await changeTodayNutrition(userId, (row) => addFood(row, food), recordFollows, store);
      pouring -= ml;
      if (ml > 0 && result.success) keep(result.data);
      show();
      return result;
    },

    /** Like `getNutritionContext`, but waits for the latest changes first. Used for requests to the AI. */
    async readNutritionContext(): Promise<string> {
      const isToday = known?.date === getLocalDateString();
      await withTimeout(CONTEXT_MS, Promise.all([(isToday && last) || load(true), mealLog.ready()]));
      return getNutritionContext();
    },

    /** Keeps the day up to date until the returned function is called. */
    follow(): () => void {
      if (followers++ === 0) {
        stops = [
          onAppEvent(APP_EVENT_MEALS_CHANGED, () => {
            void load();
            void mealLog.load();
          }),
          onAppEvent(APP_EVENT_DAY_CHANGED, () => void load()),
        ];
      }
      return () => {
        if (--followers > 0) return;
        stops.forEach((stop) => stop());
        last = null;
        mealLog.clear();
      };
    },
  };
}

export type Day = ReturnType<typeof createDay>;

let held: { userId: string; day: Day } | null = null;

/** Returns the same object to all screens and services. */
export function dayOf(userId: string): Day {
  if (held?.userId !== userId) held = { userId, day: createDay(userId) };
  return held.day;
}
