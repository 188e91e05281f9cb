import * as Notifications from 'expo-notifications';

/** All times in this module are epoch milliseconds. */

export type PermissionStatus = 'granted' | 'denied' | 'undetermined';

export interface NotificationContent {
  title: string;
  body: string;
  data?: Record<string, unknown>;
}

export type NotificationTrigger = { channelId?: string } & (
  | { kind: 'daily'; hour: number; minute: number }
  | { kind: 'at'; time: number }
  | { kind: 'every'; ms: number }
);

export interface ScheduledNotification extends NotificationContent {
  identifier: string;
  trigger: NotificationTrigger | null;
}

/** A notification that was shown, is shown, or was tapped. */
export interface NotificationInfo {
  identifier: string;
  title: string | null;
  body: string | null;
  data: unknown;
  time: number | null;
}

export interface NotificationChannel {
  id: string;
  name: string;
  description: string;
}

/** On Android the date is in milliseconds already. */
const toInfo = ({ date, request }: Notifications.Notification): NotificationInfo => ({
  identifier: request.identifier,
  title: request.content.title,
  body: request.content.body,
  data: request.content.data,
  time: date || null,
});

const { SchedulableTriggerInputTypes: Kind } = Notifications;

function toSystemTrigger(trigger: NotificationTrigger): Notifications.NotificationTriggerInput {
  const { channelId } = trigger;
  switch (trigger.kind) {
    case 'daily':
      return { type: Kind.DAILY, hour: trigger.hour, minute: trigger.minute, channelId };
    case 'at':
      return { type: Kind.DATE, date: trigger.time, channelId };
    case 'every':
      return { type: Kind.TIME_INTERVAL, seconds: Math.max(1, trigger.ms / 1000), repeats: true, channelId };
  }
}

function fromSystemTrigger(trigger: Notifications.NotificationTrigger): NotificationTrigger | null {
  if (!trigger || !('type' in trigger)) return null;
  const channelId = 'channelId' in trigger && trigger.channelId ? String(trigger.channelId) : undefined;
  switch (trigger.type) {
    case 'daily':
      return { kind: 'daily', hour: trigger.hour, minute: trigger.minute, channelId };
    case 'date':
      // The package takes the time as `date` and returns it as `value`.
      return {
        kind: 'at',
        time: 'value' in trigger ? Number(trigger.value) : Number(trigger.date),
        channelId,
      };
    case 'timeInterval':
      return { kind: 'every', ms: trigger.seconds * 1000, channelId };
    default:
      return null;
  }
}

export const notifications = {
  async getPermission(): Promise<PermissionStatus> {
    return (await Notifications.getPermissionsAsync()).status;
  },

  async requestPermission(): Promise<PermissionStatus> {
    return (await Notifications.requestPermissionsAsync()).status;
  },

  /** Creates or renames a channel: high importance, sound, vibration, content hidden on a locked screen. */
  async setChannel({ id, name, description }: NotificationChannel): Promise<void> {
    // Without a `sound` the system's own is used. The package would look for a file named "default" and log an error.
    await Notifications.setNotificationChannelAsync(id, {
      name,
      description,
      importance: Notifications.AndroidImportance.HIGH,
      enableVibrate: true,
      vibrationPattern: [0, 250, 250, 250],
      lockscreenVisibility: Notifications.AndroidNotificationVisibility.PRIVATE,
    });
  },

  /** Resolves to the identifier by which the notification can be cancelled. */
  schedule(content: NotificationContent, trigger: NotificationTrigger): Promise<string> {
    return Notifications.scheduleNotificationAsync({
      content: { ...content, sound: 'default' },
      trigger: toSystemTrigger(trigger),
    });
  },

  /** Shows the notification at once, with sound. */
  async show(content: NotificationContent): Promise<void> {
    await Notifications.scheduleNotificationAsync({
      content: { ...content, sound: 'default' },
      trigger: null,
    });
  },

  async listScheduled(): Promise<ScheduledNotification[]> {
    const requests = await Notifications.getAllScheduledNotificationsAsync();
    return requests.map(({ identifier, content, trigger }) => ({
      identifier,
      title: content.title ?? '',
      body: content.body ?? '',
      data: content.data ?? {},
      trigger: fromSystemTrigger(trigger),
    }));
  },

  cancel: (identifier: string): Promise<void> => Notifications.cancelScheduledNotificationAsync(identifier),
  cancelAll: (): Promise<void> => Notifications.cancelAllScheduledNotificationsAsync(),

  /** The notifications in the system's notification shade. */
  async listPresented(): Promise<NotificationInfo[]> {
    return (await Notifications.getPresentedNotificationsAsync()).map(toInfo);
  },

  /** Removes the notification from the notification shade. */
  dismiss: (identifier: string): Promise<void> => Notifications.dismissNotificationAsync(identifier),
  dismissAll: (): Promise<void> => Notifications.dismissAllNotificationsAsync(),

  async setBadge(count: number): Promise<void> {
    await Notifications.setBadgeCountAsync(count);
  },

  /** Shows notifications also while the app is in the foreground. */
  showInForeground(): void {
    Notifications.setNotificationHandler({
      handleNotification: async () => ({
        shouldShowBanner: true,
        shouldShowList: true,
        shouldPlaySound: true,
        shouldSetBadge: true,
      }),
    });
  },

  onReceived(listener: (notification: NotificationInfo) => void): () => void {
    const subscription = Notifications.addNotificationReceivedListener((event) => listener(toInfo(event)));
    return () => subscription.remove();
  },

  onTap(listener: (notification: NotificationInfo) => void): () => void {
    const subscription = Notifications.addNotificationResponseReceivedListener((event) =>
      listener(toInfo(event.notification)),
    );
    return () => subscription.remove();
  },

  /** The notification whose tap opened the app. The system still reports it at later starts. */
  getLaunchTap(): NotificationInfo | null {
    const response = Notifications.getLastNotificationResponse();
    return response ? toInfo(response.notification) : null;
  },

  /** The push service's token of this device. Rejects where the app was built without such a service. */
  async getPushToken(): Promise<string | null> {
    const token = await Notifications.getDevicePushTokenAsync();
    return typeof token.data === 'string' ? token.data : null;
  },
};
