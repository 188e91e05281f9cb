/*
 * Runs the set-up from end to end against a backend: as a guest who signs up, as an account that
 * is already known, and as a user who goes through it again. Most of the state is prepared from
 * outside, by a draft in local storage, by rows in the database or by faults that make chosen
 * requests fail or wait. The tests then press through the pages and compare what the app shows
 * with what the tables and local storage hold. A draft is stored under a key that ends in the
 * user's id, or in "guest" before there is an account. Drafts, faults and init scripts have to be
 * in place before the step that meets them.
 */
import { randomUUID } from 'node:crypto';

import { expect, test, type Page } from '@playwright/test';

import type { AppLocale } from '@/constants/i18n';
import type { TargetColumn } from '@/constants/nutrition-metrics';
import { TARGET_FIELD_LABELS, TARGET_FIELD_UNITS } from '@/constants/onboarding/target-fields';
import { type Step, STEP } from '@/lib/onboarding/steps';

import { backend, loseAnswer, openApp, ownNumber } from './fixtures';

/** The texts by which the tests find the controls of the set-up. */
const WORDS = {
  start: { en: 'Start Your Initialization', zh: '开始初始化设置' },
  resume: { en: 'Resume Last Session', zh: '继续上次设置' },
  introduced: { en: 'Get Started', zh: '开始设置' },
  agree: { en: 'Agree & Continue', zh: '同意并继续' },
  continue: { en: 'Continue', zh: '继续' },
  back: { en: 'Back', zh: '返回' },
  male: { en: 'Male', zh: '男' },
  balance: { en: 'Maintain & Optimize', zh: '体重和营养均衡' },
  birthday: { en: 'Tap to select', zh: '点击选择' },
  confirm: { en: 'OK', zh: '确定' },
  email: { en: 'Email', zh: '邮箱' },
  password: { en: 'Password', zh: '密码' },
  signUp: { en: 'Sign Up & Save', zh: '注册并保存数据' },
  code: { en: 'Six-digit code', zh: '6 位验证码' },
  verify: { en: 'Verify', zh: '验证' },
  next: { en: 'Next', zh: '下一步' },
  remind: { en: 'Finalize My Setup', zh: '完成初始化目标设置' },
  retry: { en: 'Retry', zh: '重试' },
  open: { en: 'Open Zuruvuz', zh: '开始使用 Zuruvuz' },
  home: { en: 'Home', zh: '首页' },
} satisfies Record<string, Record<AppLocale, string>>;

/**
 * Binds the helpers to one page and one language, so that the same steps can run in English and in
 * Chinese.
 */
function wizard(page: Page, language: AppLocale) {
  const word = (name: keyof typeof WORDS) => WORDS[name][language];
  const press = (name: keyof typeof WORDS) =>
    page.getByRole('button', { name: word(name), exact: true }).click();
  const at = (place: string) => expect(page.getByText(place, { exact: true })).toBeVisible();
  return {
    word,
    press,
    /** Waits for the question with this number, such as "5 / 12". */
    at,
    // The name only has to begin with the word, since a radio may carry more text after it. The
    // anchor also keeps "Male" from matching inside another name. The word goes into the pattern
    // unescaped, so it must not contain characters that are special in a pattern.
    choose: (name: keyof typeof WORDS) =>
      page.getByRole('radio', { name: new RegExp(`^${word(name)}`) }).click(),
    async agreeToTerms() {
      // all() does not wait and would return an empty list on a page that is still loading, so the
      // first box is awaited before.
      await page.getByRole('checkbox').first().waitFor();
      for (const box of await page.getByRole('checkbox').all()) await box.click();
      await press('agree');
    },
    /** Presses Continue on each question from one number to another. */
    async pass(from: number, to: number, total = 12) {
      // Both ends are included: pass(3, 4) presses Continue on questions 3 and 4 and leaves the
      // page on its way to 5. Waiting for the number first keeps a press from landing on the
      // question before.
      for (let number = from; number <= to; number++) {
        await at(`${number} / ${total}`);
        await press('continue');
      }
    },
  };
}

