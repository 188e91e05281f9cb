import { minuteOfDay, toMinutes } from '@/lib/dates/clock-time';
import { WATER_PER_KG } from '@/lib/nutrition/limits';
import type { ReminderSettings } from '@/lib/reminders/settings';
import type { WaterUnit } from '@/lib/settings/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

export type WaterReminders = Partial<ReminderSettings['water']>;

/** The smallest and the largest amount that can be logged at once. */
export const WATER_AMOUNT_MIN_ML = 50;
export const WATER_AMOUNT_MAX_ML = 355;

export const WATER_PRESETS_ML = [100, 150, 200, 250, 300, 350];
/** These amounts are shown as 2, 4, 6, 8, 10 and 12 oz. */
export const WATER_PRESETS_OZ_ML = [60, 120, 180, 240, 300, 355];
export const presetsFor = (unit: WaterUnit): number[] =>
  unit === 'oz' ? WATER_PRESETS_OZ_ML : WATER_PRESETS_ML;

export const toAmount = (ml: number): number => clamp(ml, WATER_AMOUNT_MIN_ML, WATER_AMOUNT_MAX_ML);

/** The page warns of too much at once from this amount on, and in red at the largest amount. */
export const WATER_MUCH_ML = 300;

/** Whether an amount is less than half of the suggested drink. Such an amount has to be confirmed. */
export const isLowAmount = (ml: number, recommended: number): boolean => ml < recommended * 0.5;

/** Minutes between two reminders. An invalid interval counts as an hour. */
const intervalOf = ({ intervalHours }: WaterReminders): number =>
  intervalHours && intervalHours > 0 ? Math.max(1, round(intervalHours * 60)) : 60;

/** The reminders' first and last minute of the day, and the minutes between two. */
export const reminderPlan = (water: WaterReminders) => ({
  start: toMinutes(water.startTime ?? '07:00'),
  end: toMinutes(water.endTime ?? '22:00'),
  interval: intervalOf(water),
});

/** How many drinks are left for today, including the next one. */
export function remindersLeft(water: WaterReminders | undefined, now: Date): number {
  if (!water?.enabled) return 1;
  const { start, end, interval } = reminderPlan(water);
  const from = Math.max(start, minuteOfDay(now));
  return from >= end ? 1 : Math.floor((end - from) / interval) + 1;
}

const DEFAULT_WEIGHT_KG = 60;
export const GOAL_STEP_ML = 50;

export interface GoalRange {
  /** In kg */
  weight: number;
  /** The day's goal, or what was drunk if that is more. */
  min: number;
  /** The highest possible goal. */
  max: number;
  /** Whether `max` comes from the body weight. With heart disease it is a fixed limit. */
  byWeight: boolean;
  /** The end of the slider, which is the last whole step. */
  last: number;
  adjustable: boolean;
}

/** The range within which today's goal can be raised. Its `max` is never above `most`. */
export function goalRange(
  bodyWeight: number | null | undefined,
  goal: number,
  drunk: number,
  most = Infinity,
): GoalRange {
  const weight = bodyWeight || DEFAULT_WEIGHT_KG;
  const min = Math.max(goal, drunk);
  const ofWeight = round(weight * WATER_PER_KG);
  const max = Math.min(ofWeight, most);
  const last = Math.min(max, round(max / GOAL_STEP_ML) * GOAL_STEP_ML);
  return { weight, min, max, byWeight: max === ofWeight, last, adjustable: max > min + GOAL_STEP_ML };
}
