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

/** Stores the choice on the phone and has it ring from now on. Resolves when the server has been told. */
export function saveReminders(settings: ReminderSettings): Promise<void> {
  chooseReminders(settings);
  void rescheduleReminders();
  return uploadReminders();
}

const follows = createLatest();

/** Reminds of supplements when they are due. */
export async function followSupplements(): Promise<void> {
  const period = currentPeriod();
  if (!period || !currentReminders().supplement.enabled) return;
  const run = follows.begin();
  const times = await loadSupplementTimes(period.userId);
  const { supplement, ...others } = currentReminders();
  // The user may have switched it off, left or changed another supplement meanwhile.
  if (!supplement.enabled || !period.isCurrent() || !run.isCurrent()) return;
  if (times.length > 0 && times.join() !== supplement.times.join()) {
    await saveReminders({ ...others, supplement: { ...supplement, times } });
  }
}