/** The rows that are stored for the account with this address. */
async function storedFor(email: string) {
  // Throws if there is no account with this address, so it can only be called after the sign-up.
  const [{ id }] = await backend.sql<{ id: string }>('select id from auth.users where email = $1', [email]);
  const rows = (table: string) =>
    backend.sql<Record<string, unknown>>(`select * from ${table} where user_id = $1`, [id]);
  const [profile] = await backend.sql<Record<string, unknown>>('select * from profiles where id = $1', [id]);
  const [goals, days, agreements] = await Promise.all([
    rows('user_goals'),
    rows('daily_input'),
    rows('user_agreements'),
  ]);
  return { id, profile, goals, days, agreements };
}

for (const language of ['en', 'zh'] as const) {
  test(`a guest becomes a user with a plan (${language})`, async ({ page }) => {
    test.setTimeout(180_000);
    const { word, press, at, choose, agreeToTerms, pass } = wizard(page, language);
    await openApp(page, { as: null, language });
    await press('start');
    await press('introduced');
    await agreeToTerms();
    await at('1 / 12');
    await choose('male');
    await press('continue');
    await at('2 / 12');
    await choose('balance');
    await press('continue');
    await press('birthday');
    await press('confirm');
    await pass(3, 4);

    // The app is closed and opened again. The draft leads back to where it was.
    await at('5 / 12');
    // A reload keeps local storage but loses everything in memory, so what follows can only come
    // from the draft.
    await page.reload();
    await press('resume');
    await pass(5, 11);

    await at('12 / 12');
    const shown = await page
      .getByRole('img', { name: /: [\d.]+/ })
      .evaluateAll((tiles) => tiles.map((tile) => tile.getAttribute('aria-label') ?? ''));
    // An empty list would make the comparison with the stored targets pass without checking
    // anything.
    expect(shown.length).toBeGreaterThan(5);
    await press('continue');
    // A fresh address for each run, so that the outbox and the lookup in storedFor find only what
    // belongs to this test.
    const email = `guest-${randomUUID().slice(0, 8)}@example.com`;
    await page.getByRole('textbox', { name: word('email') }).fill(email);
    await page.getByRole('textbox', { name: word('password') }).fill('Secret123!');
    await press('signUp');
    await page.getByRole('textbox', { name: word('code') }).waitFor();
    const [{ code }] = await backend.outbox(email);
    await page.getByRole('textbox', { name: word('code') }).fill(code ?? '');
    await press('verify');
    await expect(page.getByRole('button', { name: word('next') })).toBeVisible();

    // The app is closed once more, while the new account has only an address. No question is asked again.
    await page.reload();
    await press('next');
    await press('continue');
    await press('remind');
    // The next three attempts to update the day fail, and later ones go through. So the app first
    // has to offer another try, and that try can then succeed.
    await backend.addFault({
      path: 'rest/v1/daily_input',
      user: (await storedFor(email)).id,
      method: 'PATCH',
      status: 400,
      times: 3,
    });
    await page.getByRole('button', { name: word('confirm') }).click({ timeout: 20_000 });
    // The set-up does not end before everything is stored.
    await expect(page.getByRole('button', { name: word('open') })).toHaveCount(0);
    await press('retry');
    await expect(page.getByRole('button', { name: word('open') })).toBeVisible();
    // Opening the app afresh must lead to the home page, which shows that the end of the set-up
    // was stored and not only displayed.
    await page.reload();
    await expect(page.getByRole('tab', { name: word('home') })).toBeVisible();

    const { profile, goals, days, agreements } = await storedFor(email);
    // The test never enters a height or a weight. 175 and 65 are what the questions offer when
    // they are passed with Continue alone.
    expect(profile).toMatchObject({
      gender: 'male',
      height: 175,
      weight: 65,
      health_goal: 'maintain',
      language,
    });
    // toMatchObject also compares the length of an array, so the failed attempts and the retry
    // must not leave a second goal behind.
    expect(goals).toMatchObject([{ goal_type: 'maintain', status: 'active' }]);
    expect(agreements).toHaveLength(2);
    expect(days).toHaveLength(1);
    const columns = Object.keys(TARGET_FIELD_LABELS) as TargetColumn[];
    // Builds the label as a tile shows it, with the unit. Where a column has no unit, trim removes
    // the space that is left at the end.
    const stored = columns.map((column) =>
      `${TARGET_FIELD_LABELS[column]?.[language]}: ${days[0][column]} ${TARGET_FIELD_UNITS[column] ?? ''}`.trim(),
    );
    // Each tile must have its stored counterpart, while the row may hold targets that no tile
    // shows.
    expect(stored).toEqual(expect.arrayContaining(shown));
  });
}

