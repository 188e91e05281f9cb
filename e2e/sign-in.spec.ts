/*
 * Drives the login page and the views around it as a user would, and takes the codes and links
 * from the backend's outbox instead of a mailbox or a phone. The small helpers below find controls
 * by their visible names and fill the forms; the tests create their own addresses, so that they
 * don't meet each other's messages. Where a failure or a certain timing matters, a route or a
 * backend fault is set up before the click that runs into it.
 */
import { randomUUID } from 'node:crypto';

import { expect, test, type Page, type Route } from '@playwright/test';

import { refusalText } from '@/components/auth/login/refusals';
import { getI18n, type AppLocale } from '@/constants/i18n';
import { CODE_ANSWER_LOST, RESET_CUT_OFF } from '@/lib/auth/errors';

import { backend, loseAnswer, openApp, ownNumber, pressEscape } from './fixtures';

// Every way to sign up and in, adding and removing an address, and deleting the account.

/** A new address each time, since the tests may run several times against one backend. */
const ownEmail = (name: string) => `${name}-${randomUUID().slice(0, 8)}@example.com`;

/**
 * Polls, because a message may reach the outbox a moment after the click that asked for it, and
 * then takes the first entry. `kind` is needed where one address has got messages of several
 * kinds, such as a sign-up code and then a recovery code.
 */
const codeTo = async (address: string, kind?: string) => {
  await expect.poll(async () => (await backend.outbox(address, kind)).length).toBeGreaterThan(0);
  return (await backend.outbox(address, kind))[0]?.code ?? '';
};

/**
 * Exact names matter here: without them "Unbind" would also match "Unbind email", and "Verify"
 * would match "Verify & bind". They also tell "Send Code" of the e-mail form from "Send code" of
 * the phone form.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
/**
 * To the page the boxes are one text field, so a whole code can be filled in and read back at
 * once. The pattern covers both languages.
 */
const codeBoxes = (page: Page) => page.getByRole('textbox', { name: /Six-digit code|6 位验证码/ });

const openLogin = (page: Page, language: AppLocale = 'en', theme: 'light' | 'dark' = 'light') =>
  openApp(page, { as: null, path: '/login', language, theme });

async function enter(page: Page, email: string, password: string) {
  await field(page, 'Email').fill(email);
  await field(page, 'Password').fill(password);
  await page.keyboard.press('Enter');
}

/**
 * Returns only when the dialog is gone, so that the next click can't land on it.
 */
