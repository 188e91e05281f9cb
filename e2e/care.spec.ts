/*
 * Checks that what the app says about eating suits the person: on the energy card of home, in the
 * set-up questions and after a change of weight. The tests of home write a meal and a target to
 * the database, fix the clock and then read the card, because its words depend on the hour as well
 * as on the intake. The tests of the set-up put a half-finished draft into local storage and
 * resume it at the question of interest. Age and body mass index decide most cases, so heights and
 * weights are chosen to fall clearly on one side of 18.5.
 */
import { expect, test, type Page } from '@playwright/test';

import { type AppLocale, getI18n } from '@/constants/i18n';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { dayTitle } from '@/lib/dates/month';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { STEP } from '@/lib/onboarding/steps';
import type { ProfileRow } from '@/lib/tables/profile-row';

import { backend, openApp } from './fixtures';

// The app must not urge pregnant, underweight or young people to eat less, nor others who need their food.

const yearsAgo = (years: number) => `${new Date().getFullYear() - years}-01-01`;

/** Opens home at this hour of the day, with `eaten` kcal recorded. */
async function openDay(
  page: Page,
  day: { profile: Partial<ProfileRow>; hour: number; eaten: number; target: number; language?: AppLocale },
) {
  const { profile, hour, eaten, target, language = 'en' } = day;
  const account = await backend.createAccount({ onboarded: true, profile: { language, ...profile } });
  const [id, today] = [account.user.id, getLocalDateString()];
  // The meal is stored first, then the day is summed up from it, and the target is written last
  // into the row of that day. The update needs this row to exist: without it, it would change
  // nothing and raise no error.
  await backend.sql(
    `insert into meal_records (user_id, date, source, food_name, calories) values ($1, $2, 'ai_chat', 'Rice', $3)`,
    [id, today, eaten],
  );
  await backend.sql('select sync_daily_input_from_meals($1, $2::date)', [id, today], id);
  await backend.sql('update daily_input set intake_calories_target = $2 where user_id = $1', [id, target]);
  // The clock is set before the app is opened, so the first render already sees the hour. It keeps
  // today's date, the same day under which the meal was stored, and stands at half past: hour 22
  // means 22:30.
  await page.clock.install({ time: new Date(new Date().setHours(hour, 30, 0, 0)) });
  await openApp(page, { as: account, language });
  const t = getI18n(language);
  // Waiting for the intake keeps the callers from judging a card that hasn't loaded yet.
  await expect(page.getByRole('button', { name: `${t.todayIntake}, ${eaten} kcal` })).toBeVisible();
}

/** The keys of the texts on the page with which the energy card judges the day. */
async function judgements(page: Page, language: AppLocale = 'en') {
  // The texts hold placeholders in braces, whose values aren't known here. Each text is cut at
  // them and counts as shown if all its pieces are on the page: "Eat {n} kcal" gives "Eat " and "
  // kcal". The pieces are looked up one by one, without regard to their order. Just the keys with
  // the listed beginnings are tried, so a new judging text under another name has to be added to
  // the pattern.
  const shown = await page.locator('body').innerText();
  const texts = Object.entries(getI18n(language)).filter(([key]) =>
    /^(deficitStatus|insight|advice|barPhase|projected(Encourage|Hint)|excess|fatConversion)/.test(key),
  );
  return texts.flatMap(([key, text]) => {
    const words = String(text).split(/\{\w+\}/);
    return words.every((part) => shown.includes(part)) ? [key] : [];
  });
}

/**
 * Each person has a single reason for care. 49 kg at 170 cm make a BMI of 17.0, while the
 * 14-year-old has 58 / 1.6² = 22.7, so there it is the age alone that counts. Two of the cases run
 * in Chinese, which is why the expected words below exist in both languages.
 */
