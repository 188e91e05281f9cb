/*
 * Checks the date ranges of the pregnancy questions and the two ways to enter a weight, as text or
 * with wheels.
 */
import { expect, it } from 'vitest';

import {
  birthDates,
  dueDates,
  fromDial,
  toDial,
  typedFormerWeight,
} from '@/lib/onboarding/pregnancy-answers';

it.each([
  ['2026-01-15', '2026-11-15'],
  // February has no 30th, so the date moves on to March.
  ['2026-04-30', '2027-03-02'],
  ['2027-04-30', '2028-03-01'],
])('on %s the latest due date is %s', (today, maxDate) =>
  expect(dueDates(today)).toEqual({ minDate: today, maxDate }),
);

// The range is 365 days, not a calendar year, so the leap day in 2028 makes it end on 29 February.
it('lets a child be born up to a year before or after today', () =>
  expect(birthDates('2027-03-01')).toEqual({ minDate: '2026-03-01', maxDate: '2028-02-29' }));

// Pounds are limited before the conversion, so 66 lb gives 29.9 kg, slightly below the 30 kg limit
// for kilograms.
it.each([
  ['62.55', 'kg', 62.55],
  ['200', 'kg', 150],
  ['20', 'kg', 30],
  ['.', 'kg', null],
  ['331', 'lb', 150.1],
  ['66', 'lb', 29.9],
  ['121', 'lb', 54.9],
  ['', 'lb', null],
] as const)('"%s" typed in %s is %s kg', (text, unit, kg) => expect(typedFormerWeight(text, unit)).toBe(kg));

// Confirming can change the weight, as a wheel step is coarser: 55 kg is about 121.25 lb, shown as
// 121 and confirmed as 54.9. Starting from 54.9 gives 121 again, so it does not drift further.
it.each([
  [55, 'kg', 550, 55],
  [62.55, 'kg', 626, 62.6],
  [260, 'kg', 2500, 250],
  [20, 'kg', 300, 30],
  [55, 'lb', 121, 54.9],
  [54.9, 'lb', 121, 54.9],
  [62.5, 'lb', 138, 62.6],
] as const)('%s kg turns the wheels for %s to %s, which confirm %s kg', (kg, unit, dial, confirmed) => {
  expect(toDial(kg, unit)).toBe(dial);
  expect(fromDial(dial, unit)).toBe(confirmed);
});

it.each([
  [2599, 'kg', 250],
  [50, 'lb', 29.9],
  [599, 'lb', 249.5],
] as const)('wheels turned to %s in %s confirm %s kg', (dial, unit, kg) =>
  expect(fromDial(dial, unit)).toBe(kg),
);
