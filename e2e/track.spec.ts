import { expect, type Page, test } from '@playwright/test';

import { fmt, getI18n } from '@/constants/i18n';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { dayTitle } from '@/lib/dates/month';
import { body, recordsOf } from '@/lib/health/test-day';

import { backend, openApp, scrollTo } from './fixtures';

const TODAY = getLocalDateString();
const LAST_WEEK = addDays(TODAY, -7);

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const text = (page: Page, content: string) => page.getByText(content, { exact: true });
const shownDay = (page: Page, name: string) => page.getByRole('heading', { level: 1, name, exact: true });

/**
 * Creates a user who burns 1778 kcal a day at rest. A week ago they ate 1800 kcal and burned 450 kcal on 9000 steps.
 */
async function walker(language: 'en' | 'zh') {
  const account = await backend.createAccount({ onboarded: true, profile: { ...body, language } });
  const { id } = account.user;
  await backend.sql(
    `insert into daily_input_history (user_id, date, intake_calories_current, intake_calories_target)
     values ($1, $2, 1800, 2000)`,
    [id, LAST_WEEK],
  );
  await backend.sql(
    `insert into daily_output_history (user_id, date, steps_count, exercise_calories_burned)
     values ($1, $2, 9000, 450)`,
    [id, LAST_WEEK],
  );
  return account;
}

for (const [language, theme] of [
  ['en', 'light'],
  ['zh', 'dark'],
] as const) {
  test(`today, a past day and one without a record each show their own figures (${language})`, async ({
    page,
  }) => {
    const t = getI18n(language);
    const account = await walker(language);
    const { id } = account.user;
    await backend.sql(
      `insert into meal_records (user_id, date, source, food_name, calories) values ($1, $2, 'ai_chat', 'Rice', 500)`,
      [id, TODAY],
    );
    await backend.sql('select sync_daily_input_from_meals($1, $2::date)', [id, TODAY], id);
    await page.setViewportSize({ width: 360, height: 640 });
    await page.clock.install({ time: new Date(new Date().setHours(12, 0, 5, 0)) });
    await openApp(page, { path: '/track', as: account, language, theme });

    // 939 kcal are half of 1778 and a tenth of what was eaten.
    await expect(shownDay(page, t.today)).toBeVisible();
    await expect(text(page, '500 kcal')).toBeVisible();
    await expect(text(page, '939 kcal')).toBeVisible();
    await expect(text(page, '+439')).toBeVisible();

    await button(page, t.prevDay).click();
    const [y, m, d] = LAST_WEEK.split('-').map(Number);
    await expect(shownDay(page, fmt(t.dateFormat, { y, m, d }))).toBeVisible();
    await expect(text(page, '1800 kcal')).toBeVisible();
    // 1778 at rest + 450 by exercise + a tenth of what was eaten
    await expect(text(page, '2408 kcal')).toBeVisible();
    await expect(text(page, '+608')).toBeVisible();
    await expect(button(page, t.prevDay)).toBeDisabled();

    await button(page, language === 'en' ? 'Choose a day' : '选择日期').click();
    // A day without records, in the month that the calendar opens on.
    const empty = addDays(LAST_WEEK, d === 1 ? 1 : -1);
    const day = page.getByRole('radio', { name: dayTitle(empty, language), exact: true });
    await day.click();
    await expect(text(page, '0 kcal')).toBeVisible();
    await expect(text(page, '1778 kcal')).toBeVisible();

    // At midnight the page changes to the new day, whichever day it shows.
    await page.clock.fastForward('13:00:00');
    await expect(shownDay(page, t.today)).toBeVisible();
    await expect(text(page, '0 kcal')).toBeVisible();
    await expect(button(page, t.prevDay)).toBeEnabled();
  });
}

