/*
 * Drives the supplement screens of the app in a browser and compares what they show with the rows
 * in the database. A test gets an account of its own, fills it through SQL with `give` or through
 * a scripted AI label, opens the app, and then acts through the `button` and `dose` locators.
 * Setup order counts: the page clock, a scripted reply or a fault has to be in place before the
 * step that meets it. Writes go on behind the screen, so the day's totals in `daily_input` are
 * usually polled, and a pause precedes checks that nothing more happens.
 */
import { expect, type Page, test } from '@playwright/test';

import {
  type Account,
  backend,
  createMailAccount,
  openApp,
  placeAtRest,
  pressEscape,
  signIn,
  toured,
} from './fixtures';

/**
 * A string has to be the whole accessible name, while a regular expression may match a part of it,
 * as Playwright ignores `exact` there. Hidden matches are dropped, because a click on a locator
 * that finds two elements throws.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).filter({ visible: true });
/**
 * The name must match in full, and it depends on the screen: the check-in card calls a chip
 * 'Zinc', the supplements page calls it 'Zinc, Noon', or 'Zinc, Noon (with meal)' when the plan
 * says so.
 */
const dose = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });
/**
 * Handed to `openApp` as `localKeys` by the tests that scan. The value is text because local
 * storage holds strings only.
 */
const consent = { photo_ai_consent_v1: 'true' };

/**
 * Only the name is required; `give` fills in the rest. `{ name: 'Iron' }` becomes one daily dose
 * at noon that adds neither zinc nor calories.
 */
interface Pill {
  name: string;
  slots?: string[];
  frequency?: string;
  zinc?: number;
  calories?: number;
}

/**
 * Writes straight to the table, so it must be awaited before the app opens if the page is to find
 * the rows on its first load. The first slot also goes into `time_of_day`, so the two columns
 * agree.
 */
const give = ({ user }: Account, ...pills: Pill[]) =>
  Promise.all(
    pills.map(({ name, slots = ['noon'], frequency = 'daily', zinc = 0, calories = 0 }) =>
      backend.sql(
        `insert into user_supplements
           (user_id, name, dosage, frequency, time_slots, time_of_day, active, zinc, calories)
         values ($1, $2, '1 pill', $3, $4, $5, true, $6, $7)`,
        [user.id, name, frequency, slots, slots[0], zinc, calories],
      ),
    ),
  );

/**
 * Reads active rows only, so a supplement that was switched off is missing here just like a
 * deleted one. The casts to float let the amounts be compared with plain numbers such as 400.
 */
const listed = ({ user }: Account) =>
  backend.sql<Record<string, unknown>>(
    `select name, dosage, frequency, time_slots, take_with_meal, zinc::float, calcium::float, vitamin_d3::float
     from user_supplements where user_id = $1 and active order by created_at`,
    [user.id],
  );

const once = (slot: string, serving_size: string, take_with_meal = false) => ({
  serving_size,
  frequency: 'daily',
  take_with_meal,
  time_slots: [slot],
});
/**
 * The reply the AI gives to a scan. Its two plans differ in slot, dose and meal, so a stored row
 * shows which one was used. The amounts are in units the app has to convert: 1000 IU of vitamin D3
 * is expected as 25 (μg) and 0.4 g of calcium as 400 (mg). They are per dose, so the plan with two
 * drops does not double them.
 */
const label = {
  name: 'Sun Drops',
  pill_label_serving: '1 drop',
  product_recommended: once('morning', '1 drop'),
  ai_recommended: once('noon', '2 drops', true),
  per_dose: { vitamin_d3: '1000 IU', calcium: '0.4 g' },
};
/**
 * Has to run before the photo is taken. `more` is spread last, so a caller can add a delay or
 * replace the reply itself.
 */
const scriptLabel = ({ user }: Account, more = {}) =>
  backend.scriptAi({ user: user.id, mode: 'supplement_scan', reply: JSON.stringify(label), ...more });

const openCard = (page: Page, title: string) => button(page, title).click();

/**
 * The spreads merge into one flat object per language; they only group the words by screen. Both
 * languages need the same keys, since the test below looks each word up by key, and the texts must
 * match the app to the letter, down to the full-width colon and brackets in Chinese.
 */
