/**
 * Rounds to `decimals` places, halves up, for negative numbers too (-2.5 becomes -2).
 * Halves are those that people see: fourteen digits drop the binary noise of a computed value
 * (502 / 400 * 100 is 125.49999999999999), and the shift by exponent text adds none (1.005 becomes 1.01).
 */
export function round(value: number, decimals = 0): number {
  // Whole numbers are done; the largest would leave the number range when shifted.
  if (!Number.isFinite(value) || (decimals >= 0 && Number.isInteger(value))) return value + 0;
  const shift = (n: number, by: number) => {
    const [mantissa, exponent = '0'] = String(n).split('e');
    return Number(`${mantissa}e${Number(exponent) + by}`);
  };
  const rounded = shift(Math.round(shift(Number(value.toPrecision(14)), decimals)), -decimals);
  return rounded === 0 ? 0 : rounded; // never -0
}
