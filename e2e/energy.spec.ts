import { expect, test, type Page } from '@playwright/test';

import { getLocalDateString } from '@/lib/dates/local-date';

import { backend, openApp, placeAtRest } from './fixtures';

const button = (page: Page, name: RegExp) => page.getByRole('button', { name });

test('burned energy grows by the clock, and after midnight the open list begins anew', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  const [id, today] = [account.user.id, getLocalDateString()];
  await backend.sql(
    `insert into meal_records (user_id, date, source, food_name, calories)
     values ($1, $2, 'ai_chat', 'Rice bowl', 500), ($1, $2, 'quick_water', 'Water', 0)`,
    [id, today],
  );
  await backend.sql('select sync_daily_input_from_meals($1, $2::date)', [id, today], id);
  await page.clock.install({ time: new Date(new Date().setHours(22, 0, 0, 0)) });
  const doses = page.waitForResponse(/supplement_intake_log.*user_supplements/);
  await openApp(page, { as: account });
  await button(page, /^Intaked, 500 kcal/).click();
  await expect(page.getByText('Quick Water')).toBeVisible();
  // Without them, the list of the new day could not say that nothing was eaten.
  await doses;

  const burned = async () =>
    Number.parseInt((await button(page, /^Burned/).getAttribute('aria-label'))!.slice(8));
  const before = await burned();
  await page.context().setOffline(true);
  await page.clock.fastForward('01:00:00');
  await expect.poll(burned).toBeGreaterThan(before + 30);

  await page.clock.fastForward('02:00:00');
  await expect(button(page, /^Intaked, 0 kcal/)).toBeVisible();
  await expect(page.getByText('No meal records')).toBeVisible();
  await expect(page.getByText('Quick Water')).toHaveCount(0);
  // The meal tiles show yesterday's meals until the new day has been loaded.
  await expect(button(page, /^Rice bowl/)).toBeAttached();
});

test('the days before are read again when they could not be loaded, one panel at a time', async ({
  page,
}) => {
  const account = await backend.createAccount({ onboarded: true, days: 30, profile: { language: 'en' } });
  // The path is this long because the evaluation of the day reads a week of the same table.
  const aMonth = `daily_input_history?user_id=eq.${account.user.id}&select=*&order=date.desc&limit=30`;
  await backend.addFault({ user: account.user.id, path: aMonth, status: 500 });
  await page.setViewportSize({ width: 360, height: 640 });
  await openApp(page, { as: account });
  await button(page, /^Burned/).click();
  await expect(page.getByText('Daily Activity (NEAT)')).toBeVisible();

  await button(page, /^Projected Gap of Today/).click();
  // The page scrolls to the opened panel first.
  await placeAtRest(button(page, /^Retry/));
  await button(page, /^Retry/).click();
  const chart = page.getByRole('slider', { name: 'Gap' });
  await expect(chart).toBeInViewport({ ratio: 1 });
  await expect(chart).toHaveAttribute('aria-valuetext', /^14 values/);
  await expect(page.getByText('Daily Activity (NEAT)')).toHaveCount(0);
  await page.getByRole('tab', { name: 'Last 7' }).click();
  await expect(chart).toHaveAttribute('aria-valuetext', /^7 values/);
});

test('the days before are seen whole, also when a long list closes above them', async ({ page }) => {
  const account = await backend.createAccount({ onboarded: true, days: 14, profile: { language: 'en' } });
  await backend.sql(
    `insert into meal_records (user_id, date, source, food_name, calories)
     select $1, $2, 'ai_chat', 'Dish ' || n, 10 from generate_series(1, 30) n`,
    [account.user.id, getLocalDateString()],
  );
  await page.setViewportSize({ width: 360, height: 640 });
  await openApp(page, { as: account });
  await button(page, /^Intaked/).click();
  // The dish is in the open list and on a tile further down.
  const dish = page.getByText('Dish 1', { exact: true });
  await expect(dish).toHaveCount(2);
  await button(page, /^Projected Gap of Today/).click();
  await expect(dish).toHaveCount(1);
  for (const part of [page.getByRole('tab', { name: 'Last 7' }), page.getByRole('slider', { name: 'Gap' })])
    await expect(part).toBeInViewport({ ratio: 1 });
});

test('what moves in the card rests while it is out of view', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 320 });
  await openApp(page);
  const moving = () => page.evaluate(() => document.getAnimations().length);
  await expect.poll(moving).toBeGreaterThan(3);
  // At first the splash screen covers the page and would receive the wheel events. Hovering waits until it has gone.
  await button(page, /^Burned/).hover();
  await page.mouse.wheel(0, 5000);
  await expect.poll(moving).toBe(0);
  await page.mouse.wheel(0, -5000);
  await expect.poll(moving).toBeGreaterThan(3);
});
