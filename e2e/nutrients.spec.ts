/*
 * Checks how nutrients are shown on home, in the sheet with all 49 of them and on the track tab,
 * and that the wording fits a person's goal and illnesses. The tests create an account with a
 * suitable profile, overwrite the amounts of its day with SQL, and then open the app. Rows are
 * mostly found by their accessible names, which hold amount, target and remainder, so one
 * comparison covers both the sums and the words. Amounts must be set before the page loads.
 */
import { expect, test, type Page } from '@playwright/test';

import { getLocalDateString } from '@/lib/dates/local-date';

import { backend, openApp, scrollTo, type Account } from './fixtures';

/**
 * Turns { potassium_current: 1500 } into "intake_potassium_current = 1500". Column names can't be
 * passed as parameters, so they are written into the statement. An update creates no row: the
 * account must already have its day.
 */
const eat = ({ user }: Account, amounts: Record<string, number>) =>
  backend.sql(
    `update daily_input set ${Object.entries(amounts)
      .map(([column, amount]) => `intake_${column} = ${amount}`)
      .join(', ')} where user_id = $1`,
    [user.id],
  );

const card = (page: Page) => page.getByRole('heading', { name: "Today's Key Targets" });
const all = (page: Page) => page.getByRole('button', { name: 'All (49)' });
const sheet = (page: Page) => page.getByRole('dialog', { name: 'Intake Details (49)' });
/** The row of a nutrient in the sheet. Its name for screen readers contains the amounts and what is left. */
const nutrient = (page: Page, name: string) =>
  sheet(page).getByRole('button', { name: new RegExp(`^${name}, `) });

test('home shows the few nutrients that matter, says why, and leads to all of them', async ({ page }) => {
  const account = await backend.createAccount({
    onboarded: true,
    days: 20,
    profile: {
      language: 'en',
      health_goal: 'maintain',
      health_conditions: ['kidney_disease', 'type2_diabetes'],
      ckd_egfr: 20,
    },
  });
  // Potassium stands at 75 % of its target and sodium at 120 %, so sodium must lead the list
  // although potassium is given first.
  await eat(account, {
    potassium_current: 1500,
    potassium_target: 2000,
    sodium_current: 1800,
    sodium_target: 1500,
  });
  // Only requests for 30 days count, since the evaluation of the day reads a week of the same table.
  const read: string[] = [];
  page.on('request', (request) => {
    if (/daily_input_history.*limit=30/.test(request.url())) read.push(request.url());
  });
  await openApp(page, { as: account });
  await scrollTo(all(page));
  await expect(page.getByText('1500/2000 mg').first()).toBeVisible();

  await page.getByRole('button', { name: "About Today's Key Targets" }).click();
  const sources = page.getByText('Active sources: Chronic Kidney Disease, Type 2 Diabetes');
  await expect(sources).toBeVisible();
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(sources).toHaveCount(0);

  const before = read.length;
  // The first read of the 30 days after this point fails, which brings up the "Retry" button
  // below.
  await backend.addFault({ user: account.user.id, method: 'GET', path: 'limit=30', status: 500 });
  await all(page).click();
  // The worst nutrient comes first. Somebody with weak kidneys is not told to eat more potassium.
  await expect(nutrient(page, 'Sodium')).toHaveAccessibleName('Sodium, 1800 / 1500 mg, Over by 300 mg');
  await expect(sheet(page).getByRole('button', { expanded: false }).first()).toHaveAccessibleName(/^Sodium/);
  await expect(nutrient(page, 'Potassium')).toHaveAccessibleName(
    'Potassium, 1500 / 2000 mg, 500 mg remaining',
  );

  // The search must ignore the spaces around the word as well as its capital letters.
  await sheet(page).getByRole('searchbox').fill(' VITAMIN ');
  await expect(nutrient(page, 'Potassium')).toHaveCount(0);
  await nutrient(page, 'Vitamin C').click();
  // Days that could not be loaded are not shown as missing: the sheet offers another try.
  await sheet(page).getByRole('button', { name: 'Retry' }).click();
  const trend = sheet(page).getByRole('slider', { name: 'Vitamin C' });
  await expect(trend).toHaveAttribute('aria-valuemax', '7');
  await sheet(page).getByRole('radio', { name: '14 times' }).click();
  await expect(trend).toHaveAttribute('aria-valuemax', '14');
  await nutrient(page, 'Vitamin E').click();
  // The choice of 14 holds for the next nutrient too, and opening that one closes the trend before
  // it.
  await expect(sheet(page).getByRole('slider', { name: 'Vitamin E' })).toHaveAttribute('aria-valuemax', '14');
  await expect(trend).toHaveCount(0);
  // One read that failed and one repeated by "Retry". Changing the range or the nutrient must use
  // the days already loaded.
  expect(read.length - before).toBe(2);

  await sheet(page).getByRole('button', { name: 'About Vitamin E' }).click();
  // [^]* matches line breaks too, so the two parts may stand in different paragraphs.
  await expect(page.getByText(/^15 mg: the US RDA for adults[^]*⚡ May vary/)).toBeVisible();
  await page.getByRole('button', { name: 'Got it' }).click();

  await sheet(page).getByRole('button', { name: 'Done' }).click();
  await expect(sheet(page)).toHaveCount(0);

  // The track tab describes potassium in the same way.
  await page.getByRole('tab', { name: 'Track', exact: true }).click();
  const allOfDay = page.getByRole('button', { name: 'Show all (49)' });
  await scrollTo(allOfDay);
  await allOfDay.click();
  await expect(nutrient(page, 'Potassium')).toHaveAccessibleName(/, 500 mg remaining$/);
});

