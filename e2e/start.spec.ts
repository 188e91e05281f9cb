/*
 * Follows the app from its start to the first screen under many conditions: signed out or in,
 * launched by a tap, a quick action or a link, or with a failing server. `launchedBy` plants its
 * data on `window` before the app loads, while `fromOutside` sends events to the running app. The
 * tests then check the address, the tabs and localStorage, and often that pages of an earlier user
 * or a second set of tabs are not left beneath the visible page.
 */
import { expect, test, type Page } from '@playwright/test';

import { backend, openApp, pressEscape, createMailAccount, signIn, toured } from './fixtures';

const ravoButton = (page: Page) => page.getByRole('tab', { name: 'Ravo' });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

/** Starts the app as a phone would after a tap on a notification or a quick action. */
const launchedBy = (page: Page, hooks: object) =>
  page.addInitScript((value) => Object.assign(window, { zuruvuzHooks: value }), hooks);

/** Sends a notification or a quick action to the running app. */
const fromOutside = (page: Page, event: string, detail: unknown) =>
  page.evaluate(([name, value]) => dispatchEvent(new CustomEvent(`zuruvuz:${name}`, { detail: value })), [
    event,
    detail,
  ] as const);

test('who is signed out meets the set-up first, and the sign-in on a phone that has seen one', async ({
  page,
}) => {
  await openApp(page, { as: null, path: '/water' });
  await expect(page).toHaveURL(/\/onboarding$/);
  // The stored key alone decides between the two: without it the user is sent to the onboarding,
  // with it to the login.
  await openApp(page, { as: null, path: '/water', localKeys: { onboarding_seen: '1' } });
  await expect(page).toHaveURL(/\/login$/);
});

test('whoever signs in finds nothing beneath the tabs: not the set-up, not the last user', async ({
  page,
}) => {
  const [first, next] = [await createMailAccount(), await createMailAccount()];
  // Launches the app with a reminder about water while nobody is signed in. The tap has to wait
  // for the first user's sign-in and then open its page.
  await launchedBy(page, { launchTap: { identifier: 'drink', data: { reminderType: 'water' } } });
  await openApp(page, { as: null, localKeys: toured(first, next) });
  await page.getByRole('button', { name: /Log In Here/ }).click();
  await signIn(page, first);
  await expect(tab(page, 'Home')).toBeVisible();
  // Arrives while the first user is signed in. At the end of the test it must not turn up in the
  // inbox of the next one.
  const lunch = { identifier: 'lunch', title: 'Lunch', body: '', data: { reminderType: 'meal' } };
  await fromOutside(page, 'notification-arrival', lunch);
  await expect(page).toHaveURL(/\/water$/);

  // Another phone signs in with the same account.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('device_session_id'))).not.toBeNull();
  // Changed only after this phone has stored a marker of its own, so that the profile now names a
  // different one and the app returns to the login.
  await backend.sql(`update profiles set current_session_id = 'another phone' where id = $1`, [
    first.user.id,
  ]);
  await expect(page).toHaveURL(/\/login$/);
  // Tapped between the two users. After the next sign-in the address must be the home page, so
  // this tap may not be kept for somebody else.
  await fromOutside(page, 'notification-tap', { identifier: 'dinner', data: { reminderType: 'meal' } });
  await signIn(page, next);
  await expect(tab(page, 'Home')).toHaveCount(1);
  // When the app returns to the foreground, it copies the system's notifications to the inbox.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  // Gives the copying time to happen; checked at once, an empty inbox would prove nothing.
  await page.waitForTimeout(600);
  expect(await page.evaluate(() => localStorage.getItem('app_notifications_v1'))).toBeNull();
  await expect(page).toHaveURL(/\/$/);
  // Going back from home must not uncover the set-up, the login or the first user's water page.
  await page.goBack();
  await expect(page).not.toHaveURL(/onboarding|login|water/);
});

test('a link that leads nowhere leads home', async ({ page }) => {
  await openApp(page, { path: '/nowhere', as: null });
  await expect(page).toHaveURL(/\/onboarding$/);
  await openApp(page, { path: '/nowhere' });
  await expect(tab(page, 'Home')).toBeVisible();
});

test('without the profile the app says so, and comes up as soon as the server answers again', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true });
  // The first two reads of the profile fail and later ones succeed, so the error screen appears
  // and can then be left.
  await backend.addFault({
    path: 'rest/v1/profiles?',
    user: account.user.id,
    method: 'GET',
    times: 2,
    status: 500,
  });
  await openApp(page, { as: account, language: 'zh' });
  await expect(page.getByRole('heading', { name: '无法连接 Zuruvuz 服务器' })).toBeVisible();
  await expect(tab(page, '首页')).toBeHidden();
  await page.getByRole('button', { name: '重试' }).click();
  await expect(tab(page, '首页')).toBeVisible({ timeout: 15_000 });
});

