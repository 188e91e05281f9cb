import { useEffect, useRef } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { extractReminderData } from '@/lib/notifications/routing';
import { onForeground } from '@/lib/platform/app-state';
import { notifications } from '@/lib/platform/notifications';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS, loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

/** A user without settings gets no reminders, and those of a former user are cancelled. */
const reschedule = () =>
  scheduleAllReminders(loadReminderSettingsLocal() ?? DEFAULT_REMINDER_SETTINGS, getQuickLocale()).catch(
    () => {},
  );

/** Cancels all reminders and removes the shown ones, so that the next user's inbox does not copy them. */
async function clearReminders(): Promise<void> {
  await scheduleAllReminders(DEFAULT_REMINDER_SETTINGS, getQuickLocale());
  for (const { identifier, data } of await notifications.listPresented()) {
    if (extractReminderData(data).reminderType) await notifications.dismiss(identifier);
  }
}

/** Schedules the reminders of the signed-in user on this phone, and clears them after a sign-out. */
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