const WORDS = {
  en: {
    ...{ scan: 'Scan to Add Supplement', shoot: 'Take photo', plan: '🧠 AI Recommended', use: 'Use This' },
    ...{ chip: 'Sun Drops, Noon (with meal)', back: 'Back', check: 'Supplement Check' },
    ...{ told: '✓ Supplement Check: Sun Drops', quick: 'Quick Log', milk: 'Milk', skim: 'Skim Milk' },
    ...{ log: 'Log · Milk · Skim Milk · 240 ml', logged: '✓ Recorded Skim Milk' },
  },
  zh: {
    ...{ scan: '拍照添加补充剂', shoot: '拍照', plan: '🧠 AI 营养学推荐', use: '使用此方案' },
    ...{ chip: 'Sun Drops, 中午(随餐)', back: '返回', check: '补充剂打卡' },
    ...{ told: '✓ 补充剂打卡：Sun Drops', quick: '快速记录', milk: '奶', skim: '脱脂牛奶' },
    ...{ log: '记录 · 奶 · 脱脂牛奶 · 240 ml', logged: '✓ 已记录 脱脂牛奶' },
  },
} as const;

// Registers one test per language. The language in the title keeps the two titles distinct, which
// Playwright demands within a file.
for (const language of ['en', 'zh'] as const) {
  test(`from a bottle's label to the day's totals, beside a glass of milk (${language})`, async ({
    page,
  }) => {
    const words = WORDS[language];
    // Installed before the app opens, so that its first look at the time already gives 12:30, when
    // the check-in card shows the doses of noon. The clock runs on from there.
    await page.clock.install({ time: new Date(new Date().setHours(12, 30)) });
    // Starts at 08:30, a time that fits no slot of the new supplement, so the later 12:30 can only
    // come from the change of plan.
    const reminders = { supplement: { enabled: true, times: ['08:30'] } };
    const as = { profile: { reminder_settings: reminders } };
    const account = await openApp(page, { as, language, path: '/supplements', localKeys: consent });
    await scriptLabel(account);
    await button(page, words.scan).click();
    await button(page, words.shoot).click();
    // Both plans offer a button with the same words, so the click is confined to the group of the
    // AI plan, the one at noon with two drops.
    const plan = page.getByRole('group', { name: words.plan });
    await plan.getByRole('button', { name: words.use }).click();
    await expect(dose(page, words.chip)).not.toBeChecked();
    expect(await listed(account)).toMatchObject([
      { name: 'Sun Drops', dosage: '2 drops', take_with_meal: true, calcium: 400, vitamin_d3: 25 },
    ]);

    // The reminder has moved to the time of the new supplement.
    await expect
      .poll(() => page.evaluate(() => JSON.parse(localStorage.getItem('reminder_settings_v1') ?? '{}')))
      .toMatchObject({ supplement: { times: ['12:30'] } });

    // Back on the home screen the same dose is found by its bare name, without slot or meal.
    await button(page, words.back).click();
    await openCard(page, words.check);
    await dose(page, 'Sun Drops').click();
    await expect(page.getByText(words.told)).toBeVisible();
    await expect(dose(page, 'Sun Drops')).toBeChecked();

    // Milk brings calcium of its own. The query below takes the meal's share off the day's totals,
    // which must leave exactly the 400 and 25 of the drops. Its `milk` column proves that the
    // share was not zero, as the subtraction would otherwise show nothing about adding up.
    await openCard(page, words.quick);
    await page.getByRole('tab', { name: words.milk, exact: true }).click();
    await page.getByRole('radio', { name: words.skim, exact: true }).click();
    await button(page, words.log).click();
    await expect(page.getByText(words.logged)).toBeVisible();

    await expect
      .poll(() =>
        backend.sql(
          `select (intake_calcium_current - calcium)::float as calcium,
             (intake_vitamin_d3_current - vitamin_d3)::float as vitamin, calcium > 0 as milk
           from daily_input join meal_records using (user_id) where user_id = $1`,
          [account.user.id],
        ),
      )
      .toEqual([{ calcium: 400, vitamin: 25, milk: true }]);
  });
}

