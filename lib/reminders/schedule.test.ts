/*
 * Checks which times the reminder settings lead to, and what is left scheduled after settings or
 * the permission change. The first test works on the computed list alone; the others schedule for
 * real and read the list back. A mocked permission, granted again before each test, decides
 * whether anything may be scheduled.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { toTime } from '@/lib/dates/clock-time';
import { kv } from '@/lib/kv';
import { notifications, type PermissionStatus } from '@/lib/platform/notifications';
import { remindersOf, scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS, type ReminderSettings } from '@/lib/reminders/settings';

const off = DEFAULT_REMINDER_SETTINGS;
const withWater = (water: Partial<ReminderSettings['water']>): ReminderSettings => ({
  ...off,
  water: { ...off.water, enabled: true, ...water },
});
/**
 * The mock reads this at each call, so a test can withdraw the permission halfway.
 */
let permission: PermissionStatus;

beforeEach(async () => {
  permission = 'granted';
  vi.spyOn(notifications, 'getPermission').mockImplementation(async () => permission);
  // Reminders left by the test before would otherwise appear in the lists below.
  await notifications.cancelAll();
});

const scheduled = async () =>
  (await notifications.listScheduled()).map(({ title, trigger }) => {
    // Besides checking the rule, this narrows the trigger's type, so that `hour` and `minute` can
    // be read.
    if (trigger?.kind !== 'daily') throw new Error('every reminder repeats daily');
    return `${toTime(trigger.hour * 60 + trigger.minute)} ${trigger.channelId} ${title}`;
  });

// An interval runs from the start time and includes the end: 17:30 in steps of 90 minutes reaches
// exactly 22:00. Zero or a negative interval counts as one hour. Fixed times keep the order in
// which they were given.
it.each<[string, ReminderSettings, string]>([
  ['hourly', withWater({ startTime: '20:00' }), '20:00 21:00 22:00'],
  ['every hour and a half', withWater({ startTime: '17:30', intervalHours: 1.5 }), '17:30 19:00 20:30 22:00'],
  ['every hour without a real interval', withWater({ startTime: '21:00', intervalHours: 0 }), '21:00 22:00'],
  ['and with a negative one', withWater({ startTime: '21:00', intervalHours: -1 }), '21:00 22:00'],
  ['at fixed times', withWater({ mode: 'fixed', times: ['21:00', '09:00'] }), '21:00 09:00'],
  [
    'exercise by its interval',
    { ...off, exercise: { ...off.exercise, enabled: true } },
    '08:00 12:00 16:00 20:00',
  ],
])('reminds %s', (_, settings, times) => {
  expect(
    remindersOf(settings)
      .map(({ minute }) => toTime(minute))
      .join(' '),
  ).toBe(times);
});

it('leaves only the reminders of the newest settings, however fast they follow', async () => {
  const lunch = { ...off, meals: { ...off.meals, lunch: { enabled: true, time: '12:30' } } };
  // The second call starts before the first has finished. Neither water reminders nor their stored
  // ids may survive it.
  await Promise.all([scheduleAllReminders(withWater({}), 'en'), scheduleAllReminders(lunch, 'en')]);
  expect(await scheduled()).toEqual(['12:30 meal 🍱 Lunch Time']);
  expect(kv.getJson('reminder_notif_ids_v1')).toHaveLength(1);
});

it('without permission nothing rings any more', async () => {
  await scheduleAllReminders(withWater({}), 'zh');
  expect(await scheduled()).toHaveLength(15);
  permission = 'denied';
  // The same settings again, so only the missing permission can explain that the 15 reminders are
  // gone.
  await scheduleAllReminders(withWater({}), 'zh');
  expect(await scheduled()).toEqual([]);
});