test('what a goal keeps low is nowhere something to eat more of, and a trend opens in view', async ({
  page,
}) => {
  const account = await backend.createAccount({
    onboarded: true,
    days: 10,
    profile: { language: 'en', health_goal: 'cellular_repair' },
  });
  // Removes the goals the account already has, so that the one with the fasting protocol is the
  // only one.
  await backend.sql('delete from user_goals where user_id = $1', [account.user.id]);
  await backend.sql(
    `insert into user_goals (user_id, goal_type, status, fasting_protocol)
     values ($1, 'cellular_repair', 'active', 'trf_keto_16_8')`,
    [account.user.id],
  );
  await eat(account, {
    ...{ carbs_current: 10, carbs_target: 25 },
    ...{ avg_gi_current: 54, avg_gi_target: 40 },
    ...{ trans_fat_current: 1.6, trans_fat_target: 2 },
  });
  await page.setViewportSize({ width: 360, height: 640 });
  await openApp(page, { as: account });
  await scrollTo(all(page));
  await expect(page.getByText('10/25 g').first()).toBeVisible();
  await all(page).click();
  // 25 - 10 leaves 15, and 54 is 14 above 40. The GI has no unit, hence the space before the
  // comma.
  const texts = ['Net Carbs, 10 / 25 g, 15 g remaining', 'Avg GI, 54 / 40 , Over by 14'];
  const compare = async () => {
    // The rows need only exist, as many of them lie outside the small screen.
    for (const text of texts) await expect(sheet(page).getByRole('button', { name: text })).toBeAttached();
  };
  await compare();
  const lowest = nutrient(page, 'Trans Fat');
  // In floating point 2 - 1.6 is slightly less than 0.4, so the remainder has to be rounded for
  // display.
  await expect(lowest).toHaveAccessibleName('Trans Fat, 1.6 / 2 g, 0.4 g remaining');
  const row = await lowest.boundingBox();
  // The wheel acts on what is under the pointer, so the pointer must be over the sheet first.
  await page.mouse.move(180, 400);
  // Brings the row to about 520 pixels from the top of a screen 640 high: a row at 1500 is
  // scrolled by 980. There is then little room beneath it, and the trend is fully visible only if
  // the sheet scrolls by itself.
  await page.mouse.wheel(0, (row?.y ?? 0) - 520);
  await lowest.click();
  await expect(sheet(page).getByRole('slider', { name: 'Trans Fat' })).toBeInViewport({ ratio: 1 });
  await sheet(page).getByRole('button', { name: 'Done' }).click();

  await page.getByRole('tab', { name: 'Track', exact: true }).click();
  const allOfDay = page.getByRole('button', { name: 'Show all (49)' });
  await scrollTo(allOfDay);
  await allOfDay.click();
  // The track tab must use the same words as home for the same amounts.
  await compare();
});

