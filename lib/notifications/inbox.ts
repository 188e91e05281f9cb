import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';

/** The messages behind the bell. They belong to the signed-in user and live on this phone only. */
const KEY = 'app_notifications_v1';
const LONGEST = 80;

export type AppNotificationType =
  'meal' | 'water' | 'supplement' | 'exercise' | 'evaluation' | 'system' | 'clinic';

export interface AppNotification {
  id: string;
  type: AppNotificationType;
  title: string;
  body: string;
  /** Two entries with the same one are the same message. */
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

/** The newest insertion first. */
export function loadNotifications(): AppNotification[] {
  const stored = kv.getJson(KEY);
  return Array.isArray(stored) ? stored.filter(isNotification) : [];
}

function store(list: AppNotification[]): void {
  kv.setJson(KEY, list);
  for (const listener of [...listeners]) listener(list);
}

const newId = () => Date.now().toString(36) + Math.random().toString(36).slice(2, 6).padEnd(4, '0');

/** Null, with nothing changed, for a message that is there already. */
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

/** Calls back with the whole list after every change. */
export function subscribeToNotificationStore(listener: Listener): () => void {
  const own: Listener = (list) => listener(list);
  listeners.add(own);
  return () => void listeners.delete(own);
}
