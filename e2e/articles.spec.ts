/*
 * Follows readers through the articles: paging, topics, search, a video and a comment. What the
 * screen shows is compared with counts and rows read straight from the database, so the tests
 * don't depend on a fixed number of articles beyond the first page of ten. Faults and lost answers
 * are set up just before the step they are meant for.
 */
import { expect, test, type Page } from '@playwright/test';

import { backend, loseAnswer, openApp, ownNumber, scrollTo } from './fixtures';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

test('all articles are reached, found by a word and by a topic, and read in the own language', async ({
  page,
}) => {
  await openApp(page, { as: { tenant: true }, path: '/university' });
  // Cards are recognised by the reading time at the end of their accessible name. The count from
  // the database below therefore leaves out articles without a `read_time`.
  const cards = page.getByRole('button', { name: /min (read|watch)$/ });
  await expect(cards).toHaveCount(10);
  const more = button(page, 'Load more');
  for (let shown = 10; await more.isVisible();) {
    await more.click();
    await expect.poll(() => cards.count()).toBeGreaterThan(shown);
    shown = await cards.count();
    // `isVisible` answers at once instead of waiting, so the page gets a moment to settle before
    // the loop asks for the button again.
    await page.waitForTimeout(300);
  }
  await expect(page.getByText('— All articles loaded —')).toBeVisible();
  const names = await cards.evaluateAll((all) => all.map((card) => card.getAttribute('aria-label')));
  // An article that two pages both deliver would appear twice here. The comparison with the
  // database then finds those that were skipped.
  expect(new Set(names).size).toBe(names.length);
  const [{ visible }] = await backend.sql<{ visible: number }>(
    'select count(*)::int as visible from university_articles where is_published and not is_hidden and read_time is not null',
  );
  expect(names).toHaveLength(visible);

  // Topics and the search cover all articles, even those that are not loaded yet.
  await page.reload();
  await expect(cards).toHaveCount(10);
  await page.getByRole('radio', { name: 'Stories' }).click();
  const [{ stories }] = await backend.sql<{ stories: number }>(
    `select count(*)::int as stories from university_articles a join university_categories c on c.id = category_id
     where c.slug = 'stories' and is_published and not is_hidden`,
  );
  await expect(cards).toHaveCount(stories);
  await page.reload();
  await button(page, 'Search').click();
  const search = page.getByRole('searchbox');
  await search.fill('rice cakes');
  await expect(cards).toHaveCount(1);
  await search.fill('no such words');
  await expect(page.getByText('No articles found')).toBeVisible();
  await button(page, 'Close search').click();

  await page.getByRole('radio', { name: 'Fasting' }).click();
  await expect(cards.first()).toHaveAccessibleName(/Fasting/);
  await expect.poll(() => cards.count()).toBeLessThan(visible);
  await page.getByRole('radio', { name: 'All' }).click();
  await button(page, 'Search').click();
  // Capitals check that the search ignores case, as does the pattern for the heading of the opened
  // article.
  await page.getByRole('searchbox').fill('METABOLIC HEALTH');
  await cards.first().click();
  await expect(page.getByRole('heading', { level: 1 }).last()).toContainText(/metabolic health/i);
  await expect(page.getByRole('heading', { level: 2 }).first()).toBeVisible();

  await page.goto('/article/none');
  await expect(page.getByText('Article not found')).toBeVisible();
});

test('a video asks its host for nothing until somebody wants to see it', async ({ page }) => {
  const asked: string[] = [];
  // The route is in place before the page opens, so that even the earliest request would be noted.
  // It also answers with a small page of its own, so the test needs no connection to the host.
  await page.route(/youtube\.com/, (route) => {
    asked.push(route.request().url());
    return route.fulfill({ contentType: 'text/html', body: '<p>The player</p>' });
  });
  await openApp(page, { path: '/article/7' });
  const load = button(page, 'Tap to load the video from YouTube');
  await expect(load).toBeVisible();
  // The list of requests is empty at first in any case. It only means something once the page has
  // finished loading.
  await page.waitForLoadState('networkidle');
  expect(asked).toEqual([]);
  await load.click();
  await expect(page.frameLocator('iframe').getByText('The player')).toBeVisible();
  await expect(load).toBeHidden();
});

test('a comment waits for its approval, and is not lost when it is refused', async ({ page }) => {
  const words = `Helped me a lot, ${ownNumber()} times.`;
  const { user } = await openApp(page, { path: '/article/2' });
  const field = page.getByPlaceholder('Share your thoughts...');
  await scrollTo(field);
  await page.getByRole('radio', { name: '4 stars' }).click();
  // The spaces at both ends must survive a refused attempt in the field, but are gone from the
  // stored comment.
  await field.fill(`  ${words}  `);
  await backend.addFault({ user: user.id, method: 'POST', path: 'university_comments', status: 500 });
  await button(page, 'Submit').click();
  // The button is enabled again once the attempt is over. Only then does the content of the field
  // show whether the refusal has cost the user any words.
  await expect(button(page, 'Submit')).toBeEnabled();
  await expect(field).toHaveValue(`  ${words}  `);
  // The second attempt stores the comment, but its answer is lost. The third attempt must not store another one.
  await loseAnswer(page, 'rest/v1/university_comments');
  await button(page, 'Submit').click();
  await expect(button(page, 'Submit')).toBeEnabled();
  await button(page, 'Submit').click();
  await expect(page.getByText('Submitted for review')).toBeVisible();
  await expect(field).toHaveValue('');

  const comments = () =>
    backend.sql(
      'select content, rating, language, moderation_status from university_comments where user_id = $1',
      [user.id],
    );
  // The query has no limit, so a second row from the repeated attempt would make this fail.
  expect(await comments()).toEqual([
    { content: words, rating: 4, language: 'en', moderation_status: 'pending' },
  ]);
  await page.reload();
  await expect(page.getByText('Pending review')).toBeVisible();

  // Other users see the comment only after its approval.
  const reader = await page.context().newPage();
  await openApp(reader, { path: '/article/2' });
  // A count of 0 also holds for a page that is still empty, so the check has to wait until the
  // comments could have arrived.
  await reader.waitForLoadState('networkidle');
  await expect(reader.getByText(words)).toHaveCount(0);
  await backend.sql(`update university_comments set moderation_status = 'approved' where user_id = $1`, [
    user.id,
  ]);
  await reader.reload();
  await expect(reader.getByText(words)).toBeVisible();
  // Four filled stars and an empty one stand for the rating of 4 chosen above.
  await expect(reader.getByText('★★★★☆').first()).toBeVisible();
});
