import { useEffect, useState } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useLanguage } from '@/hooks/useTexts';
import { nameOf, textsOf } from '@/lib/articles/in-language';
import { createLibrary } from '@/lib/articles/library';
import { useStore } from '@/lib/utils/store';

/** The loaded articles, filtered by topic and search words. While a filter is set, all remaining pages are loaded. */
export function useUniversity() {
  const language = useLanguage();
  const tenantId = useAuthContext().profile?.tenant_id;
  const [library] = useState(createLibrary);
  const { categories, articles, failed, ...state } = useStore(library.store);
  /** The id of the selected topic. Null when all are shown. */
  const [chosen, setTopic] = useState<number | null>(null);
  const [search, setSearch] = useState('');

  useEffect(() => void library.load(tenantId), [library, tenantId]);

  const topics = categories.map((category) => ({ ...category, name: nameOf(category, language) }));
  const topic = topics.find(({ id }) => id === chosen);
  const words = search.trim() && search.toLowerCase();
  const narrowed = topic !== undefined || words !== '';
  const found = articles
    .map((article) => ({ article, texts: textsOf(article, language) }))
    .filter(({ texts }) => !topic || texts.category === topic.name)
    .filter(({ texts }) => `${texts.title}\n${texts.summary}`.toLowerCase().includes(words));

  // A new page changes `articles`, so this effect loads the next one. A failed page changes nothing, and loading stops
  // until the user retries.
  useEffect(() => {
    if (narrowed) void library.loadMore();
  }, [library, narrowed, articles]);

  return {
    ...state,
    /** Whether the list is empty because the articles could not be loaded. */
    failed: failed && articles.length === 0,
    topics,
    found,
    topic: topic?.id ?? null,
    setTopic,
    search,
    setSearch,
    narrowed,
    refresh: () => library.load(tenantId, true),
    /** Unlike `refresh`, this shows the loading state. */
    retry: () => void library.load(tenantId),
    loadMore: library.loadMore,
  };
}

export type Topic = ReturnType<typeof useUniversity>['topics'][number];
