import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { applyCKDAdjustments } from '@/lib/nutrition/conditions';
import type { FinalTargetsInput } from '@/lib/nutrition/daily-targets';
import { isMinor } from '@/lib/nutrition/eating-less';
import { minBMI185Weight } from '@/lib/nutrition/energy';
import { limitsOfKidneys } from '@/lib/nutrition/kidneys';
import { getNutritionRules } from '@/lib/nutrition/rules';
import { round } from '@/lib/utils/round';

/**
 * What nobody may be asked to do, whatever goal, body and illnesses add up to: a plan's aim is checked before it is
 * calculated, the day's water afterwards.
 */

/** kcal a day above the need. After a time of hunger, eating much more than that can kill. */
export const MOST_SURPLUS = 500;

interface Body {
  /** kg */
  weight: number;
  /** cm */
  height: number;
  age: number;
}

/** Most healthy children weigh less than the lightest healthy adult of their height. They need not gain or lose. */
export const keepsWeight = ({ weight, height, age }: Body): boolean =>
  isMinor(age) && weight < minBMI185Weight(height);

/** The first day by which this weight (kg) may be the target; today unless it is a gain. */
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
 * The weight (kg) that a plan may aim at. The body may have grown since it was chosen, or was measured anew. Whoever is
 * too light aims at the lightest healthy weight.
 */
export function permittedTarget(target: number | undefined, body: Body): number | undefined {
  const lightest = minBMI185Weight(body.height);
  if (Math.min(body.weight, target ?? Infinity) >= lightest) return target;
  return isMinor(body.age) ? body.weight : lightest;
}

/** The aim of a plan, as far as it may be asked of this body. */
export function permittedAim(aim: Aim, body: Body, now: Date): Aim {
  const targetWeight = permittedTarget(aim.targetWeight, body);
  if (!targetWeight || targetWeight < body.weight) return { ...aim, targetWeight };
  // Without a date the plan would be one to lose weight.
  const first = firstTargetDay(targetWeight, body.weight, now);
  return { targetWeight, targetDate: aim.targetDate && aim.targetDate > first ? aim.targetDate : first };
}

/** What a body takes in a day. */
export const WATER_PER_KG = 40;
const WATER_WITH_HEART_DISEASE = 2500;

/** The most that a heart takes, in ml, however heavy the body is. */
export const heartsWater = (conditions: readonly string[] | null | undefined): number =>
  conditions?.includes('heart_disease') ? WATER_WITH_HEART_DISEASE : Infinity;

/** The most water, in ml, that a day may ask of this person. */
export function mostWater(person: FinalTargetsInput): number {
  const { calc, conditions, ckdEgfr, ckdAcr, weight, pregnancyProfile } = person;
  const hasAny = (...names: string[]) => names.some((name) => conditions.includes(name));
  const weakKidneys =
    hasAny('kidney_disease') &&
    !!ckdEgfr &&
    limitsOfKidneys(ckdEgfr, ckdAcr, getNutritionRules().ckd).includes('water');
  const expecting = (pregnancyProfile?.reproductive_mode || 'none') !== 'none';
  // Only keto sets the sodium.
  const isOrdinary = !expecting && !calc.sodium && (weakKidneys || !hasAny('gout', 'kidney_stones'));
  // A pregnancy has replaced the goal, of which weak kidneys take less. What failing kidneys bear does not depend on it.
  const goal = { ...calc, water: expecting ? Infinity : calc.water };
  return Math.min(
    isOrdinary ? round(weight * WATER_PER_KG) : Infinity,
    weakKidneys ? applyCKDAdjustments(goal, ckdEgfr, ckdAcr, weight).water : Infinity,
    heartsWater(conditions),
  );
}