async function chooseRegion(page: Page, name: string) {
  await button(page, 'Select region').click();
  await page.getByRole('radio', { name }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

const inTheApp = (page: Page) => expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

// The sign-up test writes the code to the clipboard and pastes it, for which the browser would
// otherwise want permission.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

for (const [language, theme] of [
  ['en', 'light'],
  ['zh', 'dark'],
] as const) {
  test(`signs up by e-mail with the code from the mail (${language}, ${theme})`, async ({ page }) => {
    const t = getI18n(language);
    const email = ownEmail('new');
    await openLogin(page, language, theme);
    await tab(page, t.signup).click();
    // Pressed with both fields empty, which must bring up a hint and not a request for a code.
    await button(page, t.signup).click();
    await expect(page.getByRole('dialog')).toContainText(t.enterEmailPassword);
    await button(page, t.confirm).click();

    // The rest of the sign-up uses only the keyboard.
    await field(page, t.emailPlaceholder).focus();
    await page.keyboard.type(email);
    await page.keyboard.press('Enter');
    await page.keyboard.type('secret1');
    await page.keyboard.press('Enter');
    await expect(codeBoxes(page)).toBeFocused();

    // Five digits leave the button disabled; the sixth makes the code complete, and Enter then
    // sends it. The code is wrong, so the server's refusal must appear in the language of the
    // page.
    await page.keyboard.type('00000');
    await expect(button(page, t.verifyButton)).toBeDisabled();
    await page.keyboard.type('0');
    await page.keyboard.press('Enter');
    await expect(page.getByRole('alert')).toHaveText(
      refusalText('Token has expired or is invalid', language),
    );

    const code = await codeTo(email);
    // A code such as 123456 is copied as 123-456. After the paste the field must hold the six
    // digits alone, without the dash and without the zeros of the failed try.
    await page.evaluate(
      (text) => navigator.clipboard.writeText(text),
      `${code.slice(0, 3)}-${code.slice(3)}`,
    );
    await page.keyboard.press('ControlOrMeta+V');
    await expect(codeBoxes(page)).toHaveValue(code);
    await page.keyboard.press('Enter');
    await page.waitForURL('**/onboarding');
  });
}

test('changes the language of every text at once, and remembers it', async ({ page }) => {
  await openLogin(page);
  await button(page, 'Switch to Chinese (中)').click();
  await expect(tab(page, '登录')).toBeVisible();
  // The choice must survive a reload on the signed-out page, where there is no profile that could
  // supply the language.
  await page.reload();
  await button(page, '忘记密码？').click();
  await expect(page.getByRole('heading', { name: '重置密码' })).toBeVisible();
});

test('recovers a password by e-mail; blanks around the new one lock nobody out', async ({ page }) => {
  const email = ownEmail('forgetful');
  const profile = { language: 'en', glucose_unit: 'mmol' } as const;
  await backend.createAccount({ email, password: 'secret1', onboarded: true, profile });
  await openLogin(page);
  await enter(page, email, 'forgotten');
  await expect(page.getByRole('alert')).toHaveText('Wrong email or password. Please check and try again.');
  await button(page, 'Forgot Password?').click();
  await field(page, 'Email').fill(email);
  await button(page, 'Send Code').click();
  await codeBoxes(page).fill(await codeTo(email));
  await button(page, 'Verify').click();

  // The code has signed the user in, but the new password must be set first. Until then the language button still
  // works, although the loaded profile names a language. The profile is applied when its unit is on this device.
  await page.waitForFunction(() => localStorage.getItem('unit_glucose'));
  await button(page, 'Switch to Chinese (中)').click();
  await expect(page.getByRole('heading', { name: '重置密码' })).toBeVisible();
  await button(page, '切换到英文 EN').click();
  const password = field(page, 'New password (min 6 chars)');
  // Five characters even with both blanks, one less than the minimum of six, so the button stays
  // disabled.
  await password.fill(' new ');
  await expect(button(page, 'Set New Password')).toBeDisabled();
  await password.fill(' new secret ');
  await button(page, 'Set New Password').click();
  await inTheApp(page);

  // Takes the session off this device without using the app's own log-out. The sign-in that
  // follows types the new password with the same blanks, so it fails if the app treats them
  // differently when setting a password and when signing in.
  await page.evaluate(() => localStorage.removeItem('auth_session'));
  await page.goto('/login');
  await enter(page, email, ' new secret ');
  await inTheApp(page);
});

test('says that somebody else has ended a recovery, and begins it anew', async ({ page }) => {
  const email = ownEmail('disturbed');
  const { user } = await backend.createAccount({ email, onboarded: true, profile: { language: 'en' } });
  // A locator looks for its element only when it is used, so it can be defined before the page is
  // open.
  const password = field(page, 'New password (min 6 chars)');
  /** `filledIn` is the password that an earlier try could not set. */
  const proveAddress = async (filledIn = '') => {
    await field(page, 'Email').fill(email);
    await button(page, 'Send Code').click();
    await codeBoxes(page).fill(await codeTo(email));
    await button(page, 'Verify').click();
    await expect(password).toHaveValue(filledIn);
  };
  const setPassword = async () => {
    await password.fill('another1');
    await page.keyboard.press('Enter');
  };
  // Deletes the user's sessions in the database, including the one that the recovery code has just
  // opened. The page doesn't notice until it next needs the server.
  const disturb = () => backend.sql('delete from auth.sessions where user_id = $1', [user.id]);
  const notice = page.getByRole('alert');

  await openLogin(page);
  await button(page, 'Forgot Password?').click();
  await proveAddress();
  await disturb();
  await setPassword();
  await expect(notice).toHaveText(RESET_CUT_OFF.en);
  // The form returns to its first step with the address still in it, so the user only has to ask
  // for a new code.
  await expect(field(page, 'Email')).toHaveValue(email);
  // The notice has to follow a change of language while it is on display, in both directions.
  await button(page, 'Switch to Chinese (中)').click();
  await expect(notice).toHaveText(RESET_CUT_OFF.zh);
  await button(page, '切换到英文 EN').click();

  // The password typed before the cut-off is still there, so this round presses the button without
  // typing it again.
  await proveAddress('another1');
  await disturb();
  await button(page, 'Set New Password').click();
  await expect(notice).toHaveText(RESET_CUT_OFF.en);
  await proveAddress('another1');
  await disturb();
  // Here the session ends while the field waits, and the reload alone must bring the notice. The
  // typed password doesn't outlive the reload, which is why the next call expects an empty field.
  await page.reload();
  await expect(notice).toHaveText(RESET_CUT_OFF.en);
  await proveAddress();
  await disturb();
  await setPassword();
  await expect(notice).toHaveText(RESET_CUT_OFF.en);
  // Leaving for the login and starting over also drops the typed password, so `proveAddress` again
  // expects an empty field. This last round is left undisturbed and ends in the app.
  await button(page, 'Back to Login').click();
  await button(page, 'Forgot Password?').click();
  await proveAddress();
  await setPassword();
  await inTheApp(page);
});

/**
 * Takes the number without its country code, which the chosen region supplies. It ends when the
 * boxes for the code are visible; the callers then look in the outbox under `+1` and the number.
 */
async function askByPhone(page: Page, number: string) {
  await openLogin(page);
  await button(page, 'Forgot Password?').click();
  await tab(page, 'Phone').click();
  await chooseRegion(page, 'United States');
  await field(page, 'Phone number').fill(number);
  await button(page, 'Send code').click();
  await expect(codeBoxes(page)).toBeVisible();
}

test('recovers a password by text message', async ({ page }) => {
  const number = ownNumber();
  await backend.createAccount({ phone: `+1${number}`, onboarded: true, profile: { language: 'en' } });
  await askByPhone(page, number);
  await codeBoxes(page).fill(await codeTo(`+1${number}`));
  await button(page, 'Verify').click();
  await expect(page.getByText('Enter new password', { exact: true })).toBeVisible();
  await field(page, 'New password (min 6 chars)').fill('secret2');
  await page.keyboard.press('Enter');
  await inTheApp(page);
});

test('going back keeps the number, and asking again too soon shows the boxes for the code', async ({
  page,
}) => {
  const number = ownNumber();
  await backend.createAccount({ phone: `+1${number}`, onboarded: true, profile: { language: 'en' } });
  await askByPhone(page, number);
  await button(page, 'Back to Login').click();
  await expect(field(page, 'Phone number')).toHaveValue(number);
  // Asked again right after the first request. The region isn't chosen a second time, so it must
  // have been kept along with the number.
  await button(page, 'Send code').click();
  await codeBoxes(page).fill(await codeTo(`+1${number}`));
  await button(page, 'Verify').click();
  await expect(page.getByRole('heading', { name: 'Reset Password' })).toBeVisible();
});

test('a code whose answer is lost leads to “Forgot Password?”', async ({ page }) => {
  const email = ownEmail('tunnel');
  await openLogin(page);
  await tab(page, 'Sign Up').click();
  await enter(page, email, 'secret1');
  // Set up only now, when the code has been requested, so that it is the check of the code whose
  // answer goes missing.
  await loseAnswer(page, 'auth/v1/verify');
  await codeBoxes(page).fill(await codeTo(email));
  await button(page, 'Verify').click();
  await expect(page.getByRole('alert')).toHaveText(CODE_ANSWER_LOST.en);
  await expect(field(page, 'Email')).toHaveValue(email);
  await button(page, 'Send Code').click();
  // The outbox already holds the sign-up code for this address. Without the kind, `codeTo` would
  // be satisfied by that older message.
  await codeBoxes(page).fill(await codeTo(email, 'recovery'));
  await button(page, 'Verify').click();
  await field(page, 'New password (min 6 chars)').fill('secret2');
  await page.keyboard.press('Enter');
  // The password is new but the account was never set up, so the way leads to the onboarding and
  // not to the tabs.
  await page.waitForURL('**/onboarding');
});

test('who has used the last code is told how long the next one takes', async ({ page }) => {
  const number = ownNumber();
  await backend.createAccount({ phone: `+1${number}`, onboarded: true, profile: { language: 'en' } });
  // Fills the phone form from the start, since it is used once on a fresh page and once after the
  // log-out.
  const ask = async () => {
    await tab(page, 'Phone').click();
    await chooseRegion(page, 'United States');
    await field(page, 'Phone number').fill(number);
    await button(page, 'Send code').click();
  };
  await openLogin(page);
  // The first code is used up by a full sign-in. Unlike in the test about going back, there is
  // then no open code for which the boxes could be shown, and the user has to be told to wait.
  await ask();
  await codeBoxes(page).fill(await codeTo(`+1${number}`));
  await button(page, 'Verify').click();
  await inTheApp(page);
  await tab(page, 'Profile').click();
  await button(page, 'Log Out').click();

  const refusal = { msg: 'For security purposes, you can only request this after 3 seconds.' };
  // Answers one request in place of the server, and lets later ones through. The header is needed
  // because the app calls the backend on another origin; without it the browser would hide the
  // refusal from the app.
  await page.route(
    '**/auth/v1/otp*',
    (route) => route.fulfill({ status: 429, json: refusal, headers: { 'access-control-allow-origin': '*' } }),
    { times: 1 },
  );
  await ask();
  // The refusal speaks of 3 seconds and the alert of 2: the check repeats until the countdown gets
  // there. When it has run out, the alert goes away and the button works again without any action
  // by the user.
  await expect(page.getByRole('alert')).toHaveText('For security, you can request a new code in 2s.');
  await expect(button(page, 'Send code')).toBeDisabled();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(button(page, 'Send code')).toBeEnabled();
});

test('signs up by phone, with the code read out by a call', async ({ page }) => {
  const number = ownNumber();
  await openLogin(page);
  await tab(page, 'Phone').click();
  await button(page, 'Send code').click();
  await expect(page.getByRole('dialog')).toContainText('Select region');
  await button(page, 'OK').click();
  await button(page, 'Select region').click();
  // A region can be in the list and still not be open for selection.
  await expect(page.getByRole('radio', { name: 'Ireland' })).toBeDisabled();
  await page.getByRole('radio', { name: 'United States' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // Without the country code this leaves 202555, six digits where a number in the United States
  // has ten.
  await field(page, 'Phone number').fill('+1 (202) 555');
  await button(page, 'Send code').click();
  await expect(page.getByRole('alert')).toContainText('wrong number of digits');
  // The country code is typed although the region already implies it. It must not be added twice,
  // as the text with `+1` and the number shows further down.
  await field(page, 'Phone number').fill(`+1 ${number}`);
  await button(page, 'Send code').click();
  await expect(page.getByRole('alert')).toContainText('no account with this phone number');

  // The login refuses an unknown number, while the sign-up accepts it. Number and region are
  // carried over from one tab to the other, as neither is entered again.
  await tab(page, 'Sign Up').click();
  await button(page, 'Send code').click();
  await expect(page.getByText(`Enter the code sent to +1${number}`)).toBeVisible();
  await expect(page.getByText('verification code from +12025550143')).toBeVisible();
  await button(page, "Can't receive the SMS? Get a voice call").click();
  await expect(page.getByText('+12025550143 will call you')).toBeVisible();

  // The accepted code stays visible until the profile is loaded and the app opens.
  let answer = () => {};
  const looked = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/rest/v1/profiles*', async (route) => {
    await looked;
    await route.continue();
  });
  // The text message with its own code came first, so the kind picks the one from the call. The
  // code is then typed without a click on the boxes, which therefore must have the focus.
  const code = await codeTo(`+1${number}`, 'voice');
  await page.keyboard.type(code);
  await page.keyboard.press('Enter');
  await expect(button(page, 'Please wait...')).toBeDisabled();
  await expect(codeBoxes(page)).toHaveValue(code);
  answer();
  await page.waitForURL('**/onboarding');
});

test('going back while a code is checked leaves its view for good', async ({ page }) => {
  const number = ownNumber();
  await backend.createAccount({ phone: `+1${number}`, onboarded: true, profile: { language: 'en' } });
  await openLogin(page);
  await tab(page, 'Phone').click();
  await chooseRegion(page, 'United States');
  await field(page, 'Phone number').fill(number);
  await button(page, 'Send code').click();
  const slowly = (ms: number) => async (route: Route) => {
    await new Promise((resolve) => setTimeout(resolve, ms));
    await route.continue();
  };
  // The two delays make a window for the test: 500 ms to press "Back to Login" before the code is
  // accepted, and then 2,500 ms in which the user is signed in but the app can't open yet.
  await page.route('**/auth/v1/verify*', slowly(500));
  await page.route('**/rest/v1/profiles*', slowly(2500));
  await codeBoxes(page).fill(await codeTo(`+1${number}`));
  // Waits from before the click, so that the response can't slip by while the other button is
  // pressed.
  const checked = page.waitForResponse('**/auth/v1/verify*');
  await button(page, 'Verify').click();
  await button(page, 'Back to Login').click();
  await checked;
  // The code was right. Until the app opens, nothing else can be pressed.
  await expect(button(page, 'Send code')).toBeDisabled();
  // 1,800 of the 2,500 ms that the profile is held. The button must still be disabled near the end
  // of the wait, not just at its beginning.
  await page.waitForTimeout(1800);
  await expect(button(page, 'Send code')).toBeDisabled();
  await inTheApp(page);
});

test('signs in with Google', async ({ page }) => {
  const email = ownEmail('gina');
  await backend.createAccount({ email, onboarded: true, profile: { language: 'en' } });
  const googleIdToken = await backend.googleToken(email);
  // The token has to be on `window` before the app's own scripts run, hence an init script ahead
  // of `openLogin`. It takes the place of Google's sign-in window.
  await page.addInitScript((token) => (window.zuruvuzHooks = { googleIdToken: token }), googleIdToken);
  await openLogin(page);
  await button(page, 'Google').click();
  await inTheApp(page);
});

test('binds a phone, and then takes the e-mail address off', async ({ page }) => {
  const number = ownNumber();
  const email = ownEmail('mover');
  await openApp(page, { path: '/dev/views', as: { email } });
  const result = page.getByTestId('identity-result');
  // The e-mail address is the account's sole way in at this point, so taking it off is refused
  // until a phone is bound.
  await button(page, 'Unbind email').click();
  await button(page, 'Send code').click();
  await expect(page.getByRole('alert')).toContainText('bind a phone first');
  await button(page, 'Cancel').click();

  await button(page, 'Bind phone').click();
  await button(page, 'Continue').click();
  await expect(page.getByRole('alert')).toHaveText('Please enter a valid phone number');
  await button(page, 'Select region').click();
  await page.getByRole('radio', { name: 'United States' }).click();
  await field(page, 'Enter your phone number').fill(`+1 ${number}`);
  await button(page, 'Continue').click();
  // A wrong code empties the boxes, so that the next one can be typed straight away. The server
  // failure below must not do that.
  await codeBoxes(page).fill('000000');
  await button(page, 'Verify & bind').click();
  await expect(page.getByRole('alert')).toContainText('Wrong or expired code');
  await expect(codeBoxes(page)).toHaveValue('');
  // A good code stays when the server fails, and can be sent again.
  const code = await codeTo(`+1${number}`);
  await codeBoxes(page).fill(code);
  await page.route('**/auth/v1/verify*', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await button(page, 'Verify & bind').click();
  await expect(page.getByRole('alert')).toHaveText('Save failed');
  await expect(codeBoxes(page)).toHaveValue(code);
  // The promise's own resolver serves as the route handler, so `held` yields the route as soon as
  // the request is made. The request then hangs until `continue` is called on it.
  const held = new Promise<Route>((hold) => page.route('**/auth/v1/verify*', hold, { times: 1 }));
  await button(page, 'Verify & bind').click();

  // The answer arrives after this sheet was closed and another one opened. It binds the phone and closes no sheet.
  await pressEscape(page);
  await button(page, 'Unbind email').click();
  await (await held).continue();
  await expect(result).toHaveText('Phone bound successfully');
  // The same request that was refused at the start now goes through, since the phone is bound.
  await button(page, 'Send code').click();
  await codeBoxes(page).fill('000000');
  await button(page, 'Unbind').click();
  await expect(page.getByRole('alert')).toContainText('Wrong or expired code');
  await codeBoxes(page).fill(await codeTo(email));
  await button(page, 'Unbind').click();
  await expect(result).toHaveText('Email unbound');
});

test('asks for the deletion of an account by a link in a mail', async ({ page }) => {
  const email = ownEmail('leaver');
  const { user } = await openApp(page, { path: '/delete-account', as: { email } });
  const submit = button(page, 'Submit Deletion Request');
  await expect(submit).toBeDisabled();
  await page.getByRole('textbox').fill('somebody@example.com');
  await submit.click();
  await expect(page.getByRole('alert')).toContainText('Email does not match');
  // Blanks at the ends and capital letters don't count in the comparison with the account's
  // address.
  await page.getByRole('textbox').fill(` ${email.toUpperCase()} `);
  // Even an answer without JSON means that the request was accepted.
  await page.route('**/functions/v1/request-deletion', async (route) =>
    route.fulfill({ response: await route.fetch(), body: 'OK' }),
  );
  await submit.click();
  await expect(page.getByRole('heading', { name: 'Confirmation Email Sent' })).toBeVisible();
  // Exactly one mail: the attempt with the wrong address must not have sent any.
  const [mail, ...others] = await backend.outbox(email, 'deletion');
  expect(others).toHaveLength(0);

  // "Cancel, keep my account" on the form takes the request back, too. The app says when that fails.
  const linkPage = async () => (await page.request.get(mail.link ?? '')).text();
  await button(page, 'Resend').click();
  // The first cancellation meets a 500, so the link must still ask for confirmation. The second
  // one reaches the server, and the same link is then no longer valid.
  await backend.addFault({ user: user.id, path: 'cancel-deletion', status: 500 });
  await button(page, 'Cancel, keep my account').click();
  await expect(page.getByRole('dialog', { name: 'Cancellation Failed' })).toBeVisible();
  await button(page, 'OK').click();
  expect(await linkPage()).toContain('Delete your account?');
  await button(page, 'Cancel, keep my account').click();
  await expect(page).not.toHaveURL(/delete-account/);
  expect(await linkPage()).toContain('no longer valid');
});

test('a deleted account is left at once, also when the server is slow to sign out and then fails', async ({
  page,
}) => {
  const { user } = await openApp(page, { path: '/delete-account', as: { phone: `+1${ownNumber()}` } });
  // The answer to the sign-out takes 20 seconds and is then an error. Nine times leaves room for
  // repeated attempts, so that none of these succeeds by chance.
  await backend.addFault({ user: user.id, path: 'auth/v1/logout', delayMs: 20_000, status: 500, times: 9 });
  // An account without an e-mail address confirms with this word instead, and is deleted without a
  // mail in between.
  await page.getByRole('textbox').fill('delete');
  await button(page, 'Submit Deletion Request').click();
  await expect(page.getByRole('dialog')).toContainText('Account Deleted');
  await button(page, 'OK').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.waitForURL('**/login');
});
