/*
 * Checks the water calculations without a backend: the status of a day, the suggested drink, the
 * texts, the sums by source and the colours. Amounts, times and targets are given in each case,
 * many of them right at a limit or where floating point arithmetic would be slightly off.
 */
import { describe, expect, it } from 'vitest';

import { toHsl } from '@/lib/utils/hsl';
import {
  blendHueMid,
  formatWater,
  formatWaterBig,
  formatWaterNum,
  getHydrationStatus,
  hydrationComposition,
  recommendedWaterMl,
  waterUnitLabel,
  withLightness,
} from '@/lib/water/hydration';

describe('the status of the day', () => {
  // With a target of 2000 the day is reached up to 2100, which is 2000 × 1.05, and 2101 is too
  // much, though both show 105 percent. Input that is missing, negative or no number counts as 0,
  // and a target of 0 is neither reached nor exceeded.
  it.each([
    { current: 1500, target: 2000, is: { remaining: 500, pct: 75, fill: 0.75 } },
    { current: 2000, target: 2000, is: { remaining: 0, pct: 100, goalReached: true } },
    { current: 2100, target: 2000, is: { pct: 105, fill: 1, goalReached: true } },
    { current: 2101, target: 2000, is: { pct: 105, fill: 1, remaining: 0, overHydrated: true } },
    { current: 3000, target: 2000, is: { pct: 150, overHydrated: true } },
    // 2300 × 1.05 is 2415.0000000000005 and 1900 × 1.05 is 1995: both must count as reached.
    { current: 2415, target: 2300, is: { goalReached: true } },
    { current: 1995, target: 1900, is: { goalReached: true } },
    { current: 1370.4, target: 2000, is: { remaining: 629.6, pct: 69 } },
    { current: 500, target: 0, is: { current: 500, pct: 0, fill: 0, remaining: 0 } },
    { current: undefined, target: 2000, is: { current: 0, pct: 0, remaining: 2000 } },
    { current: -250, target: 'much', is: { current: 0, target: 0, remaining: 0 } },
  ])('$current of $target ml', ({ current, target, is }) => {
    // A row that names no flag thereby expects it to be false.
    const flags = { goalReached: false, overHydrated: false };
    expect(getHydrationStatus(current, target)).toMatchObject({ ...flags, ...is });
  });

  it('praises nobody for drinking up to a limit', () => {
    expect(getHydrationStatus(1000, 1000, true)).toMatchObject({ goalReached: false, remaining: 0 });
    expect(getHydrationStatus(1100, 1000, true)).toMatchObject({ overHydrated: true });
  });
});

// Without an end time the day ends at 22:00. At 16:10 there are 350 minutes left, rounded to 6
// hours; 1000 / 6 is 166.7, and the nearest multiple of 5 is 165. At 20:30 the share of 1000 is
// cut to 295, and 40 ml are raised to 150 although less is left. After the end one hour is
// assumed, so all 200 are suggested.
it.each([
  [1200, '14:00', 150],
  [1000, '16:10', 165],
  [2000, '20:30', 295],
  [40, '10:00', 150],
  [200, '22:30', 200],
  [0, '10:00', 0],
])('suggests a drink with %i ml left at %s: %i ml', (remaining, time, ml) => {
  expect(recommendedWaterMl(remaining, new Date(`2026-03-09T${time}`), {})).toBe(ml);
});

it('spreads the rest until the last reminder', () => {
  const at = new Date('2026-03-09T16:00');
  expect(recommendedWaterMl(1000, at, { endTime: '20:00' })).toBe(250);
});

it('writes amounts in the unit of the user', () => {
  expect([formatWater(250, 'ml'), formatWater(250, 'oz'), formatWaterNum(1250, 'ml')]).toEqual([
    '250 ml',
    '9 oz',
    '1250',
  ]);
  // Only the whole part gets commas; the decimals are rounded to three places.
  const big = [950, 1250, 1234567.8912].map((ml) => formatWaterBig(ml, 'ml'));
  expect([...big, formatWaterBig(2000, 'oz')]).toEqual(['950 ml', '1,250 ml', '1,234,567.891 ml', '68 oz']);
  expect([waterUnitLabel('oz'), waterUnitLabel()]).toEqual(['oz', 'ml']);
});

it('tells what the water came from', () => {
  const rows = [
    { source: 'quick_water', water: 250 },
    { source: 'quick_coffee', water: 150 },
    { source: 'quick_juice', water: 200 },
    { source: 'ai_chat', water: 120.4 },
    { source: 'quick_supplement', water: null },
    { source: 'ai_chat', water: -30 },
  ] as const;
  // A source without a kind of its own counts as food, where null and -30 add nothing and 120.4
  // becomes 120.
  const sums = { plain: 250, coffee: 150, drinks: 200, food: 120, active: 600, total: 720 };
  expect(hydrationComposition(rows)).toEqual(sums);
  expect(hydrationComposition([]).total).toBe(0);
});

it('shades and blends the colours of the kinds', () => {
  // Lightness outside 0 to 1 is clamped, so 1.4 gives white and -1 gives black.
  const shades = [0.6, 0.42, 1.4, -1].map((lightness) => withLightness('#0ea5e9', lightness));
  expect(shades).toEqual(['#3fbbf3', '#0c8fca', '#ffffff', '#000000']);
  expect(withLightness('#808080', 0.2)).toBe('#333333');
  // Halfway between blue and gold lies green and not red, in either order.
  for (const [a, b] of [
    ['#0ea5e9', '#d9a441'],
    ['#d9a441', '#0ea5e9'],
  ]) {
    // The hues are about 199 and 39, and their middle is 119. The precision of 0 allows just under
    // half a degree for rounding to hex.
    expect(toHsl(blendHueMid(a, b)).hue).toBeCloseTo(119, 0);
  }
  // Halfway between 330 and 20 degrees lies 355, not 175.
  expect(Math.round(toHsl(blendHueMid('#ff0080', '#ff5500')).hue)).toBe(355);
});
