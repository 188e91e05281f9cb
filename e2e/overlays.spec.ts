/*
 * Drives the app in a browser and checks which layer lies on top, in which order layers appear,
 * and what a user's answer leaves in the database. Tests arrange accounts, faults and changed
 * table rows before the app opens, because the app reads them while it starts. A fault is tied to
 * one user and a changed row to one page, so the shared backend stays as it is for other tests.
 * Layers that need no account are called up by the buttons of `/dev/views`. Checks that something
 * stays away first wait for a response, the end of the splash screen or a fixed time, since an
 * absence checked too early proves nothing.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import type { AppLocale } from '@/constants/i18n';
import type { LegalDocRow } from '@/lib/auth/legal';
import type { AppConfig } from '@/lib/startup/app-config';

import { backend, openApp, pressEscape, type Account } from './fixtures';

// Everything that opens above the screens: consent, updates, maintenance, notices and greetings.

// Reduced motion shortens the splash screen.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * Without `exact`, Playwright accepts any name that contains this text, in upper or lower case.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Changes the rows that this page reads from a table. The table itself is shared by all tests. */
async function patchRows<Row>(page: Page, table: string, patch: () => Partial<Row> | Promise<Partial<Row>>) {
  await page.route(`**/rest/v1/${table}?*`, async (route) => {
    const response = await route.fetch();
    const rows = (await response.json()) as Row[];
    // Asked again for each request, so a test can change the answer between two requests. A
    // promise that is still pending holds the response back until it resolves.
    const changed = await patch();
    // All rows get the same new columns, and the other columns keep the values of the real answer.
    // An empty list stays empty: a patch cannot add a row.
    await route.fulfill({ response, json: rows.map((row) => ({ ...row, ...changed })) });
  });
}

/** Creates an account that has not agreed to the current documents. */
async function reader(language: AppLocale = 'en'): Promise<Account> {
  const account = await backend.createAccount({ onboarded: true, profile: { language } });
  // An account fresh from `createAccount` is not asked for the terms, as the test with `agreed`
  // shows. Removing its rows makes the terms due.
  await backend.sql('delete from public.user_agreements where user_id = $1', [account.user.id]);
  return account;
}

/**
 * Reads the database itself, so it tells what was stored and not what the page believes. A
 * complete answer is two rows.
 */
const agreementsOf = ({ user }: Account) =>
  backend.sql<{ doc_type: string }>('select * from public.user_agreements where user_id = $1', [user.id]);

/** Reloads the app and waits until it has checked what the user has agreed to. */
async function reopen(page: Page) {
  // Listening starts before the reload, or a quick response could pass unnoticed and the wait
  // would never end.
  const checked = page.waitForResponse(/user_agreements/);
  await page.reload();
  await checked;
  await expect(page.getByTestId('splash')).toHaveCount(0);
}

test('the terms need both ticks and a stored answer, and are asked once', async ({ page }) => {
  const account = await reader();
  // The test relies on this fault being used up by the first save, because the second press on the
  // button further down has to succeed.
  await backend.addFault({ method: 'POST', path: 'user_agreements', user: account.user.id, status: 500 });
  // The window is as high as half of a split screen.
  await page.setViewportSize({ width: 390, height: 360 });
  await openApp(page, { as: account });

  const sheet = page.getByRole('dialog', { name: 'Terms & Privacy Policy' });
  const agree = sheet.getByRole('button', { name: 'Agree & Continue' });
  // The boxes to tick are out of sight. Pressing the button scrolls to them, but agrees to nothing.
  const terms = sheet.getByRole('checkbox', { name: /Terms of Use/ });
  await expect(terms).not.toBeInViewport();
  await agree.click();
  await expect(terms).toBeInViewport();
  await terms.click();
  await agree.click();
  // With one box of two ticked, neither the button nor Escape may close the sheet. The next step
  // needs it open to reach the second box.
  await pressEscape(page);
  await sheet.getByRole('checkbox', { name: /Privacy Policy/ }).press('Space');
  await agree.click();
  await expect(page.getByText('Save failed')).toBeVisible();
  await button(page, 'OK').click();
  expect(await agreementsOf(account)).toHaveLength(0);

  // A failed save keeps both ticks, so the user only has to press the button again.
  await expect(sheet.getByRole('checkbox', { checked: true })).toHaveCount(2);
  await agree.click();
  await expect(sheet).toHaveCount(0);
  expect(await agreementsOf(account)).toHaveLength(2);
  // After a reload the app must learn the answer from the backend, as nothing is left in the
  // memory of the page.
  await reopen(page);
  await expect(sheet).toHaveCount(0);
});

