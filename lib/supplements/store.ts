import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { outdateSupplements } from '@/lib/ai-context/section-cache';
import { resyncSiriEntities } from '@/lib/app-intents/shortcuts';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { nutritionToDbPayload } from '@/lib/nutrition/food-record';
import { onForeground } from '@/lib/platform/app-state';
import { doseDate } from '@/lib/records/dose-date';
import { checkInSupplement, dropTodayDoses, uncheckSupplement } from '@/lib/records/supplement-doses';
import {
  type GivenNutrition,
  type SupplementRow,
  supplementFrom,
  takenKey,
  type TakenSlots,
  type UserSupplement,
  withDoses,
} from '@/lib/supplements/model';
import {
  insertSupplement,
  listSupplements,
  listTakenSlots,
  type NewSupplement,
  nutritionColumns,
  patchSupplement,
  planColumns,
  type SupplementPlan,
} from '@/lib/supplements/table';
import {
  APP_EVENT_DAY_CHANGED,
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_SUPPLEMENTS_CHANGED,
  emitAppEvent,
  onAppEvent,
} from '@/lib/tab-events';
import { dayOf } from '@/lib/today/day';
import type { Done, Result } from '@/lib/utils/result';
import { createStore } from '@/lib/utils/store';

export interface SupplementList {
  supplements: readonly UserSupplement[];
  loading: boolean;
  /** Whether the list has been loaded. Until then an empty list does not mean that there are no supplements. */
  loaded: boolean;
}

const NOT_READ: SupplementList = { supplements: [], loading: true, loaded: false };

/** Milliseconds between two checks whether another day has begun */
const CHECK_MS = 10_000;

interface Tap {
  id: string;
  /** The date for which the dose counts */
  date: string;
  slot: SupplementTimeSlot;
  taken: boolean;
}

/** Today, and the day to which Bedtime belongs. */
function daysNow() {
  const now = new Date();
  return { today: getLocalDateString(now), bedtimeDay: doseDate('before_bed', now) };
}

/**
 * One user's supplements and today's check-ins, for all views that show them. A tap is shown at once, and stays if the
 * list is loaded while the tap is being saved.
 */
