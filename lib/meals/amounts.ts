import { mlToOz, type WaterUnit } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

type Amount = number | null | undefined;

export const kcalText = (calories: Amount): string => `${round(calories ?? 0)} kcal`;

/** Rounded to one decimal, without a trailing zero: 25.5, 30. */
export const shortGrams = (grams: Amount): string => String(round(grams ?? 0, 1));

/** The stored amount without floating-point noise: 0.30000000000000004 becomes 0.3. */
export const asStored = (amount: Amount): string => String(round(amount ?? 0, 6));

/** "250 ml" or "8.5 oz". Some views pass an empty `space`, for "250ml". */
export const waterText = (ml: Amount, unit: WaterUnit, space = ' '): string =>
  unit === 'oz' ? `${mlToOz(ml ?? 0)}${space}oz` : `${round(ml ?? 0)}${space}ml`;