test('nobody is asked for terms while it is unknown whether they accepted them', async ({ page }) => {
  const account = await reader();
  await backend.addFault({ user: account.user.id, method: 'GET', path: 'user_agreements', status: 500 });
  const checked = page.waitForResponse(/user_agreements/);
  await openApp(page, { as: account });
  // Makes sure that the app really received the failure. Otherwise the missing dialog below could
  // have another cause.
  expect((await checked).status()).toBe(500);
  await expect(page.getByTestId('splash')).toHaveCount(0);
  // `toHaveCount(0)` passes at the first look, so a sheet that opens wrongly gets half a second to
  // appear.
  await page.waitForTimeout(500);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Imitates a return to the app, which makes it ask again. The fault is used up by then, and the
  // true answer, no agreement, brings up the sheet.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByRole('dialog', { name: 'Terms & Privacy Policy' })).toBeVisible();
});

/** Signs another user in as a second tab would. The app switches to that user without a new start. */
async function switchTo(page: Page, { session }: Account) {
  // The session is stored before it is announced, so whoever reacts to the message already finds
  // the new user in the storage. A channel does not hear its own messages, but another channel
  // object of the same name does, even in the same page. That is why a new one is made here.
  await page.evaluate((session) => {
    localStorage.setItem('auth_session', JSON.stringify(session));
    new BroadcastChannel('auth_session').postMessage({ event: 'SIGNED_IN', session });
  }, session);
}

test('the next user on the device answers for themselves', async ({ page }) => {
  const sheet = page.getByRole('dialog', { name: 'Terms & Privacy Policy' });
  const [agreed, asked, next] = [
    await backend.createAccount({ onboarded: true }),
    await reader(),
    await reader(),
  ];
  await openApp(page, { as: asked });
  // This tick is never sent. It is there to show below that it does not pass to the next user.
  await sheet.getByRole('checkbox').first().click();

  await switchTo(page, agreed);
  await expect(sheet).toHaveCount(0);
  await switchTo(page, next);
  // Both boxes must be empty again. A tick left over from `asked` would make the count 1. Waiting
  // for two boxes also matters for the loop, since `all()` takes what is there at that moment.
  await expect(sheet.getByRole('checkbox', { checked: false })).toHaveCount(2);
  for (const box of await sheet.getByRole('checkbox').all()) await box.click();
  await button(page, 'Agree & Continue').click();
  await expect(sheet).toHaveCount(0);
  // `toMatchObject` compares the length of arrays, while `{}` matches any row. So this means no
  // rows for `asked` and two for `next`.
  expect([await agreementsOf(asked), await agreementsOf(next)]).toMatchObject([[], [{}, {}]]);
});

test('the terms come in the language of whoever signs in, not in that of the phone', async ({ page }) => {
  // Nobody is signed in, so the login page appears in English. The Chinese title further down can
  // then only come from the profile of the user who signs in.
  await openApp(page, { as: null, path: '/login', localKeys: { onboarding_seen: '1' } });
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
  await switchTo(page, await reader('zh'));
  await expect(page.getByRole('dialog', { name: '服务条款与隐私政策' })).toContainText('同意并继续');
});

