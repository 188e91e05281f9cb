/*
 * Drives the profile page through its rows, whose accessible names join a setting with its current
 * value, so that finding "Gender, Male" also proves what is shown. The helpers press a row and
 * then pick a radio option or turn a wheel. Results are checked on the page and, where it matters
 * that they were stored, by SQL. Faults carry the id of the test's own account, which keeps them
 * away from tests that run at the same time.
 */
import { randomUUID } from 'node:crypto';

import { expect, test, type Page } from '@playwright/test';

import { backend, openApp, ownNumber, scrollTo } from './fixtures';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** A row by its name and value, such as "Gender, Female". The name alone may occur twice, once for the unit. */
const row = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * The name has to contain the value that the row shows at this moment, since the row is looked up
 * by both.
 */
async function press(page: Page, name: string) {
  await scrollTo(row(page, name));
  await row(page, name).click();
}

/**
 * Ends only when no radio is left on the page, so that the next press does not meet a sheet that
 * is still closing.
 */
async function choose(page: Page, name: string, option: string | RegExp) {
  await press(page, name);
  await page.getByRole('radio', { name: option, exact: true }).click();
  await expect(page.getByRole('radio')).toHaveCount(0);
}

/** Confirms a wheel after turning it by some rows. */
async function turn(page: Page, name: string, rows = 0) {
  await press(page, name);
  const wheel = page.getByRole('spinbutton');
  // With 0 rows the loop is skipped, and "OK" confirms the value at which the wheel opened.
  for (let step = 0; step < rows; step++) await wheel.press('ArrowDown');
  await button(page, 'OK').click();
  await expect(wheel).toHaveCount(0);
}

/**
 * The columns are put into the query as they are, so they may contain casts such as
 * "height::float". Without a matching row the result is undefined.
 */
const profileOf = async (id: string, columns: string) =>
  (await backend.sql<Record<string, unknown>>(`select ${columns} from profiles where id = $1`, [id]))[0];

test('what was changed is saved, and found again on the next phone', async ({ page, browser }) => {
  // Triples the time limit, from 60 to 180 seconds, because this test goes through many sheets and
  // starts the app twice.
  test.slow();
  const account = await openApp(page, {
    path: '/profile',
    as: { profile: { full_name: 'Anna', gender: 'female', height: 169, weight: 72.4 } },
  });
  const { id } = account.user;
  await press(page, 'Nickname, Anna');
  const name = page.getByRole('textbox', { name: 'Nickname' });
  await expect(name).toBeFocused();
  await name.fill('Annabelle');
  await button(page, 'Save').click();
  await expect(page.getByText('Saved')).toBeVisible();
  await choose(page, 'Gender, Female', 'Other');

  // "OK" on a wheel that was not turned changes nothing, in any unit.
  await choose(page, 'Height, cm', 'ft/in');
  // 169 cm are 66.5 inches, which the row rounds to 5'7", or 170.2 cm. If the wheel wrote back its
  // rounded value, the check for 169 below would fail.
  await turn(page, `Height, 5'7"`);
  await choose(page, 'Weight, kg', 'lb');
  await turn(page, 'Weight, hidden');
  expect(await profileOf(id, 'height::float, weight::float')).toEqual({ height: 169, weight: 72.4 });
  // 72.4 kg are about 159.6 lb. After this one row the next phone shows 160.1 lb at the end of the
  // test.
  await turn(page, 'Weight, hidden', 1);

  await choose(page, 'Time Format, Follow System', '24-hour');
  const zone = page.getByRole('button', { name: /^Timezone, / });
  const auckland = page.getByRole('radio', { name: 'Auckland' });
  await zone.click();
  await auckland.click();
  await zone.click();
  // The list opens at the chosen time zone.
  await expect(auckland).toBeInViewport();
  await button(page, 'Close').click();
  await choose(page, 'Center Button, Ravo', /^Quick Scan/);
  await choose(page, 'Water Unit, ml', 'oz');
  await choose(page, 'Voice Engine, Online', 'Local');
  await choose(page, 'Ravo Auto-Listen, Off', 'On');
  await choose(page, 'Silence Sensitivity, Med (1.5s)', 'Low (3s)');
  await choose(page, 'Appearance, Light', 'Dark');
  // The language comes last because the names used above are English. From here on the rows have
  // Chinese names.
  await choose(page, 'Language, English', '简体中文');
  await expect(row(page, '界面, 深色')).toBeVisible();
  // The next phone can find only what has reached the server, so this waits for the stored
  // preferences before the app is opened there. Keys that are not listed are ignored.
  await expect
    .poll(async () => (await backend.sql('select prefs from user_preferences where user_id = $1', [id]))[0])
    .toMatchObject({ prefs: { theme_mode: 'dark', ravo_silence_sensitivity: 'low' } });

  // A new context shares no storage with the first page, so the choices cannot come from that
  // page's localStorage.
  const next = await (await browser.newContext()).newPage();
  await openApp(next, { path: '/profile', as: account });
  for (const found of [
    '昵称, Annabelle',
    '性别, 其他',
    `身高, 5'7"`,
    '体重, lb',
    '水量单位, oz',
    '时间格式, 24小时',
    '中间按钮, 快速识别',
    '语音引擎, 本地',
    'Ravo 自动聆听, 开',
    '静默灵敏度, 低（3秒）',
    '界面, 深色',
    '语言, 简体中文',
  ])
    await expect(row(next, found)).toBeVisible();
  await button(next, '显示体重').click();
  await expect(row(next, '体重, 160.1 lb')).toBeVisible();
  await next.context().close();
});