test('the centre button: a short press talks, a long one opens the camera while the finger is down', async ({
  page,
}) => {
  await openApp(page);
  const camera = page.getByRole('dialog', { name: 'Quick Scan' });
  const consent = page.getByRole('dialog', { name: 'About Food Photo AI' });
  // Holds the button for 600 ms, a long press. Before the first use of the camera the consent
  // comes up, and closing it with Escape must not open the camera after all.
  await ravoButton(page).click({ delay: 600 });
  await expect(consent).toBeVisible();
  await pressEscape(page);
  await expect(consent).toBeHidden();
  await expect(camera).toBeHidden();

  // A finger that slides off the button cancels the press.
  await ravoButton(page).hover();
  await page.mouse.down();
  // Moves in four steps, so that the page sees the finger leave the button. The wait is as long as
  // the press above that opened the consent.
  await page.mouse.move(195, 400, { steps: 4 });
  await page.waitForTimeout(600);
  await page.mouse.up();
  await expect(consent).toBeHidden();

  await ravoButton(page).hover();
  await page.mouse.down();
  // Waits for the consent before the release, which proves that the press takes effect while the
  // finger is down. The release must not count as a short press on top, so the address stays at
  // home and doesn't become `/ravo`.
  await consent.getByRole('button', { name: 'Agree & Continue' }).waitFor();
  await page.mouse.up();
  await expect(page).toHaveURL(/\/$/);
  await consent.getByRole('button', { name: 'Agree & Continue' }).click();
  await expect(camera).toBeVisible();
  await camera.getByRole('button', { name: 'Close' }).click();
  await expect(camera).toBeHidden();

  await ravoButton(page).click();
  await expect(page).toHaveURL(/\/ravo$/);
  await page.goBack();

  // The profile screen stores this key, and the button changes within a second.
  await page.evaluate(() => localStorage.setItem('center_tab_mode', 'camera'));
  // In this mode the button has another name, and a short press opens the camera. The consent was
  // given above and isn't asked for again.
  await page.getByRole('tab', { name: 'Quick Scan' }).click();
  await expect(camera).toBeVisible();
});

test('a long press of the centre button is one, also when the app was too busy to count', async ({
  page,
}) => {
  await openApp(page);
  await ravoButton(page).hover();
  await page.mouse.down();
  // Not awaited, so that the test goes on while the loop blocks the page for 1,500 ms. The finger
  // is lifted after about 700 ms, when no timer in the page could have run. The app must still
  // recognize a long press afterwards.
  const busy = page.evaluate(() => {
    const end = performance.now() + 1_500;
    while (performance.now() < end);
  });
  await page.waitForTimeout(700);
  // The release is waited for together with the loop, since the page can handle it only when the
  // loop has ended.
  await Promise.all([busy, page.mouse.up()]);
  await expect(page.getByRole('dialog', { name: 'About Food Photo AI' })).toBeVisible();
});

test('a reminder that launched the app waits for the tabs, opens its page, and does so once', async ({
  page,
}) => {
  const data = { reminderType: 'water' };
  await launchedBy(page, { launchTap: { identifier: 'tap-1', title: 'Time to drink', data } });
  const account = await backend.createAccount({ onboarded: false, profile: { language: 'en' } });
  // All questions are answered, but at the last attempt the answers could not be stored.
  const draft = JSON.stringify({ step: 21, gender: 'male', goalMode: 'maintain', birthday: '1990-01-01' });
  // The draft is stored under a key with the user's id, so the account has to exist before the app
  // is opened.
  await openApp(page, {
    as: account,
    localKeys: { [`onboarding_draft_v2::${account.user.id}`]: draft },
  });
  await expect(page).toHaveURL(/\/onboarding$/);
  await page.getByRole('button', { name: 'Open Zuruvuz' }).click({ timeout: 20_000 });
  await expect(page).toHaveURL(/\/water$/);
  const inbox = () => page.evaluate(() => JSON.parse(localStorage.getItem('app_notifications_v1') ?? '[]'));
  expect(await inbox()).toMatchObject([{ type: 'water', identifier: 'tap-1' }]);

  // Loads the page anew, and the init script offers the same tap once more. The app must stay at
  // home and keep the single inbox entry, although `tap-1` is there again.
  await page.goto('/');
  await expect(tab(page, 'Home')).toBeVisible();
  await page.waitForTimeout(600);
  await expect(page).toHaveURL(/\/$/);
  expect(await inbox()).toHaveLength(1);
});

