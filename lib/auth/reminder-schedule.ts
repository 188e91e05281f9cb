import { authStore } from '@/lib/auth/state';
import { limitsWater } from '@/lib/nutrition/conditions';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS, loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';

/**
 * Has the phone ring by the user's present settings, or not at all without any. Nobody whose doctor limits what
 * they drink is reminded to drink more.
 */
export function rescheduleReminders(): Promise<void> {
  const settings = loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS;
  const { water } = settings;
  const enabled = water.enabled && !limitsWater(authStore.get().profile);
  return scheduleAllReminders({ ...settings, water: { ...water, enabled } }, getQuickLocale()).catch(
    () => {},
  );
}