const PEOPLE: [who: string, profile: Partial<ProfileRow>, hour: number, eaten: number, AppLocale][] = [
  ['pregnant, after breakfast', { reproductive_mode: 'pregnant', health_goal: 'maintain' }, 9, 700, 'zh'],
  ['with a BMI of 17', { height: 170, weight: 49, health_goal: 'maintain' }, 9, 500, 'en'],
  ['breast-feeding, having eaten the target', { reproductive_mode: 'breastfeeding' }, 22, 2300, 'en'],
  ['14 years old and losing weight', { birthday: yearsAgo(14), height: 160, weight: 58 }, 15, 600, 'zh'],
];
for (const [who, profile, hour, eaten, language] of PEOPLE)
  test(`the energy card neither praises nor scolds: ${who}`, async ({ page }) => {
    await openDay(page, { profile, hour, eaten, target: 2300, language });
    const calm = { en: 'Eat well and take good care of yourself', zh: '好好吃饭，照顾好自己' }[language];
    await expect(page.getByText(calm)).toBeVisible();
    const t = getI18n(language);
    // The card is opened first, since its details could hold judging texts as well. The list of
    // judgements is read once, without retries, so the explanation of the gap must be visible
    // before it.
    await page.getByRole('button', { name: new RegExp(`^${t.netDeficit}, `) }).click();
    await expect(page.getByText({ en: /^The gap is what/, zh: /^净缺口是/ }[language])).toBeVisible();
    expect(await judgements(page, language)).toEqual([]);
    await expect(page.getByText(t.gapGoalLabel)).toHaveCount(0);
  });

test('the cards below the calm sentence do not jump while the day loads', async ({ page }) => {
  // The delay holds the day back for 1.5 seconds, long enough to measure the page while it loads.
  // The request is then passed on unchanged. The route must be set before the app is opened.
  await page.route('**/rest/v1/daily_input*', async (route) => {
    await new Promise((done) => setTimeout(done, 1500));
    await route.fallback();
  });
  await openApp(page, { as: { profile: { reproductive_mode: 'pregnant', health_goal: 'flexible_loss' } } });
  // Without a box the position counts as 0. A link missing in one of the two measurements would
  // thus show up as a large jump.
  const below = async () => (await page.getByRole('link', { name: 'Hydration' }).boundingBox())?.y ?? 0;
  // The placeholder has to be visible before the first measurement, otherwise both could be taken
  // after loading and would be equal for no reason. The calm sentence marks the end of loading,
  // and less than 5 pixels of movement are tolerated.
  await expect(page.getByTestId('loading').first()).toBeVisible();
  const before = await below();
  await expect(page.getByText(CALM)).toBeVisible();
  expect(Math.abs((await below()) - before)).toBeLessThan(5);
});

/**
 * The test above can use this although it stands earlier, because test bodies run after the whole
 * file has been loaded.
 */
const CALM = 'Eat well and take good care of yourself';
const HEALTHY = { health_goal: 'flexible_loss' } as const;
/**
 * Every case lists what must be read and a pattern that must not be. The second and the third
 * differ in the hour alone: 301 kcal are praised at 20:30, when a meal may still follow, and get
 * the calm sentence at 22:30, when the day is nearly over and so little food is no success.
 */