test('a new label refills a supplement; the review of the plan is there again after a sign-out', async ({
  page,
}) => {
  const account = await createMailAccount();
  // Slot and zinc are chosen to differ from the label. After the scan the slot is noon and zinc is
  // 0, because the label names no zinc: a refill replaces the old amounts instead of merging with
  // them. The name stays 'Old Drops', although the label says 'Sun Drops'.
  await give(account, { name: 'Old Drops', slots: ['night'], zinc: 15 });
  await openApp(page, { as: null, path: '/login', localKeys: { ...toured(account), ...consent } });
  await signIn(page, account);
  await button(page, 'Manage supplements').click();
  await scriptLabel(account);
  await button(page, 'Scan the label of Old Drops').click();
  await button(page, 'Take photo').click();
  const told = page.getByRole('dialog', { name: 'Recognized' });
  // The two nutrients are the entries of `per_dose`, and the plan told here is the AI's, not the
  // one of the product.
  await expect(told.getByText('Updated 2 nutrient(s) · Once daily · noon · with meal')).toBeVisible();
  await told.getByRole('button', { name: 'OK' }).click();
  expect(await listed(account)).toMatchObject([
    { name: 'Old Drops', dosage: '2 drops', time_slots: ['noon'], zinc: 0, calcium: 400, vitamin_d3: 25 },
  ]);

  // The AI may answer with anything. Here the dosage is an object, and one entry is null.
  const advice = {
    action: 'replace',
    name: 'Old Drops',
    dosage: { mg: 5 },
    reason: 'Half is enough.',
    extra: 1,
  };
  const reply = JSON.stringify({
    recommendations: [advice, null],
    status: '⚠️ One change',
    summary: 'Take less.',
  });
  await backend.scriptAi({ user: account.user.id, mode: 'supplement_review', reply });
  // The wait starts before the click and is awaited after it. Begun later, it could miss a request
  // that had already gone out.
  const asked = page.waitForRequest(/functions\/v1\/supplement-recommendation/);
  await button(page, 'Refresh Plan').click();
  // The prompt has to describe the refilled supplement, with the new dose, slot and converted
  // amounts. Zinc is absent from it, as the refill set it to 0.
  expect((await asked).postDataJSON()).toMatchObject({
    suppList:
      'Old Drops · dose=2 drops · daily · noon · with meal\n  per-dose: [D3 25μg, Ca 400mg]\n' +
      '  history (0/7 days, 0 check-ins): [no tracked nutrients]',
    locale: 'en',
  });
  await expect(page.getByText('One change', { exact: true })).toBeVisible();
  await expect(page.getByText('SUGGESTED')).toBeVisible();
  // Gives no row, or a null, until the app has saved the review, hence the polling and the
  // optional access below.
  const stored = () =>
    backend.sql<{ kept: string | null }>(
      `select prefs ->> 'supplement_ai_rec' as kept from user_preferences where user_id = $1`,
      [account.user.id],
    );
  // The field `extra` is a marker: finding it shows that the advice was saved with a field the
  // advice does not need. There is no space after the colon, so the match is on compact JSON text.
  // The save must be done before the sign-out, because no second review is scripted and the text
  // expected after the new sign-in has to come from what was kept.
  await expect.poll(async () => (await stored())[0]?.kept).toContain('"extra":1');

  await button(page, 'Back').click();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await button(page, 'Log Out').click();
  await signIn(page, account);
  await button(page, 'Manage supplements').click();
  await expect(page.getByText('Half is enough.')).toBeVisible();

  await button(page, 'Discuss this deeper with Ravo').click();
  await expect(page).toHaveURL(/\/ravo$/);
});

test('five doses taken within a second each stay checked, and add up', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // With powers of two each set of doses has a sum of its own. All five give 1 + 2 + 4 + 8 + 16 =
  // 31, and a total of 27 would say that Pill 4 was lost.
  const pills = [1, 2, 4, 8, 16].map((zinc) => ({ name: `Pill ${zinc}`, zinc }));
  await give(account, ...pills);
  await page.clock.install({ time: new Date(new Date().setHours(12, 30)) });
  await openApp(page, { as: account });
  await openCard(page, 'Supplement Check');
  await expect(page.getByRole('checkbox')).toHaveCount(5);
  // Lets the requests of the start finish, so that the list collected below holds only what the
  // taps cause.
  await page.waitForLoadState('networkidle');

  // Each answer takes at least 300 ms while the taps come about 150 ms apart, so a new tap arrives
  // before the one before it is answered. This overlap is where a late answer could undo a newer
  // tap.
  await backend.addFault({ user: account.user.id, path: 'rest/v1/', delayMs: 300, times: 500 });
  const requests: string[] = [];
  // Cuts the address down to what follows `rest/v1/`, which gives entries like 'POST
  // supplement_intake_log' that the patterns at the end can match from the start.
  page.on('request', (request) => {
    requests.push(`${request.method()} ${request.url().replace(/.*\/rest\/v1\//, '')}`);
  });
  // Records every change of a chip that people would see.
  await page.evaluate(() => {
    // The array hangs on `window` so that a later `evaluate` can read it. A chip that jumps back
    // would leave an extra entry such as 'Pill 1 false', even if it were checked again before
    // Playwright looked.
    const seen: string[] = [];
    Object.assign(window, { seen });
    new MutationObserver((changes) => {
      for (const { target } of changes) {
        if (target instanceof Element)
          seen.push(`${target.getAttribute('aria-label')} ${target.getAttribute('aria-checked')}`);
      }
    }).observe(document.body, { subtree: true, attributeFilter: ['aria-checked'] });
  });
  // Clicks inside the page, because Playwright's own click waits for the element to be ready and
  // would stretch the gaps between the taps.
  await page.evaluate(async () => {
    for (const chip of document.querySelectorAll<HTMLElement>('[role=checkbox]')) {
      chip.click();
      await new Promise((done) => setTimeout(done, 150));
    }
  });
  const zinc = () =>
    backend.sql('select intake_zinc_current::float as zinc from daily_input where user_id = $1', [
      account.user.id,
    ]);
  await expect.poll(zinc, { timeout: 20_000 }).toEqual([{ zinc: 31 }]);
  // Time for a late answer or a reload of the list to flip a chip. Only then does the exact list
  // of five changes, one for each pill and none back to false, mean anything.
  await page.waitForTimeout(3000);
  expect(await page.evaluate(() => (window as unknown as { seen: string[] }).seen)).toEqual(
    pills.map(({ name }) => `${name} true`),
  );
  const count = (start: RegExp) => requests.filter((request) => start.test(request)).length;
  expect(count(/^POST supplement_intake_log/)).toBe(5);
  // The list is not read again after every tap.
  expect(count(/^GET user_supplements.*select=\*/)).toBeLessThan(3);
});

