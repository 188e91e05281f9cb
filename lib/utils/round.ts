/**
 * Rounds to `decimals` places, halves up, for negative numbers too (-2.5 becomes -2). The value is first rounded to
 * fourteen digits, to remove the binary noise of calculations: 502 / 400 * 100 is 125.49999999999999 and must become
 * 126. The decimal point is then shifted in the number's text, which adds no new noise: 1.005 becomes 1.01.
 */
export function round(value: number, decimals = 0): number {
  // Whole numbers need no rounding, and the largest ones would exceed the number range when shifted.
  if (!Number.isFinite(value) || (decimals >= 0 && Number.isInteger(value))) return value + 0;
  const shift = (n: number, by: number) => {
    const [mantissa, exponent = '0'] = String(n).split('e');
    return Number(`${mantissa}e${Number(exponent) + by}`);
  };
  const rounded = shift(Math.round(shift(Number(value.toPrecision(14)), decimals)), -decimals);
  return rounded === 0 ? 0 : rounded; // never -0
}
