/*
 * Pins down the wording made from a day's energy balance: status text, food comparisons, insight
 * lines and goal advice. Expected values are literal texts or the numbers found in them, so a
 * changed string, food energy, exercise rate or limit shows up here. Many inputs sit on or just
 * beside a limit.
 */
import { expect, it } from 'vitest';

import { getI18n } from '@/constants/i18n';
import { signed } from '@/lib/utils/number-text';

import { generateInsights, getStatusText, pickFoodEquivalence } from './deficit-insights';
import { getGoalAdvice } from './goal-advice';

const en = getI18n('en');
const zh = getI18n('zh');

it('writes a plus before what is still more than nothing when rounded', () => {
  expect([320.4, 0.4, -0.4, -0.5, -150].map(signed)).toEqual(['+320', '0', '0', '0', '-150']);
});

// Each limit belongs to the milder text: exactly 500 is still healthy and -50 still balanced, but
// -50.1 is not.
it.each([
  [500.1, 'deficitStatusLarge'],
  [500, 'deficitStatusHealthy'],
  [200, 'deficitStatusNear'],
  [50, 'deficitStatusBalanced'],
  [-50, 'deficitStatusBalanced'],
  [-50.1, 'deficitStatusSlightOver'],
  [-200.1, 'deficitStatusOver'],
  [-500.1, 'deficitStatusSevere'],
] as const)('a deficit of %d kcal: %s', (deficit, key) => {
  expect(getStatusText(deficit, en)).toBe(en[key]);
});

// Counts are rounded to half portions and kept from 0.5 to 8. For 784 kcal, 8.25 apples round to
// 8.5 and drop out, as do 10 eggs, so rice with 3.38, rounded to 3.5, comes first.
it.each([
  [29, []],
  [30, ['0.5 apple', '0.5 egg', '0.5 banana']],
  [-300, ['3 apple', '4 egg', '1.5 bowl of rice']],
  [784, ['3.5 bowl of rice', '7.5 banana', '5 glass of milk']],
  [5000, []],
])('%d kcal as food', (kcal, foods) => {
  expect(pickFoodEquivalence(kcal, en)).toEqual(foods);
});

it('names portions in Chinese with their unit', () => {
  expect(pickFoodEquivalence(784, zh)[0]).toBe('3.5 碗米饭');
});

it('says what a deficit and an excess amount to', () => {
  expect(generateInsights(300, 1500, 1800, en)).toEqual([
    'Gap equals 3 apple in calories',
    'Also equals 4 egg in calories',
    'Gap equals 39.0g of body fat energy',
    "Used 83% of today's calorie budget",
    'Equivalent to 38 min of jogging',
    'A healthy gap promotes steady fat loss',
  ]);
  expect(generateInsights(-250, 2050, 1800, en)).toEqual([
    'Excess equals 2.5 apple in calories',
    'Also equals 3 egg in calories',
    'Excess equals 32.5g of body fat',
    'Brisk walk 50 min to burn excess',
    'A slight adjustment tomorrow restores balance',
  ]);
  expect(generateInsights(29.4, 0, 0, en)).toEqual([en.insightBalanced1, en.insightBalanced2]);
  // The size rounds to 30 and passes the limit, but the food lookup gets the unrounded 29.6 and
  // finds nothing, so the fat line leads.
  expect(generateInsights(29.6, 0, 0, en)[0]).toBe('Gap equals 3.9g of body fat energy');
  // No food fits and 625 minutes of jogging are too many, which leaves the fat, budget, reserve
  // and closing lines.
  expect(generateInsights(5000, 0, 5000, en)).toHaveLength(4);
});

/** Advice for a day, with the numbers in its text. */
it.each([
  [-120, 700, 'adviceOverBudget', [120, 35, 123]],
  [-400, 700, 'adviceOverBudget', [400, 90, 315]],
  [800, 700, 'adviceGoalExceededLarge', [300]],
  [520, 700, 'adviceGoalExceeded', [20]],
  [300, 100, 'adviceLateDay', [60]],
  [480, 700, 'adviceGoalNearlyHit', [20, 6]],
  [400, 251, 'adviceCloseWalk', [100, 29, 5]],
  [400, 250, 'adviceSmallGapEvening', [100, 29]],
  [300, 700, 'adviceMediumGapMorning', [200, 30, 180]],
  [300, 500, 'adviceMediumGapAfternoon', [200, 34, 204, 15]],
  [300, 300, 'adviceSlowJog', [200, 34, 204, 5, 58]],
  [300, 200, 'adviceMediumGapLate', [60, 200]],
  [100, 300, 'adviceLargeGapDay', [400, 60, 360, 54]],
  [100, 200, 'adviceLargeGapEvening', [20, 400, 30, 105]],
  [-50, 300, 'adviceLargeGapDay', [550, 60, 360, 74]],
] as const)('for a goal of 500 with a deficit of %d and %d kcal left: %s', (deficit, left, key, numbers) => {
  const advice = getGoalAdvice(deficit, 500, left, en) ?? '';
  // Blanks the placeholders of the template and the digits of the finished text alike, so that the
  // two can be compared.
  const words = (text: string) => text.replace(/\{\w+\}|\d+/g, '#');
  expect(words(advice)).toBe(words(en[key]));
  // The numbers stand in the order of the text. For -400, a walk of 115 minutes is cut to 90 and
  // burns 90 * 3.5 = 315.
  expect(advice.match(/\d+/g)?.map(Number)).toEqual(numbers);
});

it('names no exercise to who should not be sent on a walk', () => {
  const advice = (deficit: number, left: number) =>
    getGoalAdvice(deficit, 500, left, en, { exercise: false });
  // The search stops at the first entry that fits. If that one suggests exercise, the result is
  // null, not a later entry.
  expect([advice(-120, 700), advice(480, 700), advice(100, 200)]).toEqual([null, null, null]);
  expect(advice(520, 700)).toMatch(/^🎉 Gap goal achieved/);
});

it('counts a small excess as nothing reached, and is silent without a goal', () => {
  expect(getGoalAdvice(-40, 800, 300, en)).toMatch(/^Big gap today \(840 kcal\)/);
  expect(getGoalAdvice(-40, 800, 250, en)).toMatch(/^Winding down at 0% of your goal, 840 kcal short/);
  for (const none of [null, undefined, 0, -100]) expect(getGoalAdvice(300, none, 700, en)).toBeNull();
});
