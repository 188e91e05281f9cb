import { areRemindersKept } from '@/lib/auth/reminder-owner';
import { authStore } from '@/lib/auth/state';
import { limitsWater } from '@/lib/nutrition/conditions';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS, loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';

/**
 * Has the phone ring by the user's present settings, or not at all without any. Nobody whose doctor limits what
 * they drink is reminded to drink more.
 */
export async function rescheduleReminders(): Promise<void> {
  // A call from before the user was signed out may come late. What still rings for them is no longer in the settings.
  if (!authStore.get().user && areRemindersKept()) return;
  const settings = loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS;
  const { water } = settings;
  const enabled = water.enabled && !limitsWater(authStore.get().profile);
  await scheduleAllReminders({ ...settings, water: { ...water, enabled } }, getQuickLocale()).catch(() => {});
}
