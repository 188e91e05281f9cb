import { useEffect, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { extractReminderData } from '@/lib/notifications/routing';
import { onForeground } from '@/lib/platform/app-state';
import { notifications } from '@/lib/platform/notifications';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS, loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

/** Without settings every reminder is off: those of a former user must not go on ringing. */
const reschedule = () =>
  scheduleAllReminders(loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS, getQuickLocale()).catch(
    () => {},
  );

/** What a former user has left neither goes on ringing nor waits in the tray for the next one's inbox. */
async function clearReminders(): Promise<void> {
  await scheduleAllReminders(DEFAULT_REMINDER_SETTINGS, getQuickLocale());
  for (const { identifier, data } of await notifications.listPresented()) {
    if (extractReminderData(data).reminderType) await notifications.dismiss(identifier);
  }
}

/** Keeps the phone's reminders those of the signed-in user. */
export function ReminderStartupScheduler() {
  const { user, profile, loading } = useAuthContext();
  const userId = user?.id;
  const scheduledFor = useRef<string | null>(null);

  // The settings come with the profile.
  const ready = Boolean(userId && profile);
  useEffect(() => {
    if (!ready || !userId || scheduledFor.current === userId) return;
    scheduledFor.current = userId;
    scheduleStartupTask(reschedule, 'reminders-first');
  }, [ready, userId]);

  const signedOut = !userId && !loading;
  useEffect(() => {
    if (!signedOut) return;
    scheduledFor.current = null;
    void clearReminders().catch(() => {});
  }, [signedOut]);

  useEffect(() => (userId ? onForeground(() => void reschedule()) : undefined), [userId]);
  return null;
}
