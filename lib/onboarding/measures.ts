import type { WeightUnit } from '@/lib/onboarding/answers';
import { inchesToCm, kgToLb, lbToKgPrecise } from '@/lib/onboarding/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

/** What a field for whole numbers keeps of what is typed. */
export const onlyDigits = (typed: string): string => typed.replace(/\D/g, '');

/** The same for decimals. Many keyboards have a comma for the decimal point, Chinese ones a wide one. */
export const onlyDecimals = (typed: string): string => typed.replace(/[,，。]/g, '.').replace(/[^\d.]/g, '');

/** The number at the start of a text, or null. */
export function leadingNumber(text: string): number | null {
  const number = parseFloat(text);
  return Number.isNaN(number) ? null : number;
}

/** What people can weigh, in their unit. */
export const WEIGHT_LIMITS = { kg: { min: 30, max: 250 }, lb: { min: 66, max: 550 } } as const;

/** To one decimal. */
export const weightIn = (unit: WeightUnit, kg: number): number => (unit === 'lb' ? kgToLb(kg) : round(kg, 1));

/** The kilograms of a typed weight, within the limits; null for a text without a number. */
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

/** The height in cm that was typed, within the limits; null for a text without a number. */
export function typedCm(text: string): number | null {
  const cm = leadingNumber(text);
  return cm === null ? null : clamp(Math.floor(cm), 100, 250);
}

/** The same for feet and inches. Feet that were left empty stay those of the present height. */
export function typedFeetAndInches(typed: { feet: string; inches: string }, cm: number): number | null {
  const [feet, inches] = [leadingNumber(typed.feet), leadingNumber(typed.inches)];
  if (feet === null && inches === null) return null;
  return inchesToCm(clamp(feet ?? feetAndInches(cm).feet, 3, 8) * 12 + clamp(inches ?? 0, 0, 11));
}