test('a dose taken on two devices counts once, and each shows what the other did', async ({
  page,
  browser,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(account, { name: 'Zinc', zinc: 15 }, { name: 'Iron' });
  // A new context shares no storage with `page`, so it acts as a second device with the same
  // account.
  const other = await (await browser.newContext()).newPage();
  const devices = [page, other];
  // Both devices must have loaded the unchecked dose before either taps it. Otherwise the second
  // could open with the dose already checked, and its tap would take the dose back.
  for (const device of devices) {
    await openApp(device, { as: account, path: '/supplements' });
    await expect(dose(device, 'Zinc, Noon')).not.toBeChecked();
  }
  // Reads the total and the number of logged doses in one query, so both belong to the same
  // moment.
  const zinc = () =>
    backend.sql(
      `select intake_zinc_current::float as zinc, (select count(*)::int from supplement_intake_log l
         where l.user_id = d.user_id) as doses from daily_input d where user_id = $1`,
      [account.user.id],
    );
  for (const device of devices) {
    await dose(device, 'Zinc, Noon').click();
    await expect(dose(device, 'Zinc, Noon')).toBeChecked();
  }
  // The poll ends at the first match, and one dose is right already after the first tap. The pause
  // gives the second device's write time to arrive; counted twice, it would show as 30.
  await page.waitForTimeout(2000);
  await expect.poll(zinc).toEqual([{ zinc: 15, doses: 1 }]);

  // Iron has no zinc, so the number of doses rises to 2 while the total stays at 15. The first
  // page still shows the old state until it is told to look again.
  await dose(other, 'Iron, Noon').click();
  await expect.poll(zinc).toEqual([{ zinc: 15, doses: 2 }]);
  await expect(dose(page, 'Iron, Noon')).not.toBeChecked();
  // The user returns to the app.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(dose(page, 'Iron, Noon')).toBeChecked();
  await other.context().close();
});

test('a refused change is told, and leaves the list as it was', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(account, { name: 'Zinc', zinc: 15 });
  const before = await listed(account);
  await openApp(page, { as: account, path: '/supplements', localKeys: consent });
  await expect(dose(page, 'Zinc, Noon')).not.toBeChecked();
  const toast = page.getByTestId('toast');
  // Makes the server refuse a change of the given kind. It is called anew before each step, since
  // the step before has used up its fault.
  const refuse = (method: string, table: string) =>
    backend.addFault({ user: account.user.id, method, path: `rest/v1/${table}`, status: 500 });
  // Shared check after each refusal. The message comes first, as it shows that the refusal has
  // reached the app; only then does an unchanged screen prove anything. At the end the message
  // must be gone, or the next step could pass on the message of this one.
  const unchanged = async () => {
    await expect(toast.first()).toBeVisible();
    await expect(dose(page, 'Zinc, Noon')).not.toBeChecked();
    await expect(button(page, 'Once daily')).toBeVisible();
    await expect(button(page, '1 pill per dose')).toBeVisible();
    expect(await listed(account)).toEqual(before);
    await expect(toast).toHaveCount(0);
    // The same message is not shown again before this time has passed.
    await page.waitForTimeout(700);
  };

  await refuse('POST', 'supplement_intake_log');
  await dose(page, 'Zinc, Noon').click();
  await unchanged();

  await refuse('PATCH', 'user_supplements');
  await button(page, 'Once daily').click();
  // A pattern, because `button` would require a string to be the full name of the option.
  await button(page, /Twice daily/).click();
  await unchanged();

  await refuse('PATCH', 'user_supplements');
  await button(page, '1 pill per dose').click();
  await page.getByRole('dialog').getByRole('textbox').fill('3 pills');
  await button(page, 'Confirm').click();
  await unchanged();

  await refuse('PATCH', 'user_supplements');
  await button(page, 'Remove Zinc').click();
  await button(page, 'Delete').click();
  await unchanged();
});

