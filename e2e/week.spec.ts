/*
 * Plays a new user's first day and the week after it in one browser page, with the page's clock
 * moved by hand. The guest's answers are put into local storage, the sign-up runs through the real
 * forms, and from then on meals, drinks, a chat, a supplement and a run are entered as a user
 * would. After most steps compareDay gathers the day's figures, which the test compares with what
 * was just entered. The steps build on each other, so a change to one moves the time and totals of
 * those after it.
 */
import { randomUUID } from 'node:crypto';

import { expect, test, type Page } from '@playwright/test';

import type { AppLocale } from '@/constants/i18n';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { dayTitle, monthOf } from '@/lib/dates/month';
import { STEP } from '@/lib/onboarding/steps';

import { homeOf, openCard } from './day';
import { backend, openApp, scrollTo } from './fixtures';

// Limits each single action, so that a missing button fails after 15 seconds and does not use up
// the minutes allowed for the whole test.
test.use({ actionTimeout: 15_000 });

// One person's first day with the app, and the week after it. At each step, all pages must show the same figures.

const WORDS = {
  resume: { en: 'Resume Last Session', zh: '继续上次设置' },
  email: { en: 'Email', zh: '邮箱' },
  password: { en: 'Password', zh: '密码' },
  signUp: { en: 'Sign Up & Save', zh: '注册并保存数据' },
  code: { en: 'Six-digit code', zh: '6 位验证码' },
  verify: { en: 'Verify', zh: '验证' },
  next: { en: 'Next', zh: '下一步' },
  continue: { en: 'Continue', zh: '继续' },
  remind: { en: 'Finalize My Setup', zh: '完成初始化目标设置' },
  open: { en: 'Open Zuruvuz', zh: '开始使用 Zuruvuz' },
  welcome: { en: "Let's go", zh: '开始使用' },
  breakfast: { en: 'Breakfast', zh: '早餐' },
} satisfies Record<string, Record<AppLocale, string>>;

/** What a new user does with the app. */
function phone(page: Page, language: AppLocale) {
  const word = (name: keyof typeof WORDS) => WORDS[name][language];
  // Empty until setUp has found the new account. homeOf and id get it through functions, so they
  // see the later value and not this empty one.
  let userId = '';
  const home = homeOf(page, language, () => userId);
  const { t, button } = home;
  const press = (name: string | RegExp) => button(name).click();
  const field = (name: string) => page.getByRole('textbox', { name });

  return {
    ...home,
    ...{ word, press, field },
    id: () => userId,

    /** Signs up by mail after the questions of the set-up, and goes through its last pages. */
    async setUp() {
      // A random part keeps the address free for a new sign-up when the test is repeated on the
      // same database.
      const email = `week-${randomUUID().slice(0, 8)}@example.com`;
      await press(word('resume'));
      await field(word('email')).fill(email);
      await field(word('password')).fill('Secret123!');
      await press(word('signUp'));
      // The field for the code appears after the sign-up has been sent, so only then is the mail
      // looked up.
      await field(word('code')).waitFor();
      const [{ code }] = await backend.outbox(email);
      await field(word('code')).fill(code ?? '');
      await press(word('verify'));
      await press(word('next'));
      // The id is known only to the backend here. It is needed before home opens, because the key
      // that marks the tour as seen contains it.
      [{ id: userId }] = await backend.sql<{ id: string }>('select id from auth.users where email = $1', [
        email,
      ]);
      // This skips the tour of home, which has its own tests.
      await page.evaluate((id) => localStorage.setItem(`home_tour_seen_v3::${id}`, 'done'), userId);
      await press(word('continue'));
      await press(word('remind'));
      await page.getByText(/ · \d+%$/).waitFor();
      // Runs twelve seconds of the page's timers at once, so the test need not sit through the
      // last set-up page.
      await page.clock.runFor(12_000);
      await press(word('open'));
      await press(word('welcome'));
    },

    async photographBreakfast() {
      await press(t.fabLogMeal);
      await press(t.quickRecognize);
      await press(t.recordMeal);
      await press(word('breakfast'));
      await press(t.done);
    },
  };
}

