import { isRecord } from '@/lib/utils/json';

import { kvStore } from './kv-store';
import type {
  NotificationChannel,
  NotificationContent,
  NotificationInfo,
  NotificationTrigger,
  PermissionStatus,
  ScheduledNotification,
} from './notifications';
import { onOtherTab } from './other-tabs';
import { onPageEvent, pageHooks } from './page-hooks.web';
import { uuid } from './random';

/**
 * Reminders in the browser. The schedule is stored, so that it survives a reload. Reminders arrive while the page is
 * open, as system notifications where the user allows them. All tabs share the schedule, but only one of them rings.
 */
const STORE_KEY = 'scheduled_notifications';

const received = new Set<(notification: NotificationInfo) => void>();
const tapped = new Set<(notification: NotificationInfo) => void>();
const presented = new Map<string, NotificationInfo>();
const timers = new Map<string, ReturnType<typeof setTimeout>>();

function isTrigger(value: unknown): value is NotificationTrigger {
  if (!isRecord(value)) return false;
  switch (value.kind) {
    case 'daily':
      return Number.isFinite(value.hour) && Number.isFinite(value.minute);
    case 'at':
      return Number.isFinite(value.time);
    case 'every':
      return Number.isFinite(value.ms);
    default:
      return false;
  }
}

const isScheduled = (value: unknown): value is ScheduledNotification =>
  isRecord(value) &&
  [value.identifier, value.title, value.body].every((text) => typeof text === 'string') &&
  isTrigger(value.trigger);

function readSchedule(): ScheduledNotification[] {
  try {
    const list: unknown = JSON.parse(kvStore.get(STORE_KEY) ?? '[]');
    return Array.isArray(list) ? list.filter(isScheduled) : [];
  } catch {
    // Reading also fails where the browser forbids the page to store anything.
    return [];
  }
}

function writeSchedule(list: ScheduledNotification[]) {
  kvStore.set(STORE_KEY, JSON.stringify(list));
  followSchedule();
}

/** When the trigger fires next after `now`; null when its time has passed. */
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

function startTimer(entry: ScheduledNotification) {
  const at = entry.trigger && nextFire(entry.trigger, Date.now());
  if (at === null) return;
  const wait = at - Date.now();
  const fire = () => {
    followSchedule();
    if (!timers.has(entry.identifier)) return;
    if (wait > LONGEST_TIMEOUT) return startTimer(entry);
    present(entry);
    if (entry.trigger?.kind === 'at') void notifications.cancel(entry.identifier);
    else startTimer(entry);
  };
  timers.set(entry.identifier, setTimeout(fire, Math.min(wait, LONGEST_TIMEOUT)));
}

/** Whether this is the tab that rings. */
let rings = false;

/**
 * Starts a timer for each reminder in the stored schedule, which other tabs change, too, and clears the timers of
 * cancelled ones.
 */
function followSchedule() {
  if (!rings) return;
  const schedule = readSchedule();
  for (const [identifier, timer] of timers) {
    if (schedule.some((entry) => entry.identifier === identifier)) continue;
    clearTimeout(timer);
    timers.delete(identifier);
  }
  for (const entry of schedule) if (!timers.has(entry.identifier)) startTimer(entry);
}

function startRinging() {
  rings = true;
  followSchedule();
  onOtherTab(STORE_KEY, followSchedule);
}

const toStatus = (permission: NotificationPermission): PermissionStatus =>
  permission === 'default' ? 'undetermined' : permission;

export const notifications = {
  async getPermission(): Promise<PermissionStatus> {
    return typeof Notification === 'undefined' ? 'denied' : toStatus(Notification.permission);
  },

  async requestPermission(): Promise<PermissionStatus> {
    return typeof Notification === 'undefined' ? 'denied' : toStatus(await Notification.requestPermission());
  },

  /** Does nothing: browsers have no channels, only one permission for the whole site. */
  async setChannel(_channel: NotificationChannel): Promise<void> {},

  async schedule(content: NotificationContent, trigger: NotificationTrigger): Promise<string> {
    const entry: ScheduledNotification = { ...content, identifier: uuid(), trigger };
    writeSchedule([...readSchedule(), entry]);
    return entry.identifier;
  },

  async show(content: NotificationContent): Promise<void> {
    present({ ...content, identifier: uuid(), trigger: null });
  },

  listScheduled: async (): Promise<ScheduledNotification[]> => readSchedule(),

  async cancel(identifier: string): Promise<void> {
    writeSchedule(readSchedule().filter((entry) => entry.identifier !== identifier));
  },

  async cancelAll(): Promise<void> {
    writeSchedule([]);
  },

  listPresented: async (): Promise<NotificationInfo[]> => [...presented.values()],

  dismiss: async (identifier: string): Promise<void> => void presented.delete(identifier),
  dismissAll: async (): Promise<void> => presented.clear(),

  async setBadge(count: number): Promise<void> {
    if (typeof navigator === 'undefined' || !('setAppBadge' in navigator)) return;
    await (count > 0 ? navigator.setAppBadge(count) : navigator.clearAppBadge()).catch(() => {});
  },

  /** Does nothing: a page's notifications are always shown. */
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

  /** A page without a service worker has no push token. A test can set one. */
  getPushToken: async (): Promise<string | null> => pageHooks().pushToken ?? null,
};

// Continues the schedule after a reload. A test can send a tap or an arrival.
if (typeof window !== 'undefined') {
  // The tab that holds the lock rings. When it is closed, the next tab gets the lock. Some pages have no locks, such as
  // those opened from another device in the network. They always ring.
  if (!('locks' in navigator)) startRinging();
  else void navigator.locks.request('reminders', () => (startRinging(), new Promise(() => {})));
  onPageEvent<Partial<NotificationInfo> & { identifier: string }>('notification-tap', (detail) =>
    tap({ title: null, body: null, data: {}, time: null, ...detail }),
  );
  onPageEvent<ScheduledNotification>('notification-arrival', present);
}