test('a misread supplement goes with its doses of today, or without them; earlier days keep theirs', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(account, { name: 'Misread', zinc: 900 }, { name: 'Empty bottle', zinc: 7 });
  const { id } = account.user;
  // A dose from three days ago, written directly since the app is used only for today here. It
  // raises the number of doses but not today's total, and it must outlive the supplement.
  await backend.sql(
    `insert into supplement_intake_log (user_id, supplement_id, date, time_slot, zinc)
     select $1, id, current_date - 3, 'noon', 900 from user_supplements where user_id = $1 and name = 'Misread'`,
    [id],
  );
  // The total is that of the day, but the number of doses covers all dates. After both taps that
  // is 900 + 7 = 907 zinc and 3 doses, one of them the earlier one.
  const zinc = async () => {
    const [day] = await backend.sql<{ zinc: number; doses: number }>(
      `select intake_zinc_current::float as zinc, (select count(*)::int from supplement_intake_log l
         where l.user_id = d.user_id) as doses from daily_input d where user_id = $1`,
      [id],
    );
    return day;
  };
  await openApp(page, { as: account, path: '/supplements' });
  for (const name of ['Misread', 'Empty bottle']) await dose(page, `${name}, Noon`).click();
  await expect.poll(zinc).toEqual({ zinc: 907, doses: 3 });

  // `how` must be the full text of the choice, including its curved apostrophe.
  const remove = async (name: string, how: string) => {
    await button(page, `Remove ${name}`).click();
    await button(page, how).click();
  };
  // Refuses the removal of the doses. The supplement must then stay as well, with its dose still
  // checked and the total still at 907, so that the user can try again.
  await backend.addFault({
    user: id,
    method: 'DELETE',
    path: 'rest/v1/supplement_intake_log',
    status: 500,
  });
  await remove('Misread', 'Delete with today’s doses');
  await expect(page.getByTestId('toast')).toHaveText(/Save failed|could not be saved/i);
  await expect(dose(page, 'Misread, Noon')).toBeChecked();
  expect(await zinc()).toEqual({ zinc: 907, doses: 3 });
  // The same choice goes through now, as the fault is spent. 907 - 900 leaves 7, and 3 - 1 leaves
  // 2 doses: the one of the empty bottle and the one from three days ago.
  await remove('Misread', 'Delete with today’s doses');
  await expect(dose(page, 'Misread, Noon')).toHaveCount(0);
  await expect.poll(zinc).toEqual({ zinc: 7, doses: 2 });

  await remove('Empty bottle', 'Delete, keep today’s doses');
  await expect(dose(page, 'Empty bottle, Noon')).toHaveCount(0);
  // Nothing is meant to change, so a poll would pass at once. The pause gives an unwanted
  // correction of the total time to show up.
  await page.waitForTimeout(1000);
  expect(await zinc()).toEqual({ zinc: 7, doses: 2 });
});

test('what a shake adds to the day is listed wherever the day is explained, and can be taken back there', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // Home's check-in card has no chip for the shake: at this time of the day it shows those of noon.
  await give(account, { name: 'Protein shake', slots: ['night'], calories: 120, zinc: 3 }, { name: 'Iron' });
  await openApp(page, { as: account, path: '/supplements' });
  // Waits for each chip to be checked before going on, so that the page is not left with a tap
  // still unanswered.
  for (const name of ['Protein shake, Night', 'Iron, Noon']) {
    await dose(page, name).click();
    await expect(dose(page, name)).toBeChecked();
  }
  await button(page, 'Back').click();

  // No meal was recorded, so the 120 kcal come from the shake alone. The list behind the number
  // has to name it and must not claim to be empty.
  await button(page, 'Intaked, 120 kcal').click();
  await expect(page.getByText('Protein shake', { exact: true })).toBeVisible();
  await expect(page.getByText('No meal records')).toHaveCount(0);

  await page.getByRole('tab', { name: 'Track' }).click();
  await button(page, 'Show all (49)').click();
  const sheet = page.getByRole('dialog', { name: /^Intake Details/ });
  // The search shortens the long list of nutrients. The pattern in the next step allows for more
  // text after the name, and the first hit is taken.
  await sheet.getByRole('searchbox').fill('zinc');
  await sheet.getByRole('button', { name: /^Zinc/ }).first().click();
  await expect(sheet.getByText("Today's contributions")).toBeVisible();
  await expect(sheet.getByText('Protein shake')).toBeVisible();
  await expect(sheet.getByText('Supp', { exact: true })).toBeVisible();
  await button(page, 'Done').click();

  await page.getByRole('tab', { name: 'Home' }).click();
  // The first requests for the doses fail. The app repeats them until it has the doses.
  const read = { user: account.user.id, method: 'GET', path: 'user_supplements(name)' };
  await backend.addFault({ ...read, status: 500, times: 2 });
  await page.getByRole('link', { name: 'Manage Diet' }).click();
  await expect(page.getByText('No meals recorded today')).toBeVisible();
  // The longer limit leaves room for two failed attempts and the waits between them.
  await expect(page.getByText('Supplements 120 kcal')).toBeVisible({ timeout: 15_000 });
  // The pattern leaves the middle of the name open and fixes only its start and its calories.
  await button(page, /^Protein shake, .*, 120 kcal$/).click();
  await expect(page.getByRole('heading', { name: 'Minerals' })).toBeVisible();
  await button(page, 'Delete: Protein shake').click();
  // Confined to the dialog: without `exact` the name 'Delete' would also match the button 'Delete:
  // Protein shake' behind it.
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await expect(button(page, /^Protein shake/)).toHaveCount(0);
  await expect(button(page, /^Iron, .*, 0 kcal$/)).toBeVisible();
  await button(page, 'Back').click();
  await expect(button(page, 'Intaked, 0 kcal')).toBeVisible();
});

