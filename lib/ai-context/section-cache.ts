import {
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_SUPPLEMENTS_CHANGED,
  APP_EVENT_WATER_UNIT_CHANGED,
  onAppEvent,
  type PlainEvent,
} from '@/lib/tab-events';

interface Entry {
  /** Perhaps still being read */
  text: Promise<string>;
  expiresAt: number;
}

let entries = new Map<string, Entry>();

export function clearSections(): void {
  entries = new Map();
}

// An answer must know of the meal that was logged a moment ago.
const CHANGES: readonly PlainEvent[] = [
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_SUPPLEMENTS_CHANGED,
  APP_EVENT_WATER_UNIT_CHANGED,
];
for (const change of CHANGES) onAppEvent(change, clearSections);

interface Section {
  userId: string;
  key: string;
  /** 0 keeps nothing. */
  ttlMs: number;
}

/** The AI is often asked several times in a row: each text about the user is read once, also while it still arrives. */
export function cached({ userId, key, ttlMs }: Section, produce: () => Promise<string>): Promise<string> {
  if (ttlMs <= 0) return produce();
  const now = Date.now();
  const name = `${userId}::${key}`;
  const entry = entries.get(name);
  if (entry && entry.expiresAt > now) return entry.text;
  const text = produce();
  entries.set(name, { text, expiresAt: now + ttlMs });
  return text;
}
