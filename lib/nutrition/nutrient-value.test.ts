/*
 * Thresholds look at the unrounded value, so 9999.6 rounds to 10000 but gets no comma, unlike
 * 10000.4.
 */
import { expect, it } from 'vitest';

import { formatNutrientValue } from '@/lib/nutrition/nutrient-value';

it.each([
  [10000.4, '10,000'],
  [1234567, '1,234,567'],
  [9999.6, '10000'],
  [2299.6, '2300'],
  [60, '60'],
  [-5, '-5'],
  [2.46, '2.5'],
  [12.45, '12.5'],
])('%d reads %s', (value, text) => {
  expect(formatNutrientValue(value)).toBe(text);
});
