import { useSyncExternalStore } from 'react';

import {
  clearAllNotifications,
  loadNotifications,
  markAllNotificationsRead,
  markNotificationRead,
  removeNotification,
  subscribeToNotificationStore,
} from '@/lib/notifications/inbox';
import { notifications as system } from '@/lib/platform/notifications';

/**
 * Removes notifications from the inbox and from the system's tray. Those left in the tray would be copied into the
 * inbox again at the next return to the app.
 */
function remove(...ids: string[]): void {
  const removed = loadNotifications().filter(({ id }) => ids.includes(id));
  removeNotification(...ids);
  for (const { identifier } of removed) if (identifier) void system.dismiss(identifier).catch(() => {});
}

function clear(): void {
  clearAllNotifications();
  void system.dismissAll().catch(() => {});
}

/** The inbox behind the bell. */
export function useNotifications() {
  const notifications = useSyncExternalStore(
    subscribeToNotificationStore,
    loadNotifications,
    loadNotifications,
  );
  return {
    notifications,
    unreadCount: notifications.filter((entry) => !entry.read).length,
    markRead: markNotificationRead,
    markAllRead: markAllNotificationsRead,
    remove,
    clear,
  };
}
