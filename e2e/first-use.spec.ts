/*
 * Walks through signing up, logging in, resetting a password, agreeing to the terms and saving the
 * set-up of a guest. The journeys inside the loop run once in English and once in Chinese, with
 * most labels taken from `getI18n`; those after it use English labels. In most of them a new
 * address receives a code, `codeTo` fetches it from the outbox of the test backend, and
 * `codeBoxes` takes it. `restart` loads the app afresh in between, which discards what it held in
 * memory, so whatever it still knows must come from the browser's storage or the server.
 */
import { randomUUID } from 'node:crypto';

import { expect, test, type Page } from '@playwright/test';

import { refusalText } from '@/components/auth/login/refusals';
import { getI18n, type AppLocale } from '@/constants/i18n';

import { backend, openApp } from './fixtures';

// The first minutes with the app. The phone closes it at the worst moment: while people read the mail with their code.

const ownEmail = (name: string) => `${name}-${randomUUID().slice(0, 8)}@example.com`;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
/**
 * Matches the label in both languages, so the journeys inside and after the loop can share it.
 */
const codeBoxes = (page: Page) => page.getByRole('textbox', { name: /Six-digit code|6 位验证码/ });
const language = (page: Page) => page.evaluate(() => document.documentElement.lang);

/**
 * The mail may arrive after the page has already moved on, hence the poll. A mail without a code
 * gives an empty string.
 */
async function codeTo(address: string) {
  await expect.poll(async () => (await backend.outbox(address)).length).toBeGreaterThan(0);
  return (await backend.outbox(address))[0].code ?? '';
}

/** Android opens a closed app on its first page, not on the one where it was. */
const restart = (page: Page) => page.goto('/');

const locales: AppLocale[] = ['en', 'zh'];
// Playwright needs distinct titles, and the name of the group keeps the two runs of each test
// apart.
for (const locale of locales)
  test.describe(locale, () => {
    // Sets the language of the browser, while `openApp` stores the one chosen in the app. Here
    // both agree.
    test.use({ locale: locale === 'zh' ? 'zh-CN' : 'en-US' });
    const t = getI18n(locale);

    test('signs up by mail, with the app closed before the code is typed', async ({ page }) => {
      const email = ownEmail('new');
      await openApp(page, { as: null, path: '/login', language: locale });
      // The labels used from here on exist in one language, so the test first waits until the app
      // has applied it.
      await expect.poll(() => language(page)).toBe(locale === 'zh' ? 'zh-CN' : 'en');
      await page.getByRole('tab', { name: t.signup }).click();
      await expect(page.getByText(locale === 'zh' ? '密码至少 6 位' : 'At least 6 characters')).toBeVisible();
      await field(page, t.emailPlaceholder).fill(email);
      await field(page, t.passwordPlaceholder).fill('secret1');
      await page.keyboard.press('Enter');
      await expect(codeBoxes(page)).toBeVisible();

      await restart(page);
      // A wrong code first, to see that the code page still works after the restart and explains
      // the refusal in the right language.
      await codeBoxes(page).fill('000000');
      await button(page, t.verifyButton).click();
      await expect(page.getByRole('alert')).toHaveText(
        refusalText('Token has expired or is invalid', locale),
      );
      // The boxes must be empty again, since the next code is typed into them without clearing
      // them first.
      await expect(codeBoxes(page)).toHaveValue('');
      await codeBoxes(page).focus();
      // Types digit by digit as a person does, where the other journeys fill in the code at once.
      await page.keyboard.type(await codeTo(email));
      await button(page, t.verifyButton).click();

      // The restart has lost the typed password, so the app asks for a new one. No other page opens before.
      await expect(field(page, t.newPasswordPlaceholder)).toBeVisible();
      // Asking for the set-up by its address must not get around the missing password: the field
      // has to be there even so.
      await page.goto('/onboarding');
      await field(page, t.newPasswordPlaceholder).fill('secret1');
      await page.keyboard.press('Enter');
      await page.waitForURL('**/onboarding');
    });

    test('sets a new password, with the app closed right after the code', async ({ page }) => {
      const email = ownEmail('forgetful');
      // The account has finished its set-up, so the new password leads to the home page and not to
      // `/onboarding`.
      await backend.createAccount({
        email,
        password: 'secret1',
        onboarded: true,
        profile: { language: locale },
      });
      await openApp(page, { as: null, path: '/login', language: locale });
      await button(page, t.forgotPassword).click();
      await field(page, t.emailPlaceholder).fill(email);
      await button(page, t.sendResetCode).click();
      await expect(codeBoxes(page)).toBeVisible();

      await restart(page);
      await codeBoxes(page).fill(await codeTo(email));
      await button(page, t.verifyButton).click();
      await expect(field(page, t.newPasswordPlaceholder)).toBeVisible();

      // The code is used up at this point. The app has to remember by itself that a new password
      // is still owed.
      await restart(page);
      await field(page, t.newPasswordPlaceholder).fill('secret2');
      await page.keyboard.press('Enter');
      await expect(page.getByRole('tab', { name: t.tabHome })).toBeVisible();
      // Forgets the session on this phone without telling the server, so that the next log-in has
      // to use a password.
      await page.evaluate(() => localStorage.removeItem('auth_session'));

      await page.goto('/login');
      await field(page, t.emailPlaceholder).fill(email);
      // This differs from the password the account was made with, so getting in proves that the
      // change reached the server.
      await field(page, t.passwordPlaceholder).fill('secret2');
      await page.keyboard.press('Enter');
      await expect(page.getByRole('tab', { name: t.tabHome })).toBeVisible();
    });

    test('answers the terms before the celebration, also after a restart', async ({ page }) => {
      // With `welcome_shown_at` empty the celebration is still due, and the deletion below makes
      // the terms due as well. Both dialogs now compete for the same moment.
      const account = await backend.createAccount({
        onboarded: true,
        profile: { language: locale, welcome_shown_at: null },
      });
      await backend.sql('delete from public.user_agreements where user_id = $1', [account.user.id]);
      const terms = page.getByRole('dialog', { name: locale === 'zh' ? '服务条款' : 'Terms & Privacy' });
      const welcome = page.getByRole('dialog', { name: locale === 'zh' ? '欢迎使用' : 'Welcome to' });
      await openApp(page, { as: account, language: locale });
      await expect(terms).toBeVisible();
      // The celebration would open within this time.
      await page.waitForTimeout(1500);
      await expect(terms).toBeVisible();
      await expect(welcome).toHaveCount(0);

      // Nothing was agreed to, so the terms must come back, and again before the celebration.
      await restart(page);
      const agree = terms.getByRole('button', { name: locale === 'zh' ? '同意并继续' : 'Agree & Continue' });
      // `all()` does not wait for anything. Without this line the loop could run over an empty
      // list and leave the boxes unticked.
      await terms.getByRole('checkbox').first().waitFor();
      for (const box of await terms.getByRole('checkbox').all()) await box.click();
      await agree.click();
      await expect(welcome).toBeVisible();
      await expect(terms).toHaveCount(0);
      // Closing the celebration must not bring up another dialog, such as the terms again.
      await welcome.getByRole('button').click();
      await expect(page.getByRole('dialog')).toHaveCount(0);
    });
  });

