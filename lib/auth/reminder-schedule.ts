import { areRemindersKept } from '@/lib/auth/reminder-owner';
import { authStore } from '@/lib/auth/state';
import { limitsWater } from '@/lib/nutrition/conditions';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS, loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';

/**
 * Schedules the reminders by the user's current settings. There are no water reminders for users whose doctor limits
 * how much they drink.
 */
export async function rescheduleReminders(): Promise<void> {
  // A late call may come after another device has signed the user out. The reminders kept for them must stay, but their
  // settings are gone.
  if (!authStore.get().user && areRemindersKept()) return;
  const settings = loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS;
  const { water } = settings;
  const enabled = water.enabled && !limitsWater(authStore.get().profile);
  await scheduleAllReminders({ ...settings, water: { ...water, enabled } }, getQuickLocale()).catch(() => {});
}
