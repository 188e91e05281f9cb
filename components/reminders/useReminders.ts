import { useEffect, useSyncExternalStore } from 'react';

import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { refreshReminders, uploadReminders } from '@/lib/auth/reminder-sync';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import {
  chooseReminders,
  DEFAULT_REMINDER_SETTINGS,
  hasAnyReminderEnabled,
  loadReminderSettingsLocal,
  onReminderSettings,
  type ReminderSettings,
} from '@/lib/reminders/settings';
import { loadSupplementTimes } from '@/lib/reminders/supplement-times';
import { APP_EVENT_SUPPLEMENTS_CHANGED, onAppEvent } from '@/lib/tab-events';

const current = () => loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS;

/** Stores the choice on the phone and has it ring from now on. Resolves when the server has been told. */
function save(settings: ReminderSettings): Promise<void> {
  chooseReminders(settings);
  void rescheduleReminders();
  return uploadReminders();
}

/** Reminds of supplements when they are due. */
async function followSupplements(userId: string): Promise<void> {
  const period = currentPeriod();
  if (!period || !current().supplement.enabled) return;
  const times = await loadSupplementTimes(userId);
  const { supplement, ...others } = current();
  // The user may have switched it off or left meanwhile.
  if (!supplement.enabled || !period.isCurrent()) return;
  if (times.length > 0 && times.join() !== supplement.times.join()) {
    await save({ ...others, supplement: { ...supplement, times } });
  }
}

/** The user's reminders, also as another phone or the list of supplements changes them. */
export function useReminders(userId: string | undefined) {
  const settings = useSyncExternalStore(onReminderSettings, current, current);

  useEffect(() => {
    if (!userId) return;
    const before = current();
    void refreshReminders().then(() => {
      if (current() !== before) void rescheduleReminders();
      // Only now, since a change of its own would count as newer than the server's copy.
      void followSupplements(userId);
    });
    return onAppEvent(APP_EVENT_SUPPLEMENTS_CHANGED, () => void followSupplements(userId));
  }, [userId]);

  const saveSettings = (next: ReminderSettings): Promise<void> => {
    const turnedOn = next.supplement.enabled && !current().supplement.enabled;
    const saved = save(next);
    if (turnedOn && userId) void followSupplements(userId);
    return saved;
  };

  return { settings, saveSettings, anyEnabled: hasAnyReminderEnabled(settings) };
}
