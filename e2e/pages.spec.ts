/*
 * Checks what the app does when code that it loads on demand is missing, and how open sheets share
 * the browser's history with pages. The tests interfere only after the home screen is there, so
 * the start itself succeeds and just the later requests are hit. A lost network must leave a way
 * to try again, while a script that is gone for good must lead to one new start of the site. The
 * history tests repeat the same open-and-go-back step after different ways home, because each
 * leaves other entries behind.
 */
import { expect, test, type Page } from '@playwright/test';

import { openApp } from './fixtures';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const failed = (page: Page) => page.getByRole('heading', { name: "This page didn't open" });

test('a page whose code does not arrive says so, and opens once the network is back', async ({ page }) => {
  await openApp(page);
  await expect(page.getByText('Hello,')).toBeVisible();
  // Waits until the start has loaded its files. Going offline earlier could break the home screen
  // instead of the page under test.
  await page.waitForLoadState('networkidle');
  await page.context().setOffline(true);
  await tab(page, 'Learn').click();
  await expect(failed(page)).toBeVisible();
  // The other tabs still work, and a failed page above the tabs has a way back.
  await tab(page, 'Home').click();
  await page.getByRole('link', { name: 'Water' }).first().click();
  await expect(failed(page)).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Hello,')).toBeVisible();

  await tab(page, 'Learn').click();
  const retry = page.getByRole('button', { name: 'Retry' });
  // The heading is already visible before the press, so it alone would prove nothing. The refused
  // request shows that "Retry" really asked the network again.
  const refused = page.waitForEvent('requestfailed', (request) => request.url().includes('.js'));
  await retry.click();
  await refused;
  await expect(failed(page)).toBeVisible();
  await page.context().setOffline(false);
  await retry.click();
  await expect(page.getByRole('heading', { name: 'Learning Center' })).toBeVisible();
});

test('a sheet whose code does not arrive says so at each press, and does not open later', async ({
  page,
}) => {
  await openApp(page);
  await expect(page.getByText('Hello,')).toBeVisible();
  await page.waitForLoadState('networkidle');
  const bell = page.getByRole('button', { name: /^Notifications/ }).filter({ visible: true });
  const notice = page.getByText('Network connection failed');
  await page.context().setOffline(true);
  // The second press shows that the first failure neither blocks the button nor silences the
  // notice.
  for (let press = 0; press < 2; press++) {
    await bell.click();
    await expect(notice).toBeVisible();
    // The same notice is not repeated before this time has passed.
    await page.waitForTimeout(3000);
  }
  await page.context().setOffline(false);
  // Time for a late load to open the sheet by itself. The earlier presses must be forgotten, and
  // only the new press below opens it.
  await page.waitForTimeout(2500);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await bell.click();
  await expect(page.getByRole('dialog', { name: 'Notifications' })).toBeVisible();
});

/**
 * Simulates a new version of the site, which answers requests for a script that is gone with its HTML page. Returns a
 * function that counts the starts of the app since then.
 */
async function renewSite(page: Page, gone: RegExp): Promise<() => number> {
  let starts = 0;
  await page.route('**/*', async (route) => {
    const request = route.request();
    // Counted before anything else, so the request that restarts the app already falls through to
    // the real site, where the scripts exist.
    if (request.isNavigationRequest()) starts++;
    if (starts > 0) return route.fallback();
    // The answer is a success with the wrong content, unlike the failed requests of an offline
    // browser.
    if (gone.test(request.url())) return route.fulfill({ contentType: 'text/html', body: '<!DOCTYPE html>' });
    // Any request that gets past this line reads the page's own address without navigating. It
    // receives the real HTML with another script name: `index-a1B2.js` becomes `index-next.js`.
    if (request.url() !== page.url()) return route.fallback();
    const html = await (await route.fetch()).text();
    return route.fulfill({ contentType: 'text/html', body: html.replace(/index-\w+/, 'index-next') });
  });
  // A function, because the count changes after this returns. A plain number would stay 0.
  return () => starts;
}

