/*
 * Tests paging, refreshing and failing in the article library against a simulated table. The table
 * holds 45 articles with ids from 45 down to 1, and tests change the shared variables to publish
 * an article, set the page size or hold answers back.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { createLibrary } from '@/lib/articles/library';
import * as table from '@/lib/http/table';

vi.mock('@/lib/http/table', { spy: true });

let published: { id: number }[];
let pageLimit: number;
/** Answers that a test holds back. Null while answers come at once. */
let held: (() => void)[] | null;

beforeEach(() => {
  published = Array.from({ length: 45 }, (_, index) => ({ id: 45 - index }));
  pageLimit = 20;
  held = null;
  vi.mocked(table.callTable).mockImplementation(async (_, path, { query }) => {
    const [offset, limit] = [Number(query?.offset), Number(query?.limit)];
    if (path === 'tenants') return { success: true, data: [{ learn_page_limit: pageLimit }] };
    if (path !== 'university_articles') return { success: true, data: [] };
    // The slice is taken before the wait, so a held answer carries the list as it was when
    // requested.
    const data = published.slice(offset, offset + limit);
    await new Promise<void>((answer) => (held ? held.push(answer) : answer()));
    return { success: true, data } as never;
  });
});

const shown = ({ store }: ReturnType<typeof createLibrary>) => store.get().articles.map(({ id }) => id);

it('reaches every article once, page by page', async () => {
  const library = createLibrary();
  await library.load('clinic');
  // The pages hold 20, 20 and 5 articles. The last is shorter than the page size, which ends the
  // loop.
  while (library.store.get().hasMore) await library.loadMore();
  expect(shown(library)).toEqual(published.map(({ id }) => id));
});

it('shows no article twice when a new one is published meanwhile', async () => {
  const library = createLibrary();
  await library.load('clinic');
  const before = published.map(({ id }) => id);
  // This shifts every offset by one, so the page at offset 20 begins with id 26, which is already
  // shown.
  published.unshift({ id: 46 });
  while (library.store.get().hasMore) await library.loadMore();
  expect(shown(library)).toEqual(before);
});

it('drops a page of the list before a refresh, and can go on', async () => {
  const library = createLibrary();
  await library.load('clinic');
  await library.loadMore();
  held = [];
  const page = library.loadMore();
  const refresh = library.load('clinic', true);
  await vi.waitFor(() => expect(held).toHaveLength(2));
  // The page asks for its articles at once, while the refresh first fetches the page size, so the
  // page's answer is held first.
  const [answerPage, answerRefresh] = held;
  held = null;
  answerRefresh();
  await refresh;
  // This late page starts at offset 40. Appended to the refreshed 20 articles, it would leave a
  // gap of 20.
  answerPage();
  await page;
  expect(shown(library)).toHaveLength(20);
  while (library.store.get().hasMore) await library.loadMore();
  expect(shown(library)).toEqual(published.map(({ id }) => id));
});

it.each([
  [10, 10],
  [0, 20],
])("takes the clinic's page size (%s)", async (limit, articles) => {
  pageLimit = limit;
  const library = createLibrary();
  await library.load('clinic');
  expect(shown(library)).toHaveLength(articles);
});

it('keeps what it has when a refresh fails, and says so', async () => {
  const library = createLibrary();
  await library.load(null);
  // Every request now fails, categories included, which is why load resolves to false.
  vi.mocked(table.callTable).mockResolvedValue({ success: false, errorType: 'network', error: '' } as never);
  expect(await library.load(null, true)).toBe(false);
  expect(shown(library)).toHaveLength(20);
  expect(library.store.get().failed).toBe(true);
});
