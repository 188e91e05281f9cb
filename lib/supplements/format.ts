/** An amount of a dose: 1000, 12.3, 2.5 or 0.05. */
export function formatSuppNutrientValue(value: number): string {
  if (Number.isInteger(value)) return String(value);
  if (value >= 10) return value.toFixed(1);
  return String(Number(value.toFixed(2)));
}