test('a reminder tapped on a page leads back to the tabs, of which there is one set', async ({ page }) => {
  const account = await openApp(page, { path: '/about' });
  await expect(page.getByRole('heading', { name: 'About' })).toBeVisible();
  const tap = (identifier: string, data: object) =>
    fromOutside(page, 'notification-tap', { identifier, data });
  await tap('1', { reminderType: 'water' });
  await expect(page).toHaveURL(/\/water$/);
  const seenOn = () =>
    backend.sql('select current_page from user_activity where user_id = $1', [account.user.id]);
  // Polled, because the visited page is written to the database some time after it is shown.
  await expect.poll(seenOn).toEqual([{ current_page: 'water' }]);
  await tap('2', { deepLink: 'zuruvuz://track' });
  await expect(tab(page, 'Track')).toHaveAttribute('aria-selected', 'true');
  await tap('3', { reminderType: 'exercise' });
  await expect(page).toHaveURL(/\/jogging$/);
  await tap('4', { reminderType: 'meal', mealType: 'lunch' });
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true');
  // Counts hidden tabs as well. A second set of tabs beneath the visible one would give two here,
  // though the user would see just one.
  await expect(page.getByRole('tab', { name: 'Home', includeHidden: true })).toHaveCount(1);
  // The centre tab has no page of its own, so its link opens Ravo.
  await tap('5', { deepLink: 'zuruvuz://center' });
  await expect(page).toHaveURL(/\/ravo$/);
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true');
});

test('a quick action of the icon opens what it names', async ({ page }) => {
  await launchedBy(page, { quickAction: 'open_ravo' });
  await openApp(page);
  await expect(page.getByText('Quick Launching…')).toBeVisible();
  await expect(page).toHaveURL(/\/ravo$/);
  await expect(page.getByText('Quick Launching…')).toBeHidden();
  // The app also has to register its quick actions with the system; the hook object shows which
  // ones it passed on, and in which order.
  expect(await page.evaluate(() => window.zuruvuzHooks?.quickActions)).toEqual([
    { id: 'quick_recognize', title: 'Quick Scan' },
    { id: 'open_ravo', title: 'Ravo' },
  ]);
});

test('a quick action leaves the privacy policy, with which the app was started', async ({ page }) => {
  await openApp(page, { path: '/privacy-policy' });
  await expect(page.getByRole('heading', { name: 'Terms & Privacy Policy' })).toBeVisible();
  // The app began on a page outside the tabs, so the tabs must be put in place before the camera
  // can ask for consent. The last check makes sure that there is one set of them.
  await fromOutside(page, 'quick-action', 'quick_recognize');
  await expect(page.getByRole('dialog', { name: 'About Food Photo AI' })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Home', includeHidden: true })).toHaveCount(1);
});

test('a quick action outlasts the sign-in, and home lies beneath its page', async ({ page }) => {
  await launchedBy(page, { quickAction: 'open_ravo' });
  const account = await createMailAccount();
  // The key skips the onboarding, so the app opens at the login. The quick action must be kept
  // until the sign-in is done, and closing its page must lead to the home tab.
  await openApp(page, { as: null, localKeys: { onboarding_seen: '1', ...toured(account) } });
  await signIn(page, account);
  await expect(page).toHaveURL(/\/ravo$/);
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(tab(page, 'Home')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByRole('tab', { name: 'Home', includeHidden: true })).toHaveCount(1);
});

// The old user's reminders are already on the device in both cases; what differs is whether
// somebody is signed in when the app starts.
for (const [who, as] of [
  ['the next user of a phone', {}],
  ['who has signed out', null],
] as const) {
  test(`${who} is spared the reminders of the last user`, async ({ page }) => {
    const old = {
      identifier: 'old',
      title: 'Drink',
      body: '',
      trigger: { kind: 'daily', hour: 9, minute: 0 },
    };
    await openApp(page, { as, localKeys: { scheduled_notifications: JSON.stringify([old]) } });
    const scheduled = () => page.evaluate(() => localStorage.getItem('scheduled_notifications'));
    // The app removes these reminders only after its start, when the first screen is idle.
    await expect.poll(scheduled, { timeout: 40_000 }).toBe('[]');
  });
}

for (const [link, seen] of [
  ['water', 'Hydration Log'],
  ['meal', 'Agree & Continue'],
  ['targets', "Today's Key Targets"],
]) {
  test(`a link to la/${link} starts the app there`, async ({ page }) => {
    await openApp(page, { path: `/la/${link}` });
    // Stricter than a check for visibility: a text further down the page would count as visible,
    // but here it must have been scrolled to.
    await expect(page.getByText(seen, { exact: true })).toBeInViewport();
  });
}