test('an account whose code was never typed gets a new one at the next log-in', async ({ page }) => {
  const email = ownEmail('late');
  await openApp(page, { as: null, path: '/login' });
  await page.getByRole('tab', { name: 'Sign Up' }).click();
  await field(page, 'Email').fill(email);
  await field(page, 'Password').fill('secret1');
  await page.keyboard.press('Enter');
  await button(page, 'Back to Login').click();
  // Nothing is typed here: the log-in form still has to hold the address and the password from the
  // sign-up form.
  await field(page, 'Password').press('Enter');
  // Logging in with an unconfirmed address leads to the code page instead of an error, and names
  // the address that got the mail.
  await expect(page.getByText(`Code sent to ${email}`)).toBeVisible();
  await codeBoxes(page).fill(await codeTo(email));
  await button(page, 'Verify').click();
  await page.waitForURL('**/onboarding');
});

test('leaves nobody signed in who turns away from choosing a password', async ({ page }) => {
  const email = ownEmail('hesitant');
  await openApp(page, { as: null, path: '/login' });
  await page.getByRole('tab', { name: 'Sign Up' }).click();
  await field(page, 'Email').fill(email);
  await field(page, 'Password').fill('secret1');
  await page.keyboard.press('Enter');
  await expect(codeBoxes(page)).toBeVisible();
  await restart(page);
  await codeBoxes(page).fill(await codeTo(email));
  await button(page, 'Verify').click();
  await expect(field(page, 'New password (min 6 chars)')).toBeVisible();
  // The code has been accepted but no password chosen. Leaving at this point must also drop the
  // session.
  await button(page, 'Back to Login').click();
  // Reading the storage below is not repeated, so the test first waits until the log-in form is
  // back.
  await expect(field(page, 'Password')).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('auth_session'))).toBeNull();
});

test('the set-up still asks for its code after a restart', async ({ page }) => {
  const draft = { step: 17, gender: 'female', goalMode: 'maintain', birthday: '1990-01-01', height: 168 };
  // The draft is stored under `guest` because nobody is signed in. It lets the journey start at a
  // late step instead of going through the whole set-up.
  await openApp(page, { as: null, localKeys: { 'onboarding_draft_v2::guest': JSON.stringify(draft) } });
  const email = ownEmail('guest');
  await button(page, 'Resume Last Session').click();
  await page.getByRole('textbox', { name: /^email$/i }).fill(email);
  const password = page.getByRole('textbox', { name: /^password$/i });
  // Six spaces are as long as the shortest password allowed, yet must be refused as if nothing had
  // been entered.
  await password.fill('      ');
  await button(page, 'Sign Up & Save').click();
  await expect(page.getByRole('alert')).toHaveText('Please enter your email and password');
  await password.fill('secret1');
  await button(page, 'Sign Up & Save').click();
  await expect(codeBoxes(page)).toBeVisible();

  await restart(page);
  await button(page, 'Resume Last Session').click();
  // The address was typed before the restart, so seeing it shows that the app has kept whose code
  // it is waiting for.
  await expect(page.getByText(email)).toBeVisible();
  await codeBoxes(page).fill('000000');
  await button(page, 'Verify').click();
  // Waits until the refused code has been cleared. A clearing that came late could otherwise wipe
  // out the right one.
  await expect(codeBoxes(page)).toHaveValue('');
  await codeBoxes(page).fill(await codeTo(email));
  await button(page, 'Verify').click();
  await expect(field(page, 'New password (min 6 chars)')).toBeVisible();
  // Going back to the plan and on again does not skip this page.
  await button(page, 'Back').click();
  await button(page, 'Continue').click();
  await field(page, 'New password (min 6 chars)').fill('secret1');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Data Access' })).toBeVisible();
});
