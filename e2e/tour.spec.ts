import { expect, test, type Page } from '@playwright/test';

import { backend, openApp, type Account } from './fixtures';

const callout = (page: Page, step: string) => page.getByRole('dialog', { name: step });
const next = (page: Page) => page.getByRole('button', { name: 'Next' });
const seen = (page: Page, userId: string) =>
  page.evaluate((key) => localStorage.getItem(key), `home_tour_seen_v3::${userId}`);

/** Presses "Next" until the tour is at this step. */
const walkTo = (page: Page, step: string) =>
  expect(async () => {
    if (await callout(page, step).isHidden()) await next(page).click();
    await expect(callout(page, step)).toBeVisible({ timeout: 1500 });
  }).toPass();

/** Opens home for a user who has seen the welcome, but not the tour. */
async function openNew(page: Page, prepare?: (account: Account) => Promise<void>) {
  const account = await backend.createAccount({
    onboarded: true,
    profile: { language: 'en', health_goal: 'maintain', welcome_shown_at: new Date().toISOString() },
  });
  await prepare?.(account);
  await openApp(page, { as: account, localKeys: { [`home_tour_seen_v3::${account.user.id}`]: '' } });
  return account.user.id;
}

test('a new user is led through home once, and cannot touch it meanwhile', async ({ page }) => {
  const userId = await openNew(page);
  // Each tab has a log button of its own; the tour must point at the one on home.
  await page.getByRole('tab', { name: 'Learn' }).click();
  await page.getByRole('tab', { name: 'Home' }).click();

  await expect(callout(page, 'Your Goal')).toContainText('1 / 11');
  await expect(page.getByRole('tab')).toHaveCount(0);
  await page.waitForTimeout(500);
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByText('1 / 11')).toHaveCount(0);
  await walkTo(page, 'Quick Actions');

  // A touch on the highlighted view does not reach it, but leads to the next step.
  await page.waitForTimeout(500);
  await page.getByText('Supplements', { exact: true }).click({ force: true });
  await expect(callout(page, "Today's Hydration Log")).toBeVisible();
  await expect(page).toHaveURL(/\/$/);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(callout(page, 'Quick Actions')).toBeVisible();
  // The phone's back button, here the Escape key, also leads to the next step.
  await page.waitForTimeout(500);
  await page.keyboard.press('Escape');
  await expect(callout(page, "Today's Hydration Log")).toBeVisible();

  const logMeal = page.getByText('Log Meal', { exact: true }).last();
  await walkTo(page, 'Log a Meal');
  await expect(logMeal).toBeInViewport();
  await next(page).click();
  expect(await seen(page, userId)).toBe('');
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  expect(await seen(page, userId)).toMatch(/^done@/);
});

test('the tour makes way for the terms, and stays unseen when the app leaves the foreground', async ({
  page,
}) => {
  const userId = await openNew(page, async ({ user }) => {
    await backend.sql('delete from user_agreements where user_id = $1', [user.id]);
    // The check of the terms is delayed, so that their dialog opens only after the tour has begun.
    await backend.addFault({ path: 'rest/v1/user_agreements', user: user.id, times: 1, delayMs: 8000 });
  });
  await expect(callout(page, 'Your Goal')).toBeVisible();
  const terms = page.getByRole('dialog').filter({ hasText: 'Terms & Privacy Policy' });
  await expect(terms).toBeVisible();
  await expect(page.getByText('1 / 11')).toHaveCount(0);
  for (const box of await terms.getByRole('checkbox').all()) await box.click();
  await terms.getByRole('button', { name: 'Agree & Continue' }).click();
  await expect(callout(page, 'Your Goal')).toBeVisible();

  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  expect(await seen(page, userId)).toBe('');
});