const ANSWERS = { gender: 'female', goalMode: 'maintain', birthday: '1990-01-01', height: 168, weight: 61 };

/** Resumes the set-up as a guest who has left it on this page. */
async function resumeAt(page: Page, step: Step) {
  const draft = JSON.stringify({ step, ...ANSWERS });
  await openApp(page, { as: null, localKeys: { 'onboarding_draft_v2::guest': draft } });
  await page.getByRole('button', { name: 'Resume Last Session' }).click();
}

/** Opens the page for signing up, as a guest who has answered everything. */
const openSignUp = (page: Page) => resumeAt(page, STEP.signUp);

test('a double tap on Continue skips no question', async ({ page }) => {
  // With the answers of this draft the set-up has 13 questions, not the 12 of the runs as a man.
  await resumeAt(page, STEP.height);
  const { at, press } = wizard(page, 'en');
  await at('5 / 13');
  // Whether a second tap would hit the same button at the moment when the next question appears.
  const hitsAgain = page.getByRole('button', { name: 'Continue' }).evaluate((button) => {
    // Measured before the press, so the point tested later is the one where the first tap landed,
    // even if the button has moved or gone by then.
    const { x, y, width, height } = button.getBoundingClientRect();
    return new Promise<boolean>((answer) => {
      const look = () => {
        // Looks again at each frame until the number of the next question is in the text, and so
        // tests the earliest moment at which a second tap could count for it.
        if (!document.body.innerText.includes('6 / 13')) return requestAnimationFrame(look);
        answer(button.contains(document.elementFromPoint(x + width / 2, y + height / 2)));
      };
      look();
    });
  });
  // The evaluation above was started without await, so it is already watching in the page while
  // this press happens. Awaiting it first would hang, because the question would never change.
  await press('continue');
  expect(await hitsAgain).toBe(false);
  // A deliberate second press still works and leads exactly one question further, from 6 to 7.
  await press('continue');
  await at('7 / 13');
});

const permissionsPage = (page: Page) => page.getByRole('heading', { name: 'Data Access' });

for (const finished of [false, true]) {
  test(`Google knows the account: its set-up is ${finished ? 'not repeated' : 'finished with these answers'}`, async ({
    page,
  }) => {
    const email = `google-${randomUUID().slice(0, 8)}@example.com`;
    // The weight of 82 differs from the 61 in the guest's draft, so the last check can tell whose
    // value the profile holds.
    const { user } = await backend.createAccount({ email, onboarded: finished, profile: { weight: 82 } });
    // Moves the creation back by a day, so that the account does not look as if this very sign-in
    // had made it.
    await backend.sql(`update auth.users set created_at = now() - interval '1 day' where id = $1`, [user.id]);
    const googleIdToken = await backend.googleToken(email);
    // The init script runs in the page before the app's own scripts, so it has to be added before
    // the page is opened. The token is passed as an argument because the function cannot reach
    // variables of the test.
    await page.addInitScript((token) => (window.zuruvuzHooks = { googleIdToken: token }), googleIdToken);
    await openSignUp(page);
    await page.getByRole('button', { name: 'Google' }).click();
    if (finished) {
      await page.getByRole('dialog', { name: 'Account exists' }).getByRole('button', { name: 'OK' }).click();
      await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
    } else {
      await expect(permissionsPage(page)).toBeVisible();
    }
    const drafts = await page.evaluate((id) => localStorage.getItem(`onboarding_draft_v2::${id}`), user.id);
    // An account with a finished set-up must have no draft under its id. For an unfinished one the
    // guest's answers must now be stored there, so that the set-up can go on with them.
    expect(drafts === null).toBe(finished);
    // Holds in both cases: signing in alone must not write the guest's 61 over the stored 82.
    expect(await backend.sql('select weight from profiles where id = $1', [user.id])).toEqual([
      { weight: 82 },
    ]);
  });
}

test('a phone number can be corrected, and leaves no code behind for the sign-in', async ({ page }) => {
  await openSignUp(page);
  await sendCodeTo(page, ownNumber());
  await page.getByRole('button', { name: 'Change phone number' }).click();
  await page.getByRole('button', { name: 'Already have an account? Sign in' }).click();
  // The sign-in has to begin at its own first page and not at the entry of a code that was sent
  // for the sign-up.
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeVisible();
});

