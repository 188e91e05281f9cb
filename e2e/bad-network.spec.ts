import { expect, type Locator, test } from '@playwright/test';

import { homeOf, openCard, storedDay } from './day';
import { backend, loseAnswer, openApp } from './fixtures';

test.use({ actionTimeout: 15_000 });

// A day with a bad network: requests are refused, and answers are lost. The screen must always show what is stored.

test('a day with a bad network loses nothing and stores nothing twice', async ({ page }) => {
  test.setTimeout(240_000);
  const account = await backend.createAccount({
    onboarded: true,
    profile: { language: 'en', volume_unit: 'ml' },
  });
  const user = account.user.id;
  const { t, button, tab, drinkLatte, compareDay } = homeOf(page, 'en', () => user);
  const refuse = (path: string) => backend.addFault({ user, method: 'POST', path, status: 500 });
  /** Waits for the app's start, which takes long on a slow machine. */
  const started = (what: Locator) => expect(what.first()).toBeVisible({ timeout: 30_000 });

  // Values that could not be loaded are not shown as 0, and can be requested again.
  const day = /rest\/v1\/daily_input\?/;
  await page.route(day, (route) => (route.request().method() === 'GET' ? route.abort() : route.fallback()));
  await openApp(page, { as: account, localKeys: { photo_ai_consent_v1: 'true' } });
  await started(button(t.retry));
  await expect(page.getByRole('heading', { name: t.calorieDeficitLabel })).toBeVisible();
  await page.getByRole('link', { name: t.quickActionWater }).click();
  await expect(button(t.retry)).toBeVisible();
  await expect(page.getByText('0 ml', { exact: true })).toHaveCount(0);
  await page.unroute(day);
  await button(t.retry).click();
  await expect(page.getByText('0 ml', { exact: true })).toBeVisible();

  // Without a network no drink is recorded, and the chosen amount stays.
  await page.getByRole('radio', { name: '200 ml' }).click();
  await page.context().setOffline(true);
  await button('Add 200 ml').click();
  const alert = page.getByRole('dialog', { name: t.waterRecordFailAlert });
  await expect(page.getByText('Network connection failed')).toHaveCount(0);
  await alert.getByRole('button').click();
  await page.context().setOffline(false);
  await button('Add 200 ml').dblclick();
  await expect(button('200 ml recorded')).toBeVisible();
  await button('Back').click();
  await expect(button(new RegExp(`^${t.todayWaterTitle}, 200 ml /`))).toBeAttached();
  expect(await storedDay(user)).toEqual({ kcal: 0, ml: 200, foods: 0 });

  // The coffee is stored, but the server's answer is lost. The app then finds the coffee and doesn't store it again.
  await openCard(button(t.quickRecordTitle));
  await loseAnswer(page, 'rest/v1/meal_records');
  await drinkLatte();
  const morning = await storedDay(user);
  expect(morning.foods).toBe(1);

  // The server refuses each step of lunch once. In the end, lunch is stored only once.
  await refuse('functions/v1/chat');
  await button(t.fabLogMeal).click();
  await button('Describe by typing').click();
  const words = page.getByPlaceholder('Type your content here...');
  await words.fill('two eggs and a glass of milk');
  await button('Send').click();
  await button(t.retry).click();
  const record = async () => {
    await button(t.recordMeal).click();
    await button('Lunch').click();
  };
  await refuse('rest/v1/meal_records');
  await record();
  await expect(page.getByText(t.recordFailed)).toBeVisible();
  await button(t.retry).click();
  await record();
  await expect(page.getByText(t.recorded, { exact: true })).toBeVisible();
  await button(t.done).click();
  const noon = await storedDay(user);
  expect(noon.foods).toBe(2);
  expect(noon.kcal).toBeGreaterThan(morning.kcal);

  // The app is closed after the coffee has entered the day's totals, but before the coffee itself is stored.
  const stored = /rest\/v1\/meal_records/;
  const sent = page.waitForRequest((request) => request.method() === 'POST' && stored.test(request.url()));
  await page.route(stored, (route) => (route.request().method() === 'POST' ? undefined : route.fallback()));
  await tab('Coffee').click();
  await page.getByRole('radio', { name: 'Latte', exact: true }).click();
  await button('Log · Coffee · Latte').click();
  await sent;
  await page.reload();
  await page.unroute(stored);
  await started(tab(t.tabHome));
  expect(await compareDay()).toEqual(noon);
});