test('another frequency has other times, and the phone reminds of just those', async ({ page }) => {
  const reminders = { supplement: { enabled: true, times: ['20:00'] } };
  const account = await backend.createAccount({
    onboarded: true,
    profile: { language: 'en', reminder_settings: reminders },
  });
  await give(account, { name: 'Magnesium', slots: ['night'] });
  await openApp(page, { as: account, path: '/supplements' });
  const chips = page.getByRole('checkbox', { name: /^Magnesium/ });
  // Before the app has stored its settings this yields undefined instead of throwing, and the poll
  // goes on.
  const times = () =>
    page.evaluate(() => JSON.parse(localStorage.getItem('reminder_settings_v1') ?? '{}').supplement?.times);
  // Each row starts from the frequency that the row before has set, so the order matters. The
  // third picks the frequency already in use, which must change nothing. The slots stand for fixed
  // times here: morning 08:00, noon 12:30, night 20:00, so 'Twice daily' with morning and night
  // has to ring at 08:00 and 20:00 and no longer at 12:30.
  for (const [before, after, planned, ring] of [
    ['Once daily', '3x daily', ['Morning', 'Noon', 'Night'], ['08:00', '12:30', '20:00']],
    ['3x daily', 'Twice daily', ['Morning', 'Night'], ['08:00', '20:00']],
    ['Twice daily', 'Twice daily', ['Morning', 'Night'], ['08:00', '20:00']],
    ['Twice daily', 'Once daily', ['Night'], ['20:00']],
  ] as const) {
    await button(page, before).click();
    // The button on the page carries the current frequency too, so in the third row the name alone
    // would fit both it and the option in the dialog.
    await page.getByRole('dialog').getByRole('button', { name: after }).click();
    // An array checks the number and order of the chips along with their texts, so a slot left
    // over from the row before makes it fail.
    await expect(chips).toHaveText(planned.map((slot) => new RegExp(`${slot}$`)));
    await expect.poll(times).toEqual(ring);
  }
});

test('a long dose stays in its card', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(account, { name: 'Shake' });
  // Twelve times 'half' makes a word of 48 letters without a space to break at, which is what
  // could push the text out of a card on a screen 360 pixels wide.
  const dosage = `one heaped scoop, stirred into cold water, or ${'half'.repeat(12)}`;
  await backend.sql('update user_supplements set dosage = $2 where user_id = $1', [account.user.id, dosage]);
  await openApp(page, { as: account, path: '/supplements' });
  const [text, scan] = [button(page, `${dosage} per dose`), button(page, 'Scan the label of Shake')];
  await expect(text).toBeVisible();
  // The text must end before the scan button begins. If it starts at 20 and is 200 wide, the
  // button may start at 220 but not at 219.
  const [{ x, width }, right] = await Promise.all([placeAtRest(text), placeAtRest(scan)]);
  expect(x + width).toBeLessThanOrEqual(right.x);
});

