/*
 * Checks what `rescheduleReminders` leaves scheduled, read back from the notifications module:
 * water reminders depend on the profile's health data, and kept reminders are not touched.
 */
import { expect, it, vi } from 'vitest';

import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { patchAuth } from '@/lib/auth/state';
import { kv } from '@/lib/kv';
import { notifications } from '@/lib/platform/notifications';
import { DEFAULT_REMINDER_SETTINGS, saveReminderSettingsLocal } from '@/lib/reminders/settings';
import type { ProfileRow } from '@/lib/tables/profile-row';

it.each([
  ['everybody who wants it', {}, ['water', 'meal']],
  ['nobody whose doctor limits it', { health_conditions: ['kidney_disease'], ckd_egfr: 20 }, ['meal']],
  [
    'somebody whose kidneys bear it',
    { health_conditions: ['kidney_disease'], ckd_egfr: 95 },
    ['water', 'meal'],
  ],
])('reminds %s to drink', async (_, profile, kinds) => {
  vi.spyOn(notifications, 'getPermission').mockResolvedValue('granted');
  const { water, meals, ...others } = DEFAULT_REMINDER_SETTINGS;
  saveReminderSettingsLocal({
    ...others,
    water: { ...water, enabled: true },
    meals: { ...meals, lunch: { enabled: true, time: '12:30' } },
  });
  // No user is set here. The call goes on all the same, because no reminders are kept for anybody.
  patchAuth({ profile: profile as ProfileRow });
  await rescheduleReminders();
  const rings = (await notifications.listScheduled()).map(({ data }) => data?.reminderType);
  // One kind may ring several times a day, so repeated kinds are dropped.
  expect([...new Set(rings)]).toEqual(kinds);
});

it('leaves what rings for somebody whom another device has signed out', async () => {
  const daily = { kind: 'daily', hour: 22, minute: 0, channelId: 'supplement' } as const;
  const id = await notifications.schedule({ title: 'Pill', body: '' }, daily);
  // Without stored settings the call would schedule the defaults in place of the pill, if the kept
  // owner did not stop it first.
  kv.remove('reminder_settings_v1');
  kv.set('reminders_kept_for_v1', 'anna');
  await rescheduleReminders();
  expect((await notifications.listScheduled()).map(({ identifier }) => identifier)).toContain(id);
});
