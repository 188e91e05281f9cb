import { useEffect, useState } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useLanguage } from '@/hooks/useTexts';
import { nameOf, textsOf } from '@/lib/articles/in-language';
import { createLibrary } from '@/lib/articles/library';
import { useStore } from '@/lib/utils/store';

/** The articles that the user has loaded, narrowed by topic and words. Topics go by the name that is shown. */
export function useUniversity() {
  const language = useLanguage();
  const tenantId = useAuthContext().profile?.tenant_id;
  const [library] = useState(createLibrary);
  const { categories, articles, failed, ...state } = useStore(library.store);
  /** Null for all. */
  const [topic, setTopic] = useState<string | null>(null);
  const [search, setSearch] = useState('');

  useEffect(() => void library.load(tenantId), [library, tenantId]);

  const words = search.trim() && search.toLowerCase();
  const found = articles
    .map((article) => ({ article, texts: textsOf(article, language) }))
    .filter(({ texts }) => topic === null || texts.category === topic)
    .filter(({ texts }) => `${texts.title}\n${texts.summary}`.toLowerCase().includes(words));

  return {
    ...state,
    /** There are no articles because they could not be read. */
    failed: failed && articles.length === 0,
    topics: categories.map((category) => ({ ...category, name: nameOf(category, language) })),
    found,
    topic,
    setTopic,
    search,
    setSearch,
    /** Both look only at what is loaded. */
    narrowed: topic !== null || words !== '',
    refresh: () => library.load(tenantId, true),
    /** Shows that it loads. */
    retry: () => void library.load(tenantId),
    loadMore: library.loadMore,
  };
}

export type Topic = ReturnType<typeof useUniversity>['topics'][number];