test('after a new version of the site a page that is gone starts it', async ({ page }) => {
  await openApp(page);
  await expect(page.getByText('Hello,')).toBeVisible();
  const starts = await renewSite(page, /\/TrackScreen-/);
  await tab(page, 'Track').click();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('tab', { name: 'Nutrition' }).first()).toBeVisible();
  // Exactly one start: the app neither stays on the failed page nor reloads again and again.
  expect(starts()).toBe(1);
});

test('after a new version of the site a sheet that is gone starts it', async ({ page }) => {
  await openApp(page);
  await expect(page.getByText('Hello,')).toBeVisible();
  const starts = await renewSite(page, /\/NotificationCenter-/);
  const bell = page.getByRole('button', { name: /^Notifications/ }).filter({ visible: true });
  await bell.click();
  // Here the press on the bell itself starts the new version, without "Retry". The sheet does not
  // reopen after it, so the bell is pressed again.
  await expect.poll(starts).toBe(1);
  await bell.click();
  await expect(page.getByRole('dialog', { name: 'Notifications' })).toBeVisible();
});

test("the browser's back button closes what is open, and only then leaves the page", async ({ page }) => {
  await openApp(page);
  const sheet = page.getByRole('dialog', { name: 'Notifications' });
  const home = page.getByText('Hello,');
  const closeByBack = async () => {
    await page.getByRole('button', { name: /^Notifications/ }).click();
    await expect(sheet).toBeVisible();
    await page.goBack();
    await expect(sheet).toBeHidden();
    await expect(home).toBeVisible();
    // Going back has used up the entry of the sheet and not that of the page, so the address is
    // still home.
    await expect(page).toHaveURL(/\/$/);
  };
  await closeByBack();
  await tab(page, 'Track').click();
  await expect(page).toHaveURL(/track/);
  await page.goBack();
  await expect(home).toBeVisible();
  await closeByBack();
  // A page that was opened from home leads back to home.
  await page.getByRole('link', { name: 'Water' }).first().click();
  await expect(page).toHaveURL(/water/);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/\/$/);
  await closeByBack();
  // With nothing open, the same button now leaves the app for the page that came before it in the
  // history.
  await page.goBack();
  await expect(page).toHaveURL(/metadata/);
});

test('who leaves the site and comes back forward finds the back button as it was', async ({
  playwright,
  launchOptions,
  baseURL,
}) => {
  // Playwright switches off the cache in which browsers keep a page that was left. This switches it on again.
  const ignoreDefaultArgs = ['--disable-back-forward-cache'];
  const browser = await playwright.chromium.launch({ ...launchOptions, ignoreDefaultArgs });
  // A browser launched by hand does not get the options of the usual `page`, so address and
  // language are passed here.
  const page = await browser.newPage({ baseURL, locale: 'en-US' });
  const sheet = page.getByRole('dialog', { name: 'Notifications' });
  // A page restored from the cache does not load anew, so waiting for a load could fail although
  // the move worked. Errors are dropped because the checks after each move tell where the browser
  // is.
  const back = () => page.goBack({ waitUntil: 'commit', timeout: 1000 }).catch(() => {});
  const closeByBack = async () => {
    await page.getByRole('button', { name: /^Notifications/ }).click();
    await expect(sheet).toBeVisible();
    await back();
    await expect(sheet).toBeHidden();
  };
  await openApp(page);
  await closeByBack();
  await back();
  await expect(page).toHaveURL(/metadata/);
  await page.goForward({ waitUntil: 'commit', timeout: 1000 }).catch(() => {});
  // The restored page continues with its old state, and its first sheet must again close by going
  // back.
  await closeByBack();
  await expect(page.getByText('Hello,')).toBeVisible();
  await tab(page, 'Track').click();
  await expect(page).toHaveURL(/track/);
  await back();
  await expect(page.getByText('Hello,')).toBeVisible();
  // No fixture owns this browser, so the test closes it.
  await browser.close();
});
