/*
 * Computes the new totals of a day after a food, a drink or a dose. The functions take the current
 * row and return a patch with absolute values, leaving the row itself unchanged. A patch is right
 * only for the row it was computed from, so nothing may change that row between reading it and
 * writing the patch.
 */
import {
  type CurrentColumn,
  type NutrientKey,
  SUMMED_METRICS,
  type TargetColumn,
} from '@/constants/nutrition-metrics';
import { type FoodData, nutrientOf } from '@/lib/nutrition/food-record';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { round } from '@/lib/utils/round';

export type DailyInputPatch = Partial<Record<CurrentColumn | TargetColumn | 'gi_count', number>> &
  Partial<Pick<DailyInputRow, 'usual_water_target' | 'targets_for' | 'replaced_targets'>>;

/** The nutrients of one dose of a supplement. */
type Dose = Readonly<Partial<Record<NutrientKey, number | null>>>;

/**
 * A column that is null or absent counts as 0.
 */
const total = (row: DailyInputRow, column: CurrentColumn) => row[column] ?? 0;

function plus(
  row: DailyInputRow,
  amountOf: (metric: (typeof SUMMED_METRICS)[number]) => number,
): DailyInputPatch {
  return Object.fromEntries(
    SUMMED_METRICS.map((metric) => [metric.currentField, total(row, metric.currentField) + amountOf(metric)]),
  );
}

/** The day's totals after a food was added. */
export function addFood(row: DailyInputRow, food: FoodData): DailyInputPatch {
  // Returns early, so calories or a GI given with plain water are ignored.
  if (food.isWaterOnly) return addWater(row, food.water);
  const patch = plus(row, ({ field }) => nutrientOf(food, field));
  // The rounded calories come after the spread and so replace the exact sum. A food without a GI
  // adds no GI columns, and the stored mean stays as it is.
  return {
    ...patch,
    intake_calories_current: round(patch.intake_calories_current!),
    ...(food.gi > 0 && addGi(row, food.gi)),
  };
}

export const addWater = (row: DailyInputRow, ml: number): DailyInputPatch => ({
  intake_water_current: total(row, 'intake_water_current') + ml,
});

/** Updates the day's mean GI, which is rounded at each step. */
function addGi(row: DailyInputRow, gi: number): DailyInputPatch {
  // Counts the foods with a GI, which serve as the weight of the mean. A mean of 50 over 2 foods
  // and a new 80 give (100 + 80) / 3 = 60 over 3.
  const count = row.gi_count ?? 0;
  const mean = total(row, 'intake_avg_gi_current');
  return { intake_avg_gi_current: round((mean * count + gi) / (count + 1)), gi_count: count + 1 };
}

/** Adds a dose of a supplement, which does not change the GI. */
export const addDose = (row: DailyInputRow, dose: Dose): DailyInputPatch =>
  plus(row, ({ key }) => dose[key] ?? 0);

/**
 * The inner limit turns a negative, null or unreadable dose into 0, so taking a dose off cannot
 * raise a total. The outer one stops at 0, for example for 2 - 10.
 */
export const removeDose = (row: DailyInputRow, dose: Dose): DailyInputPatch =>
  Object.fromEntries(
    SUMMED_METRICS.map(({ key, currentField }) => [
      currentField,
      Math.max(0, total(row, currentField) - Math.max(0, Number(dose[key]) || 0)),
    ]),
  );
