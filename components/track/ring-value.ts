import { formatNutrientValue } from '@/lib/nutrition/nutrient-value';
import { round } from '@/lib/utils/round';

/** A whole number: 9999, 10,000 */
export const ringValueText = (value: number): string =>
  value >= 10_000 ? formatNutrientValue(value) : String(round(value));
