/*
 * Defines the list of enabled conversation topics, read from Supabase in `sort_order` and exposed
 * through the functions of a versioned list, and draws random items from a given list.
 */
import { supabase } from '@/lib/supabase';
import { createVersionedList } from '@/lib/supabase/versioned-list';

/** A suggestion for starting a conversation */
export interface RavoTopic {
  zh: string;
  en: string;
}

const topics = createVersionedList<RavoTopic>({
  name: 'ravo-topics',
  items: 'topics',
  cacheKey: 'ravo_topics_cache',
  versionKey: 'ravo_topics_version',
  version: { table: 'ravo_topics_meta', column: 'version' },
  fetch: () =>
    supabase
      .from('ravo_topics')
      .select('zh, en')
      .eq('enabled', true)
      .order('sort_order', { ascending: true }),
  toItem: ({ zh, en }) => ({ zh: String(zh), en: String(en) }),
});

export const getCachedTopics = topics.getCached;
export const syncRavoTopics = topics.sync;
export const getLocalTopicsInfo = topics.getLocalInfo;
export const fetchServerTopicsVersion = topics.fetchServerVersion;

/** Up to `n` items of the list, in random order */
export function pickRandom<T>(list: readonly T[], n: number): T[] {
  // The swaps below work on a copy, since the caller's list must keep its order.
  const shuffled = [...list];
  for (let i = shuffled.length - 1; i > 0; i--) {
    // `i + 1` lets an item stay in place, which an even shuffle needs: with `i` = 2, `j` is 0, 1
    // or 2.
    const j = Math.floor(Math.random() * (i + 1));
    [shuffled[i], shuffled[j]] = [shuffled[j], shuffled[i]];
  }
  return shuffled.slice(0, n);
}
