/*
 * Pins down how meal figures are written, that the nutrient groups and the metrics agree, and how
 * a day's totals are added up. All of it is checked on plain values without rendering.
 */
import { expect, it } from 'vitest';

import { dayTotals } from '@/components/meals/day-totals';
import { MEAL_NUTRIENT_GROUPS } from '@/constants/nutrient-groups';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { asStored, kcalText, shortGrams, waterText } from '@/lib/meals/amounts';
import { formatNutrientDetail } from '@/lib/nutrition/nutrient-value';

// Note the difference between 10.04, which keeps a decimal as 10.0, and 9.999, which becomes a
// bare 10.
it.each([
  [42, '42'],
  [10.04, '10.0'],
  [12.35, '12.4'],
  [2.5, '2.5'],
  [0.1, '0.1'],
  [9.999, '10'],
  [0.004, '0'],
])('the details of a meal write %d as %s', (amount, text) => {
  expect(formatNutrientDetail(amount)).toBe(text);
});

// Sorting keeps duplicates, so a column that stands in two groups fails here just as a missing one
// does.
it('lists each nutrient once', () => {
  const columns = MEAL_NUTRIENT_GROUPS.flatMap(({ fields }) => fields.map(({ col }) => col));
  expect(columns.toSorted()).toEqual(NUTRITION_METRICS.map(({ key }) => key).toSorted());
});

it('writes amounts as each place does', () => {
  expect([kcalText(350.5), shortGrams(25.04), asStored(0.1 + 0.2), asStored(null)]).toEqual([
    '351 kcal',
    '25',
    '0.3',
    '0',
  ]);
  expect([waterText(249.6, 'ml'), waterText(250, 'oz'), waterText(250, 'oz', '')]).toEqual([
    '250 ml',
    '8.5 oz',
    '8.5oz',
  ]);
});

it('counts glasses of water apart from food', () => {
  const record = (source: 'ai_chat' | 'quick_water', calories: number | null, water: number | null) => ({
    source,
    calories,
    water,
  });
  // The energy is 300 + 0 + 5 = 305, as null counts as zero. The glass adds its 250 ml to
  // quickWater and is not counted in foods.
  expect(
    dayTotals([record('ai_chat', 300, 120), record('quick_water', null, 250), record('ai_chat', 5, null)]),
  ).toEqual({ foods: 2, calories: 305, quickWater: 250, foodWater: 120 });
});
