/*
 * Checks the slow jogging page: its introduction, the count of sessions, and above all that a run
 * reaches meal_records once, or that the runner is told when it could not. A faked clock makes
 * long runs short, and portions reads back what was stored. The run is also disturbed on purpose,
 * by a sign-in on another device, by a refused write and by reminders that are tapped on the way.
 * Reminders are simulated by the same kind of browser event in each case.
 */
import { expect, test, type Page } from '@playwright/test';

import { SIGNED_IN_ELSEWHERE } from '@/lib/auth/errors';

import { type Account, backend, createMailAccount, openApp, signIn, toured } from './fixtures';

/**
 * The planted key marks the introduction as seen, so the page opens at the start button. The first
 * test leaves it out to get the introduction.
 */
const open = (page: Page) =>
  openApp(page, { path: '/jogging', localKeys: { jogging_wizard_v1: '1' }, as: {} });

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/**
 * Gives one entry for each stored run, so comparing with a whole list also finds a run that was
 * stored twice.
 */
const portions = async ({ user }: Account) => {
  const rows = await backend.sql<{ food_portion: string }>(
    `select food_portion from meal_records where user_id = $1 and source = 'slow_jogging'`,
    [user.id],
  );
  return rows.map((row) => row.food_portion);
};

test('the introduction comes once, and whenever it is asked for', async ({ page }) => {
  await openApp(page, { path: '/jogging' });
  await button(page, 'Next: Proper Form').click();
  await button(page, 'Next: Feel the Beat').click();
  await button(page, 'Start Training!').click();
  await expect(button(page, 'GO, Tap to start')).toBeVisible();
  // After the reload the start button must be there at once, as the introduction has been seen.
  await page.reload();
  await expect(button(page, 'GO, Tap to start')).toBeVisible();
  await button(page, 'Show the introduction').click();
  await button(page, 'Skip intro').click();
  await button(page, 'View Science Report').click();
  await expect(page.getByRole('dialog').getByText('Scientific Background')).toBeVisible();
});

test('a run of five minutes counts, and its whole time is in the journal', async ({ page }) => {
  // With animations, the faked clock would take most of a minute longer.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // The clock is installed before the page opens, so the timers of the page run on it from the
  // start.
  await page.clock.install();
  const account = await open(page);
  await button(page, 'GO, Tap to start').click();
  await expect(button(page, /Ready\?$/)).toBeVisible();
  // These five seconds take the page through the countdown, so they are not part of the run.
  await page.clock.runFor(5_000);
  await expect(button(page, /Tap to pause$/)).toBeVisible();
  // 300 seconds are the five minutes at which the session counts, while the run is still going on.
  await page.clock.runFor(300_000);
  await expect(page.getByText('Today: 1 / 4 sessions')).toBeVisible();
  await expect(page.getByText('Slow Jogging · 5 min')).toBeVisible();

  // Together with the 300 seconds this makes 365, a little over six minutes. The dialog tells
  // minutes and seconds, but the journal has whole minutes, so 6. The seconds are left open, since
  // real time also passes between the steps.
  await page.clock.runFor(65_000);
  await button(page, /Stop$/).click();
  const result = page.getByRole('dialog', { name: /^🎉 Excellent!/ });
  await expect(result).toContainText(/You completed 6m \d+s of slow jogging! Session 1 for today/);
  expect(await portions(account)).toEqual(['6分钟']);
});