test('a scan that fails says so in the language of the app', async ({ page }) => {
  const account = await openApp(page, { language: 'zh', path: '/supplements', localKeys: consent });
  await button(page, '拍照添加补充剂').click();
  // Two ways to fail: first the request never leaves the browser, then the server answers with
  // 500. Both must give the same Chinese sentence, without the technical text of the error.
  for (const offline of [true, false]) {
    if (offline) await page.route('**/functions/v1/chat', (route) => route.abort(), { times: 1 });
    else await backend.addFault({ user: account.user.id, path: 'functions/v1/chat', times: 3, status: 500 });
    await button(page, '拍照').click();
    const scan = page.getByRole('dialog', { name: '扫描补充剂标签' });
    await expect(scan.getByText('识别失败，请重试或选择更清晰的照片', { exact: true })).toBeVisible();
    await expect(scan.getByText(/fetch|HTTP/)).toHaveCount(0);
    // Brings back the view with the shutter button, which the next round presses.
    await button(page, '重试').click();
  }
});

test('a scan that is refused changes no supplement, and leaves the plans open for another try', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(account, { name: 'Zinc', zinc: 15 });
  const before = await listed(account);
  await openApp(page, { as: account, path: '/supplements', localKeys: consent });
  const refuse = (method: string) =>
    backend.addFault({ user: account.user.id, method, path: 'rest/v1/user_supplements', status: 500 });

  // A refill changes an existing row, so PATCH is refused here; adding a supplement further down
  // creates one, so it is POST there.
  await refuse('PATCH');
  await scriptLabel(account);
  await button(page, 'Scan the label of Zinc').click();
  await button(page, 'Take photo').click();
  const failed = page.getByRole('dialog', { name: 'Update failed' });
  await failed.getByRole('button', { name: 'OK' }).click();
  expect(await listed(account)).toEqual(before);

  await refuse('POST');
  await scriptLabel(account);
  await button(page, 'Scan to Add Supplement').click();
  await button(page, 'Take photo').click();
  const chooser = page.getByRole('dialog', { name: 'Sun Drops' });
  // The last plan is the product's, as the chip 'Sun Drops, Morning' confirms later. After the
  // refusal the same dialog is used again without a new scan.
  await chooser.getByRole('button', { name: 'Use This' }).last().click();
  await expect(page.getByTestId('toast')).toBeVisible();
  expect(await listed(account)).toEqual(before);
  // The second click of the pair must not add the supplement again: the list has to hold two rows,
  // Zinc and Sun Drops, not three.
  await chooser.getByRole('button', { name: 'Use This' }).last().dblclick();
  await expect(chooser).toBeHidden();
  await expect(dose(page, 'Sun Drops, Morning')).toBeVisible();
  expect(await listed(account)).toHaveLength(2);
});

