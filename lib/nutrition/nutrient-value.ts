import { round } from '@/lib/utils/round';

/** An amount as short as it may be: 12.5, 60, 2300, 10,000. */
export function formatNutrientValue(value: number): string {
  if (value >= 10_000) return String(round(value)).replace(/\B(?=(\d{3})+$)/g, ',');
  if (value >= 1000) return String(round(value));
  return Number.isInteger(value) ? String(value) : round(value, 1).toFixed(1);
}
