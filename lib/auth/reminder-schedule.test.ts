import { expect, it, vi } from 'vitest';

import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { patchAuth } from '@/lib/auth/state';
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
  patchAuth({ profile: profile as ProfileRow });
  await rescheduleReminders();
  const rings = (await notifications.listScheduled()).map(({ data }) => data?.reminderType);
  expect([...new Set(rings)]).toEqual(kinds);
});
