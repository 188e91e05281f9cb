/*
 * Signs one account in at several places and checks that the place left behind is signed out and
 * says why, while the day's records and reminders stay correct. Separate browser contexts act as
 * separate devices that meet only on the server, whereas tabs of one context share their storage
 * and their session. `newPhone` bundles such a device with the helpers for home, and
 * `recoverPassword` takes the other way in, by a code from the mail. The steps depend on their
 * order, since each sign-in ends the one before it.
 */
import { randomUUID } from 'node:crypto';

import { expect, type Page, test, type Browser } from '@playwright/test';

import { SIGNED_IN_ELSEWHERE } from '@/lib/auth/errors';

import { homeOf, openCard } from './day';
import { backend, createMailAccount, openApp, PASSWORD, signIn, toured, type Account } from './fixtures';

test.use({ actionTimeout: 20_000, permissions: ['notifications'] });

/** A phone on which nobody is signed in yet. */
async function newPhone(browser: Browser, account: Account) {
  // Its own context gives the phone its own storage and lets it go offline alone.
  const context = await browser.newContext();
  const page = await context.newPage();
  await openApp(page, { as: null, path: '/login', localKeys: toured(account) });
  const home = homeOf(page, 'en', () => account.user.id);
  return {
    ...home,
    context,
    // `newPhone` stops at the login page. This has to be called before anything is logged, as it
    // also opens the card that the drinks are logged from.
    async enter() {
      await signIn(page, account);
      await openCard(home.button(home.t.quickRecordTitle));
    },
    // The phone has to notice by itself that another one took over, hence the long timeout. The
    // address is checked too, as the notice alone would not prove that the phone has left home.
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
  // The tablet starts logging only after the phone is out, so the two never write at the same
  // time.
  await phone.isOut();
  await tablet.drinkWater(1);
  const noon = await tablet.compareDay();
  // The latte was logged on the phone, so finding it here shows that the day has moved to the
  // tablet.
  expect(noon.foods).toBe(1);

  // While the tablet is offline, it can't learn that the phone has signed in again.
  await tablet.context.setOffline(true);
  await phone.enter();
  await phone.drinkWater(1);
  // Back online, the tablet must learn that it is out, and it must not bring its older state of
  // the day along.
  await tablet.context.setOffline(false);
  await tablet.isOut();
  // One more glass adds 250 ml. Everything else has to equal the tablet's figures, so nothing was
  // lost or counted twice.
  expect(await phone.compareDay()).toEqual({ ...noon, ml: noon.ml + 250 });
  await Promise.all([phone, tablet].map(({ context }) => context.close()));
});

/** Chooses a new password on a page where nobody is signed in. */
async function recoverPassword(page: Page, { user: { email = '' } }: Account) {
  await page.getByRole('button', { name: 'Forgot Password?' }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill(email);
  await page.getByRole('button', { name: 'Send Code' }).click();
  const boxes = page.getByRole('textbox', { name: /Six-digit code/ });
  // The outbox is read just once below, so the test first waits until the app asks for the code.
  await expect(boxes).toBeVisible();
  await boxes.fill((await backend.outbox(email))[0]?.code ?? '');
  await page.keyboard.press('Enter');
  // The password stays the same constant, so the account can sign in again later without any
  // change to it.
  await page.getByRole('textbox', { name: /^New password/ }).fill(PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
}

test('hours after a password was recovered elsewhere, a phone says why it is out, and reminds until its user signs out', async ({
  page,
  context,
  browser,
}) => {
  test.slow();
  const account = await createMailAccount();
  const meals = { lunch: { enabled: true, time: '12:30' } };
  await backend.sql('update profiles set reminder_settings = $2 where id = $1', [account.user.id, { meals }]);
  const localKeys = { ...toured(account), onboarding_seen: '1' };
  await openApp(page, { as: null, path: '/login', localKeys });
  const scheduled = (tab: Page) =>
    tab.evaluate(() => JSON.parse(localStorage.getItem('scheduled_notifications') ?? '[]').length as number);
  await signIn(page, account);
  await expect.poll(() => scheduled(page)).toBe(1);
  // The phone's page is closed while its context lives on. The app can't notice the recovery when
  // it happens, but its storage with the lunch reminder remains.
  await page.close();

  const computer = await browser.newPage();
  await openApp(computer, { as: null, path: '/login', localKeys });
  await recoverPassword(computer, account);
  await computer.close();

  // Moves the context's clock two hours ahead, 2 × 3,600,000 ms, before the new tabs load
  // anything.
  await context.clock.install({ time: Date.now() + 2 * 3_600_000 });
  const [tab, other] = [await context.newPage(), await context.newPage()];
  await tab.goto('/');
  await expect(tab.getByRole('alert')).toHaveText(SIGNED_IN_ELSEWHERE.en);
  // Leaves time for a clean-up that would wrongly remove the reminder, which must still be planned
  // for a user who did not sign out.
  await tab.waitForTimeout(1000);
  expect(await scheduled(tab)).toBe(1);

  // Signing out by hand is different: it ends the reminders, and neither tab shows a notice.
  await signIn(tab, account);
  // The second tab shares the storage of the first and so is signed in without a form.
  await other.goto('/');
  await expect(other.getByRole('tab', { name: 'Home' })).toBeVisible();
  await tab.getByRole('tab', { name: 'Profile' }).click();
  await tab.getByRole('button', { name: 'Log Out' }).click();
  await expect.poll(() => scheduled(tab)).toBe(0);
  // Logging out in one tab has to end the session in the other as well, and without the notice,
  // since nobody signed in elsewhere.
  for (const left of [tab, other]) {
    await expect(left).toHaveURL(/\/login$/);
    await expect(left.getByRole('alert')).toHaveCount(0);
  }
});

test('the first page of the set-up tells why somebody is signed out', async ({ page, browser }) => {
  // The account is created without `onboarded`, so the app leads to the set-up instead of home.
  // The random address keeps repeated runs from colliding.
  const account = await backend.createAccount({ email: `${randomUUID()}@example.com`, password: PASSWORD });
  await openApp(page, { as: account });
  await expect(page).toHaveURL(/\/onboarding$/);
  const other = await browser.newPage();
  await openApp(other, { as: null, path: '/login' });
  await signIn(other, account);
  const notice = page.getByRole('alert').filter({ hasText: SIGNED_IN_ELSEWHERE.en });
  await expect(notice).toBeVisible({ timeout: 30_000 });
  // Once the user goes on with the set-up, the notice has done its work and must disappear.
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
  // Waits until the second tab has loaded the empty day. Otherwise it might load only after the
  // latte was logged, and the test would prove nothing about refreshing.
  await expect(second.button(`${second.t.todayIntake}, 0 kcal`)).toBeVisible({ timeout: 30_000 });

  await page.bringToFront();
  await openCard(first.button(first.t.quickRecordTitle));
  await first.drinkLatte();
  await other.bringToFront();
  // The test browser treats all tabs as visible and so doesn't send this event itself.
  await other.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  // One food in the second tab, which logged nothing itself, must come from the first.
  expect((await second.compareDay()).foods).toBe(1);
});
