import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';
import { onOtherTab } from '@/lib/platform/other-tabs';
import { isRecord, parseJson } from '@/lib/utils/json';
import { randomLetters } from '@/lib/utils/random-letters';

/**
 * The messages that open with a tap on the bell. They belong to the signed-in user and are stored only on this phone.
 */
const KEY = 'app_notifications_v1';
const LONGEST = 80;

/**
 * Identifiers of the clinic's messages that the user has removed. Without this list the next poll would add them again.
 */
const DISMISSED_KEY = 'clinic_notif_dismissed_v1';
const MOST_DISMISSED = 200;

export type AppNotificationType =
  'meal' | 'water' | 'supplement' | 'exercise' | 'evaluation' | 'system' | 'clinic';

export interface AppNotification {
  id: string;
  type: AppNotificationType;
  title: string;
  body: string;
  /** Two entries with the same identifier are the same message. */
  identifier?: string;
  /** What a touch opens: "camera" or a route. */
  action?: string;
  /** Epoch milliseconds. */
  timestamp: number;
  read: boolean;
}

type Listener = (list: AppNotification[]) => void;
const listeners = new Set<Listener>();

const isNotification = (entry: unknown): entry is AppNotification =>
  isRecord(entry) && typeof entry.id === 'string' && typeof entry.timestamp === 'number';

let last: { text: string | null; list: AppNotification[] } = { text: null, list: [] };

/**
 * Returns the messages, with the one added last first. A message stays the same object until it changes, so that only
 * changed rows render again.
 */
export function loadNotifications(): AppNotification[] {
  const text = kv.get(KEY);
  if (text !== last.text) {
    const stored = parseJson(text ?? '');
    last = { text, list: Array.isArray(stored) ? stored.filter(isNotification) : [] };
  }
  return last.list;
}

function tell(list: AppNotification[]): void {
  for (const listener of [...listeners]) listener(list);
}

function store(list: AppNotification[]): AppNotification[] {
  const text = JSON.stringify(list);
  last = { text, list };
  kv.set(KEY, text);
  tell(list);
  return list;
}

// The inbox's keys have already been removed when this is called.
onUserCachesCleared(() => tell([]));
// A reminder rings in only one tab, which adds it to the inbox. The other tabs learn of it here.
onOtherTab(KEY, () => tell(loadNotifications()));

const newId = () => Date.now().toString(36) + randomLetters(4);

/** Adds a message to the inbox. Returns null and changes nothing if the message is already there. */
export function addNotification(
  item: Omit<AppNotification, 'id' | 'timestamp' | 'read'>,
  timestamp = Date.now(),
  read = false,
): AppNotification | null {
  const list = loadNotifications();
  if (item.identifier && list.some((entry) => entry.identifier === item.identifier)) return null;
  const added = { ...item, id: newId(), timestamp, read };
  store([added, ...list].slice(0, LONGEST));
  return added;
}

const markWhere = (matches: (entry: AppNotification) => boolean) =>
  store(
    loadNotifications().map((entry) => (!entry.read && matches(entry) ? { ...entry, read: true } : entry)),
  );

export const markNotificationRead = (id: string): AppNotification[] => markWhere((entry) => entry.id === id);

export const markAllNotificationsRead = (): AppNotification[] => markWhere(() => true);

export function markNotificationReadByIdentifier(identifier: string): void {
  const isMeant = (entry: AppNotification) => entry.identifier === identifier;
  if (loadNotifications().some((entry) => isMeant(entry) && !entry.read)) markWhere(isMeant);
}

function loadDismissed(): string[] {
  const stored = kv.getJson(DISMISSED_KEY);
  return Array.isArray(stored) ? stored.filter((identifier) => typeof identifier === 'string') : [];
}

export const isClinicDismissed = (identifier: string): boolean => loadDismissed().includes(identifier);

function dismissClinics(removed: AppNotification[]): void {
  const identifiers = removed.flatMap(({ type, identifier }) =>
    type === 'clinic' && identifier ? identifier : [],
  );
  if (identifiers.length === 0) return;
  const all = new Set([...loadDismissed(), ...identifiers]);
  kv.setJson(DISMISSED_KEY, [...all].slice(-MOST_DISMISSED));
}

export function removeNotification(...ids: string[]): AppNotification[] {
  const list = loadNotifications();
  dismissClinics(list.filter(({ id }) => ids.includes(id)));
  return store(list.filter(({ id }) => !ids.includes(id)));
}

export function clearAllNotifications(): void {
  dismissClinics(loadNotifications());
  kv.remove(KEY);
  tell([]);
}

/** Calls the listener with the whole list after every change. */
export function subscribeToNotificationStore(listener: Listener): () => void {
  const own: Listener = (list) => listener(list);
  listeners.add(own);
  return () => void listeners.delete(own);
}
