import { useEffect } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { followSupplements } from '@/lib/auth/reminder-change';
import { settleReminders } from '@/lib/auth/reminder-owner';
import { rescheduleReminders } from '@/lib/auth/reminder-schedule';
import { uploadReminders } from '@/lib/auth/reminder-sync';
import { limitsWater } from '@/lib/nutrition/conditions';
import { onForeground } from '@/lib/platform/app-state';
import { registerPushToken } from '@/lib/reminders/permission';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { APP_EVENT_SUPPLEMENTS_CHANGED, onAppEvent } from '@/lib/tab-events';

/** Schedules the reminders of the signed-in user on this phone, and cancels them at the sign-out. */
export function ReminderStartupScheduler() {
  const { user, profile, loading } = useAuthContext();
  const userId = user?.id;

  // The reminder settings arrive with the profile, and again at the end of the set-up.
  const ready = Boolean(userId && profile);
  const setUpAt = profile?.onboarding_completed_at;
  const limited = limitsWater(profile);
  useEffect(() => {
    if (ready) scheduleStartupTask(rescheduleReminders, 'reminders-first');
  }, [ready, userId, setUpAt, limited]);
  useEffect(() => {
    if (!ready || !userId) return;
    scheduleStartupTask(uploadReminders, 'reminders-upload');
    scheduleStartupTask(() => registerPushToken(userId), 'push-token');
  }, [ready, userId, setUpAt]);

  const signedOut = !userId && !loading;
  useEffect(() => {
    if (userId || signedOut) void settleReminders(userId);
  }, [userId, signedOut]);

  useEffect(() => {
    if (!userId) return;
    const stops = [
      onForeground(() => {
        void rescheduleReminders();
        void uploadReminders();
        // The request that followed the last change of the supplements may have failed.
        void followSupplements();
      }),
      onAppEvent(APP_EVENT_SUPPLEMENTS_CHANGED, () => void followSupplements()),
    ];
    return () => stops.forEach((stop) => stop());
  }, [userId]);
  return null;
}
