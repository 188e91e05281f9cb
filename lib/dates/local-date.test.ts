/*
 * Checks that dates are counted by the calendar, not by elapsed hours.
 */
import { describe, expect, it } from 'vitest';

import { addDays, daysBetween, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';

describe('local dates', () => {
  it('counts calendar days over months, leap years and changes of the clock', () => {
    expect(addDays('2024-02-28', 2)).toBe('2024-03-01');
    expect(addDays('2025-01-01', -1)).toBe('2024-12-31');
    // Where clocks go forward on 10 March 2024, these midnights lie 47 hours apart, yet the result
    // stays 2.
    expect(daysBetween('2024-03-09', '2024-03-11')).toBe(2);
    expect(daysBetween('2024-03-11', '2024-03-09')).toBe(-2);
  });

  it('reads a date as local midnight and refuses what is no day', () => {
    expect(getLocalDateString(parseLocalDate('2024-12-17')!)).toBe('2024-12-17');
    // 30 February has the right form but would roll over into March.
    for (const text of ['2024-02-30', '2024-1-1', '', null, '2024-01-01T00:00']) {
      expect(parseLocalDate(text)).toBeNull();
    }
  });
});
