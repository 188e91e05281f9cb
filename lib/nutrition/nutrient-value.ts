import { groupedNumber } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

/** Formats an amount as briefly as possible: 12.5, 60, 2300, 10,000. */
export function formatNutrientValue(value: number): string {
  if (value >= 10_000) return groupedNumber(value);
  if (value >= 1000) return String(round(value));
  return Number.isInteger(value) ? String(value) : round(value, 1).toFixed(1);
}

/** Formats an amount in the list of all nutrients. Fractions get one decimal from 10 on, and at most two below. */
export function formatNutrientDetail(value: number): string {
  if (Number.isInteger(value)) return String(value);
  return value >= 10 ? round(value, 1).toFixed(1) : String(round(value, 2));
}