test('a code whose answer is lost costs nobody the answers given before', async ({ page }) => {
  const email = `tunnel-${randomUUID().slice(0, 8)}@example.com`;
  await openSignUp(page);
  await page.getByRole('textbox', { name: 'Email' }).fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill('Secret123!');
  await page.getByRole('button', { name: 'Sign Up & Save' }).click();
  const boxes = page.getByRole('textbox', { name: 'Six-digit code' });
  await boxes.waitFor();
  // Set only now, after the code has been requested, so that it is the answer to the first
  // verification that gets lost.
  await loseAnswer(page, 'auth/v1/verify');
  const enterCode = async (kind: string) => {
    // The message may arrive later than the page that asks for its code. Without polling, an empty
    // code could be filled in.
    await expect.poll(async () => (await backend.outbox(email, kind)).length).toBeGreaterThan(0);
    // The same address receives two kinds of message here, first "signup" and then "recovery". The
    // kind makes sure that the second round does not enter the first code again.
    await boxes.fill((await backend.outbox(email, kind))[0]?.code ?? '');
    await page.getByRole('button', { name: 'Verify' }).click();
  };
  await enterCode('signup');
  await expect(page.getByRole('alert')).toContainText('Enter the new code');
  // The old code must be gone from the field, since another one has been sent in its place.
  await expect(boxes).toHaveValue('');
  await enterCode('recovery');
  await page.getByRole('textbox', { name: 'New password' }).fill('Secret456!');
  await page.getByRole('button', { name: 'Set New Password' }).click();
  // Landing here, and not on a question, shows that the answers have survived the detour through
  // the new password.
  await expect(permissionsPage(page)).toBeVisible();
});

test('with an account by phone, the system is asked for permissions and the reminders are chosen', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['notifications']);
  // Like the permission above, this has to be in place before the app loads. The page after the
  // sign-up is then expected to offer Install.
  await page.addInitScript(() => localStorage.setItem('health_store', '{"status":2}'));
  const number = ownNumber();
  await openSignUp(page);
  await sendCodeTo(page, number);
  const code = page.getByRole('textbox', { name: 'Six-digit code' });
  await code.fill('000000');
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.getByRole('alert')).toHaveText('Invalid or expired code');
  // The outbox is asked for the number without a space, although sendCodeTo types one after +1.
  const [sent] = await backend.outbox(`+1${number}`);
  await code.fill(sent.code ?? '');
  // A failed request does not mean that the code is wrong, so the code stays in the field.
  await page.route('**/auth/v1/verify*', (route) => route.abort(), { times: 1 });
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page.getByRole('alert')).toContainText('Could not reach the server');
  // The route aborts only one request, so this press gets through. It sends the code that has
  // stayed in the field, as nothing is filled in again.
  await page.getByRole('button', { name: 'Verify' }).click();

  await expect(page.getByRole('button', { name: 'Install' })).toBeVisible();
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page.getByRole('img', { name: 'Allowed' })).toHaveCount(2);
  await expect(page.getByRole('heading', { name: 'Features' })).toBeVisible();
  await page.getByRole('button', { name: 'Continue' }).click();
  // Turns the meals off, while water and exercise are left alone. The check below can so tell a
  // choice of the user from the values that were preset.
  await page.getByRole('switch', { name: 'Meal Reminders' }).click();
  await page.getByRole('button', { name: 'Finalize My Setup' }).click();
  // Read once and without polling, so the settings have to be stored as soon as the press is
  // handled. If they were missing, JSON.parse would throw on the empty string.
  const settings = await page.evaluate(() => localStorage.getItem('reminder_settings_v1'));
  expect(JSON.parse(settings ?? '')).toMatchObject({
    water: { enabled: true, liveActivity: true },
    meals: { breakfast: { enabled: false, time: '08:30' } },
    exercise: { enabled: true },
  });
  // The reminders are scheduled at once, not only at the next start.
  const scheduled = () => page.evaluate(() => localStorage.getItem('scheduled_notifications'));
  await expect.poll(scheduled, { timeout: 20_000 }).toContain('Time to Drink');
});

