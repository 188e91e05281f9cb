/*
 * Brings notifications into the inbox by three paths: a start-up task queued for the signed-in
 * user and a return to the foreground both read the tray, while a notification received by the
 * running app is copied directly. All three pass the `ringsForUser` check in `copy`.
 */
import { useEffect } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { ringsForUser } from '@/lib/auth/reminder-owner';
import { subscribeToNotificationStore } from '@/lib/notifications/inbox';
import { copyToInbox } from '@/lib/notifications/routing';
import { onForeground } from '@/lib/platform/app-state';
import { type NotificationInfo, notifications } from '@/lib/platform/notifications';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

const clearBadge = () => void notifications.setBadge(0).catch(() => {});

function copy(notification: NotificationInfo, time?: number | null): void {
  if (ringsForUser()) copyToInbox(notification, time);
}

/** Copies the notifications in the system's tray. The inbox skips those that it has already. */
async function copyTray(): Promise<void> {
  // A failed listing counts as an empty tray; the next return to the foreground tries again.
  const shown = await notifications.listPresented().catch(() => []);
  for (const notification of shown) copy(notification, notification.time);
}

/** Copies all reminders to the inbox, and removes the number from the app's icon. */
export function NotificationSyncManager() {
  const userId = useAuthContext().user?.id;
  useEffect(() => {
    if (userId) scheduleStartupTask(copyTray, 'notif-sync');
  }, [userId]);
  // Subscribes once per mount. No callback captures the user, because `copy` asks `ringsForUser`
  // at the moment of each call.
  useEffect(() => {
    notifications.showInForeground();
    clearBadge();
    const subscriptions = [
      subscribeToNotificationStore(clearBadge),
      notifications.onReceived((notification) => copy(notification)),
      onForeground(() => void copyTray()),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, []);
  return null;
}