test('a refused reload takes nothing away, and a day that cannot be read is not an empty one', async ({
  page,
}) => {
  test.slow();
  const account = await walker('en');
  const refuse = (table = 'daily_input') =>
    backend.addFault({ user: account.user.id, method: 'GET', path: `rest/v1/${table}`, status: 500 });
  await openApp(page, { path: '/track', as: account });
  await button(page, 'Prev day').click();
  await expect(text(page, '1800 kcal')).toBeVisible();

  await refuse();
  const title = page.getByRole('heading', { name: 'Energy Intake', exact: true });
  await title.hover();
  await page.mouse.down();
  await page.mouse.move(150, 300, { steps: 5 });
  await page.mouse.move(150, 450, { steps: 5 });
  await page.mouse.up();
  await expect(text(page, 'Refresh failed')).toBeVisible();
  await expect(text(page, '1800 kcal')).toBeVisible();

  await button(page, /^Today|Tap to return/).click();
  await expect(shownDay(page, 'Today')).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(button(page, 'Prev day')).toBeFocused();
  await expect(text(page, '0 kcal')).toBeVisible();
  await refuse();
  await button(page, 'Prev day').click();
  await button(page, 'Retry').click();
  await expect(text(page, '1800 kcal')).toBeVisible();

  // Without the exercise of that day, the burned energy would be too low. So the page offers another try instead.
  await button(page, /Tap to return/).click();
  await expect(text(page, '0 kcal')).toBeVisible();
  await refuse('daily_output_history');
  await button(page, 'Prev day').click();
  const retry = button(page, 'Retry');
  await expect(retry).toBeAttached();
  await expect(text(page, '1958 kcal')).toHaveCount(0);
  await retry.click();
  await expect(text(page, '2408 kcal')).toBeAttached();
});

test('what the phone measured is there on its own page, each value with its last weeks', async ({ page }) => {
  const account = await backend.createAccount({
    onboarded: true,
    profile: { ...body, language: 'en', glucose_unit: 'mmol' },
  });
  const lastWeek = [account.user.id, LAST_WEEK];
  await backend.sql(`insert into daily_input_history (user_id, date) values ($1, $2)`, lastWeek);
  await backend.sql(
    `insert into daily_output_history (user_id, date, resting_heart_rate) values ($1, $2, 85)`,
    lastWeek,
  );
  const granted = [...new Set(recordsOf(TODAY).map(({ recordType }) => recordType))];
  await page.setViewportSize({ width: 360, height: 640 });
  // The code of the health page comes late, as over a slow network.
  await page.route('**/later-*.js', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 2000));
    await route.continue();
  });
  await page.clock.install({ time: new Date(new Date().setHours(20, 0, 0, 0)) });
  await openApp(page, {
    path: '/track',
    as: account,
    localKeys: {
      health_store: JSON.stringify({
        status: 3,
        granted,
        records: recordsOf(TODAY),
      }),
      track_navigate_section: 'body',
    },
  });
  // On a slow machine the app is still starting.
  await expect(text(page, '80.0 kg')).toBeInViewport({ timeout: 30_000 });
  await expect(text(page, '7h 0m')).toBeAttached();
  await expect(text(page, '7.2 mmol/L')).toBeAttached();
  await expect(text(page, '118/76 mmHg')).toBeAttached();
  expect(await page.evaluate(() => localStorage.getItem('track_navigate_section'))).toBeNull();

  const all = page.getByRole('button', { name: 'Show all', exact: true });
  await scrollTo(all.nth(1));
  // The first request for the last weeks fails. The sheet must not present that as weeks without values.
  const measured = '**/rest/v1/daily_output*';
  await page.route(measured, (route) => route.fulfill({ status: 500 }));
  await all.nth(1).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: /^Resting HR/ }).click();
  const retry = button(page, 'Retry');
  await expect(retry).toBeVisible();
  await page.unroute(measured);
  await retry.click();
  await expect(sheet.getByRole('slider', { name: 'Resting HR' })).toHaveAttribute(
    'aria-valuetext',
    /^2 values/,
  );
  // A value that opens below the sheet's edge is scrolled into view.
  await page.setViewportSize({ width: 360, height: 400 });
  await sheet.getByRole('button', { expanded: false }).last().click();
  await expect(sheet.getByRole('radio', { name: '30 times' })).toBeInViewport({ ratio: 1 });

  // The section stays open when the day changes. For that day, only the heart rate is stored.
  await sheet.getByRole('button', { name: 'Done' }).click();
  await expect(sheet).toHaveCount(0);
  await button(page, 'Prev day').click();
  await expect(text(page, '85 bpm')).toBeInViewport();
  await expect(text(page, '7h 0m')).toHaveCount(0);
});
