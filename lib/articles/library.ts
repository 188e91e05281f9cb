import {
  type ArticleRow,
  getArticles,
  getCategories,
  getPageSize,
  type UniversityCategory,
} from '@/lib/articles/service';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';

interface State {
  categories: readonly UniversityCategory[];
  /** The articles of all pages loaded so far. */
  articles: readonly ArticleRow[];
  loading: boolean;
  /** Whether the articles could not be loaded. */
  failed: boolean;
  loadingMore: boolean;
  /** Whether the last further page could not be loaded. */
  moreFailed: boolean;
  hasMore: boolean;
}

/** The published articles, page by page. */
export function createLibrary() {
  const store = createStore<State>({
    categories: [],
    articles: [],
    loading: true,
    failed: false,
    loadingMore: false,
    moreFailed: false,
    hasMore: false,
  });
  const show = (patch: Partial<State>) => store.set((state) => ({ ...state, ...patch }));
  const loads = createLatest();
  let pageSize = 1;

  return {
    store,

    /**
     * Loads the categories and the first page, in the size that the clinic has chosen. Resolves to false if neither
     * could be loaded.
     */
    async load(tenantId: string | null | undefined, quiet = false): Promise<boolean> {
      const load = loads.begin();
      if (!quiet) show({ loading: true });
      const size = await getPageSize(tenantId);
      const [categories, articles] = await Promise.all([getCategories(), getArticles(size, 0)]);
      if (!load.isCurrent()) return true;
      if (categories.success) show({ categories: categories.data });
      if (articles.success) {
        pageSize = size;
        const hasMore = articles.data.length >= size;
        show({ articles: articles.data, hasMore, loadingMore: false, moreFailed: false });
      }
      show({ loading: false, failed: !articles.success });
      return categories.success || articles.success;
    },

    async loadMore(): Promise<void> {
      const { articles, hasMore, loadingMore } = store.get();
      if (!hasMore || loadingMore) return;
      show({ loadingMore: true, moreFailed: false });
      const page = await getArticles(pageSize, articles.length);
      // The list has been loaded again meanwhile, and this page might leave a gap after it.
      if (store.get().articles !== articles) return;
      if (page.success) {
        // If an article was published meanwhile, this page begins with articles that are in the list already.
        const more = page.data.filter(({ id }) => !articles.some((shown) => shown.id === id));
        show({ articles: [...articles, ...more], hasMore: page.data.length >= pageSize });
      }
      show({ loadingMore: false, moreFailed: !page.success });
    },
  };
}
