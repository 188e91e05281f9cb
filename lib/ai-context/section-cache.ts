import {
  APP_EVENT_DAY_CHANGED,
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_WATER_UNIT_CHANGED,
  onAppEvent,
} from '@/lib/tab-events';

interface Entry {
  /** Perhaps still being read */
  text: Promise<string>;
  expiresAt: number;
}

const entries = new Map<string, Entry>();

export const clearSections = (): void => entries.clear();

/** Has the sections about these topics read anew. A topic is a part of a section's key. */
const outdate =
  (...topics: string[]) =>
  (): void => {
    for (const name of entries.keys()) {
      if (name.split(':').some((part) => topics.includes(part))) entries.delete(name);
    }
  };

// An answer must know of the meal that was logged a moment ago. Past days are the same as before.
onAppEvent(APP_EVENT_MEALS_CHANGED, outdate('meals', 'nutrition'));
onAppEvent(APP_EVENT_WATER_UNIT_CHANGED, outdate('nutrition'));
// All texts count their days from today.
onAppEvent(APP_EVENT_DAY_CHANGED, clearSections);
/** Whoever has stored or deleted a memory calls this. */
export const outdateMemories = outdate('memory', 'medical');
/** The same for whoever has changed what the user takes, also only its dose. */
export const outdateSupplements = outdate('supplements');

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
