/*
 * Checks that a wheel closed in mid-turn stores the row it was heading for. Each case opens one
 * wheel from a stored profile, turns it four rows, presses the closing button 30 ms later, and
 * polls the database for the result.
 */
import { expect, test, type Page } from '@playwright/test';

import { backend, openApp, scrollTo } from './fixtures';

// People press "Done" while a wheel is still turning.

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Turns a wheel by some rows and presses a button at once. To lose no time, the button's place is looked up before. */
async function turnAndPress(page: Page, wheel: string | RegExp, rows: number, done: string) {
  const turned = page.getByRole('spinbutton', { name: wheel });
  await turned.hover();
  // This waits until the sheet has slid in.
  await page.waitForTimeout(500);
  const place = await page.getByRole('button', { name: done, exact: true }).boundingBox();
  if (!place) throw new Error(`no ${done}`);
  await turned.hover();
  // A row counts as 44 pixels, so four rows are a scroll of 176.
  await page.mouse.wheel(0, rows * 44);
  await page.waitForTimeout(30);
  // A plain click at known coordinates comes at once; a locator's click first waits for the button
  // to be ready, which could let the wheel come to rest.
  await page.mouse.click(place.x + place.width / 2, place.y + place.height / 2);
}

/**
 * Here stored is an SQL expression that goes into the query as it stands. Each expected value lies
 * four rows on: 08:00 becomes 08:04, 72.4 becomes 72.8 in steps of 0.1, and 1990 becomes 1994.
 */
const CASES = [
  {
    name: 'the minutes of a reminder',
    path: '/reminder-settings',
    async open(page: Page) {
      await button(page, /^Time Window, 08:00 → 22:00/).click();
      await button(page, /^Water Start Time/).click();
    },
    wheel: 'Minute',
    done: 'Done',
    stored: `reminder_settings #>> '{water,startTime}'`,
    expected: '08:04',
  },
  {
    name: 'the weight of the profile',
    path: '/profile',
    async open(page: Page) {
      await scrollTo(button(page, /^Weight, hidden/));
      await button(page, /^Weight, hidden/).click();
    },
    wheel: /weight/i,
    done: 'OK',
    stored: 'weight::text',
    expected: '72.8',
  },
  {
    name: 'the year of a birthday',
    path: '/profile',
    async open(page: Page) {
      await scrollTo(button(page, /^Birthday, /));
      await button(page, /^Birthday, /).click();
    },
    wheel: 'Year',
    done: 'OK',
    stored: 'birthday::text',
    expected: '1994-04-01',
  },
];

for (const { name, path, open, wheel, done, stored, expected } of CASES) {
  test(`${name}: a wheel that is closed while it turns gives the row it was turned to`, async ({ page }) => {
    const reminders = { water: { enabled: true } };
    const profile = { weight: 72.4, birthday: '1990-04-01', reminder_settings: reminders };
    const { user } = await openApp(page, { path, as: { profile } });
    await open(page);
    await turnAndPress(page, wheel, 4, done);
    const value = () =>
      backend.sql<{ value: string }>(`select ${stored} as value from profiles where id = $1`, [user.id]);
    // The save runs on after the click, so the value is asked for until it arrives.
    await expect.poll(async () => (await value())[0].value).toBe(expected);
  });
}
