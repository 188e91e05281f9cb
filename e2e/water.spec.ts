/*
 * Runs the water page against a real backend: drinks and goals are entered in the page, then read
 * back from the database and from the page after a reload. Each test opens the page for an account
 * with set weight, units and reminders, and uses that account's id for its queries. Two tests make
 * the backend refuse a write and check that the page goes back to what is stored.
 */
import { expect, test, type Page } from '@playwright/test';

import { type Account, backend, openApp } from './fixtures';

/** With a reminder every half hour, at least one is over already, except in the first minutes of a day. */
const reminders = { water: { enabled: true, startTime: '00:00', endTime: '23:30', intervalHours: 0.5 } };

const open = (page: Page, language: 'en' | 'zh' = 'en') =>
  openApp(page, {
    path: '/water',
    language,
    as: { profile: { weight: 80, volume_unit: 'ml', reminder_settings: reminders } },
  });

/**
 * Reads the day's total and goal as stored, whatever the page shows. The query has no date, so it
 * expects the account to have one row.
 */
const day = async ({ user }: Account) => {
  const [row] = await backend.sql<{ drunk: number; goal: number }>(
    'select intake_water_current as drunk, intake_water_target as goal from daily_input where user_id = $1',
    [user.id],
  );
  return row;
};
/**
 * Lists the logged amounts in the order of their ids, so a test sees both a doubled record and a
 * wrong order.
 */
const drinks = async ({ user }: Account) => {
  const rows = await backend.sql<{ water: number }>(
    'select water from meal_records where user_id = $1 order by id',
    [user.id],
  );
  return rows.map((row) => row.water);
};

test('a drink, a missed one and a higher goal reach the day, and stay after a reload', async ({ page }) => {
  const account = await open(page);
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const radio = (name: string) => page.getByRole('radio', { name });

  await radio('200 ml').click();
  // The second of two quick taps must not log another drink.
  await button('Add 200 ml').dblclick();
  // The label of the button changes once the drink is recorded, so the query after this line does
  // not run too early.
  await expect(button('200 ml recorded')).toBeVisible();
  expect(await drinks(account)).toEqual([200]);

  // Several reminders may have been missed by now, so the first one is taken.
  await button(/missed: tap to log it$/)
    .first()
    .click();
  const sheet = page.getByRole('dialog', { name: /^Log Missed Water/ });
  await sheet.getByRole('radio', { name: '150 ml' }).click();
  await sheet.getByRole('button', { name: 'Confirm' }).click();
  await expect(sheet).toBeHidden();
  expect(await drinks(account)).toEqual([200, 150]);

  await button(/^Daily Goal/).click();
  const goal = page.getByRole('slider', { name: 'Daily Goal' });
  await goal.focus();
  // End acts on the focused slider; the goal then comes from the button that names 3,200 ml, which
  // is 4% of the 80 kg in the profile.
  await page.keyboard.press('End');
  await button('3,200 ml').click();
  await expect(button('Daily Goal: 3,200 ml')).toHaveAttribute('aria-expanded', 'false');
  // 200 ml from the quick button and 150 ml from the missed reminder make 350.
  expect(await day(account)).toEqual({ drunk: 350, goal: 3200 });

  // The wait starts before the click, because a quick answer could otherwise be missed. Reloading
  // before the answer could cut the request off.
  const saved = page.waitForResponse(
    (answer) => answer.request().method() === 'PATCH' && answer.url().includes('/profiles'),
  );
  await button('Water Unit: ML').click();
  await saved;
  await page.reload();
  await expect(button('Water Unit: OZ')).toBeVisible();
  // 3,200 ml at about 29.57 ml an ounce is 108.2, shown as 108; the 350 ml drunk are 11.8, shown
  // as 12.
  await expect(button('Daily Goal: 108 oz')).toBeVisible();
  await expect(page.getByText('12 oz', { exact: true }).first()).toBeVisible();
  await button('Back').click();
  await expect(page.getByRole('button', { name: /^Today's Hydration Log, 12 oz \/ 108 oz/ })).toBeVisible();
});

test('the page keeps to the chosen units and clock, and says when a new unit is refused', async ({
  page,
}) => {
  const account = await openApp(page, {
    path: '/water',
    as: {
      profile: {
        ...{ weight: 80, volume_unit: 'ml', weight_unit: 'lb', time_format: '12h' },
        reminder_settings: reminders,
      },
    },
  });
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  // The reminders end at 23:30, which the 12-hour clock writes as 11:30 PM.
  await expect(page.getByText('11:30 PM', { exact: true })).toHaveCount(1);
  await button(/^Daily Goal/).click();
  // The weight is stored as 80 kg and shown as 176.4 lb, while the goal is still worked out from
  // the kilograms: 80 kg × 4% = 3.2 litres.
  await expect(page.getByText('3,200 ml (176.4lb×4%)')).toBeVisible();

  await backend.addFault({ user: account.user.id, method: 'PATCH', path: 'rest/v1/profiles', status: 500 });
  await button('Water Unit: ML').click();
  await expect(page.getByTestId('toast')).toContainText('Save failed');
  // The old unit has to be back on the button after the refused save.
  await expect(button('Water Unit: ML')).toBeVisible();
});

test('a refused record passes for none, and the day gives its water back', async ({ page }) => {
  const account = await open(page, 'zh');
  await page.getByRole('radio', { name: '250 ml' }).click();
  // The fault has to hit one request only: the same tap succeeds further down, with nothing in
  // between to lift it.
  await backend.addFault({
    user: account.user.id,
    method: 'POST',
    path: 'rest/v1/meal_records',
    status: 400,
  });
  await page.getByRole('button', { name: '添加 250 ml' }).click();
  const alert = page.getByRole('dialog', { name: '记录失败' });
  await expect(alert).toBeVisible();
  await alert.getByRole('button').click();
  await expect(page.getByText('250 ml 已记录')).toBeHidden();
  await expect(page.getByText('0 ml', { exact: true }).first()).toBeVisible();
  // Both tables are checked, since the day's total is stored apart from the single records.
  expect(await day(account)).toMatchObject({ drunk: 0 });
  expect(await drinks(account)).toEqual([]);

  // The chosen amount is still there for another try, and home shows the drink.
  await page.getByRole('button', { name: '添加 250 ml' }).click();
  await expect(page.getByRole('button', { name: '250 ml 已记录' })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page.getByRole('button', { name: /^今日饮水日志, 250 ml/ })).toBeVisible();
});