test('a refused change is told and taken back; of two quick ones the last stays', async ({ page }) => {
  const account = await openApp(page, { path: '/profile', as: { profile: { gender: 'female' } } });
  const { id } = account.user;
  // Matches the request that saves a profile change. The faults below add a status, a delay or
  // both.
  const fault = { user: id, method: 'PATCH', path: 'rest/v1/profiles' };
  // The app stores the phone's time zone by itself. This waits for that request, so that the faults below don't hit it.
  await expect.poll(() => profileOf(id, 'tz_resolved')).not.toEqual({ tz_resolved: null });
  await backend.addFault({ ...fault, status: 500 });
  await choose(page, 'Gender, Female', 'Male');
  await expect(page.getByText('Save failed')).toBeVisible();
  await expect(row(page, 'Gender, Female')).toBeVisible();

  // A text whose change was refused is not lost: the sheet still contains it.
  await backend.addFault({ ...fault, status: 500 });
  await press(page, 'Bio, Describe yourself in one line');
  const bio = page.getByRole('textbox', { name: 'Bio' });
  await expect(bio).toBeFocused();
  await bio.fill('Reads on trains');
  await button(page, 'Save').click();
  await expect(bio).toHaveCount(0);
  await expect(page.getByText('Save failed')).toBeVisible();
  // The row shows its placeholder again, so the page has taken the change back while the sheet
  // kept the text.
  await press(page, 'Bio, Describe yourself in one line');
  await expect(bio).toHaveValue('Reads on trains');
  await expect(bio).toBeFocused();
  await button(page, 'Save').click();
  await expect.poll(() => profileOf(id, 'slogan')).toEqual({ slogan: 'Reads on trains' });

  // The delay leaves time to see the new unit on the page before the refusal brings the old one
  // back.
  await backend.addFault({ ...fault, status: 500, delayMs: 500 });
  await choose(page, 'Water Unit, ml', 'oz');
  await expect(row(page, 'Water Unit, oz')).toBeVisible();
  await expect(page.getByText('Save failed')).toBeVisible();
  await expect(row(page, 'Water Unit, ml')).toBeVisible();
  // The unit also has a local copy, which must not keep the refused value. A missing entry passes
  // too.
  expect(await page.evaluate(() => localStorage.getItem('water_unit'))).not.toBe('oz');

  // Without a status the request is only held up. The second choice is made while the first is on
  // its way, and "male" would remain if the late one won.
  await backend.addFault({ ...fault, delayMs: 2000 });
  await choose(page, 'Gender, Female', 'Male');
  await choose(page, 'Gender, Male', 'Other');
  await expect.poll(() => profileOf(id, 'gender')).toEqual({ gender: 'other' });
  await expect(page.getByText('Saved')).toBeVisible();
  await expect(row(page, 'Gender, Other')).toBeVisible();
});

test('each account is offered what its addresses allow', async ({ page, context }) => {
  const phone = `+1${ownNumber()}`;
  const { user } = await openApp(page, { path: '/profile', as: { phone } });
  await expect(page.getByRole('heading', { name: 'User' })).toBeVisible();
  await press(page, `Phone, ${phone}`);
  // The phone is this account's only address, so the dialog asks for another one instead of
  // unbinding it.
  await expect(page.getByRole('dialog', { name: 'Unbind phone' })).toContainText('bind an email first');
  await button(page, 'Got it').click();

  // The link in the mail opens a page whose button binds the address. The sheet closes on the return to the app.
  await press(page, 'Email, Bind');
  // A random address keeps mails of other runs out of the outbox that is read below.
  const email = `${randomUUID()}@example.com`;
  await page.getByRole('textbox', { name: /email/i }).fill(email);
  await button(page, 'Send code').click();
  await expect(page.getByRole('textbox', { name: 'Six-digit code' })).toBeVisible();
  const [mail] = await backend.outbox(email);
  const linkPage = await context.newPage();
  await linkPage.goto(mail.link ?? '');
  await expect(linkPage.getByRole('main')).toContainText(`phone number ends in ${phone.slice(-2)}`);
  await button(linkPage, 'Yes, add my address').click();
  await expect(linkPage.getByRole('heading')).toHaveText('Your e-mail address is confirmed');
  await linkPage.close();
  // Sends by hand the event that a browser fires on the return to a page. The sheet is expected to
  // close on it.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText('Saved')).toBeVisible();
  await expect(row(page, `Email, ${email}`)).toBeVisible();

  // Holds up to five profile updates for two seconds each, so that the disabled button can be seen
  // before the login page appears.
  await backend.addFault({ user: user.id, method: 'PATCH', path: 'profiles', delayMs: 2000, times: 5 });
  await scrollTo(button(page, 'Log Out'));
  await button(page, 'Log Out').click();
  await expect(button(page, 'Log Out')).toBeDisabled();
  await expect(page).toHaveURL(/login/);
});
