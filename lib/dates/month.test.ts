/*
 * Checks month arithmetic, the calendar grid and the titles in both languages.
 */
import { expect, it } from 'vitest';

import { addMonths, dayTitle, monthTitle, monthWeeks } from '@/lib/dates/month';

// Months are counted through from year 0: 2025 * 12 + 0 - 1 = 24299, which is 2024 * 12 + 11,
// hence December 2024.
it.each([
  ['2025-01', -1, '2024-12'],
  ['2025-12', 1, '2026-01'],
  ['2025-03', -36, '2022-03'],
  ['2025-03', 120, '2035-03'],
])('%s moved by %d months is %s', (month, by, expected) => expect(addMonths(month, by)).toBe(expected));

it('lays a month out in weeks from Sunday', () => {
  // March 2025 began on a Saturday, February 2015 filled four whole weeks.
  const march = monthWeeks('2025-03');
  expect(march[0]).toEqual([null, null, null, null, null, null, '2025-03-01']);
  expect(march.flat().filter(Boolean)).toHaveLength(31);
  // Six blanks and 31 days make 37 places, which need six rows.
  expect(march).toHaveLength(6);
  expect(monthWeeks('2015-02')).toHaveLength(4);
  expect(monthWeeks('2024-02').flat()).toContain('2024-02-29');
});

it('names months and days in both languages', () => {
  expect([monthTitle('2025-03', 'en'), monthTitle('2025-03', 'zh')]).toEqual(['March 2025', '2025年3月']);
  expect([dayTitle('2025-03-07', 'en'), dayTitle('2025-03-07', 'zh')]).toEqual([
    'March 7, 2025',
    '2025年3月7日',
  ]);
});
