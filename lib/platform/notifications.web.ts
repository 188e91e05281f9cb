import { kvStore } from './kv-store';
import type {
  NotificationChannel,
  NotificationContent,
  NotificationInfo,
  NotificationTrigger,
  PermissionStatus,
  ScheduledNotification,
} from './notifications';
import { onPageEvent, pageHooks } from './page-hooks.web';
import { uuid } from './random';

/**
 * Reminders in the browser. The schedule lies in the local store, so it survives a reload, and rings
 * while the page is open, as a system notification where the user allowed it. A closed page rings nothing.
 */
const STORE_KEY = 'scheduled_notifications';

const received = new Set<(notification: NotificationInfo) => void>();
const tapped = new Set<(notification: NotificationInfo) => void>();
const presented = new Map<string, NotificationInfo>();
const timers = new Map<string, ReturnType<typeof setTimeout>>();

function readSchedule(): ScheduledNotification[] {
  try {
    const list: unknown = JSON.parse(kvStore.get(STORE_KEY) ?? '[]');
    return Array.isArray(list) ? (list as ScheduledNotification[]) : [];
  } catch {
    return [];
  }
}

const writeSchedule = (list: ScheduledNotification[]) => kvStore.set(STORE_KEY, JSON.stringify(list));

/** When the trigger fires next after `now`; null when it lies behind. */
export function nextFire(trigger: NotificationTrigger, now: number): number | null {
  switch (trigger.kind) {
    case 'at':
      return trigger.time > now ? trigger.time : null;
    case 'every':
      return now + trigger.ms;
    case 'daily': {
      const next = new Date(now);
      next.setHours(trigger.hour, trigger.minute, 0, 0);
      if (next.getTime() <= now) next.setDate(next.getDate() + 1);
      return next.getTime();
    }
  }
}

function present(entry: ScheduledNotification) {
  const { identifier, title, body, data } = entry;
  const shown: NotificationInfo = { identifier, title, body, data, time: Date.now() };
  presented.set(identifier, shown);
  for (const listener of [...received]) listener(shown);
  if (typeof Notification === 'undefined' || Notification.permission !== 'granted') return;
  try {
    const banner = new Notification(title, { body, tag: identifier });
    banner.onclick = () => {
      window.focus();
      tap(shown);
    };
  } catch {
    // Phone browsers show notifications from a service worker only.
  }
}

function tap(notification: NotificationInfo) {
  presented.delete(notification.identifier);
  for (const listener of [...tapped]) listener(notification);
}

const LONGEST_TIMEOUT = 2 ** 31 - 1;

function arm(entry: ScheduledNotification) {
  const at = entry.trigger && nextFire(entry.trigger, Date.now());
  if (at === null || typeof window === 'undefined') return;
  const wait = at - Date.now();
  const fire = () => {
    if (wait > LONGEST_TIMEOUT) return arm(entry);
    present(entry);
    if (entry.trigger?.kind === 'at') void notifications.cancel(entry.identifier);
    else arm(entry);
  };
  timers.set(entry.identifier, setTimeout(fire, Math.min(wait, LONGEST_TIMEOUT)));
}

function disarm(identifier: string) {
  clearTimeout(timers.get(identifier));
  timers.delete(identifier);
}

export const notifications = {
  async getPermission(): Promise<PermissionStatus> {
    if (typeof Notification === 'undefined') return 'denied';
    return Notification.permission === 'default' ? 'undetermined' : Notification.permission;
  },

  async requestPermission(): Promise<PermissionStatus> {
    if (typeof Notification === 'undefined') return 'denied';
    const answer = await Notification.requestPermission();
    return answer === 'default' ? 'undetermined' : answer;
  },

  /** Channels are Android's: browsers have one for the whole site. */
  async setChannel(_channel: NotificationChannel): Promise<void> {},

  async schedule(content: NotificationContent, trigger: NotificationTrigger): Promise<string> {
    const entry: ScheduledNotification = { ...content, identifier: uuid(), trigger };
    writeSchedule([...readSchedule(), entry]);
    arm(entry);
    return entry.identifier;
  },

  async show(content: NotificationContent): Promise<void> {
    present({ ...content, identifier: uuid(), trigger: null });
  },

  listScheduled: async (): Promise<ScheduledNotification[]> => readSchedule(),

  async cancel(identifier: string): Promise<void> {
    disarm(identifier);
    writeSchedule(readSchedule().filter((entry) => entry.identifier !== identifier));
  },

  async cancelAll(): Promise<void> {
    for (const identifier of [...timers.keys()]) disarm(identifier);
    writeSchedule([]);
  },

  listPresented: async (): Promise<NotificationInfo[]> => [...presented.values()],

  dismiss: async (identifier: string): Promise<void> => void presented.delete(identifier),

  async setBadge(count: number): Promise<void> {
    if (typeof navigator === 'undefined' || !('setAppBadge' in navigator)) return;
    await (count > 0 ? navigator.setAppBadge(count) : navigator.clearAppBadge()).catch(() => {});
  },

  /** A page's notifications always show. */
  showInForeground(): void {},

  onReceived(listener: (notification: NotificationInfo) => void): () => void {
    received.add(listener);
    return () => void received.delete(listener);
  },

  onTap(listener: (notification: NotificationInfo) => void): () => void {
    tapped.add(listener);
    return () => void tapped.delete(listener);
  },

  getLaunchTap(): NotificationInfo | null {
    const { launchTap } = pageHooks();
    return launchTap ? { title: null, body: null, time: null, ...launchTap } : null;
  },

  /** No push service reaches a page without a service worker. */
  getPushToken: async (): Promise<string | null> => null,
};

// A reload takes up the schedule again; a test can play a tap or an arrival from outside.
if (typeof window !== 'undefined') {
  for (const entry of readSchedule()) arm(entry);
  onPageEvent<Partial<NotificationInfo> & { identifier: string }>('notification-tap', (detail) =>
    tap({ title: null, body: null, data: {}, time: null, ...detail }),
  );
  onPageEvent<ScheduledNotification>('notification-arrival', present);
}
