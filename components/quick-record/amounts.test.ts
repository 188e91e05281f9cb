/*
 * Fixes the visible results of the amount helpers: the labels and sizes of the serving shares, and
 * amounts and hours as text.
 */
import { expect, it } from 'vitest';

import { MEAL_TYPES } from '@/constants/meal-types';

import { servingShares, showAmount, showHours } from './amounts';

// Half of 330 is 165, which rounds up to 170. A quarter of 100 is 25 and comes out as the minimum
// of 30.
it.each([
  [330, 'can', 'en', ['¼ can', '½ can', '1 can'], [80, 170, 330]],
  [100, 'can', 'zh', ['¼罐', '半罐', '1罐'], [30, 50, 100]],
  [250, 'cup', 'zh', ['¼杯', '半杯', '1杯'], [60, 130, 250]],
  [240, 'cup', 'en', ['¼ cup', '½ cup', '1 cup'], [60, 120, 240]],
] as const)('%i ml in a %s', (ml, vessel, locale, labels, amounts) => {
  const shares = servingShares(ml, vessel, locale);
  expect(shares.map(({ label }) => label)).toEqual(labels);
  expect(shares.map((share) => share.ml)).toEqual(amounts);
});

it('reads in the unit and the clock of the user', () => {
  expect([showAmount(240, 'oz'), showAmount(30, 'oz'), showAmount(240, 'ml')]).toEqual([
    '8.1 oz',
    '1 oz',
    '240 ml',
  ]);
  // Types without hours are skipped. The expected list follows the order of `MEAL_TYPES`.
  const hours = MEAL_TYPES.flatMap(({ timeRange }) => (timeRange ? [showHours(timeRange, 'en')] : []));
  expect(hours).toEqual(['5AM-10AM', '10AM-11AM', '11AM-2PM', '2PM-5PM', '5PM-9PM', '9PM-5AM']);
  expect(showHours([21, 5], 'zh')).toBe('21:00-5:00');
});
