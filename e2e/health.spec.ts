/*
 * Checks the health card of the home page against a phone health store that is simulated by the
 * health_store key in local storage. The first test connects a full store and follows the values
 * from the card to the server, for today and for a day a week ago. The others walk the card
 * through the states of the store by rewriting that key with meanwhile, in English with the dark
 * theme and in Chinese with the light one. Expected numbers come from the same helper module as
 * the records.
 */
import { expect, type Page, test } from '@playwright/test';

import { getI18n } from '@/constants/i18n';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { body, energyWith, measured, recordsOf } from '@/lib/health/test-day';

import { backend, openApp, scrollTo } from './fixtures';

const TODAY = getLocalDateString();
const LAST_WEEK = addDays(TODAY, -7);

/** Changes the phone's health store from outside. The app reads it again when it comes back to the foreground. */
const meanwhile = (page: Page, store: object) =>
  page.evaluate((text) => {
    // The store has to be written before the event, because the event is what makes the app read
    // it.
    localStorage.setItem('health_store', text);
    document.dispatchEvent(new Event('visibilitychange'));
  }, JSON.stringify(store));

test('who connects their data sees the day, and it reaches the server as do the days before', async ({
  page,
}) => {
  const store = { status: 3, records: [...recordsOf(TODAY), ...recordsOf(LAST_WEEK)] };
  const account = await openApp(page, {
    as: { profile: body },
    localKeys: { health_store: JSON.stringify(store) },
  });
  const { id } = account.user;
  // Gives the past day an intake of its own. Its energy values must then be worked out with 1800,
  // while today's are worked out with 0, so a mix-up of the two days would show.
  await backend.sql(
    `insert into daily_input_history (user_id, date, intake_calories_current) values ($1, $2, 1800)`,
    [id, LAST_WEEK],
  );
  const connect = page.getByRole('button', { name: 'Connect Health Connect' });
  await scrollTo(connect);
  await connect.click();
  for (const value of [
    'Steps: 9,000 steps',
    'Active Cal: 450 kcal',
    'Exercise: 30 min',
    'Glucose: 130 mg/dL, Normal',
    'Heart Rate: 90 bpm',
    'Sleep: 7:00',
    'Blood Pressure: 118/76 mmHg, Normal',
    'SpO2: 97.5 %, Normal',
    'HRV: 45 ms',
    'Resp. Rate: 15 /min, Normal',
    'Temperature: 36.6 °C, Normal',
    'Weight: hidden',
  ]) {
    // The names are exact, so each value is checked together with its unit, its rating and its
    // number format, such as 9,000 for nine thousand.
    await expect(page.getByRole('button', { name: value, exact: true })).toBeVisible();
  }
  await page.getByRole('button', { name: 'Show weight' }).click();
  await page.getByRole('button', { name: 'Weight: 80 kg' }).click();
  await expect(page.getByRole('dialog')).toContainText('Hidden by default');
  await page.getByRole('dialog').getByRole('button', { name: 'Got it' }).click();

  // A table name cannot be a query parameter, so it is put into the text, while the id and the
  // date are passed as parameters. Until the row exists the result is undefined, and the polls
  // below try again.
  const row = async (table: string, date: string) =>
    (await backend.sql(`select * from ${table} where user_id = $1 and date = $2`, [id, date]))[0];
  await expect
    .poll(() => row('daily_output', TODAY))
    .toMatchObject({ ...measured, ...energyWith(0), body_weight: 80 });
  // The app stores past days only after it has stored today.
  await expect
    .poll(() => row('daily_output_history', LAST_WEEK), { timeout: 30_000 })
    .toMatchObject({ ...measured, ...energyWith(1800) });
  // The cast to text makes the dates comparable with the strings above. The equality also shows
  // that no samples were stored for any other day.
  const days = `select distinct date::text from health_samples where user_id = $1 order by 1`;
  await expect.poll(() => backend.sql(days, [id])).toEqual([{ date: LAST_WEEK }, { date: TODAY }]);
});

for (const [language, theme] of [
  ['en', 'dark'],
  ['zh', 'light'],
] as const) {
  test(`the card follows the phone, from no store to one that is still empty (${language})`, async ({
    page,
  }) => {
    const t = getI18n(language);
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    await openApp(page, { language, theme });
    await expect(page.getByRole('heading', { name: t.todayWaterTitle })).toBeVisible();
    // No store has been planted yet, so the card must be absent. The water heading is awaited
    // first, since an unloaded page would pass this check too.
    await expect(page.getByText(t.healthData, { exact: true })).toHaveCount(0);

    await meanwhile(page, { status: 2 });
    await expect(button(t.hcInstallBtn)).toBeVisible();
    // The empty answer stands for a request in which nothing is granted, so after the press the
    // card offers the settings instead.
    await meanwhile(page, { status: 3, answer: [] });
    await scrollTo(button(t.healthConnectBtnAndroid));
    await button(t.healthConnectBtnAndroid).click();
    await expect(button(t.healthOpenSettingsAndroid)).toBeVisible();
    await meanwhile(page, { status: 3, granted: ['Steps'] });
    await expect(page.getByRole('heading', { name: t.todayHealth })).toBeVisible();

    // Steps are granted, but there are no records yet, so the card explains why it is empty.
    const why = page.getByRole('button', { name: t.healthNoSourceShort });
    await scrollTo(why);
    await why.click();
    await page.getByRole('dialog').getByRole('button', { name: t.gotIt }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // Reuses the first record of today with a count of its own. The card must show it as 1,234,
    // and the explanation must go.
    const steps = { ...recordsOf(TODAY)[0], count: 1234 };
    await meanwhile(page, { status: 3, granted: ['Steps'], records: [steps] });
    await expect(page.getByRole('button', { name: `${t.steps}: 1,234 ${t.stepsUnit}` })).toBeVisible();
    await expect(why).toHaveCount(0);
  });
}
