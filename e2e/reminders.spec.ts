/*
 * Changes reminders on the settings page and follows them to the places where they matter: the
 * schedule in localStorage, the profile on the server, a second phone and the card on home. Most
 * tests open the app on a prepared page or profile, act through the visible controls and then
 * poll, because saving and scheduling finish after the click. Further tests cover the way back
 * from a linked page and the push token, which lasts until its user signs out.
 */
import { expect, type Page, test } from '@playwright/test';

import type { ScheduledNotification } from '@/lib/platform/notifications';

import { backend, openApp, scrollTo } from './fixtures';

const PATH = '/reminder-settings';

/** The titles of the scheduled reminders. Daily ones have their time in front. */
const schedule = (page: Page) =>
  page.evaluate(() => {
    // Hours and minutes are not padded, so a daily reminder at 08:05 would read `8:5`. Without a
    // stored list the result is empty.
    const list: ScheduledNotification[] = JSON.parse(localStorage.getItem('scheduled_notifications') ?? '[]');
    return list.map(({ title, trigger }) =>
      trigger?.kind === 'daily' ? `${trigger.hour}:${trigger.minute} ${title}` : title,
    );
  });

/**
 * The name of a row contains its present value, so finding a row by pattern also checks what it
 * shows.
 */
const row = (page: Page, name: RegExp) => page.getByRole('button', { name });

test.use({ permissions: ['notifications'] });

test('reminders chosen here ring on this phone and on the next one, though the server refused them at first', async ({
  page,
  browser,
}) => {
  const { user, session } = await openApp(page, { path: PATH });
  const refused = { user: user.id, path: 'rest/v1/profiles', method: 'PATCH', status: 500 };
  // The first three attempts to write this user's profile fail with status 500, later ones get
  // through. The fault has to be set before the switch is clicked.
  await backend.addFault({ ...refused, times: 3 });
  await page.getByRole('switch', { name: 'Water Reminder' }).click();
  // The page has to say so even while the server refuses, because the change is kept on the phone
  // first.
  await expect(page.getByText('Saved', { exact: true })).toBeVisible();
  await row(page, /^Interval, Every 1 hr/).click();
  await page.getByRole('button', { name: 'Every 2 hrs' }).click();
  // Eight times with two hours between them span 7 × 2 = 14 hours.
  await expect(row(page, /^Schedule, 8 times/)).toBeVisible();
  await expect.poll(() => schedule(page)).toHaveLength(8);

  // After the reload the interval must still be there, although the server may not have accepted
  // it yet.
  await page.reload();
  await expect(row(page, /^Interval, Every 2 hrs/)).toBeVisible();
  // The operator `#>>` returns text, so the number 2 arrives as `'2'`, and as null while the
  // setting is absent.
  const stored = () =>
    backend.sql<{ hours: string | null }>(
      `select reminder_settings #>> '{water,intervalHours}' as hours from profiles where id = $1`,
      [user.id],
    );
  await expect
    .poll(async () => {
      // Each return to the app sends the changes that the server has not accepted yet.
      await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
      return (await stored())[0].hours;
    })
    .toBe('2');

  // A new context starts with a storage of its own. The eight reminders on the next phone can
  // therefore come only from the stored profile.
  const context = await browser.newContext({ permissions: ['notifications'] });
  const next = await context.newPage();
  await openApp(next, { path: PATH, as: { user, session } });
  await expect(row(next, /^Schedule, 8 times/)).toBeVisible();
  await expect.poll(() => schedule(next)).toHaveLength(8);
  await context.close();
});

test('the wheels move a window, but not below its least length', async ({ page }) => {
  const exercise = { enabled: true, startTime: '08:00', endTime: '16:30' };
  await openApp(page, { path: PATH, as: { profile: { reminder_settings: { exercise } } } });
  await row(page, /^Time Window, 08:00 → 16:30/).click();
  await row(page, /^Exercise Start Time/).click();
  const minute = page.getByRole('spinbutton', { name: 'Minute' });
  await minute.focus();
  // One key press moves the minutes by ten, so four lead from 08:00 to 08:40. That leaves 7 hours
  // 50 minutes until 16:30, which is refused.
  for (let times = 0; times < 4; times++) await page.keyboard.press('PageDown');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Window Too Short')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();

  // The row keeps the refused time, so the wheel starts at 08:40. One step back gives 08:30 and a
  // window of exactly 8 hours, which is accepted.
  await row(page, /^Exercise Start Time, 08:40/).click();
  await minute.focus();
  await page.keyboard.press('PageUp');
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByText('Saved', { exact: true })).toBeVisible();
  // The three reminders lie at the start, the middle and the end of the window, four hours apart.
  await expect
    .poll(() => schedule(page))
    .toEqual(['8:30 🏃 Exercise Reminder', '12:30 🏃 Exercise Reminder', '16:30 🏃 Exercise Reminder']);
});

test('a page opened by a link has home beneath it', async ({ page }) => {
  // The app starts right on this page, so there is no earlier page of its own that Back could
  // return to.
  await openApp(page, { path: `${PATH}?highlight=water` });
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('the server may write to this phone until its user signs out', async ({ page }) => {
  // Runs before the app's own scripts, so that the token is there when the app looks for it.
  await page.addInitScript(() => Object.assign(window, { zuruvuzHooks: { pushToken: 'phone' } }));
  const { user } = await openApp(page, { path: '/profile' });
  const devices = () => backend.sql('select token from device_push_tokens where user_id = $1', [user.id]);
  await expect.poll(devices).toEqual([{ token: 'phone' }]);
  const leave = page.getByRole('button', { name: 'Log Out' });
  await scrollTo(leave);
  await leave.click();
  await expect(page).toHaveURL(/login/);
  // Checked once, without polling: the token has to be deleted by the time the login page appears.
  expect(await devices()).toEqual([]);
});

test('home names the next reminder once notifications are allowed', async ({ page }) => {
  await page.addInitScript(() => {
    // Stands in for the browser's own class, because the permission granted above would leave
    // nothing to ask for. A full page load would run this again and reset the permission, so the
    // test moves about by links and buttons.
    class Banner {
      static permission = 'default';
      static requestPermission = async () => (Banner.permission = 'granted');
    }
    Object.assign(window, { Notification: Banner });
  });
  // A single time just before midnight is still ahead at almost any hour at which the test runs.
  const water = { enabled: true, mode: 'times', endTime: '23:59', times: ['23:58'] };
  await openApp(page, { as: { profile: { reminder_settings: { water } } } });
  const card = page.getByRole('button', { name: /^Today's Hydration Log, 0 ml/ });
  await expect(card).not.toHaveAccessibleName(/Next/);
  await page.getByRole('link', { name: 'Water reminders' }).click();
  await page.getByRole('button', { name: /Enable/ }).click();
  await page.getByRole('button', { name: 'Back' }).click();
  // The time may be shown on a 24-hour or a 12-hour clock.
  await expect(card).toHaveAccessibleName(/Next (23:58|11:58)/);
});