// One run stays below the five minutes that make a session, the other goes far beyond them. Both
// must be in the journal.
for (const minutes of [3, 25]) {
  test(`a run of ${minutes} minutes is in the journal when another device signs in`, async ({
    page,
    context,
    browser,
  }) => {
    test.slow();
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await page.clock.install();
    // The account needs a password, because the second device and later this one sign in through
    // the form.
    const account = await createMailAccount();
    await openApp(page, { path: '/jogging', localKeys: { jogging_wizard_v1: '1' }, as: account });
    // This second tab has no run to store, so it may be the first to end the session.
    const other = await context.newPage();
    await other.goto('/');
    await page.bringToFront();
    await button(page, 'GO, Tap to start').click();
    await expect(button(page, /Ready\?$/)).toBeVisible();
    // Countdown and run in one go: for 3 minutes, 5,000 + 180,000 milliseconds.
    await page.clock.runFor(5_000 + minutes * 60_000);
    await expect(button(page, /Stop$/)).toBeVisible();
    await page.evaluate(() => {
      const detail = {
        identifier: 'pill',
        title: 'Reminder',
        body: '',
        data: { reminderType: 'supplement' },
      };
      dispatchEvent(new CustomEvent('zuruvuz:notification-tap', { detail }));
    });

    const phone = await browser.newPage();
    await openApp(phone, { as: null, path: '/login', localKeys: toured(account) });
    await signIn(phone, account);
    // Both tabs must learn that the session has ended, whichever of them notices it first.
    for (const tab of [page, other])
      await expect(tab.getByRole('alert')).toHaveText(SIGNED_IN_ELSEWHERE.en, { timeout: 30_000 });
    // Exactly one entry is expected: the run must survive the forced sign-out, and two tabs must
    // not store it twice.
    await expect.poll(() => portions(account)).toEqual([`${minutes}分钟`]);
    await phone.close();

    // The reminder that was tapped during the run takes effect after the next sign-in.
    await signIn(page, account);
    await expect(page.getByRole('button', { name: 'Supplement Check', exact: true })).toHaveAttribute(
      'aria-expanded',
      'true',
    );
  });
}

test('right after a drink the page advises to wait, and a lost record is told', async ({ page }) => {
  await page.clock.install();
  const account = await open(page);
  // The drink is dated now, which puts the start within the 10 minutes that the advice speaks of.
  await backend.sql(`insert into meal_records (user_id, date, source) values ($1, now(), 'quick_water')`, [
    account.user.id,
  ]);
  // Even a double click must leave one advice open. A second dialog of that name would make the
  // locator ambiguous and fail the test.
  await button(page, 'GO, Tap to start').dblclick();
  const advice = page.getByRole('dialog', { name: /Timing Advisory$/ });
  await expect(advice).toContainText('You are within 10 min of drinking water.');
  await advice.getByRole('button', { name: 'Start Anyway' }).click();
  await expect(button(page, /Ready\?$/)).toBeVisible();

  // The fault is for writes to the journal and has to be in place before Stop, which is when the
  // run is stored.
  await backend.addFault({
    user: account.user.id,
    method: 'POST',
    path: 'rest/v1/meal_records',
    status: 400,
  });
  // Five seconds for the countdown and 70 for the run, so there is more than a minute to lose.
  await page.clock.runFor(75_000);
  await button(page, /Stop$/).click();
  await expect(page.getByRole('dialog', { name: 'Well Done, but Not Saved' })).toBeVisible();
  expect(await portions(account)).toEqual([]);
});

test('a reminder of exercise leads to the run that is going on', async ({ page }) => {
  await open(page);
  await button(page, 'GO, Tap to start').click();
  // Hidden elements are included, because the run may lie behind another page when it is looked
  // for.
  const run = page.getByRole('button', { name: /Tap to pause$/, includeHidden: true });
  await expect(run).toBeVisible({ timeout: 20_000 });
  // The first reminder comes while the run is in front, the second leads away from it, and the
  // third has to lead back to the same run instead of a new one.
  for (const [reminderType, path] of [
    ['exercise', '/jogging'],
    ['water', '/water'],
    ['exercise', '/jogging'],
  ]) {
    // A random identifier makes each tap a notification of its own, so the second exercise
    // reminder is not taken for the first.
    await page.evaluate((type) => {
      const detail = { identifier: `${Math.random()}`, data: { reminderType: type } };
      dispatchEvent(new CustomEvent('zuruvuz:notification-tap', { detail }));
    }, reminderType);
    // Waits for as long as the reminder's page would take to open.
    await page.waitForTimeout(1000);
    await expect(page).toHaveURL(new RegExp(`${path}$`));
  }
  await expect(run).toBeVisible();
  await expect(button(page, 'GO, Tap to start')).toHaveCount(0);
});