test('who declines terms that must be accepted is signed out', async ({ page }) => {
  const account = await reader();
  await openApp(page, { as: account });
  // Slow writes to the profile stretch the time after the press, so that the disabled button can
  // be seen before the login page replaces it.
  const slow = { method: 'PATCH', path: 'profiles', delayMs: 2000, times: 5 };
  await backend.addFault({ ...slow, user: account.user.id });
  await button(page, 'Disagree & Exit').click();
  await expect(button(page, 'Disagree & Exit')).toBeDisabled();
  await expect(page).toHaveURL(/login/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a user whose deletion was taken back is told so', async ({ page }) => {
  const returning = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // The stored note holds the id of the user it is meant for, here the one who signs in.
  await openApp(page, { as: returning, localKeys: { deletion_cancel_due: returning.user.id } });
  const message = page.getByRole('dialog', { name: 'Welcome back 👋' });
  await message.getByRole('button', { name: 'Continue' }).click();
  await expect(message).toHaveCount(0);
});

test('terms that may be put off leave a reminder on the tabs, ahead of an update', async ({ page }) => {
  // With this action the sheet offers "Not now", where the test above finds "Disagree & Exit".
  await patchRows<LegalDocRow>(page, 'app_legal_versions', () => ({ disagree_action: 'limited' }));
  await patchRows<AppConfig>(page, 'app_config', () => ({
    update_mode: 'remind',
    update_min_version_android: '99',
  }));
  const account = await reader();
  await openApp(page, { as: account });
  const reminder = page.getByText("You haven't accepted the latest Terms");
  const update = page.getByText('A new version is available');
  await expect(button(page, 'Not now')).toBeVisible();
  await expect(update).toHaveCount(0);
  await button(page, 'Not now').click();
  await expect(reminder).toBeVisible();
  // Putting the terms off does not let the update through: the reminder keeps its place until the
  // terms are accepted.
  await expect(update).toHaveCount(0);

  await reopen(page);
  await expect(reminder).toBeVisible();
  // The choice to put the terms off survives a reload. Only the reminder returns, and the sheet
  // waits for "Review".
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await button(page, 'Review').click();
  for (const box of await page.getByRole('checkbox').all()) await box.click();
  await button(page, 'Agree & Continue').click();
  await expect(reminder).toHaveCount(0);

  await expect(update).toBeVisible();
  await button(page, 'Close').click();
  await expect(update).toHaveCount(0);
});

test('maintenance covers the app until the next check finds it over; a forced update stays', async ({
  page,
}) => {
  // The patch reads this variable at each request, so a new value takes effect with the next
  // check.
  let config: Partial<AppConfig> = { maintenance_enabled: true, maintenance_title_en: 'Back at noon' };
  await patchRows<AppConfig>(page, 'app_config', () => config);
  const checked = page.waitForResponse(/user_agreements/);
  await openApp(page, { as: await reader() });
  const maintenance = page.getByRole('dialog', { name: 'Back at noon' });
  await expect(maintenance).toBeVisible();
  // Only after this response does the app know that terms are due, so a count of one dialog means
  // something from here on.
  await checked;
  await expect(page.getByTestId('splash')).toHaveCount(0);
  // The terms wait until the app can be used.
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await page.keyboard.press('Tab');
  await expect(button(page, 'Check again')).toBeFocused();

  const store = 'https://example.com/app';
  // The route belongs to the context because the store opens in a new page, which a route of
  // `page` would not cover.
  await page.context().route(store, (route) => route.fulfill({ body: 'The store' }));
  // Replaces the whole patch. The maintenance columns therefore show the table's own values again,
  // which ends the maintenance.
  config = { update_mode: 'force', update_min_version_android: '99', update_android_url: store };
  await button(page, 'Check again').click();
  await expect(maintenance).toHaveCount(0);
  const update = page.getByRole('dialog', { name: 'Update Required' });
  await expect(update.getByText(/Required 99/)).toBeVisible();
  await pressEscape(page);
  await expect(update).toBeVisible();
  const opened = page.waitForEvent('popup');
  await button(page, 'Update Now').click();
  await expect(await opened).toHaveURL(store);
});

test('a new user is welcomed once', async ({ page }) => {
  // Overrides the reduced motion set for the whole file, since this test looks for the particles.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const account = await openApp(page, { as: { profile: { welcome_shown_at: null } } });
  const welcome = page.getByRole('dialog', { name: 'Welcome to Zuruvuz!' });
  await expect(welcome.getByTestId('particles').locator('> *')).toHaveCount(152);
  await button(page, "Let's go").click();
  await expect(welcome).toHaveCount(0);

  // Finds a row only when the onboarding event is activated and the time of the welcome is stored.
  // Both may be written after the dialog has closed, hence the polling.
  const greeted = `select e.id from public.onboarding_events e join public.profiles p on p.id = e.claimed_user
    where p.id = $1 and e.activated and p.welcome_shown_at is not null`;
  await expect.poll(() => backend.sql(greeted, [account.user.id])).toHaveLength(1);
  await reopen(page);
  await page.waitForTimeout(1500);
  await expect(welcome).toHaveCount(0);
});

/** Whether nothing covers the middle of the view. */
const isOnTop = (view: Locator) =>
  view.evaluate((element: HTMLElement) => {
    // `elementFromPoint` ignores elements that let touches through, so the view takes touches for this moment.
    element.style.setProperty('pointer-events', 'auto', 'important');
    // Looks at the middle of the view: one at 100, 20 that is 200 wide and 40 high is checked at
    // 200, 40.
    const { x, y, width, height } = element.getBoundingClientRect();
    const seen = document.elementFromPoint(x + width / 2, y + height / 2);
    element.style.removeProperty('pointer-events');
    // `contains` is also true for the view itself, and false for `null`, which `elementFromPoint`
    // returns outside the window.
    return element.contains(seen);
  });

const covers: [name: string, title: string, config: Partial<AppConfig>][] = [
  ['maintenance', 'Back at noon', { maintenance_enabled: true, maintenance_title_en: 'Back at noon' }],
  ['a forced update', 'Update Required', { update_mode: 'force', update_min_version_android: '99' }],
];
for (const [name, title, config] of covers) {
  test(`${name} covers what is open, and keeps it`, async ({ page }) => {
    let begin = () => {};
    // The promise keeps the request for the configuration open until `begin` is called, so that
    // layers can be opened before the cover comes. Its function runs at once, so `begin` is
    // already set when the test uses it.
    let answer: Partial<AppConfig> | Promise<Partial<AppConfig>> = new Promise((resolve) => {
      begin = () => resolve(config);
    });
    await patchRows<AppConfig>(page, 'app_config', () => answer);
    await openApp(page, { as: null, path: '/dev/views' });
    await expect(page.getByTestId('splash')).toHaveCount(0);
    await button(page, 'Layers').click();
    await page.getByPlaceholder('Note').fill('Half a bowl of rice');
    await button(page, 'Question').click();
    const question = page.getByRole('dialog', { name: 'Saved' });
    await expect(question).toBeVisible();

    begin();
    const cover = page.getByRole('dialog', { name: title });
    await expect(cover).toBeVisible();
    // The app asks for photo consent while the cover is open.
    await button(page, 'Photo consent').dispatchEvent('click');
    // Gives the photo consent time to appear above the cover, which the points below would then
    // reveal.
    await page.waitForTimeout(500);
    for (const y of [20, 300, 420, 600, 800]) {
      // In the browser `page` is the element of the cover, not the Playwright page. The points run
      // down one column, so a cover that leaves a strip free at the top or bottom fails as well.
      const covered = await cover.evaluate((page, y) => page.contains(document.elementFromPoint(195, y)), y);
      expect(covered, `at ${y}`).toBe(true);
    }
    for (const key of ['Tab', 'Tab', 'Tab', 'Escape', 'Escape', 'Shift+Tab']) {
      await page.keyboard.press(key);
      // `:focus-within` matches all elements around the focused one. A count of 1 means that the
      // cover is among them, so no key has moved the focus out of it.
      await expect(cover.and(page.locator(':focus-within')), key).toHaveCount(1);
    }
    // The question beneath still exists, but while it is covered it has no dialog role.
    await expect(page.getByLabel('Saved')).toHaveCount(1);
    // A forced update has no way back, so only maintenance can show what was kept beneath.
    if (name !== 'maintenance') return;

    answer = { maintenance_enabled: false };
    await button(page, 'Check again').click();
    await expect(cover).toHaveCount(0);
    // The consent that was asked for under the cover shows up now, and has to be answered before
    // the question.
    await button(page, 'Not now').click();
    await question.getByRole('button', { name: 'OK' }).click();
    await expect(question).toHaveCount(0);
    await expect(page.getByPlaceholder('Note')).toHaveValue('Half a bowl of rice');
    await expect(button(page, 'Question')).toBeFocused();
  });
}

test('a sheet stays with its screen; the camera opens above any', async ({ page }) => {
  // Sends the event that the app listens to for quick actions, with the id as its detail.
  const quickAction = (id: string) =>
    page.evaluate((detail) => window.dispatchEvent(new CustomEvent('zuruvuz:quick-action', { detail })), id);
  await openApp(page, { path: '/dev/views' });
  await expect(page.getByTestId('splash')).toHaveCount(0);
  await button(page, 'Layers').click();
  await quickAction('open_ravo');
  await expect(page).toHaveURL(/ravo/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goBack();
  // The sheet was hidden along with its screen, not closed, so it is there again on the way back.
  await expect(page.getByRole('dialog', { name: 'Note' })).toBeVisible();

  await page.goto('/');
  await expect(page.getByText('Hello,')).toBeVisible();
  await quickAction('open_ravo');
  await expect(page).toHaveURL(/ravo/);
  await quickAction('quick_recognize');
  await button(page, 'Agree & Continue').click();
  await expect(page.getByRole('dialog', { name: 'Quick Scan' })).toBeVisible();
});

test.describe('called up by hand', () => {
  test.beforeEach(async ({ page }) => {
    await openApp(page, { as: null, path: '/dev/views' });
    await expect(page.getByTestId('splash')).toHaveCount(0);
  });

  test('toasts take turns in the order they came', async ({ page }) => {
    await button(page, 'Three toasts').click();
    const toast = page.getByRole('alert');
    const seen: [text: string, at: number][] = [];
    for (const text of [/No connection/, /Daily limit/, /Saved/]) {
      // The pattern is checked against a single element, so two toasts at the same time would not
      // pass either.
      await expect(toast).toHaveText(text, { timeout: 5000 });
      seen.push([String(text), Date.now()]);
    }
    await expect(toast).toHaveCount(0);
    // `slice(1)` shifts the positions by one, so `seen[index]` is the toast before. Times of 0,
    // 2100 and 4300 give gaps of 2100 and 2200.
    const gaps = seen.slice(1).map(([, at], index) => at - seen[index][1]);
    for (const gap of gaps) expect(gap).toBeGreaterThan(1900);
  });

  test('a failure in a sheet is told above all that is open, once', async ({ page }) => {
    await button(page, 'Layers').click();
    await button(page, 'Failing request').click();
    const toast = page.getByText('Network connection failed');
    await toast.waitFor();
    const since = Date.now();
    await expect(page.getByRole('alert')).toHaveCount(1);
    expect(await isOnTop(toast)).toBe(true);

    // Lets part of the toast's time pass, so that a restart by the dialog would show in the total
    // below.
    await page.waitForTimeout(1000);
    await button(page, 'Question').click();
    await page.getByRole('dialog', { name: 'Saved' }).waitFor();
    expect(await isOnTop(toast)).toBe(true);
    await expect(toast).toHaveCount(1);
    // Opening a dialog neither announces the toast again nor restarts its time.
    await expect(page.getByRole('alert')).toHaveCount(0);
    await toast.waitFor({ state: 'detached' });
    // Counted from the first sight of the toast, including the second of waiting and the opening
    // of the dialog.
    expect(Date.now() - since).toBeLessThan(3200);
  });

  test('a touch on a toast reaches what lies beneath', async ({ page }) => {
    await button(page, 'Layers').click();
    await button(page, 'Failing request').click();
    const place = await page.getByText('Network connection failed').boundingBox();
    // A click by position goes to whatever lies there, while a click on a locator insists on its
    // own element. `NaN` keeps a missing box from becoming a click at 5, 5.
    await page.mouse.click((place?.x ?? NaN) + 5, (place?.y ?? NaN) + 5);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  test('photo consent lies above the camera that asks for it', async ({ page }) => {
    await button(page, 'Camera').click();
    await button(page, 'Agree & Continue').click();
    await expect(page.getByTestId('overlay-result')).toHaveText('agreed');
    await page.getByRole('dialog', { name: 'Quick Scan' }).getByRole('button', { name: 'Close' }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  test('photo consent is asked until it is given; a press beside the card is no answer', async ({ page }) => {
    const result = page.getByTestId('overlay-result');
    const card = page.getByRole('dialog', { name: 'About Food Photo AI' });
    await button(page, 'Photo consent').click();
    await page.mouse.click(10, 10);
    await expect(card).toBeVisible();
    await pressEscape(page);
    await expect(result).toHaveText('declined');
    // Escape counts as a refusal, and a refusal is not remembered, so the card comes back. After
    // consent it stays away.
    await button(page, 'Photo consent').click();
    await button(page, 'Agree & Continue').click();
    await expect(result).toHaveText('agreed');
    await expect(card).toHaveCount(0);
    await button(page, 'Photo consent').click();
    await expect(card).toHaveCount(0);
  });

  test('one tap silences the app, also above an open sheet', async ({ page }) => {
    const result = page.getByTestId('overlay-result');
    await button(page, 'Read aloud').click();
    await button(page, 'Stop reading aloud').click();
    await expect(result).toHaveText('silenced');
    await expect(button(page, 'Stop reading aloud')).toHaveCount(0);

    // The reload clears the result, so "silenced" at the end cannot be left over from the first
    // round.
    await page.reload();
    await expect(page.getByTestId('splash')).toHaveCount(0);
    await button(page, 'Layers').click();
    await button(page, 'Speak').click();
    await button(page, 'Stop reading aloud').click();
    await expect(result).toHaveText('silenced');
  });
});
