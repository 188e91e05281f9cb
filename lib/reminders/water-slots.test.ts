/*
 * Checks the water slots and next-reminder times against settings that are really stored, because
 * the functions under test read them from `kv` themselves. Each test starts with the default
 * window and water switched on; `remind` overwrites that where a test needs another mode. The
 * clock is passed in wherever the result depends on it.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

import { kv } from '@/lib/kv';
import {
  DEFAULT_REMINDER_SETTINGS,
  mergeWithDefaults,
  type ReminderSettings,
  saveReminderSettingsLocal,
} from '@/lib/reminders/settings';
import {
  computeWaterCompletedSlots,
  getAllWaterReminderTimes,
  getCachedWaterSlots,
  getNextWaterReminderTime,
  getWaterReminderStats,
  setCachedWaterSlots,
} from '@/lib/reminders/water-slots';

/**
 * Without a zone the text is read as local time, so the minutes after midnight are the same on
 * every machine.
 */
const at = (time: string) => new Date(`2024-05-01T${time}:00`);
const remind = (water: Partial<ReminderSettings['water']>) =>
  saveReminderSettingsLocal(mergeWithDefaults({ water: { enabled: true, ...water } }));

beforeEach(() => remind({}));
// The key is written out here and must stay equal to `KEY` in the settings module, or the settings
// would outlive the test.
afterEach(() => void kv.remove('reminder_settings_v1'));

it('a record from elsewhere keeps its own fields and gets the missing ones', () => {
  // The empty `times` must survive, `lunch` gains only `enabled`, and the unknown `other` is
  // dropped.
  const merged = mergeWithDefaults({ meals: { lunch: { time: '13:00' } }, water: { times: [] }, other: 1 });
  expect(merged).toEqual({
    ...DEFAULT_REMINDER_SETTINGS,
    water: { ...DEFAULT_REMINDER_SETTINGS.water, times: [] },
    meals: { ...DEFAULT_REMINDER_SETTINGS.meals, lunch: { enabled: false, time: '13:00' } },
  });
});

// Hourly from 08:00 to 22:00 gives 15 reminders, both ends included. At most four upcoming ones
// are listed, and one that is due exactly now no longer counts.
it.each([
  ['06:00', '08:00', 4],
  ['10:00', '11:00', 4],
  ['21:30', '22:00', 1],
  ['22:00', '', 0],
])('at %s the next reminder is %j', (now, next, upcoming) => {
  expect(getNextWaterReminderTime(at(now))).toBe(next);
  expect(getWaterReminderStats(at(now))).toMatchObject({ totalCount: 15 });
  expect(getWaterReminderStats(at(now)).upcoming).toHaveLength(upcoming);
});

describe('slots', () => {
  const done = (drinks: [string, number][]) => {
    const list = drinks.map(([time, ml]) => ({
      minOfDay: at(time).getHours() * 60 + at(time).getMinutes(),
      ml,
    }));
    // At 10:40 the 10:00 slot is over, since it ended at 10:30, so 11:00 is the next open one.
    const { completedSlots, nextSlotIndex } = computeWaterCompletedSlots(list, at('10:40'));
    const times = getAllWaterReminderTimes();
    return [times.filter((_, slot) => completedSlots[slot]), times[nextSlotIndex]];
  };

  it('are done by 100 ml inside their window', () => {
    expect(done([['09:29', 150]])).toEqual([['09:00'], '11:00']);
    // A slot includes its first minute but not its last bound: 09:30 already belongs to 10:00,
    // where 60 + 40 just reaches 100 ml. The 99 ml at 11:00 fall short.
    expect(
      done([
        ['09:30', 60],
        ['10:29', 40],
        ['11:00', 99],
      ]),
    ).toEqual([['10:00'], '11:00']);
  });

  it('around fixed times take half an hour on both sides', () => {
    // The times are out of order on purpose, as slots are sorted. The 15:00 slot begins at 14:30,
    // so a drink at 14:29 misses it.
    remind({ mode: 'fixed', times: ['15:00', '09:00'] });
    expect(
      done([
        ['09:29', 100],
        ['14:29', 100],
      ]),
    ).toEqual([['09:00'], '15:00']);
  });

  it('are none while the reminders are off', () => {
    remind({ enabled: false });
    expect(computeWaterCompletedSlots([{ minOfDay: 600, ml: 500 }])).toEqual({
      completedCount: 0,
      completedSlots: [],
      nextSlotIndex: -1,
    });
    expect(getNextWaterReminderTime(at('10:00'))).toBe('');
  });

  it('are kept for the date and the water that they were worked out for', () => {
    setCachedWaterSlots('2024-05-01', 500, 1, [true, false]);
    // The next slot is worked out on reading: at 08:40 the 09:00 slot is still open.
    expect(getCachedWaterSlots('2024-05-01', 500, at('08:40'))).toMatchObject({
      completedCount: 1,
      nextSlotIndex: 1,
    });
    expect(getCachedWaterSlots('2024-05-01', 600)).toBeNull();
  });
});
