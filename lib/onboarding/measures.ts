import type { WeightUnit } from '@/lib/onboarding/answers';
import { inchesToCm, kgToLb, lbToKgPrecise } from '@/lib/onboarding/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

/** Removes everything but digits from the text typed into a field for whole numbers. */
export const onlyDigits = (typed: string): string => typed.replace(/\D/g, '');

/** Keeps digits and decimal points. Many keyboards type a comma for the point, Chinese ones a full-width character. */
export const onlyDecimals = (typed: string): string => typed.replace(/[,，。]/g, '.').replace(/[^\d.]/g, '');

/** The number at the start of a text, or null. */
export function leadingNumber(text: string): number | null {
  const number = parseFloat(text);
  return Number.isNaN(number) ? null : number;
}

/** The lowest and highest weight that can be entered, in each unit. */
export const WEIGHT_LIMITS = { kg: { min: 30, max: 250 }, lb: { min: 66, max: 550 } } as const;

/** Converts a weight to the user's unit, with one decimal. */
export const weightIn = (unit: WeightUnit, kg: number): number => (unit === 'lb' ? kgToLb(kg) : round(kg, 1));

/** Converts a typed weight to kg, within the limits. Null for a text without a number. */
export function typedWeight(text: string, unit: WeightUnit): number | null {
  const number = leadingNumber(text);
  if (number === null) return null;
  const { min, max } = WEIGHT_LIMITS[unit];
  return unit === 'lb' ? lbToKgPrecise(clamp(round(number, 1), min, max)) : clamp(number, min, max);
}

export function feetAndInches(cm: number) {
  const inches = round(cm / 2.54);
  return { feet: Math.floor(inches / 12), inches: inches % 12 };
}

/** Reads a typed height in cm, within the limits. Null for a text without a number. */
export function typedCm(text: string): number | null {
  const cm = leadingNumber(text);
  return cm === null ? null : clamp(Math.floor(cm), 100, 250);
}

/** Converts typed feet and inches to cm. If the feet are empty, those of the current height (`cm`) are used. */
export function typedFeetAndInches(typed: { feet: string; inches: string }, cm: number): number | null {
  const [feet, inches] = [leadingNumber(typed.feet), leadingNumber(typed.inches)];
  if (feet === null && inches === null) return null;
  return inchesToCm(clamp(feet ?? feetAndInches(cm).feet, 3, 8) * 12 + clamp(inches ?? 0, 0, 11));
}
