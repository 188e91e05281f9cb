import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { getLocalDateString, getLocalTimeString } from '@/lib/dates/local-date';
import { failed } from '@/lib/http/table';
import { type FoodData, foodWith, isPossibleFood } from '@/lib/nutrition/food-record';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import {
  type ChangeOutcome,
  changeTodayNutrition,
  type DailyInputRow,
  getTodayNutrition,
  NO_DAY,
} from '@/lib/records/ledger';
import { addFood, addWater } from '@/lib/records/ledger-math';
import { getTodayMealRecords, IMPOSSIBLE_AMOUNTS, type MealRecordRow } from '@/lib/records/meals';
import { refreshWaterProgress } from '@/lib/reminders/water-progress';
import { APP_EVENT_DAY_CHANGED, APP_EVENT_MEALS_CHANGED, onAppEvent } from '@/lib/tab-events';
import { createLatest } from '@/lib/utils/latest';
import { round } from '@/lib/utils/round';
import { createStore } from '@/lib/utils/store';

/** A glass of 240 ml each. */
export const JUICE_PRESETS = {
  apple: { label: '苹果汁', calories: 120, carbs: 28, water: 210, gi: 44 },
  orange: { label: '橙汁', calories: 110, carbs: 26, water: 215, gi: 50 },
  grape: { label: '葡萄汁', calories: 150, carbs: 36, water: 200, gi: 55 },
  watermelon: { label: '西瓜汁', calories: 70, carbs: 17, water: 220, gi: 72 },
  carrot: { label: '胡萝卜汁', calories: 80, carbs: 18, water: 215, gi: 43 },
  tomato: { label: '番茄汁', calories: 40, carbs: 9, water: 225, gi: 38 },
  pineapple: { label: '菠萝汁', calories: 130, carbs: 32, water: 205, gi: 46 },
  mango: { label: '芒果汁', calories: 140, carbs: 34, water: 200, gi: 51 },
};

function juiceToFood(key: string): FoodData | null {
  if (!Object.hasOwn(JUICE_PRESETS, key)) return null;
  const { label, ...nutrients } = JUICE_PRESETS[key as keyof typeof JUICE_PRESETS];
  return foodWith({ name: label, portion: '240ml', ...nutrients });
}

type LoggedMeal = Pick<MealRecordRow, 'created_at' | 'source' | 'food_name' | 'water' | 'calories'>;

/** Today's meals for the AI, in the order in which they were eaten. */
export function formatMealLog(meals: readonly LoggedMeal[]): string {
  return [...meals]
    .sort((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at))
    .map((meal) => {
      const time = getLocalTimeString(new Date(meal.created_at));
      if (meal.source === 'quick_water') return `- ${time} Water +${meal.water}ml`;
      const kcal = round(meal.calories ?? 0);
      return `- ${time} ${meal.food_name}${kcal > 0 ? ` (~${kcal}kcal)` : ''}`;
    })
    .join('\n');
}

const errorOf = ({ at, error }: Extract<ChangeOutcome, { success: false }>) =>
  failed(
    at === 'read'
      ? { zh: `创建daily_input失败: ${error}`, en: `The day could not be opened: ${error}` }
      : { zh: `PATCH失败: ${error}`, en: `The day could not be changed: ${error}` },
  ).error;

export interface NutritionTotals {
  todayNutrition: DailyInputRow | null;
  loading: boolean;
}

/** A screen's copy of the user's day, and its way to add to it. The server's row is the truth. */
export function createNutritionTotals(userId: string | null | undefined) {
  const store = createStore<NutritionTotals>({ todayNutrition: null, loading: false });
  const mealLogRuns = createLatest();
  let held: DailyInputRow | null = null;
  /** Water that is being sent, in ml. It shows at once. */
  let pouring = 0;
  let mealLog = '';

  function show(row: DailyInputRow | null) {
    held = row;
    const todayNutrition = row && pouring > 0 ? { ...row, ...addWater(row, pouring) } : row;
    store.set((state) => ({ ...state, todayNutrition }));
  }

  async function reloadMealLog() {
    if (!userId) return;
    const run = mealLogRuns.begin();
    const result = await getTodayMealRecords(userId);
    if (run.isCurrent()) mealLog = result.success ? formatMealLog(result.data) : '';
  }

  type Recorded = { ok: true } | { ok: false; error: string };
  /** The caller then lists the meal. */
  const recordMeal = (food: FoodData): Promise<Recorded> => raise(food, true);

  async function raise(food: FoodData, isListed: boolean): Promise<Recorded> {
    if (!userId) return { ok: false, error: 'no userId' };
    if (!isPossibleFood(food)) return { ok: false, error: failed(IMPOSSIBLE_AMOUNTS).error };
    const result = await changeTodayNutrition(userId, (row) => addFood(row, food), isListed);
    if (!result.success) return { ok: false, error: errorOf(result) };
    show(result.data);
    await invalidateEvaluationCache(userId);
    void reloadMealLog();
    return { ok: true };
  }

  return {
    store,
    recordMeal,

    /** False when the day could not be read. A user without one has eaten nothing yet. */
    async loadTodayNutrition(): Promise<boolean> {
      if (!userId) return false;
      store.set((state) => ({ ...state, loading: true }));
      const result = await getTodayNutrition(userId);
      if (result.success) show(result.data);
      store.set((state) => ({ ...state, loading: false }));
      void reloadMealLog();
      return result.success || result.error === NO_DAY;
    },

    async addWater(ml: number): Promise<boolean> {
      if (!userId) return false;
      pouring += ml;
      show(held);
      const result = await changeTodayNutrition(userId, (row) => addWater(row, ml), true);
      pouring -= ml;
      show(result.success ? result.data : held);
      if (!result.success) return false;
      await Promise.all([invalidateEvaluationCache(userId), refreshWaterProgress(userId, result.data, ml)]);
      return true;
    },

    /** Raises the day's totals only; no meal is listed. */
    async addJuice(key: string): Promise<boolean> {
      const food = juiceToFood(key);
      return food ? (await raise(food, false)).ok : false;
    },

    /** What the AI should know of today; empty until the day was loaded. */
    getNutritionContext(): string {
      const context = held?.date === getLocalDateString() ? formatNutritionContext(held) : '';
      return context && mealLog ? `${context}\n\n[Today's Meal Log]\n${mealLog}` : context;
    },

    /** Follows the app's events until the returned function is called. */
    listen(): () => void {
      const stops = [
        onAppEvent(APP_EVENT_MEALS_CHANGED, () => void reloadMealLog()),
        onAppEvent(APP_EVENT_DAY_CHANGED, () => {
          mealLogRuns.cancel();
          mealLog = '';
        }),
      ];
      return () => stops.forEach((stop) => stop());
    },
  };
}
