/*
 * Opens the app in a browser against the backend and checks what a sign-in leaves behind. One test
 * compares the marker in localStorage with the profile's row while three tabs are open; the other
 * shifts the page's clock and counts requests. Both start signed out on the login page, with a new
 * mail account.
 */
import { expect, test, type Page } from '@playwright/test';

import { backend, createMailAccount, openApp, signIn, toured, type Account } from './fixtures';

const openSignIn = (page: Page, account: Account) =>
  openApp(page, { as: null, path: '/login', localKeys: toured(account) });

const inTheApp = (page: Page) =>
  expect(page.getByRole('tab', { name: 'Home' })).toBeVisible({ timeout: 30_000 });

test('a sign-in in one tab gives all tabs the marker that the profile has', async ({ page, context }) => {
  test.setTimeout(120_000);
  const account = await createMailAccount();
  await openSignIn(page, account);
  const others = await Promise.all([context.newPage(), context.newPage()]);
  for (const other of others) await other.goto('/login');
  // The browser gives most processor time to the tab in front.
  await page.bringToFront();
  await signIn(page, account);
  for (const tab of [page, ...others]) {
    await tab.bringToFront();
    await inTheApp(tab);
  }

  // A function, so that the poll reads localStorage anew; the marker may be stored a little after
  // the tabs are visible.
  const stored = () => page.evaluate(() => localStorage.getItem('device_session_id'));
  await expect.poll(stored).not.toBeNull();
  const [{ marker }] = await backend.sql<{ marker: string }>(
    'select current_session_id as marker from profiles where id = $1',
    [account.user.id],
  );
  expect(await stored()).toBe(marker);
});

for (const hours of [2, -2]) {
  test(`a phone whose clock differs by ${hours} h asks once for a token and once for the profile`, async ({
    page,
  }) => {
    const account = await createMailAccount();
    // Set before the app loads, so that its first look at the time is already wrong: 2 × 3,600,000
    // ms is two hours ahead, -2 is two hours behind.
    await page.clock.install({ time: Date.now() + hours * 3_600_000 });
    await openSignIn(page, account);
    const calls = { tokens: 0, profiles: 0 };
    page.on('request', (request) => {
      if (request.url().includes('/auth/v1/token')) calls.tokens++;
      if (request.method() === 'GET' && request.url().includes('/rest/v1/profiles?select=*'))
        calls.profiles++;
    });
    await signIn(page, account);
    await inTheApp(page);
    // Leaves time for a needless second request, which the counts would otherwise miss.
    await page.waitForTimeout(2_000);
    expect(calls).toEqual({ tokens: 1, profiles: 1 });
  });
}
