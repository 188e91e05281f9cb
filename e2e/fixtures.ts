import { randomInt } from 'node:crypto';

import { expect, type Locator, type Page } from '@playwright/test';

import type { AppLocale } from '@/constants/i18n';

import { backend, PASSWORD, signedInKeys, type Account, type AccountWish } from './accounts';

export * from './accounts';

interface Opening {
  path?: string;
  /** Who is signed in: an account, the wishes for a new one, or null for nobody. */
  as?: Account | AccountWish | null;
  language?: AppLocale;
  theme?: 'light' | 'dark';
  /** More local keys, as an earlier run of the app would have stored them. */
  localKeys?: Record<string, string>;
}

/** Signs in by mail, on the sign-in page. */
export async function signIn(page: Page, { user }: Account): Promise<void> {
  await page.getByRole('textbox', { name: 'Email', exact: true }).fill(user.email ?? '');
  await page.getByRole('textbox', { name: 'Password', exact: true }).fill(PASSWORD);
  await page.keyboard.press('Enter');
}

/** Opens the app for a signed-in user, by default a new one who has finished the set-up. */
export async function openApp(page: Page, opening: Opening & { as: null }): Promise<null>;
export async function openApp(page: Page, opening?: Opening): Promise<Account>;
export async function openApp(
  page: Page,
  { path = '/', as = {}, language = 'en', theme = 'light', localKeys }: Opening = {},
): Promise<Account | null> {
  const account =
    as === null || 'session' in as
      ? as
      : await backend.createAccount({ onboarded: true, ...as, profile: { language, ...as.profile } });
  const keys = {
    app_language: language,
    theme_mode: theme,
    ...(account && signedInKeys(account)),
    ...localKeys,
  };
  // The splash screen covers the page for three seconds. The app can be used after one.
  await page.addInitScript(() => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(`
      @keyframes uncover { to { visibility: hidden } }
      [data-testid="splash"] { animation: uncover 0s 1s forwards }
    `);
    document.adoptedStyleSheets = [sheet];
  });
  // The keys must be stored before the app starts, so this first opens another file of the site. The icon would
  // not do: it cannot be opened in a page with `route` handlers.
  await page.goto('/metadata.json');
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, value);
  }, Object.entries(keys));
  await page.goto(path);
  return account;
}

/**
 * Loses the answer to the next POST to this address, after the server has carried it out. A fault of the backend would
 * not do here, since the browser would then repeat the request.
 */
export async function loseAnswer(page: Page, address: string): Promise<void> {
  let lost = false;
  await page.route(`**/${address}*`, async (route) => {
    if (lost || route.request().method() !== 'POST') return route.fallback();
    lost = true;
    await route.fetch();
    await route.abort('connectionreset');
  });
}

/** Waits a moment first: a dialog listens for keys only after it has appeared. */
export async function pressEscape(page: Page): Promise<void> {
  await page.evaluate(() => new Promise((done) => requestIdleCallback(done, { timeout: 5000 })));
  await page.keyboard.press('Escape');
}

/** Scrolls to the place, and again while something above it is still opening. */
export async function scrollTo(place: Locator): Promise<void> {
  await expect(async () => {
    await place.scrollIntoViewIfNeeded();
    await expect(place).toBeInViewport({ timeout: 500 });
  }).toPass({ timeout: 15_000 });
}

/** A random valid American phone number. There are eight million, so that two journeys hardly ever get the same. */
export const ownNumber = (): string => `202${randomInt(2_000_000, 10_000_000)}`;

/** The place of a view after the page has stopped moving. */
export async function placeAtRest(view: Locator) {
  let last = '';
  await expect
    .poll(
      async () => {
        const before = last;
        last = JSON.stringify(await view.boundingBox());
        return last === before;
      },
      { intervals: [200] },
    )
    .toBe(true);
  const box: { x: number; y: number; width: number; height: number } | null = JSON.parse(last);
  return box ?? { x: 0, y: 0, width: 0, height: 0 };
}