const WORDS: [who: string, day: { hour: number; eaten: number }, reads: (string | RegExp)[], not: RegExp][] =
  [
    [
      'healthy at noon, within the target and short of the gap',
      { hour: 12, eaten: 600 },
      [/^(Day is young|Afternoon check-in|Just|Only|\d+ kcal) .*(short|to go|to close|to your goal)/],
      /usual activity/,
    ],
    [
      'at night after almost nothing',
      { hour: 22, eaten: 301 },
      [CALM, /^Achieved \d+% at this moment$/],
      /Excellent|efficient fat burning|So far so good|reserves|kg\/week/,
    ],
    [
      'an hour earlier, before the last meal',
      { hour: 20, eaten: 301 },
      [/^🎉 Excellent! As of right now/, 'Good calorie reserve, efficient fat burning'],
      /take good care/,
    ],
    [
      'far over the day, whom no walk brings back',
      { hour: 22, eaten: 4800 },
      ['Significantly over calorie budget', /^Today's excess equals/],
      /min to burn excess/,
    ],
  ];
for (const [who, day, reads, not] of WORDS)
  test(`the energy card says what suits the person: ${who}`, async ({ page }) => {
    // The target is the same 1653 kcal for all cases. So 600 kcal at noon are well within it, and
    // 4800 are almost three times as much.
    await openDay(page, { profile: HEALTHY, target: 1653, ...day });
    await page.getByRole('button', { name: /^Gap, / }).click();
    for (const words of reads) await expect(page.getByText(words).first()).toBeVisible();
    await expect(page.getByText(not)).toHaveCount(0);
  });

test('who eats the target is not over it, and who eats more is', async ({ page }) => {
  const profile = { health_goal: 'flexible_loss' } as const;
  // Intake and target are equal, the edge of the rule: reaching the target exactly still counts as
  // within it.
  await openDay(page, { profile, hour: 22, eaten: 1653, target: 1653 });
  await expect(page.getByText("You are within today's calorie target")).toBeVisible();
  await expect(page.getByText(/^Your target already counts your usual activity/)).toBeVisible();
  // The sentence about being within the target is not one of the judging texts, so the list must
  // stay empty although the card says something.
  expect(await judgements(page)).toEqual([]);
  await page.getByRole('tab', { name: 'Track' }).click();
  // The dial on the track tab compares with the burned energy, not with the target.
  await expect(page.getByText('188 kcal over')).toBeVisible();
  await expect(page.getByText('Over', { exact: true })).toBeVisible();

  // The second day gets its own new account, so the 2200 kcal stand alone and aren't added to the
  // first meal. They are 547 above the target.
  await openDay(page, { profile, hour: 22, eaten: 2200, target: 1653 });
  await expect(page.getByText(/^Today's intake is projected to exceed TDEE/)).toBeVisible();
  expect(await judgements(page)).toContain('deficitStatusSevere');
  await page.getByRole('tab', { name: 'Track' }).click();
  await expect(page.getByText('Over', { exact: true })).toBeVisible();
});

/** Opens the set-up at a question, with these answers already given. */
async function openSetUp(page: Page, step: keyof typeof STEP, answers: Partial<Answers>) {
  // Later entries win: the defaults come first, then a woman of about 30, then the answers of the
  // test. A test therefore names just what matters to it, and may also replace the birthday.
  const draft = {
    step: STEP[step],
    ...DEFAULT_ANSWERS,
    gender: 'female',
    birthday: yearsAgo(30),
    ...answers,
  };
  // Nobody is signed in, which fits the draft's key for a guest. The app offers to resume the
  // draft, and the click leads to the step stored in it.
  await openApp(page, {
    path: '/onboarding',
    as: null,
    localKeys: { 'onboarding_draft_v2::guest': JSON.stringify(draft) },
  });
  await page.getByRole('button', { name: 'Resume Last Session' }).click();
}

const go = (page: Page) => page.getByRole('button', { name: 'Continue', exact: true });

test('fasting stops for the young and the thin, each with the reason', async ({ page }) => {
  // All three consents are given, so a disabled "Continue" can't be due to a missing tick. What
  // stops the person must be age or weight.
  const fasting = { goalMode: 'cellular_repair', consent1: true, consent2: true, consent3: true } as const;
  await openSetUp(page, 'safety', { ...fasting, birthday: yearsAgo(14), height: 160, weight: 58 });
  await expect(page.getByText('Under 18: Fasting or keto carries serious health risks.')).toBeVisible();
  await expect(go(page)).toBeDisabled();

  // The birthday falls back to that of a 30-year-old, which leaves the BMI of 17.0 as the one
  // reason.
  await openSetUp(page, 'safety', { ...fasting, height: 170, weight: 49 });
  await expect(page.getByText(/^BMI below 18.5: Fasting or keto/)).toBeVisible();
  await expect(go(page)).toBeDisabled();
  await page.getByRole('button', { name: 'Choose a different goal' }).click();
  await expect(page.getByRole('heading', { name: "What's your primary goal?" })).toBeVisible();

  // The same consents with the default body let the person continue. This shows that the two
  // refusals above don't come from fasting as such.
  await openSetUp(page, 'safety', fasting);
  await expect(page.getByText(/^No major contraindications found/)).toBeVisible();
  await expect(go(page)).toBeEnabled();
});

/**
 * Both texts explain hunger away as thirst. That is harmless for a healthy adult, but not for
 * people who need to eat when they are hungry.
 */
const THIRST = [/Most hunger pangs/, /thirst feels like hunger/];
const HUNGRY: [who: string, answers: Partial<Answers>, takenForThirst: boolean][] = [
  ['healthy', { height: 170, weight: 65 }, true],
  ['14 years old', { birthday: yearsAgo(14), height: 160, weight: 58 }, false],
  ['with a BMI of 17', { height: 170, weight: 49 }, false],
  ['who has had an eating disorder', { healthConditions: ['eating_disorder_history'] }, false],
];
for (const [who, answers, takenForThirst] of HUNGRY)
  test(`reminders for somebody ${who}`, async ({ page }) => {
    // The goal is the same for everybody, so differences come from the person alone. The history
    // of an eating disorder is tested with the default height and weight: it has to be enough by
    // itself.
    await openSetUp(page, 'reminders', { goalMode: 'maintain', ...answers });
    await expect(page.getByRole('switch', { name: 'Hydration Reminders' })).toBeChecked();
    // The activity reminders start switched on just for the healthy person, while those for
    // drinking are on for all four.
    await expect(page.getByRole('switch', { name: 'Activity Reminders' })).toBeChecked({
      checked: takenForThirst,
    });
    for (const words of THIRST) await expect(page.getByText(words)).toHaveCount(takenForThirst ? 1 : 0);
    // The plain fact about body fluids stays for everyone. Just the advice to distrust hunger is
    // left out.
    await expect(page.getByText(/Losing just 1–2% of body fluids/)).toBeVisible();
  });

test('weight loss at 14 comes with a warning and a small gap, and a gain is called one', async ({ page }) => {
  const soon = getLocalDateString(new Date(Date.now() + 30 * 86_400_000));
  const loss = { goalMode: 'flexible_loss', targetDate: soon } as const;
  // Six kilos in 30 days would be 200 g a day. The plan doesn't follow this wish: it warns, keeps
  // the gap at 275 kcal and still lets the person go on.
  await openSetUp(page, 'goalDetails', {
    ...loss,
    ...{ birthday: yearsAgo(14), height: 160, weight: 58, targetWeight: 52 },
  });
  await expect(page.getByText(/Under 18: weight loss is not recommended/)).toBeVisible();
  await expect(page.getByText('275 kcal')).toBeVisible();
  await expect(go(page)).toBeEnabled();

  // The goal still says loss, but the target lies above the weight: 54 − 49.3 = 4.7 kg. The
  // direction is taken from the two weights, and the labels have to speak of a gain.
  await openSetUp(page, 'goalDetails', { ...loss, height: 170, weight: 49.3, targetWeight: 54 });
  await expect(page.getByText('Weight to gain: 4.7 kg')).toBeVisible();
  await expect(page.getByText('Weekly gain')).toBeVisible();
});

test('a plan asks nobody for a quick gain, no child for any, and knows when eating less cannot help', async ({
  page,
}) => {
  const inDays = (days: number) => addDays(getLocalDateString(), days);
  const loss = { goalMode: 'flexible_loss', targetDate: inDays(30) } as const;
  // Five kilos within 30 days are too quick, so the surplus stays at 500 kcal and the date moves
  // instead. With the usual 7700 kcal for a kilo, 5 × 7700 / 500 = 77 days, the completion date
  // shown below.
  await openSetUp(page, 'goalDetails', { ...loss, height: 170, weight: 49, targetWeight: 54 });
  await expect(page.getByText('500 kcal')).toBeVisible();
  await page.getByRole('button', { name: `Completion date ${inDays(77)}` }).click();
  // The first day that can be chosen in the calendar is that same 77th day, so an earlier one
  // can't be picked by hand either.
  const firstDay = page.getByRole('radio', { disabled: false }).first();
  await expect(firstDay).toHaveAccessibleName(dayTitle(inDays(77), 'en'));

  // At 13 she has a BMI of 16.6 and wishes to gain five kilos. The plan still sets no surplus and
  // advises her to keep her weight.
  const girl = { birthday: yearsAgo(13), height: 157, weight: 41, targetWeight: 46 };
  await openSetUp(page, 'goalDetails', { ...loss, ...girl });
  await expect(page.getByText('Keep your current weight')).toBeVisible();
  // The match must be exact, since "500 kcal" contains "0 kcal" as well.
  await expect(page.getByText('0 kcal', { exact: true })).toBeVisible();

  const small = { birthday: yearsAgo(60), height: 150, weight: 50, activityLevel: 'sedentary' } as const;
  // The wish to lose 50 − 46 = 4.0 kg is shown, but the minimum of 1200 kcal leaves no room for
  // eating less. A weekly rate would promise a loss that can't come about, so none may appear.
  await openSetUp(page, 'goalDetails', { ...loss, ...small, targetWeight: 46 });
  await expect(page.getByText('Weight to lose: 4.0 kg')).toBeVisible();
  await expect(page.getByText(/^Eating less won't get you there: you need at least 1200 kcal/)).toBeVisible();
  await expect(page.getByText(/^Weekly/)).toHaveCount(0);
});

test('whoever corrects a mistyped weight reads the right day', async ({ page }) => {
  const woman = {
    gender: 'female',
    birthday: '1990-04-01',
    height: 165,
    activity_level: 'moderate',
  } as const;
  // 47 kg at 165 cm make a BMI of 17.3, below 18.5, although the stored goal is fasting. After the
  // correction to 52 kg it is 19.1.
  const account = await backend.createAccount({
    onboarded: true,
    profile: { ...woman, weight: 47, health_goal: 'cellular_repair' },
  });
  // The stored protocol isn't touched by the test afterwards. That it takes effect again below
  // shows that the milder goal was put in its place for display and didn't overwrite it.
  await backend.sql(`update user_goals set fasting_protocol = 'trf_keto_16_8' where user_id = $1`, [
    account.user.id,
  ]);
  await openApp(page, { as: account });
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  // An underweight user gets another goal than fasting, and all of home shows that goal.
  await expect(button('Goal: Maintain & Optimize')).toBeVisible();
  await expect(page.getByText(CALM)).toBeVisible();
  await expect(page.getByText('for your "Maintain & Optimize" goal')).toBeVisible();

  await page.getByRole('tab', { name: 'Profile' }).click();
  await button('Weight, hidden').click();
  const wheel = page.getByRole('spinbutton');
  // "PageDown" moves the wheel by ten rows of 100 g.
  for (let kg = 47; kg < 52; kg++) await wheel.press('PageDown');
  await button('OK').click();
  await page.getByRole('tab', { name: 'Home' }).click();

  // Goal, sentence, carbohydrates and calories all have to follow the new weight. If one of them
  // still came from the old one, home would mix two plans.
  await expect(button('Goal: Cellular Repair')).toBeVisible();
  await expect(page.getByText(CALM)).toHaveCount(0);
  await expect(page.getByRole('img', { name: /^Net Carbs: 0\/25 g/ })).toBeVisible();
  await button('All (49)').click();
  await expect(button(/^Calories, 0 \/ 1501 kcal/)).toBeVisible();
});
