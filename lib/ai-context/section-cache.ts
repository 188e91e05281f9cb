import {
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_SUPPLEMENTS_CHANGED,
  onAppEvent,
  type PlainEvent,
} from '@/lib/tab-events';

interface Entry {
  text: string;
  expiresAt: number;
}

let entries = new Map<string, Entry>();

/** A text that is still being read then goes into the old map, and so is not kept. */
export function clearSections(): void {
  entries = new Map();
}

// An answer must know of the meal that was logged a moment ago.
const CHANGES: readonly PlainEvent[] = [APP_EVENT_MEALS_CHANGED, APP_EVENT_SUPPLEMENTS_CHANGED];
for (const change of CHANGES) onAppEvent(change, clearSections);

interface Section {
  userId: string;
  key: string;
  /** 0 keeps nothing. */
  ttlMs: number;
}

/** The AI is often asked several times in a row: each text about the user is then read only once. */
export async function cached(
  { userId, key, ttlMs }: Section,
  produce: () => Promise<string>,
): Promise<string> {
  if (ttlMs <= 0) return produce();
  const now = Date.now();
  const held = entries;
  const name = `${userId}::${key}`;
  const entry = held.get(name);
  if (entry && entry.expiresAt > now) return entry.text;
  const text = await produce();
  held.set(name, { text, expiresAt: now + ttlMs });
  return text;
}
