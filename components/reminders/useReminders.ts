import { useEffect, useSyncExternalStore } from 'react';

import { currentReminders, followSupplements, saveReminders } from '@/lib/auth/reminder-change';
import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { refreshReminders } from '@/lib/auth/reminder-sync';
import { hasAnyReminderEnabled, onReminderSettings, type ReminderSettings } from '@/lib/reminders/settings';

/** The user's reminder settings, including changes by another phone or by the list of supplements. */
export function useReminders(userId: string | undefined) {
  const settings = useSyncExternalStore(onReminderSettings, currentReminders, currentReminders);

  useEffect(() => {
    if (!userId) return;
    const before = currentReminders();
    void refreshReminders().then(() => {
      if (currentReminders() !== before) void rescheduleReminders();
      // After the refresh, because a change made here would count as newer than the server's copy.
      void followSupplements();
    });
  }, [userId]);

  const saveSettings = (next: ReminderSettings): Promise<void> => {
    const turnedOn = next.supplement.enabled && !currentReminders().supplement.enabled;
    const saved = saveReminders(next);
    if (turnedOn) void followSupplements();
    return saved;
  };

  return { settings, saveSettings, anyEnabled: hasAnyReminderEnabled(settings) };
}
