import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { applyCKDAdjustments } from '@/lib/nutrition/conditions';
import type { FinalTargetsInput } from '@/lib/nutrition/daily-targets';
import { isMinor } from '@/lib/nutrition/eating-less';
import { minBMI185Weight } from '@/lib/nutrition/energy';
import { limitsOfKidneys } from '@/lib/nutrition/kidneys';
import { getNutritionRules } from '@/lib/nutrition/rules';
import { round } from '@/lib/utils/round';

/**
 * Safety limits that hold for every combination of goal, body and illnesses. A plan's target weight and date are
 * checked before the targets are calculated, the day's water afterwards.
 */

/** Highest surplus over the daily energy need, in kcal. After a period of starvation, eating much more can be fatal. */
export const MOST_SURPLUS = 500;

interface Body {
  /** kg */
  weight: number;
  /** cm */
  height: number;
  age: number;
}

/**
 * Whether a minor should keep their weight, because it is below the lowest healthy weight of an adult. That is normal
 * for children, who then need neither gain nor lose weight.
 */
export const keepsWeight = ({ weight, height, age }: Body): boolean =>
  isMinor(age) && weight < minBMI185Weight(height);

/** The earliest permitted date for a target weight (kg). It is today unless the user has to gain weight. */
export function firstTargetDay(target: number, weight: number, now: Date): string {
  const days = (round(target - weight, 2) * getNutritionRules().goal.kcalPerKg) / MOST_SURPLUS;
  return addDays(getLocalDateString(now), Math.max(0, Math.ceil(days)));
}

export interface Aim {
  /** kg */
  targetWeight?: number;
  /** YYYY-MM-DD */
  targetDate?: string;
}

/**
 * The target weight (kg) that a plan may have. If the current weight or the target is below the lowest healthy weight
 * of an adult, adults get that weight as their target and minors keep their current one.
 */
export function permittedTarget(target: number | undefined, body: Body): number | undefined {
  const lightest = minBMI185Weight(body.height);
  if (Math.min(body.weight, target ?? Infinity) >= lightest) return target;
  return isMinor(body.age) ? body.weight : lightest;
}

/** Adjusts a plan's target weight and date to what is safe for this body. */
export function permittedAim(aim: Aim, body: Body, now: Date): Aim {
  const targetWeight = permittedTarget(aim.targetWeight, body);
  if (!targetWeight || targetWeight < body.weight) return { ...aim, targetWeight };
  // A plan to gain weight needs a date. Without one it would be calculated as a loss.
  const first = firstTargetDay(targetWeight, body.weight, now);
  return { targetWeight, targetDate: aim.targetDate && aim.targetDate > first ? aim.targetDate : first };
}

/** Highest ordinary water target for a day, in ml per kg of body weight. */
export const WATER_PER_KG = 40;
const WATER_WITH_HEART_DISEASE = 2500;

/** Highest daily water target with heart disease, in ml. It does not depend on the weight. */
export const heartsWater = (conditions: readonly string[] | null | undefined): number =>
  conditions?.includes('heart_disease') ? WATER_WITH_HEART_DISEASE : Infinity;

/** Highest daily water target for this person, in ml. */
export function mostWater(person: FinalTargetsInput): number {
  const { calc, conditions, ckdEgfr, ckdAcr, weight, pregnancyProfile } = person;
  const hasAny = (...names: string[]) => names.some((name) => conditions.includes(name));
  const weakKidneys =
    hasAny('kidney_disease') &&
    !!ckdEgfr &&
    limitsOfKidneys(ckdEgfr, ckdAcr, getNutritionRules().ckd).includes('water');
  const expecting = (pregnancyProfile?.reproductive_mode || 'none') !== 'none';
  // `calc.sodium` is only set for keto protocols, which may ask for more water.
  const isOrdinary = !expecting && !calc.sodium && (weakKidneys || !hasAny('gout', 'kidney_stones'));
  // In a pregnancy the goal's water does not apply, and neither does a kidney limit that is a share of it. The fixed
  // limits for failing kidneys still do.
  const goal = { ...calc, water: expecting ? Infinity : calc.water };
  return Math.min(
    isOrdinary ? round(weight * WATER_PER_KG) : Infinity,
    weakKidneys ? applyCKDAdjustments(goal, ckdEgfr, ckdAcr, weight).water : Infinity,
    heartsWater(conditions),
  );
}
