import {
  APP_EVENT_DAY_CHANGED,
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_WATER_UNIT_CHANGED,
  onAppEvent,
} from '@/lib/tab-events';

interface Entry {
  /** The section's text, which may still be loading */
  text: Promise<string>;
  expiresAt: number;
}

const entries = new Map<string, Entry>();

export const clearSections = (): void => entries.clear();

/**
 * Returns a function that removes the sections about these topics from the cache. A topic is a part of a section's key.
 */
const outdate =
  (...topics: string[]) =>
  (): void => {
    for (const name of entries.keys()) {
      if (name.split(':').some((part) => topics.includes(part))) entries.delete(name);
    }
  };

// The AI's next answer must consider a meal that was just logged. Texts about past days stay valid.
onAppEvent(APP_EVENT_MEALS_CHANGED, outdate('meals', 'nutrition'));
onAppEvent(APP_EVENT_WATER_UNIT_CHANGED, outdate('nutrition'));
// All texts refer to today's date.
onAppEvent(APP_EVENT_DAY_CHANGED, clearSections);
/** Call this after a memory was stored or deleted. */
export const outdateMemories = outdate('memory', 'medical');
/** Call this after any change of the user's supplements, even if only a dose has changed. */
export const outdateSupplements = outdate('supplements');

interface Section {
  userId: string;
  key: string;
  /** How long the text stays in the cache; 0 disables the cache. */
  ttlMs: number;
}

/**
 * Returns a section's text from the cache or reads it. Several requests to the AI often follow each other, and they
 * share a text even while it is still loading.
 */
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
