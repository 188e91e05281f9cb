import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { uploadReminders } from '@/lib/auth/reminder-sync';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import {
  chooseReminders,
  DEFAULT_REMINDER_SETTINGS,
  loadReminderSettingsLocal,
  type ReminderSettings,
} from '@/lib/reminders/settings';
import { loadSupplementTimes } from '@/lib/reminders/supplement-times';
import { createLatest } from '@/lib/utils/latest';

export const currentReminders = () => loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS;

/** Stores the settings on the phone and reschedules the reminders. Resolves after the upload to the server. */
export function saveReminders(settings: ReminderSettings): Promise<void> {
  chooseReminders(settings);
  void rescheduleReminders();
  return uploadReminders();
}

const follows = createLatest();

/** Sets the supplement reminders to the times at which the user's supplements are due. */
export async function followSupplements(): Promise<void> {
  const period = currentPeriod();
  if (!period || !currentReminders().supplement.enabled) return;
  const run = follows.begin();
  const times = await loadSupplementTimes(period.userId);
  const { supplement, ...others } = currentReminders();
  // Meanwhile the user may have switched the reminder off, signed out or changed another supplement.
  if (!supplement.enabled || !period.isCurrent() || !run.isCurrent()) return;
  if (times.length > 0 && times.join() !== supplement.times.join()) {
    await saveReminders({ ...others, supplement: { ...supplement, times } });
  }
}
