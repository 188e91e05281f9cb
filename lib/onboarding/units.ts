/*
 * Converts between metric and imperial units with rounded results.
 */
import { round } from '@/lib/utils/round';

export { minBMI185Weight } from '@/lib/nutrition/energy';

export const inchesToCm = (inches: number): number => round(inches * 2.54);
export const kgToLb = (kg: number): number => round(kg * 2.2046, 1);
export const lbToKg = (lb: number): number => round(lb * 0.4536, 1);
/**
 * 160 lb are 72.576 kg: 72.58 here, but 72.6 from lbToKg.
 */
export const lbToKgPrecise = (lb: number): number => round(lb * 0.4536, 2);