export function createSupplements(userId: string) {
  const unread = { ...NOT_READ, loading: userId !== '' };
  const store = createStore<SupplementList>(unread);
  let followers = 0;
  let stopListening = () => {};

  let days = daysNow();
  /** The check-ins since yesterday */
  let log: TakenSlots = new Map();
  /** The last tap on each slot since the current read began. */
  const taps = new Map<string, Tap>();
  /** Taps and reads that are still running. These promises never reject. */
  const running = new Set<Promise<unknown>>();
  let nextRead: Promise<Done> | null = null;
  /** Number of changes to the list that were stored. */
  let changes = 0;

  const find = (id: string) => store.get().supplements.find((supplement) => supplement.id === id);
  const edit = (change: (all: readonly UserSupplement[]) => readonly UserSupplement[]) =>
    store.set((list) => ({ ...list, supplements: change(list.supplements) }));
  const slotsOn = (date: string, id: string) => log.get(takenKey(date, id)) ?? new Set();
  const withLog = (supplement: UserSupplement) =>
    withDoses(supplement, {
      today: slotsOn(days.today, supplement.id),
      bedtimeDay: slotsOn(days.bedtimeDay, supplement.id),
    });

  function show({ id, date, slot, taken }: Tap): void {
    const slots = new Set(slotsOn(date, id));
    if (taken) slots.add(slot);
    else slots.delete(slot);
    log.set(takenKey(date, id), slots);
    edit((all) => all.map((one) => (one.id === id ? withLog(one) : one)));
  }

  function track<T>(job: Promise<T>): Promise<T> {
    running.add(job);
    void job.then(() => running.delete(job));
    return job;
  }

  /**
   * Shows the check-ins of the new day if another one has begun. Until 5:00 Bedtime still belongs to the day before.
   */
  function turnDay(): void {
    const now = daysNow();
    if (now.today === days.today && now.bedtimeDay === days.bedtimeDay) return;
    days = now;
    edit((all) => all.map(withLog));
  }

  /**
   * Loads the list once all running taps and reads have ended. Calls until then share that read, so a row of quick taps
   * leads to a single one.
   */
  function loadSupplements(): Promise<Done> {
    if (!userId) return Promise.resolve(NO_USER);
    turnDay();
    nextRead ??= (async () => {
      do await Promise.all(running);
      while (running.size > 0);
      nextRead = null;
      return track(read());
    })();
    return nextRead;
  }

  async function read(): Promise<Done> {
    taps.clear();
    store.set((list) => ({ ...list, loading: true }));
    const result = await readAll();
    if (followers === 0) return NO_USER;
    if (!result.success) console.warn('[useSupplements] load error:', result.error);
    store.set((list) =>
      result.success
        ? { supplements: result.data, loading: false, loaded: true }
        : { ...list, loading: false },
    );
    for (const tap of taps.values()) show(tap);
    return result.success ? { success: true } : result;
  }

  async function readAll(): Promise<Result<UserSupplement[]>> {
    const before = changes;
    const [rows, taken] = await Promise.all([
      listSupplements(userId),
      listTakenSlots(userId, addDays(getLocalDateString(), -1)),
    ]);
    // The answer may be older than a change that was stored meanwhile.
    if (changes !== before) return readAll();
    if (!rows.success) return rows;
    resyncSiriEntities();
    // Without the check-ins all doses would look as if they were still to take.
    if (!taken.success && !store.get().loaded) return taken;
    if (taken.success) log = taken.data;
    turnDay();
    return { success: true, data: rows.data.map((row) => withLog(supplementFrom(row))) };
  }

  /** Waits for the request. `change` updates the list with the stored row, and is called only after a success. */
  async function save(
    name: string,
    request: Promise<Result<SupplementRow>>,
    change: (row: SupplementRow) => void,
  ): Promise<Done> {
    const result = await request;
    outdateSupplements();
    if (!result.success) {
      console.warn(`[useSupplements] ${name} error:`, result.error);
      // The change may have been stored and only the answer lost.
      void loadSupplements();
      return result;
    }
    changes++;
    change(result.data);
    return { success: true };
  }

  const replace = (row: SupplementRow) =>
    edit((all) => all.map((one) => (one.id === row.id ? withLog(supplementFrom(row)) : one)));

  async function toggle(tap: Tap, supplement: UserSupplement): Promise<Done> {
    const key = `${tap.id} ${tap.date} ${tap.slot}`;
    taps.set(key, tap);
    show(tap);
    const result = await (tap.taken
      ? checkInSupplement(userId, tap.id, tap.slot, nutritionToDbPayload(supplement), tap.date)
      : uncheckSupplement(userId, tap.id, tap.slot, tap.date));
    if (result.success) {
      emitAppEvent(APP_EVENT_MEALS_CHANGED);
      return { success: true };
    }
    console.warn(`[useSupplements] ${tap.taken ? 'check-in' : 'uncheck'} failed:`, result.error);
    // Undoes the change, unless there was a later tap on the same slot.
    if (taps.get(key) === tap) {
      taps.delete(key);
      show({ ...tap, taken: !tap.taken });
    }
    return lookAgain(result.error);
  }

  /** Loads the list and the day again: a part of the change may have been stored before the step that failed. */
  function lookAgain(error: string): Done {
    void loadSupplements();
    void dayOf(userId).load(true);
    return { success: false, error };
  }

  async function takeBack(id: string): Promise<Done> {
    const result = await dropTodayDoses(userId, id);
    if (!result.success) return lookAgain(result.error);
    emitAppEvent(APP_EVENT_MEALS_CHANGED);
    return result;
  }

  return {
    store,
    loadSupplements,

    addSupplement: async (input: NewSupplement): Promise<Done> =>
      userId
        ? save('add', insertSupplement(userId, input), (row) => {
            edit((all) => [...all.filter(({ id }) => id !== row.id), supplementFrom(row)]);
            emitAppEvent(APP_EVENT_SUPPLEMENTS_CHANGED);
          })
        : NO_USER,

    /** Changes the plan and, with `nutrition`, the nutrients of a dose in the same request. */
    updateSupplement: async (
      id: string,
      { nutrition, ...plan }: Partial<SupplementPlan> & { nutrition?: GivenNutrition },
    ): Promise<Done> =>
      find(id)
        ? save('update', patchSupplement(userId, id, changedColumns(plan, nutrition)), (row) => {
            replace(row);
            if (plan.timeSlots) emitAppEvent(APP_EVENT_SUPPLEMENTS_CHANGED);
          })
        : NOT_LISTED,

    updateSupplementNutrition: async (id: string, nutrition: GivenNutrition): Promise<Done> =>
      find(id)
        ? save('updateSupplementNutrition', patchSupplement(userId, id, nutritionColumns(nutrition)), replace)
        : NOT_LISTED,

    /** `withDoses` also deletes today's check-ins. */
    removeSupplement: async (id: string, withDoses = false): Promise<Done> => {
      if (!find(id)) return NOT_LISTED;
      // The check-ins go first: without their supplement the user could not uncheck them any more.
      if (withDoses) {
        const cleared = await track(takeBack(id));
        if (!cleared.success) return cleared;
      }
      return save('remove', patchSupplement(userId, id, { active: false }), () => {
        edit((all) => all.filter((one) => one.id !== id));
        emitAppEvent(APP_EVENT_SUPPLEMENTS_CHANGED);
      });
    },

    /** Checks the supplement in for the slot, or out again. Without a slot this means its first planned one. */
    toggleTakenToday: async (id: string, slot?: SupplementTimeSlot): Promise<Done> => {
      const supplement = find(id);
      if (!supplement) return NOT_LISTED;
      const meant = slot ?? supplement.timeSlots[0];
      const taken = !supplement.takenSlots.has(meant);
      // Midnight may have passed since the last check.
      turnDay();
      return track(toggle({ id, date: doseDate(meant), slot: meant, taken }, supplement));
    },

    /** Keeps the list up to date until the returned function is called. */
    follow(): () => void {
      if (followers++ === 0) {
        const reload = () => void loadSupplements();
        // The list is loaded again whenever the app comes to the foreground, since a dose may have been taken on
        // another device.
        const stops = [onAppEvent(APP_EVENT_DAY_CHANGED, reload), onForeground(reload)];
        const clock = setInterval(turnDay, CHECK_MS);
        stopListening = () => {
          clearInterval(clock);
          stops.forEach((stop) => stop());
        };
        void loadSupplements();
      }
      return () => {
        if (--followers > 0) return;
        stopListening();
        store.set(unread);
      };
    },
  };
}

const changedColumns = (plan: Partial<SupplementPlan>, nutrition?: GivenNutrition) => ({
  ...planColumns(plan),
  ...(nutrition && nutritionColumns(nutrition)),
});

const NO_USER: Done = { success: false, error: 'no user' };
const NOT_LISTED: Done = { success: false, error: 'not in the list' };

let last = { userId: '', supplements: createSupplements('') };

/** The supplements of a user. All views share them. */
export function supplementsOf(userId: string) {
  if (last.userId !== userId) last = { userId, supplements: createSupplements(userId) };
  return last.supplements;
}
