/*
 * Adds amounts of food, water or juice to a user's day without storing a meal record. All three
 * functions end in one shared path: it checks the user and the amounts, raises the day, hands the
 * new row on, and then updates what depends on it. recordMeal passes on the text of a failure,
 * while addWater and addJuice reduce it to false.
 */
import { failed } from '@/lib/http/table';
import { type FoodData, foodWith, isPossibleFood, waterFood } from '@/lib/nutrition/food-record';
import { invalidateEvaluationCache } from '@/lib/records/evaluation-cache';
import type { ChangeOutcome } from '@/lib/records/ledger';
import { IMPOSSIBLE_AMOUNTS } from '@/lib/records/meals';
import { refreshWaterProgress } from '@/lib/reminders/water-progress';
import { dayOf } from '@/lib/today/day';

/** Juices in glasses of 240 ml. The quick record card has others, from `constants/drinks/juices.ts`. */
export const JUICE_PRESETS = {
  apple: { label: '苹果汁', calories: 120, carbs: 28, water: 210, gi: 44, potassium: 245 },
  orange: { label: '橙汁', calories: 110, carbs: 26, water: 215, gi: 50, potassium: 480 },
  grape: { label: '葡萄汁', calories: 150, carbs: 36, water: 200, gi: 55, potassium: 250 },
  watermelon: { label: '西瓜汁', calories: 70, carbs: 17, water: 220, gi: 72, potassium: 270 },
  carrot: { label: '胡萝卜汁', calories: 80, carbs: 18, water: 215, gi: 43, potassium: 700 },
  tomato: { label: '番茄汁', calories: 40, carbs: 9, water: 225, gi: 38, potassium: 530 },
  pineapple: { label: '菠萝汁', calories: 130, carbs: 32, water: 205, gi: 46, potassium: 310 },
  mango: { label: '芒果汁', calories: 140, carbs: 34, water: 200, gi: 51, potassium: 335 },
};

/**
 * An own-property check, so that inherited names such as `toString` give null too. The label
 * becomes the food's name and the rest its nutrients: `apple` gives 120 kcal and 210 ml.
 */
function juiceToFood(key: string): FoodData | null {
  if (!Object.hasOwn(JUICE_PRESETS, key)) return null;
  const { label, ...nutrients } = JUICE_PRESETS[key as keyof typeof JUICE_PRESETS];
  return foodWith({ name: label, portion: '240ml', ...nutrients });
}

/**
 * Tells a day that could not be read from one that could not be changed. Only the text of the
 * failed result is used.
 */
const errorOf = ({ at, error }: Extract<ChangeOutcome, { success: false }>) =>
  failed(
    at === 'read'
      ? { zh: `创建daily_input失败: ${error}`, en: `The day could not be opened: ${error}` }
      : { zh: `PATCH失败: ${error}`, en: `The day could not be changed: ${error}` },
  ).error;

type Counted = { ok: true } | { ok: false; error: string };

/** Functions that only add to the totals of a user's day. The caller stores the meal; `logMeal` does both. */
export function createNutritionTotals(userId: string | null | undefined) {
  // Unlike logMeal, this gives `raise` no step that stores a record. `recordFollows` tells it
  // whether one is to come from elsewhere: true for meals and water, false for juices.
  async function count(food: FoodData, recordFollows: boolean): Promise<Counted> {
    // Both checks come before dayOf, so a refused call leaves the day as it was.
    if (!userId) return { ok: false, error: 'no userId' };
    if (!isPossibleFood(food)) return { ok: false, error: failed(IMPOSSIBLE_AMOUNTS).error };
    const day = dayOf(userId);
    const raised = await day.raise(food, recordFollows);
    if (!raised.success) return { ok: false, error: errorOf(raised) };
    day.keep(raised.data);
    // For food that is not only water the second entry is simply `false`, which Promise.all
    // accepts.
    await Promise.all([
      invalidateEvaluationCache(userId),
      food.isWaterOnly && refreshWaterProgress(userId, raised.data, food.water),
    ]);
    // Not awaited, so the caller does not wait for the meal log to be read.
    void day.loadMealLog();
    return { ok: true };
  }

  return {
    recordMeal: (food: FoodData): Promise<Counted> => count(food, true),
    addWater: async (ml: number): Promise<boolean> => (await count(waterFood('', '', ml), true)).ok,
    /** Adds a juice for which no meal is stored. */
    async addJuice(key: string): Promise<boolean> {
      // An unknown key gives false before anything is counted.
      const food = juiceToFood(key);
      return food ? (await count(food, false)).ok : false;
    },
  };
}
