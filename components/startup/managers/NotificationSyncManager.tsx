import { useEffect } from 'react';

import { subscribeToNotificationStore } from '@/lib/notifications/inbox';
import { copyToInbox } from '@/lib/notifications/routing';
import { onForeground } from '@/lib/platform/app-state';
import { notifications } from '@/lib/platform/notifications';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';

const clearBadge = () => void notifications.setBadge(0).catch(() => {});

/** Copies the notifications in the system's tray. The inbox skips those that it has already. */
async function copyTray(): Promise<void> {
  const shown = await notifications.listPresented().catch(() => []);
  for (const notification of shown) copyToInbox(notification, notification.time);
}

/** Copies all reminders to the inbox, and removes the number from the app's icon. */
export function NotificationSyncManager() {
  useEffect(() => {
    notifications.showInForeground();
    clearBadge();
    scheduleStartupTask(copyTray, 'notif-sync');
    const subscriptions = [
      subscribeToNotificationStore(clearBadge),
      notifications.onReceived((notification) => copyToInbox(notification)),
      onForeground(() => void copyTray()),
    ];
    return () => subscriptions.forEach((unsubscribe) => unsubscribe());
  }, []);
  return null;
}
