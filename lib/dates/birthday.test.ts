/*
 * Checks that 1 April and 1 October stand for half-years, while other days count as exact.
 */
import { expect, it } from 'vitest';

import { buildApproxDate, parseBirthday } from '@/lib/dates/birthday';

// 'soon' is not a number and 0 counts as no year, so both become 1990; month and day are still
// read.
it.each([
  ['', 1990, 'first', false],
  ['1985-04-01', 1985, 'first', false],
  ['1985-10-01', 1985, 'second', false],
  ['1985-10-02', 1985, 'second', true],
  ['1985-01-10', 1985, 'first', true],
  ['soon-03-07', 1990, 'first', true],
  ['0-10-01', 1990, 'second', false],
])('reads "%s" as %d, %s half, exact: %s', (value, year, half, isPrecise) =>
  expect(parseBirthday(value)).toEqual({ year, half, isPrecise, preciseDate: value }),
);

it('reads back the half-year it has written', () => {
  for (const half of ['first', 'second'] as const)
    expect(parseBirthday(buildApproxDate(1972, half))).toMatchObject({ year: 1972, half, isPrecise: false });
});
