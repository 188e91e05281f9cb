/*
 * Checks how a date follows when one of its parts is changed, which parts may be chosen, and how
 * limits apply.
 */
import { expect, it } from 'vitest';

import { dateChoices, dateOf, partsOf, withinLimits } from '@/lib/dates/date-parts';

const limits = { minDate: '2023-11-20', maxDate: '2025-02-10' };

it.each([
  ['2024-01-31', { month: 2 }, '2024-02-29'],
  ['2024-02-29', { year: 2023 }, '2023-02-28'],
  ['2024-05-31', { month: 4 }, '2024-04-30'],
  ['2024-05-07', { day: 31 }, '2024-05-31'],
])('%s with %o is %s', (date, change, expected) =>
  expect(dateOf({ ...partsOf(date), ...change })).toBe(expected),
);

it('offers the days of the month, and none beyond the limits', () => {
  // The order year, month, day comes from the order of the keys in the object that `dateChoices`
  // returns.
  const choices = (date: string) => Object.values(dateChoices(date, limits));
  expect(choices('2024-02-10')).toEqual([[2023, 2025], [1, 12], [1, 29]]); // prettier-ignore
  expect(choices('2023-11-25')).toEqual([[2023, 2025], [11, 12], [20, 30]]); // prettier-ignore
  expect(choices('2025-02-01')).toEqual([[2023, 2025], [1, 2], [1, 10]]); // prettier-ignore
});

// Dates are compared as texts. The empty one sorts before every date and so becomes the first day
// allowed.
it('moves a date beyond the limits to the nearest day within', () => {
  const dates = ['2023-01-31', '2024-06-01', '2025-12-24', ''];
  expect(dates.map((date) => withinLimits(date, limits))).toEqual([
    limits.minDate,
    '2024-06-01',
    limits.maxDate,
    limits.minDate,
  ]);
});
