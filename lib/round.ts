/**
 * Rounds to `decimals` places, halves up, for negative numbers too (-2.5 becomes -2).
 * The nudge by exponent text keeps 1.005 from becoming 1.00 through binary noise.
 */
export function round(value: number, decimals = 0): number {
  // Whole numbers are done; the largest would leave the number range when shifted.
  if (!Number.isFinite(value) || (decimals >= 0 && Number.isInteger(value))) return value + 0;
  const shift = (n: number, by: number) => {
    const [mantissa, exponent = '0'] = String(n).split('e');
    return Number(`${mantissa}e${Number(exponent) + by}`);
  };
  const rounded = shift(Math.round(shift(value, decimals)), -decimals);
  return rounded === 0 ? 0 : rounded; // never -0
}