async function sendCodeTo(page: Page, number: string) {
  await page.getByRole('tab', { name: 'Phone' }).click();
  await page.getByRole('button', { name: 'Select region' }).click();
  await page.getByRole('radio', { name: /United States/ }).click();
  await page.getByRole('textbox', { name: 'Phone number' }).fill(`+1 ${number}`);
  await page.getByRole('button', { name: 'Send code' }).click();
  // The number appears without the space that was typed. Waiting for it makes sure that the page
  // for the code has opened before a caller goes on.
  await expect(page.getByText(`+1${number}`)).toBeVisible();
}

test('another run waits for the profile, begins with it, and changes nothing when it is left', async ({
  page,
}) => {
  const profile = { language: 'en', gender: 'male', weight: 82 } as const;
  const account = await backend.createAccount({ onboarded: true, profile });
  const { id } = account.user;
  // Takes whole rows, so the comparison at the end notices a change in any column and also an
  // added or a missing plan.
  const plans = () => backend.sql(`select * from user_goals where user_id = $1 and status = 'active'`, [id]);
  const before = await plans();
  // Holds back the first reading of the profile for 1.5 seconds. If the set-up did not wait for
  // it, the run would begin without the stored gender and weight.
  await backend.addFault({ path: 'rest/v1/profiles?', user: id, method: 'GET', times: 1, delayMs: 1500 });
  await openApp(page, { as: account, path: '/onboarding?returning=1' });
  const { press, choose, at, pass } = wizard(page, 'en');
  await press('start');
  await press('introduced');
  // This run starts without the page of terms, since another dialog asks for them.
  await pass(1, 1);
  await choose('balance');
  await pass(2, 9);
  await at('10 / 12');
  const draft = await page.evaluate((user) => localStorage.getItem(`onboarding_draft_v2::${user}`), id);
  // No weight is entered in this run, so 82 can only come from the profile. A guest who passes the
  // question untouched ends up with 65.
  expect(JSON.parse(draft ?? '')).toMatchObject({ weight: 82 });
  await page.getByRole('button', { name: 'Exit' }).click();
  // The first press only opens a dialog, whose own button has the same name. The search is
  // therefore limited to the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Exit' }).click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  expect(await plans()).toEqual(before);
});

/**
 * Used as the column list of the last query. The cast makes the weight come back as a plain number
 * that can be compared with 76.
 */
const KEPT = 'weight::float, health_conditions, health_goal, focus_areas, reminder_settings';

test('a second run keeps what its user has changed since the first, and what it does not ask', async ({
  page,
}) => {
  test.setTimeout(120_000);
  const reminders = { meals: { breakfast: { enabled: true, time: '06:45' } } };
  const account = await backend.createAccount({
    onboarded: true,
    profile: {
      ...{ language: 'en', gender: 'male', birthday: '1990-05-04', height: 180, weight: 80 },
      ...{ focus_areas: ['sleep'], reminder_settings: reminders },
    },
  });
  const { id } = account.user;
  const { press, choose, at, pass } = wizard(page, 'en');
  await openApp(page, { as: account, path: '/onboarding?returning=1' });
  await press('start');
  await press('introduced');
  await pass(1, 1);
  await choose('balance');
  await pass(2, 4);
  await at('5 / 12');
  const draft = () => page.evaluate((user) => localStorage.getItem(`onboarding_draft_v2::${user}`), id);
  // The first run is left here, with a draft that holds the weight of 80. From now on this draft
  // is older than the profile.
  expect(JSON.parse((await draft()) ?? '')).toMatchObject({ step: STEP.weight, weight: 80 });

  // Changes the profile behind the back of the draft. Starting over must neither bring back the 80
  // nor lose the new condition.
  await backend.sql(`update profiles set weight = 74, health_conditions = '{gout}' where id = $1`, [id]);
  await page.goto('/onboarding?returning=1');
  await page.getByRole('button', { name: 'Start Over' }).click();
  await press('introduced');
  await pass(1, 1);
  await page.getByRole('radio', { name: /^Flexible Weight Loss/ }).click();
  await pass(2, 8);
  await at('9 / 12');
  await page.getByRole('button', { name: /^Completion date/ }).click();
  // The day is picked in the month after the one that the calendar opens on, so the choice does
  // not depend on the date of the run.
  await page.getByRole('button', { name: 'Next month' }).click();
  await page.getByRole('radio', { name: /15/ }).click();
  await pass(9, 12);
  await press('next');
  await press('continue');
  await expect(page.getByRole('switch', { name: 'Meal Reminders' })).toBeChecked();
  // The stored reminders name only the meals. Whatever they leave out counts as off, although a
  // new user finds water switched on.
  await expect(page.getByRole('switch', { name: 'Hydration Reminders' })).not.toBeChecked();
  // Another device changes the weight again, now after the last question. This run has not changed it, so it must keep
  // the new value.
  await backend.sql(`update profiles set weight = 76 where id = $1`, [id]);
  await press('remind');
  await page.getByRole('button', { name: 'Open Zuruvuz' }).click({ timeout: 30_000 });
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

  // Only health_goal comes from this run. The weight is the last one written from outside, and the
  // condition, the focus areas and the reminders are as they were stored.
  expect(await backend.sql(`select ${KEPT} from profiles where id = $1`, [id])).toEqual([
    {
      ...{ weight: 76, health_conditions: ['gout'], health_goal: 'flexible_loss', focus_areas: ['sleep'] },
      reminder_settings: reminders,
    },
  ]);
});

