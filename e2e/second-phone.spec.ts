import { randomUUID } from 'node:crypto';

import { expect, test, type Browser } from '@playwright/test';

import { SIGNED_IN_ELSEWHERE } from '@/lib/auth/errors';

import { homeOf, openCard } from './day';
import { backend, createMailAccount, openApp, PASSWORD, signIn, toured, type Account } from './fixtures';

test.use({ actionTimeout: 20_000 });

/** A phone on which nobody is signed in yet. */
async function newPhone(browser: Browser, account: Account) {
  const context = await browser.newContext();
  const page = await context.newPage();
  await openApp(page, { as: null, path: '/login', localKeys: toured(account) });
  const home = homeOf(page, 'en', () => account.user.id);
  return {
    ...home,
    context,
    async enter() {
      await signIn(page, account);
      await openCard(home.button(home.t.quickRecordTitle));
    },
    async isOut() {
      const notice = page.getByRole('alert').filter({ hasText: SIGNED_IN_ELSEWHERE.en });
      await expect(notice).toBeVisible({ timeout: 30_000 });
      await expect(page).toHaveURL(/\/login$/);
    },
  };
}

test('a day goes back and forth between two phones, and the one that is left says so', async ({
  browser,
}) => {
  test.setTimeout(240_000);
  const account = await createMailAccount();
  const [phone, tablet] = [await newPhone(browser, account), await newPhone(browser, account)];
  await phone.enter();
  await phone.drinkLatte();

  await tablet.enter();
  await phone.isOut();
  await tablet.drinkWater(1);
  const noon = await tablet.compareDay();
  expect(noon.foods).toBe(1);

  // While it is offline, nobody can tell the tablet that the phone is back.
  await tablet.context.setOffline(true);
  await phone.enter();
  await phone.drinkWater(1);
  await tablet.context.setOffline(false);
  await tablet.isOut();
  expect(await phone.compareDay()).toEqual({ ...noon, ml: noon.ml + 250 });
  await Promise.all([phone, tablet].map(({ context }) => context.close()));
});

test('the first page of the set-up tells why somebody is signed out', async ({ page, browser }) => {
  const account = await backend.createAccount({ email: `${randomUUID()}@example.com`, password: PASSWORD });
  await openApp(page, { as: account });
  await expect(page).toHaveURL(/\/onboarding$/);
  const other = await browser.newPage();
  await openApp(other, { as: null, path: '/login' });
  await signIn(other, account);
  const notice = page.getByRole('alert').filter({ hasText: SIGNED_IN_ELSEWHERE.en });
  await expect(notice).toBeVisible({ timeout: 30_000 });
  await page.getByRole('button', { name: 'Start Your Initialization' }).click();
  await expect(notice).toHaveCount(0);
  await other.close();
});

test('a second tab shows what the first one has logged', async ({ page, context }) => {
  test.setTimeout(120_000);
  const account = await openApp(page, { language: 'zh' });
  const other = await context.newPage();
  await other.goto('/');
  const [first, second] = [page, other].map((tab) => homeOf(tab, 'zh', () => account.user.id));
  await expect(second.button(`${second.t.todayIntake}, 0 kcal`)).toBeVisible({ timeout: 30_000 });

  await page.bringToFront();
  await openCard(first.button(first.t.quickRecordTitle));
  await first.drinkLatte();
  await other.bringToFront();
  // The browser of these tests takes all tabs for visible.
  await other.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  expect((await second.compareDay()).foods).toBe(1);
});
