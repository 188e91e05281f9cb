/*
 * Checks how a clock time is turned into a slot of the day and which supplements that slot holds.
 * The ruler on the card and the reminder page divide the day at different hours, so the two are
 * tested side by side. The reminder tests write settings to local storage first, because
 * `getRemindedSlotIdx` reads them from there.
 */
import { expect, it } from 'vitest';

import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { DEFAULT_REMINDER_SETTINGS, saveReminderSettingsLocal } from '@/lib/reminders/settings';
import { timesOfSupplements } from '@/lib/reminders/supplement-times';
import { supplementFrom, type SupplementRow } from '@/lib/supplements/model';

import {
  dueSlot,
  getCurrentSlot,
  getCurrentSlotIdx,
  getRemindedSlotIdx,
  planOfSlot,
  RULER_SLOTS,
} from './slots';

// Only the hour counts. At 17:30 the ruler is still in `afternoon`, which lasts until 18, while
// the reminder page left it at 17 and shows `evening`.
it.each([
  ['00:00', 'midnight', 'midnight'],
  ['03:59', 'midnight', 'midnight'],
  ['04:00', 'midnight', 'dawn'],
  ['05:10', 'dawn', 'dawn'],
  ['09:30', 'forenoon', 'morning'],
  ['11:30', 'noon', 'forenoon'],
  ['13:59', 'noon', 'noon'],
  ['17:30', 'afternoon', 'evening'],
  ['19:30', 'evening', 'night'],
  ['21:00', 'night', 'before_bed'],
  ['23:59', 'before_bed', 'before_bed'],
])('at %s the card opens on %s and the reminder page on %s', (time, card, page) => {
  // Without a zone suffix the string is read as local time, which is what `getHours` returns, so
  // the result does not depend on the machine's time zone.
  const now = new Date(`2027-03-05T${time}:00`);
  expect([RULER_SLOTS[getCurrentSlotIdx(now)].key, getCurrentSlot(now)]).toEqual([card, page]);
});

it('lists a supplement under each of its slots, and one for another time in the morning', () => {
  const pill = (id: string, columns: object, taken: 'noon'[] = []) =>
    supplementFrom({ id, ...columns } as SupplementRow, new Set(taken));
  const pills = [
    pill('a', { time_slots: ['noon', 'night'] }, ['noon']),
    pill('b', { time_slots: ['noon'] }),
    pill('c', { time_slots: [], time_of_day: 'with_meal' }),
    pill('d', { time_slots: ['with_meal'] }),
  ];
  const show = (slot: 'noon' | 'night' | 'morning') => {
    const { planned, left } = planOfSlot(pills, slot);
    return `${planned.map(({ id }) => id).join('')} ${left}`;
  };
  // Taking is counted per slot: `a` is taken at noon, which leaves only `b` there, yet `a` is
  // still open at night. Both `c` and `d` end up in the morning, because `with_meal` is not a
  // ruler slot.
  expect([show('noon'), show('night'), show('morning')]).toEqual(['ab 1', 'a 1', 'cd 2']);
});

/**
 * The saved settings outlast a test, so each test saves its own before it calls `reminded`.
 */
const remindAt = (times: string[], enabled = true) =>
  saveReminderSettingsLocal({ ...DEFAULT_REMINDER_SETTINGS, supplement: { enabled, times, smart: false } });
const reminded = (time: string) => RULER_SLOTS[getRemindedSlotIdx(new Date(`2027-03-05T${time}`))].key;

// The times need not be sorted: at 13:00, 12:30 and 08:00 have rung, the later one wins, and hour
// 12 falls into `noon`.
it.each<[time: string, slot: string, times: string[], enabled?: boolean]>([
  ['18:00:00', 'evening', ['08:00', '18:00']],
  ['17:59:59', 'morning', ['08:00', '18:00']],
  ['21:40:00', 'before_bed', ['08:00', '21:30']],
  ['13:00:00', 'noon', ['20:00', '12:30', '08:00']],
  // A time that was set elsewhere and is not the reminder time of any slot.
  ['12:00:00', 'morning', ['09:15']],
  // No reminder has rung today: it is still before the first one, or they were switched off.
  ['00:10:00', 'midnight', ['21:30']],
  ['06:30:00', 'morning', ['20:00']],
  ['15:00:00', 'afternoon', ['08:00'], false],
])('a reminder tapped at %s opens %s after those of %s', (time, slot, times, enabled) => {
  remindAt(times, enabled);
  expect(reminded(time)).toBe(slot);
});

// Ties the default reminder times to the reminder page's hours. If one of them moves across a
// slot's border, the other has to follow.
it('each slot’s own reminder opens it', () => {
  for (const { key } of RULER_SLOTS) {
    const times = timesOfSupplements([{ time_slots: [key], time_of_day: null }]);
    remindAt(times);
    expect(reminded(times[0])).toBe(key);
  }
});

it.each<[string, SupplementTimeSlot, SupplementTimeSlot[], SupplementTimeSlot]>([
  ['00:31', 'midnight', ['morning', 'before_bed'], 'before_bed'],
  ['00:31', 'midnight', ['midnight', 'before_bed'], 'midnight'],
  // At dawn, last night's dose would look like that of the morning.
  ['04:31', 'dawn', ['morning', 'before_bed'], 'dawn'],
  // By now `before_bed` means the coming night.
  ['06:30', 'midnight', ['before_bed'], 'midnight'],
])('at %s, reminded of %s, whoever plans %j is led to %s', (time, slot, time_slots, due) => {
  // No slot is marked as taken, and `dueSlot` would not look at that anyway: it asks only what is
  // planned.
  const pill = supplementFrom({ time_slots } as SupplementRow);
  expect(dueSlot([pill], slot, new Date(`2027-03-05T${time}:00`))).toBe(due);
});