for (const [who, onboarded] of [
  ['goes through the set-up again', true],
  ['turns out to have finished it on another phone', false],
] as const) {
  test(`whoever ${who} keeps their reminders`, async ({ page }) => {
    const reminders = { meals: { breakfast: { enabled: true, time: '06:45' } } };
    // Spreading false adds nothing, so the account that has not finished starts without stored
    // reminders.
    const account = await backend.createAccount({
      onboarded,
      profile: { language: 'en', ...(onboarded && { reminder_settings: reminders }) },
    });
    const { id } = account.user;
    const draft = JSON.stringify({ step: STEP.reminders, ...ANSWERS });
    await openApp(page, {
      as: account,
      path: onboarded ? '/onboarding?returning=1' : '/onboarding',
      localKeys: { [`onboarding_draft_v2::${id}`]: draft },
    });
    const { press, agreeToTerms } = wizard(page, 'en');
    // Both drafts stand at the reminders. The returning user resumes at once, while the other one
    // has to agree to the terms first and then arrives at the same page.
    await (onboarded ? press('resume') : agreeToTerms());
    // The stored reminders do not mention exercise, so it is off for the returning user. Without
    // stored reminders the preset applies, which is on.
    await expect(page.getByRole('switch', { name: 'Activity Reminders' })).toBeChecked({
      checked: !onboarded,
    });
    await press('remind');
    if (onboarded) await page.getByRole('button', { name: 'Open Zuruvuz' }).click({ timeout: 30_000 });
    else {
      const finished = 'onboarding_completed_at = now(), reminder_settings = $2';
      // Written only after the press, so the app has already shown its own presets when the other
      // phone's settings appear. The values follow the numbers: $1 is the id and $2 the reminders.
      await backend.sql(`update profiles set ${finished} where id = $1`, [id, reminders]);
      const notice = page.getByRole('dialog', { name: 'Account exists' });
      await notice.getByRole('button', { name: 'OK' }).click({ timeout: 30_000 });
    }
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();

    const onPhone = await page.evaluate(() => localStorage.getItem('reminder_settings_v1'));
    // Exercise must be off in both cases. For the second user this shows that the settings from
    // the other phone have replaced the presets that were on the screen.
    expect(JSON.parse(onPhone ?? '')).toMatchObject({ ...reminders, exercise: { enabled: false } });
    // toEqual is strict here: the account must hold just the original object, without the kinds
    // that the phone has filled in.
    expect(await backend.sql('select reminder_settings from profiles where id = $1', [id])).toEqual([
      { reminder_settings: reminders },
    ]);
  });
}

test('without the profile there are no questions, but another try', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: false, profile: { language: 'en' } });
  // Only one reading of the profile fails. The fault is then used up, so Retry can succeed and the
  // set-up begins with the terms.
  const fault = { path: 'rest/v1/profiles?', user: account.user.id, method: 'GET', times: 1, status: 500 };
  await backend.addFault(fault);
  await openApp(page, { as: account, path: '/onboarding' });
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'Terms & Privacy Policy' })).toBeVisible();
});
