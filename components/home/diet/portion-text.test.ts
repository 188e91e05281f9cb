/*
 * Checks that portionText drops parts that only repeat the food's name, keeps bare amounts, joins
 * lines with a dot and turns null into empty text.
 */
import { expect, it } from 'vitest';

import { portionText } from '@/components/home/diet/portion-text';

it.each([
  ['Chicken salad · 350 g · ×2', 'Chicken salad', '350 g · ×2'],
  ['Chicken salad 约350g', 'Chicken salad', ''],
  ['Chicken', 'Chicken salad', ''],
  ['Rice — ~150 g\nSoup ×1 · 200ML', 'Set meal', 'Rice — ~150 g · Soup ×1 · 200ML'],
  ['1.5 oz', '', '1.5 oz'],
  [null, 'Tea', ''],
])('of %j with the name %j it shows %j', (portion, name, shown) => {
  expect(portionText(portion, name)).toBe(shown);
});
