import { round } from '@/lib/utils/round';

export const inchesToCm = (inches: number): number => round(inches * 2.54);
export const kgToLb = (kg: number): number => round(kg * 2.2046, 1);
export const lbToKg = (lb: number): number => round(lb * 0.4536, 1);
export const lbToKgPrecise = (lb: number): number => round(lb * 0.4536, 2);

/** The lowest healthy weight in whole kg for a height in cm: a body-mass index of 18.5. */
export const minBMI185Weight = (heightCm: number): number => Math.ceil(18.5 * (heightCm / 100) ** 2);