test('nobody with weak kidneys is urged to drink', async ({ page }) => {
  // Reminders run the whole day at half-hour intervals, so the test doesn't depend on the hour at
  // which it runs.
  const reminders = { water: { enabled: true, startTime: '00:00', endTime: '23:59', intervalHours: 0.5 } };
  const account = await backend.createAccount({
    onboarded: true,
    profile: {
      language: 'en',
      volume_unit: 'ml',
      health_conditions: ['kidney_disease'],
      ckd_egfr: 20,
      reminder_settings: reminders,
    },
  });
  await eat(account, { water_current: 600, water_target: 1500 });
  await openApp(page, { as: account });
  const water = page.getByRole('button', { name: /^Today's Hydration Log, 600 ml/ });
  await expect(water).toHaveAccessibleName("Today's Hydration Log, 600 ml / 1500 ml, 900 ml remaining");
  await scrollTo(water);
  await water.click();
  await expect(page.getByRole('button', { name: 'Daily Limit: 1,500 ml' })).toBeDisabled();
  // Shows that the page has its content. Without this, the check below could pass merely because
  // nothing had appeared yet.
  await expect(page.getByRole('button', { name: /^Add / })).toBeVisible();
  await expect(page.getByText(/^Suggested/)).toHaveCount(0);
});

test('without a goal the card invites to set one', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // The goal is removed afterwards in the table, so the app finds a person who is set up but has
  // none.
  await backend.sql('update profiles set health_goal = null where id = $1', [account.user.id]);
  await openApp(page, { as: account });
  await scrollTo(card(page));
  await expect(all(page)).toHaveCount(0);
  // The header has a button of that name, too.
  await page.getByRole('button', { name: 'Set Goal', exact: true }).last().click();
  await expect(page).toHaveURL(/\/onboarding\?returning=1$/);
});

test('whoever comes from the lock screen sees which card it is', async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
  await page.getByRole('button', { name: 'Point at the key targets' }).click();
  const ring = page.getByTestId('focus-ring').first();
  const opacity = () => ring.evaluate((frame) => Number(getComputedStyle(frame).opacity));
  // The ring is visible only for a while. Looking every 60 ms makes it unlikely to be missed
  // between two looks, as could happen with the longer default intervals.
  await expect.poll(opacity, { intervals: [60] }).toBeGreaterThan(0.3);
  await expect(ring).toHaveCSS('opacity', '0', { timeout: 15_000 });
});

test('each meal shows what it brought, in the names of the sheet', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  // The three rows differ on purpose: a drink without a meal type, a meal whose protein needs
  // rounding, and one without any protein.
  await backend.sql(
    `insert into meal_records (user_id, date, source, meal_type, food_name, protein) values
      ($1, $2, 'quick_coffee', null, 'Latte', 6),
      ($1, $2, 'ai_chat', 'supper', 'Porridge with blueberries', 12.46),
      ($1, $2, 'quick_water', null, 'A glass', 0)`,
    [account.user.id, getLocalDateString()],
  );
  await openApp(page, { as: account, path: '/track' });
  const allOfDay = page.getByRole('button', { name: 'Show all (49)' });
  await scrollTo(allOfDay);
  await allOfDay.click();
  await nutrient(page, 'Protein').click();
  const meals = sheet(page).getByText(/^(Latte|Porridge with blueberries|A glass)$/);
  // A list of texts checks number and order as well. The larger amount comes first although it was
  // stored second, and the glass of water with 0 g is left out.
  await expect(meals).toHaveText(['Porridge with blueberries', 'Latte']);
  // 12.46 is rounded to 12.5, and the latte, which has no meal type, is labelled after its source.
  // The account has no earlier days, so a note stands in place of the trend.
  for (const text of ['Supper', '12.5 g', 'Coffee', '6 g', 'Not enough history data']) {
    await expect(sheet(page).getByText(text, { exact: true })).toBeVisible();
  }
});