/** Opens the app at eight in the morning, for a guest who has answered all questions of the set-up. */
async function openAtBreakfast(page: Page, language: AppLocale) {
  // Without this, the animations would run through each hour by which the clock is moved on.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  // Eight o'clock of the real current date. The clock goes on running after this, so the times
  // reached later are near values, not exact ones.
  await page.clock.install({ time: new Date(new Date().setHours(8, 0, 0, 0)) });
  // These answers and the step go into the guest's draft, which is why setUp can begin with the
  // button that resumes it.
  const answers = { gender: 'female', goalMode: 'maintain', birthday: '1990-01-01', height: 168, weight: 61 };
  await openApp(page, {
    as: null,
    language,
    localKeys: {
      'onboarding_draft_v2::guest': JSON.stringify({ step: STEP.signUp, ...answers }),
      photo_ai_consent_v1: 'true',
      jogging_wizard_v1: '1',
    },
  });
  return phone(page, language);
}

test('the first day, and the week after it', async ({ page }) => {
  test.setTimeout(240_000);
  // Taken before any time is skipped: the end of the test looks for this date again, when the page
  // is a week ahead.
  const today = getLocalDateString();
  const user = await openAtBreakfast(page, 'en');
  const { press, tab, button, field, t } = user;
  /** The day's energy and water in the last request for a review. */
  let reviewed: number[] = [];
  // Listens from the start and keeps the newest request, so the check in the evening compares the
  // last review and not an earlier one.
  page.on('request', (request) => {
    if (!request.url().includes('/functions/v1/daily-evaluation') || request.method() !== 'POST') return;
    const { calories, water } = request.postDataJSON().nutrition;
    reviewed = [calories.current, water.current].map(Math.round);
  });
  await user.setUp();
  expect(await user.compareDay()).toEqual({ kcal: 0, ml: 0, foods: 0 });

  await user.photographBreakfast();
  await openCard(button(t.quickRecordTitle));
  await user.drinkLatte();
  const morning = await user.compareDay();
  // The breakfast and the latte.
  expect(morning.foods).toBe(2);

  // The user tells Ravo about lunch, and about an allergy that Ravo should remember.
  await page.clock.fastForward('04:30:00');
  await tab('Ravo').click();
  const type = field('Type a message');
  // Sends one message and waits for its answer, so that the next message continues the same talk.
  // The closed input shows a button in place of the text field, hence the first check.
  const write = async (words: string, answer: RegExp) => {
    if (await type.isHidden()) await press('Type a message');
    await expect(type).toBeFocused();
    await type.fill(words);
    await page.keyboard.press('Enter');
    await expect(page.getByText(answer)).toBeVisible({ timeout: 20_000 });
  };
  await write('I am allergic to mango', /mango/);
  await write('I had a bowl of rice with chicken for lunch', /Would you like to record it\?/);
  // The meal is stored only after this consent; the question before it records nothing yet.
  await write('yes please', /^Recorded: Rice and chicken, \d+ kcal as Lunch/);
  await press('Close');
  await press('End');
  // Lunch is the third food.
  expect((await user.compareDay()).foods).toBe(3);

  // The scripted answer to the scan: one drop a day at noon, given for both plans, so the result
  // is the same whichever of them is used.
  const once = { serving_size: '1 drop', frequency: 'daily', take_with_meal: true, time_slots: ['noon'] };
  const plans = { ai_recommended: once, product_recommended: once };
  const label = { name: 'Sun Drops', ...plans, per_dose: { vitamin_d3: '1000 IU' } };
  // Has to be in place before the photo is taken, since the scan asks for it then.
  await backend.scriptAi({ user: user.id(), mode: 'supplement_scan', reply: JSON.stringify(label) });
  await page.getByRole('link', { name: t.quickActionQuick }).click();
  await press('Scan to Add Supplement');
  await press('Take photo');
  await button('Use This').first().click();
  await press('Back');
  await openCard(button('Supplement Check'));
  const dose = page.getByRole('checkbox', { name: 'Sun Drops', exact: true });
  await dose.click();
  await expect(dose).toBeChecked();

  // About 17:30. The figures are taken again here, so that the next comparison shows the effect of
  // the water alone.
  await page.clock.fastForward('05:00:00');
  const before = await user.compareDay();
  await user.drinkWater(4);
  const evening = await user.compareDay();
  // Four glasses of 250 ml add 1,000 ml and leave the energy and the foods as they were.
  expect(evening).toEqual({ ...before, ml: before.ml + 1000 });
  // The review is requested some time after the last glass, so this waits until a request carries
  // the evening's figures.
  await expect.poll(() => reviewed).toEqual([evening.kcal, evening.ml]);
  await scrollTo(page.getByRole('heading', { name: t.aiEvaluation }));

  await page.goto('/jogging');
  await press('GO, Tap to start');
  // Whether the page first advises to wait depends on the hour of the test run: meals are stored with the real time.
  const advice = button('Start Anyway');
  await expect(advice.or(button(/Ready\?$/))).toBeVisible();
  if (await advice.isVisible()) await advice.click();
  await expect(button(/Ready\?$/)).toBeVisible();
  await page.clock.runFor(5_000);
  await expect(button(/Tap to pause$/)).toBeVisible();
  // With the five seconds before it, this gives the run a little more than 300 seconds, enough for
  // the page to say 5m.
  await page.clock.runFor(301_000);
  await press(/Stop$/);
  await expect(page.getByRole('dialog', { name: /Excellent!$/ })).toContainText('You completed 5m');
  await press('OK');

  await press('Back');
  // The run must not change the food, energy and water of the day.
  expect(await user.compareDay()).toEqual(evening);

  // Midnight comes while the app is open.
  await page.clock.fastForward('12:00:00');
  expect(await user.compareDay()).toEqual({ kcal: 0, ml: 0, foods: 0 });
  await tab(t.tabTrack).click();
  await press(t.prevDay);
  const thatDay = page.getByText(`${evening.kcal} kcal`, { exact: true });
  await expect(thatDay).toBeVisible();

  // With the midnight above, six more days make seven since the first one.
  for (let day = 0; day < 6; day++) await page.clock.fastForward('24:00:00');
  await tab(t.tabHome).click();
  await press(/^Projected Gap of Today/);
  const history = page.getByRole('slider', { name: 'Gap' });
  await expect(history).toHaveAttribute('aria-valuetext', /^\d\d-\d\d, [+−-]\d+ kcal$/);
  // Takes the number out of the label: "05-01, +120 kcal" split at the spaces gives "+120".
  const gap = (await history.getAttribute('aria-valuetext'))?.split(' ')[1] ?? '';

  await tab(t.tabTrack).click();
  await expect(page.getByRole('heading', { level: 1, name: t.today })).toBeVisible();
  await press('Choose a day');
  // The calendar opens on the current month. Seven days can cross at most one month's end, so one
  // step back is enough.
  if (monthOf(today) !== monthOf(addDays(today, 7))) await press('Previous month');
  await page.getByRole('radio', { name: dayTitle(today, 'en'), exact: true }).click();
  await expect(thatDay).toBeVisible();
  // The gap read from the slider on home has to appear on the page of that same day.
  await expect(page.getByText(gap, { exact: true })).toBeAttached();

  await page.goto('/memory');
  // The 1 is the count of remembered facts: the allergy told in the chat, and not the lunch.
  await press('Health Condition, 1');
  await expect(page.getByText('Allergic to mango')).toBeVisible();
});

test('the first day in Chinese', async ({ page }) => {
  test.setTimeout(120_000);
  // The same start as in English, which checks the translated labels that the helpers look for.
  const user = await openAtBreakfast(page, 'zh');
  await user.setUp();
  await user.photographBreakfast();
  await openCard(user.button(user.t.quickRecordTitle));
  await user.drinkLatte();
  await user.drinkWater(1);
  expect((await user.compareDay()).foods).toBe(2);
});