test('a closed scan changes nothing, whatever the AI still answers', async ({ page }) => {
  const account = await openApp(page, { path: '/supplements', localKeys: consent });
  // The delay is longer than a slow machine needs to react to the Escape key.
  await scriptLabel(account, { delayMs: 6000 });
  // Both waits are set up before the scan starts, so neither the request nor its answer can slip
  // past.
  const asked = page.waitForRequest(/functions\/v1\/chat/);
  const answered = page.waitForResponse(/functions\/v1\/chat/);
  await button(page, 'Scan to Add Supplement').click();
  await button(page, 'Take photo').click();
  await expect(page.getByText('Scanning label…')).toBeVisible();
  // The request has to be on its way before the scan is closed. Closed earlier, there might be no
  // late answer to ignore.
  await asked;
  await pressEscape(page);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await answered;
  // A dialog opened by the late answer would need a moment to appear, so an immediate check could
  // pass too soon.
  await page.waitForTimeout(700);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // Replaces the whole reply, so no name, plan or amount comes with it. The scan must explain
  // this, and a retry must lead back to a working camera view.
  await scriptLabel(account, { reply: JSON.stringify({ not_a_supplement: true }) });
  await button(page, 'Scan to Add Supplement').click();
  await button(page, 'Take photo').click();
  await expect(page.getByText(/doesn't look like a supplement label/)).toBeVisible();
  await button(page, 'Retry').click();
  await expect(button(page, 'Take photo')).toBeEnabled();
});

test('a link opens what is due now, in the user’s language', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(
    account,
    { name: 'Fish oil', slots: ['noon', 'night'], frequency: 'twice_daily' },
    { name: 'Zinc' },
  );
  // An hour later than in the other tests, yet still within the time when the doses of noon are
  // due.
  await page.clock.install({ time: new Date(new Date().setHours(13, 30)) });
  await openApp(page, { as: account, path: '/supplement-reminder' });
  await button(page, 'Fish oil, 1 pill, Check in').click();
  // The name of the button changes with the check-in, but it must remain the focused element, so
  // that keyboard users keep their place.
  await expect(button(page, 'Fish oil, 1 pill, Checked in')).toBeFocused();
  await button(page, 'Zinc, 1 pill, Check in').click();
  await expect(page.getByText('All supplements for this time slot are checked in!')).toBeVisible();
  await page.getByRole('tab', { name: 'Manual' }).click();
  // The fish oil of the night is still open, so only the slot is complete, not the day.
  await expect(page.getByText('All supplements are checked in for today!')).toHaveCount(0);
  await page.getByRole('radio', { name: 'Late Night' }).click();
  await button(page, 'Fish oil, 1 pill, Check in').click();
  await expect(page.getByText('All supplements are checked in for today!')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
});

test('what was taken counts for the whole day, whatever its plan says', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // Fish oil is marked as twice daily but has a single slot. The progress follows the slots: one
  // of two doses is 50, while counting by frequency would give one of three, about 33.
  await give(
    account,
    { name: 'Fish oil', frequency: 'twice_daily' },
    { name: 'Old Drops', slots: ['night'], zinc: 15 },
  );
  await page.clock.install({ time: new Date(new Date().setHours(12, 30)) });
  await openApp(page, { as: account, localKeys: consent });
  await openCard(page, 'Supplement Check');
  const day = page.getByRole('progressbar', { name: 'Done today' });
  await dose(page, 'Fish oil').click();
  await expect(day).toHaveAttribute('aria-valuenow', '50');

  await button(page, 'Manage supplements').click();
  // Taken at night, before the scan moves the plan to noon. The dose already taken must stay
  // visible as a checked chip of the night, and no second chip for noon may appear beside it.
  await dose(page, 'Old Drops, Night').click();
  await scriptLabel(account);
  await button(page, 'Scan the label of Old Drops').click();
  await button(page, 'Take photo').click();
  await button(page, 'OK').click();
  const doses = page.getByRole('checkbox', { name: /^Old Drops/ }).filter({ visible: true });
  await expect(doses).toHaveCount(1);
  await expect(dose(page, 'Old Drops, Night (with meal)')).toBeChecked();
  // Taking the dose back makes room for the chip of the new plan. The total must return to 0,
  // although the refilled supplement itself now has no zinc: subtracting its present amount would
  // leave the 15 in place, so the amount has to come from the dose as it was logged.
  await dose(page, 'Old Drops, Night (with meal)').click();
  await expect(dose(page, 'Old Drops, Noon (with meal)')).not.toBeChecked();
  await expect(doses).toHaveCount(1);
  await expect
    .poll(() =>
      backend.sql('select intake_zinc_current::float as zinc from daily_input where user_id = $1', [
        account.user.id,
      ]),
    )
    .toEqual([{ zinc: 0 }]);
});

test('a scan without the camera leads to where it can be allowed', async ({ page }) => {
  // Runs before the scripts of the page, so the app meets the refusal at its first question. The
  // replacement answers 'denied' whatever permission is asked for.
  await page.addInitScript(() => {
    navigator.permissions.query = async () => ({ state: 'denied' }) as PermissionStatus;
  });
  await openApp(page, { path: '/supplements', localKeys: consent });
  await button(page, 'Scan to Add Supplement').click();
  await expect(page.getByText('Camera permission denied')).toBeVisible();
  await expect(button(page, 'Open Settings')).toBeVisible();
  // Choosing a picture needs no camera, so this way must stay open.
  await expect(button(page, 'Gallery')).toBeVisible();
});

test('a reminder opens the card on which its dose is checked in', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await give(account, { name: 'Zinc' });
  await page.clock.install({ time: new Date(new Date().setHours(12, 30)) });
  await openApp(page, { as: account });
  const header = button(page, 'Supplement Check');
  // The card has to be closed at first, or its being open after the tap would prove nothing.
  await expect(header).toHaveAttribute('aria-expanded', 'false');
  // Raises in the page the event for a tapped notification. `reminderType` is the part that points
  // to supplements.
  await page.evaluate(() => {
    const detail = { identifier: 'pill', data: { reminderType: 'supplement' } };
    dispatchEvent(new CustomEvent('zuruvuz:notification-tap', { detail }));
  });
  await expect(header).toHaveAttribute('aria-expanded', 'true');
  await expect(dose(page, 'Zinc')).toBeVisible();
  await expect(page.getByRole('img', { name: '1 still to take' })).toBeVisible();

  const log = { user: account.user.id, method: 'POST', path: 'rest/v1/supplement_intake_log' };
  // The delay keeps the refusal back for half a second, long enough to see the chip checked at
  // once on the tap. When the 500 arrives, the message appears and the chip must go back to
  // unchecked.
  await backend.addFault({ ...log, status: 500, delayMs: 500 });
  await dose(page, 'Zinc').click();
  await expect(dose(page, 'Zinc')).toBeChecked();
  await expect(page.getByTestId('toast')).toBeVisible();
  await expect(dose(page, 'Zinc')).not.toBeChecked();
});
