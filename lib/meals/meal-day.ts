import { createFavorites } from '@/lib/meals/favorites';
import { fetchMealImageMap, type MealPhotos } from '@/lib/meals/meal-photos';
import { deleteMealRecord, getTodayMealRecords, type MealRecordRow } from '@/lib/records/meals';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, emitAppEvent, onAppEvent } from '@/lib/tab-events';
import { getTodayMealsSnapshot, publishTodayMeals } from '@/lib/today/today-meals';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';
import { withTimeout } from '@/lib/utils/wait';

const PHOTOS_MS = 8_000;
const RETRY_MS = 4_000;

interface State {
  photos: MealPhotos;
  /** Whether the last load failed. Another one follows by itself. */
  failed: boolean;
}

/**
 * Today's meals of one user with their photos and favourites, for all screens that list them. The meals
 * themselves are in `today-meals`, where the other cards find them, too.
 */
export function createMealDay(userId: string) {
  const store = createStore<State>({ photos: {}, failed: false });
  const favorites = createFavorites(userId);
  const reads = createLatest();
  let loading = false;
  let again = false;
  let followers = 0;
  let stops: (() => void)[] = [];
  let retry: ReturnType<typeof setTimeout> | undefined;

  /** Calls during a load lead to one more load after it, however many they are. */
  async function load(): Promise<void> {
    again = true;
    if (loading) return;
    loading = true;
    while (again && followers > 0) {
      again = false;
      await loadOnce();
    }
    loading = false;
  }

  async function loadOnce(): Promise<void> {
    const read = reads.begin();
    const result = await getTodayMealRecords(userId, store.get().failed);
    if (!read.isCurrent()) return;
    store.set((state) => (state.failed === !result.success ? state : { ...state, failed: !result.success }));
    if (!result.success) {
      retry ??= setTimeout(() => {
        retry = undefined;
        void load();
      }, RETRY_MS);
      return;
    }
    publishTodayMeals(userId, result.data);
    void favorites.loadOnce();
    const photos = await withTimeout(PHOTOS_MS, fetchMealImageMap(userId, result.data));
    store.set((state) => ({ ...state, photos: photos ?? {} }));
  }

  return {
    store,
    favorites,
    load,

    /** Loads again when the user asks for it, and hides the failure meanwhile. */
    retry(): void {
      store.set((state) => ({ ...state, failed: false }));
      void load();
    },

    /** Keeps the day up to date until the returned function is called. */
    follow(): () => void {
      if (followers++ === 0) {
        stops = ([APP_EVENT_MEALS_CHANGED, APP_EVENT_DAY_CHANGED] as const).map((event) =>
          onAppEvent(event, () => void load()),
        );
      }
      return () => {
        if (--followers > 0) return;
        stops.forEach((stop) => stop());
        clearTimeout(retry);
        retry = undefined;
        reads.cancel();
      };
    },

    /** Deletes a meal for good. It leaves the lists as soon as the server has deleted it. */
    async remove(meal: MealRecordRow): Promise<boolean> {
      const result = await deleteMealRecord(userId, meal.id, meal);
      if (!result.success) return false;
      // A request that is already running may still return the deleted meal.
      reads.cancel();
      const meals = getTodayMealsSnapshot(userId);
      if (meals)
        publishTodayMeals(
          userId,
          meals.filter(({ id }) => id !== meal.id),
        );
      emitAppEvent(APP_EVENT_MEALS_CHANGED);
      return true;
    },
  };
}

export type MealDay = ReturnType<typeof createMealDay>;

let held: { userId: string; day: MealDay } | null = null;

/** Returns the same object to all screens of a user. */
export function mealDayOf(userId: string): MealDay {
  if (held?.userId !== userId) held = { userId, day: createMealDay(userId) };
  return held.day;
}
