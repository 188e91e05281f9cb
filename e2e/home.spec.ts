/*
 * Checks that the home page shows the right water total for the right person and day. The tests
 * change daily_input directly in the database, as another device would, then leave Home for Learn
 * and come back, which makes the page read the day again. The total is read from the accessible
 * name of the water card. Faults, a faked clock and an offline network bring about the harder
 * cases: a refused token, midnight without a connection, and a change of account on the same
 * browser.
 */
import { expect, test, type Page } from '@playwright/test';

import { backend, createMailAccount, openApp, signIn, toured, type Account } from './fixtures';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const water = (page: Page) => page.getByRole('button', { name: /^Today's Hydration Log/ });

/**
 * Sets the total and does not add to it, so a second call replaces the first amount.
 */
const drink = ({ user }: Account, ml: number) =>
  backend.sql('update daily_input set intake_water_current = $2, updated_at = now() where user_id = $1', [
    user.id,
    ml,
  ]);

/** Collects the page's requests to the backend from now on, such as "GET daily_input". */
function listRequests(page: Page): string[] {
  // The caller gets the array itself, which the listener goes on filling. It has to be read after
  // the requests of interest have been made.
  const requests: string[] = [];
  page.on('request', (request) => {
    // Takes the part between the REST prefix and the query, so a request for daily_input?select=*
    // is listed as "GET daily_input". Requests to other addresses are ignored.
    const table = /\/rest\/v1\/([^?]+)/.exec(request.url());
    if (table) requests.push(`${request.method()} ${table[1]}`);
  });
  return requests;
}

test('home greets with the goal and the day, and follows what was drunk elsewhere', async ({ page }) => {
  const account = await openApp(page, {
    as: { profile: { full_name: 'anna', health_goal: 'maintain' } },
  });
  await expect(page.getByRole('heading', { name: 'anna' })).toBeVisible();
  await expect(page.getByText('A', { exact: true })).toBeVisible();
  await expect(water(page)).toHaveAccessibleName(/, 0 ml \/ \d+ ml, \d+ ml to go/);
  await backend.sql('update daily_input set intake_water_target = 2000 where user_id = $1', [
    account.user.id,
  ]);
  await drink(account, 1250);

  await page.waitForTimeout(3500); // The start-up tasks have their own requests.
  await tab(page, 'Learn').click();
  // Listening starts on the Learn tab, so the list holds what the return to Home asks for.
  const requests = listRequests(page);
  await tab(page, 'Home').click();
  // The target was set to 2000, so 1250 drunk leaves 750.
  await expect(water(page)).toHaveAccessibleName(/, 1250 ml \/ 2000 ml, 750 ml to go/);
  // Leaves time for a repeated request that would come after the new total is already on the
  // screen.
  await page.waitForTimeout(500);
  expect(requests).toContain('GET daily_input');
  // A set drops duplicates, so the two lists are equal just when nothing was asked for twice.
  expect(requests).toEqual([...new Set(requests)]);

  await page.getByRole('button', { name: 'Goal: Maintain & Optimize' }).click();
  await page.getByRole('dialog', { name: 'Reset Goals' }).getByRole('button', { name: 'Reset' }).click();
  await expect(page).toHaveURL(/\/onboarding\?returning=1$/);
});

test('the day is read although the server refuses the access token, which is renewed', async ({ page }) => {
  const account = await openApp(page);
  await expect(water(page)).toHaveAccessibleName(/, 0 ml \//);
  await drink(account, 1250);
  await backend.addFault({ user: account.user.id, method: 'GET', path: 'rest/v1/daily_input', status: 401 });
  // The wait is set up before the clicks that cause the renewal. Set up later, it could miss a
  // response that has already come.
  const renewed = page.waitForResponse(/auth\/v1\/token/);
  await tab(page, 'Learn').click();
  await tab(page, 'Home').click();
  await renewed;
  await expect(water(page)).toHaveAccessibleName(/, 1250 ml \//);
});

test('the next morning begins at nothing, though the network is gone', async ({ page }) => {
  // Starts at 22:00 today, so the nine hours added below end at 07:00 on the next day, whatever
  // the time of the test run.
  await page.clock.install({ time: new Date(new Date().setHours(22, 0, 0, 0)) });
  const account = await openApp(page);
  await expect(water(page)).toHaveAccessibleName(/, 0 ml \//);
  await drink(account, 1900);
  // The meal record feeds the legend, while the total comes from daily_input. Both must be gone in
  // the morning.
  await backend.sql(
    `insert into meal_records (user_id, date, source, food_name, water)
     select user_id, date, 'quick_water', 'Water', 250 from daily_input where user_id = $1`,
    [account.user.id],
  );
  await tab(page, 'Learn').click();
  await tab(page, 'Home').click();
  await expect(water(page)).toHaveAccessibleName(/, 1900 ml \//);
  const legend = page.getByText('Water 250 ml');
  await expect(legend).toBeVisible();

  // The network goes before the clock moves, so the new day cannot come from the server and must
  // not wait for it either.
  await page.context().setOffline(true);
  await page.clock.fastForward('09:00:00');
  await expect(water(page)).toHaveAccessibleName(/, 0 ml \//);
  await expect(legend).toHaveCount(0);
  await expect(page.getByTestId('loading')).toHaveCount(0);
});

test('whoever signs in next sees nothing of the day before, also while their own loads', async ({ page }) => {
  const [first, next] = [await createMailAccount(), await createMailAccount()];
  await openApp(page, { as: null, localKeys: { onboarding_seen: '1', ...toured(first, next) } });
  await signIn(page, first);
  await expect(water(page)).toHaveAccessibleName(/, 0 ml \//);
  await drink(first, 1900);
  await tab(page, 'Learn').click();
  await tab(page, 'Home').click();
  await expect(water(page)).toHaveAccessibleName(/, 1900 ml \//);

  // Another phone signs in with the first account.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('device_session_id'))).not.toBeNull();
  // Gives the session to another device, which sends this page to the login.
  await backend.sql(`update profiles set current_session_id = 'another phone' where id = $1`, [
    first.user.id,
  ]);
  await expect(page).toHaveURL(/\/login$/);
  // Three seconds of delay keep the second account's day from arriving at once, so that the state
  // in between can be seen.
  await backend.addFault({ path: 'rest/v1/daily_input?', user: next.user.id, method: 'GET', delayMs: 3000 });
  await signIn(page, next);
  // A string must match the whole name, so this fails if any amount is shown, such as the 1900 ml
  // of the first account.
  await expect(water(page)).toHaveAccessibleName("Today's Hydration Log");
  await expect(water(page)).toHaveAccessibleName(/, 0 ml \//);
});
