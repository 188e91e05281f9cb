/*
 * Checks the seeded articles in a fresh database: how many are listed, whether their text keeps to
 * the few forms tested here, and whether the seed can be repeated. The last test changes the
 * shared database, so it has to stay last.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';

import type { OwnedDb } from '../backend/database/db';
import { openPrepared } from '../backend/database/prepare';

interface Row {
  id: number;
  category: string | null;
  title_en: string | null;
  content: string | null;
  content_en: string | null;
  listed: boolean;
  views_count: number;
}

let db: OwnedDb;
const articles = () =>
  db.admin((sql) =>
    sql<Row>(`select a.id, c.slug as category, a.title_en, a.content, a.content_en, a.views_count,
      a.is_published and not a.is_hidden as listed
      from public.university_articles a left join public.university_categories c on c.id = a.category_id
      order by a.id`),
  );

beforeAll(async () => {
  db = await openPrepared(null);
}, 60_000);
afterAll(() => db.close());

it('fills more than one page of the list, each article under a category', async () => {
  const rows = await articles();
  expect(rows.filter((row) => row.listed).length).toBeGreaterThan(20);
  expect(rows.filter((row) => !row.category)).toEqual([]);
});

it('writes only what the article page can draw', async () => {
  // Blocks are separated by blank lines and must be of one kind throughout; a heading stands
  // alone.
  const kind = (line: string) =>
    /^#{2,4} /.test(line) ? 'heading' : /^(- |\d+\. )/.test(line) ? 'item' : 'text';
  const odd = (await articles())
    .flatMap((row) => [row.content, row.content_en])
    .flatMap((body) => body?.split('\n\n') ?? [])
    .filter((block) => {
      const lines = block.split('\n');
      const kinds = new Set(lines.map(kind));
      // An even number of pieces means an odd number of markers: `a **b` splits into two.
      const unclosedBold = block.split('**').length % 2 === 0;
      return (
        kinds.size > 1 || (kinds.has('heading') && lines.length > 1) || unclosedBold || /[`[\]_]/.test(block)
      );
    });
  expect(odd).toEqual([]);
});

it('can run again without resetting what readers counted', async () => {
  await db.admin((sql) => sql('update public.university_articles set views_count = 7 where id = 3'));
  await db.run(await readFile(join(__dirname, 'seed-articles.sql'), 'utf8'));
  const rows = await articles();
  expect(rows.find((row) => Number(row.id) === 3)?.views_count).toBe(7);
  const [added] = await db.admin((sql) =>
    sql<{ id: number }>("insert into public.university_articles (title) values ('新文章') returning id"),
  );
  // The seed writes its own ids, so the sequence must continue after them. This also needs ids
  // from 1 without gaps.
  expect(Number(added?.id)).toBe(rows.length + 1);
});
