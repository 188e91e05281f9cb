/*
 * Checks the rules for choosing a reminder window and the times derived from supplement records.
 * The settings are built in memory by `mergeWithDefaults`, so nothing has to be stored or cleared
 * between tests.
 */
import { expect, it } from 'vitest';

import { mergeWithDefaults } from '@/lib/reminders/settings';
import { timesOfSupplements } from '@/lib/reminders/supplement-times';
import { hoursOffered, isLongEnough, windowTimes, withWindow } from '@/lib/reminders/window';

const water = (startTime: string, endTime: string, intervalHours = 1) =>
  mergeWithDefaults({ water: { startTime, endTime, intervalHours } });

// Water needs 12 hours, so an end at 22:00 allows starts up to 10. Only whole hours are offered:
// 08:30 to 20:00 still yields 8 and 20, yet lasts 11.5 hours and is too short. In the last row 6 −
// 12 and 14 + 12 are clamped to 0 and 23.
it.each<[string, string, [number, number], [number, number], boolean]>([
  ['08:00', '22:00', [0, 10], [20, 23], true],
  ['08:15', '20:15', [0, 8], [20, 23], true],
  ['08:30', '20:00', [0, 8], [20, 23], false],
  ['14:00', '06:00', [0, 0], [23, 23], false],
])('a window from %s to %s always leaves an hour to choose', (start, end, starts, ends, isLong) => {
  const settings = water(start, end);
  expect(hoursOffered(settings, 'water', 'startTime')).toEqual(starts);
  expect(hoursOffered(settings, 'water', 'endTime')).toEqual(ends);
  expect(isLongEnough(settings, 'water')).toBe(isLong);
});

it('another interval brings its times along', () => {
  const next = withWindow(water('08:00', '22:00'), 'water', { intervalHours: 1.5 });
  expect(next.water.times).toEqual(windowTimes(next, 'water'));
  // Steps of 90 minutes from 08:00 end at 21:30, because 23:00 would pass the end.
  expect(next.water.times.slice(0, 2).concat(next.water.times.slice(-1))).toEqual([
    '08:00',
    '09:30',
    '21:30',
  ]);
});

it('reminds of supplements once for each part of the day in which some are due', () => {
  // A filled list outranks `time_of_day`, an empty one falls back to it, and with neither the
  // morning is assumed.
  const rows = [
    { time_slots: ['before_bed', 'morning'], time_of_day: 'noon' },
    { time_slots: [], time_of_day: 'noon' },
    { time_slots: null, time_of_day: null },
    { time_slots: ['with_meal'], time_of_day: null },
  ];
  expect(timesOfSupplements(rows)).toEqual(['08:00', '12:30', '21:30']);
  // An unknown slot alone gives no time, not the morning.
  expect(timesOfSupplements(rows.slice(3))).toEqual([]);
});
