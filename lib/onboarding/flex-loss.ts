import type { WeightUnit } from '@/lib/onboarding/answers';
import { minBMI185Weight } from '@/lib/onboarding/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

/** The lowest and highest target weight of a plan, in kg. Each plan is a small step and never leads to underweight. */
export function targetWeightLimits(weight: number, height: number) {
  const bmiFloor = minBMI185Weight(height);
  const lowest = Math.max(weight - 6, bmiFloor);
  const highest = Math.max(weight - 0.5, lowest + 0.1);
  return { bmiFloor, lowest: round(lowest, 2), highest: round(highest, 2) };
}

/** Adjusts the target in kg to the current weight and height, which may have changed since it was chosen. */
export function clampTargetWeight(target: number, weight: number, height: number): number {
  const { lowest, highest } = targetWeightLimits(weight, height);
  return round(clamp(target, lowest, highest), 2);
}

/** The target weight that is preselected. */
export const defaultTargetWeight = (weight: number, height: number): number =>
  clampTargetWeight(weight - 4, weight, height);

/** More exact than the factor of the other pages, in `units.ts`. */
const LB_PER_KG = 2.20462;

export const lossIn = (unit: WeightUnit, kg: number): number => (unit === 'lb' ? kg * LB_PER_KG : kg);
export const kgOfLoss = (unit: WeightUnit, value: number): number =>
  unit === 'lb' ? value / LB_PER_KG : value;

/** The first and last possible target date, in UTC. The first one is never before `earliest`. */
export function targetDateLimits(now: Date, earliest = '') {
  const [first, last] = [new Date(now), new Date(now)];
  first.setDate(first.getDate() + 28);
  last.setFullYear(last.getFullYear() + 5);
  const dateOf = (at: Date) => at.toISOString().slice(0, 10);
  const minDate = dateOf(first);
  return { minDate: earliest > minDate ? earliest : minDate, maxDate: dateOf(last) };
}
