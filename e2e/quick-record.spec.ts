import { expect, test, type Locator, type Page } from '@playwright/test';

import type { AppLocale } from '@/constants/i18n';

import { backend, openApp, type Account } from './fixtures';

const chip = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });
const segment = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const title = { en: 'Quick Log', zh: '快速记录' };

interface Opening {
  language?: AppLocale;
  volume_unit?: 'ml' | 'oz';
  localKeys?: Record<string, string>;
}

async function openCard(page: Page, { language = 'en', volume_unit = 'ml', localKeys }: Opening = {}) {
  const account = await openApp(page, { language, as: { profile: { volume_unit } }, localKeys });
  const header = page.getByRole('button', { name: title[language], exact: true });
  await expect(header).toHaveAttribute('aria-expanded', 'false');
  await header.click();
  return account;
}

/** Presses the button of the open segment and waits for the card's notice. */
async function log(page: Page, button: string, notice: string) {
  await page.getByRole('button', { name: button, exact: true }).click();
  await expect(page.getByRole('status').getByText(notice, { exact: true })).toBeVisible();
}

const listRecords = ({ user }: Account) =>
  backend.sql<Record<string, unknown>>(
    `select source, meal_type, food_name, food_portion, water, calories, round(caffeine) as caffeine,
       round(potassium) as potassium
     from meal_records where user_id = $1 order by id`,
    [user.id],
  );

/** Waits until the day's totals equal the sums of its records, as they do after the last request. */
const compareTotals = ({ user }: Account) =>
  expect
    .poll(async () => {
      const [row] = await backend.sql<Record<string, number>>(
        `select intake_water_current - sum(water) as water, intake_calories_current - sum(calories) as kcal,
           intake_sugars_current - sum(sugars) as sugars, intake_caffeine_current - sum(caffeine) as caffeine,
           intake_calcium_current - sum(calcium) as calcium
         from meal_records m join daily_input d using (user_id) where user_id = $1 group by d.id`,
        [user.id],
      );
      return Object.values(row).map((difference) => Math.abs(Number(difference)) < 0.01);
    })
    .toEqual([true, true, true, true, true]);

test('every drink is logged, in English and millilitres', async ({ page }) => {
  test.slow();
  const account = await openCard(page);
  await segment(page, 'Water').click();
  await chip(page, '240 ml 8oz').click();
  await log(page, 'Log · Water · 240 ml', '✓ Recorded 240 ml');

  await segment(page, 'Coffee').click();
  await chip(page, 'Latte').click();
  await chip(page, 'Large 20oz').click();
  await chip(page, 'Oat').click();
  await log(page, 'Log · Coffee · Latte', '✓ Recorded Latte');
  await expect(chip(page, 'Latte')).not.toBeChecked();

  await segment(page, 'Tea').click();
  await chip(page, 'Longjing').click();
  await log(page, 'Log · Tea · Longjing · 240 ml', '✓ Recorded Longjing');
  await segment(page, 'Drinks').click();
  await chip(page, 'Coca-Cola').click();
  await chip(page, '½ can 170 ml').click();
  await log(page, 'Log · Drink · Coca-Cola · 170 ml', '✓ Recorded Coca-Cola');
  await segment(page, 'Milk').click();
  await chip(page, 'Skim Milk').click();
  await log(page, 'Log · Milk · Skim Milk · 240 ml', '✓ Recorded Skim Milk');
  await segment(page, 'Juice').click();
  await chip(page, 'Fresh Orange').click();
  await log(page, 'Log · Juice · Fresh Orange · 250 ml', '✓ Recorded Fresh Orange');

  expect(await listRecords(account)).toMatchObject([
    { source: 'quick_water', meal_type: null, food_name: 'Water', food_portion: '240 ml', water: 240 },
    { source: 'quick_coffee', food_portion: 'Large (20oz)', calories: 223, caffeine: 174, potassium: 638 },
    { source: 'quick_beverage', meal_type: 'beverage', food_name: 'Longjing', food_portion: '240ml' },
    { source: 'quick_beverage', food_portion: '170ml', calories: 72, water: 152 },
    { source: 'quick_beverage', food_name: 'Skim Milk', calories: 80 },
    { source: 'quick_juice', food_name: 'Fresh Orange', calories: 112 },
  ]);
  await compareTotals(account);
});

test('every drink is logged, in Chinese and ounces', async ({ page }) => {
  test.slow();
  const account = await openCard(page, { language: 'zh', volume_unit: 'oz' });
  await segment(page, '喝水').click();
  await expect(chip(page, '8 oz 240ml')).toBeChecked();
  await log(page, '记录 · 饮水 · 8 oz', '✓ 已记录 8 oz');
  await segment(page, '咖啡').click();
  await chip(page, '美式').click();
  await page.getByRole('checkbox', { name: 'Decaf' }).click();
  await log(page, '记录 · 咖啡 · 美式', '✓ 已记录 美式');
  await segment(page, '茶').click();
  await chip(page, '龙井').click();
  await chip(page, '半杯 4.1 oz').click();
  await log(page, '记录 · 茶 · 龙井 · 4.1 oz', '✓ 已记录 龙井');
  await segment(page, '饮料').click();
  await chip(page, '可口可乐').click();
  await log(page, '记录 · 饮料 · 可口可乐 · 11.2 oz', '✓ 已记录 可口可乐');
  await segment(page, '奶').click();
  await chip(page, '脱脂牛奶').click();
  await log(page, '记录 · 奶 · 脱脂牛奶 · 8.1 oz', '✓ 已记录 脱脂牛奶');
  await segment(page, '果汁').click();
  await chip(page, '鲜榨橙汁').click();
  await log(page, '记录 · 果汁 · 鲜榨橙汁 · 8.5 oz', '✓ 已记录 鲜榨橙汁');

  expect(await listRecords(account)).toMatchObject([
    { food_name: '饮水', food_portion: '8 oz', water: 237 },
    { food_name: '美式', food_portion: '中杯 (16oz)', caffeine: 5 },
    { food_name: '龙井', food_portion: '120ml', water: 120, calories: 1 },
    { food_portion: '330ml', calories: 139 },
    { food_name: '脱脂牛奶' },
    { food_name: '鲜榨橙汁', food_portion: '250ml' },
  ]);
  await compareTotals(account);
});

test('a drink asks for what it has changed only', async ({ page }) => {
  let sent: string[] = [];
  page.on('request', (request) => {
    const table = /v1\/([\w/-]+)/.exec(request.url())?.[1];
    // The app also reports now and then that it is in use.
    if (table && table !== 'user_activity') sent.push(`${request.method()} ${table}`);
  });
  /** Waits until the review of the day is stored, which happens last. It is stored together with its question. */
  const reviewed = () =>
    expect.poll(() => sent.filter((request) => request === 'POST ravo_chat_history').length).toBe(2);
  // The app's start ends by storing a memory, after which the next review loads the memories again. That review belongs
  // to the first coffee below, so only the requests of the second one are compared.
  const remembered = page.waitForResponse(
    (response) => response.request().method() === 'POST' && response.url().includes('/ai_memories'),
  );
  await openCard(page);
  await reviewed();
  await remembered;

  for (const coffee of ['Latte', 'Americano']) {
    sent = [];
    await segment(page, 'Coffee').click();
    await chip(page, coffee).click();
    await log(page, `Log · Coffee · ${coffee}`, `✓ Recorded ${coffee}`);
    await reviewed();
  }
  expect(sent.sort()).toEqual([
    'GET daily_input',
    // One of these requests is for the lists, the other for the review.
    'GET meal_records',
    'GET meal_records',
    'GET user_goals',
    'PATCH daily_evaluation_cache',
    'PATCH daily_input',
    'POST daily-evaluation',
    'POST meal_records',
    'POST ravo_chat_history',
    'POST ravo_chat_history',
    'POST rpc/sync_daily_input_from_meals',
  ]);
});

test('two quick taps log one drink, and a refused one leaves the day as it was', async ({ page }) => {
  const account = await openCard(page);
  const records = { user: account.user.id, method: 'POST', path: 'rest/v1/meal_records' };
  await segment(page, 'Water').click();
  const button = page.getByRole('button', { name: 'Log · Water · 250 ml' });
  await button.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await expect(page.getByText('✓ Recorded 250 ml')).toBeVisible();
  await expect(button).toBeEnabled();

  // Another coffee can be chosen while the first one is still being stored.
  await backend.addFault({ ...records, delayMs: 1000 });
  await segment(page, 'Coffee').click();
  await chip(page, 'Latte').click();
  await page.getByRole('button', { name: 'Log · Coffee · Latte' }).click();
  await chip(page, 'Mocha').click();
  await expect(page.getByText('✓ Recorded Latte')).toBeVisible();
  await expect(chip(page, 'Mocha')).toBeChecked();

  await backend.addFault({ ...records, status: 500 });
  await segment(page, 'Tea').click();
  await chip(page, 'Matcha').click();
  await log(page, 'Log · Tea · Matcha · 240 ml', '✗ Record failed');
  await expect(chip(page, 'Matcha')).not.toBeChecked();
  expect(await listRecords(account)).toMatchObject([
    { food_name: 'Water', water: 250 },
    { food_name: 'Latte' },
  ]);
  await compareTotals(account);
});

/** Moves a finger in small steps and lets it rest before it is lifted. */
async function drag(page: Page, from: { x: number; y: number }, by: { x: number; y: number }) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', share: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: from.x + by.x * share, y: from.y + by.y * share }],
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= 20; step++) await touch('touchMove', step / 20);
  await page.waitForTimeout(100);
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('the ruler stands at the meal of the hour, and the camera opens for the one it is moved to', async ({
  page,
}) => {
  await page.clock.install({ time: new Date(new Date().setHours(12, 30)) });
  await openCard(page, { localKeys: { photo_ai_consent_v1: 'true' } });
  await expect(page.getByRole('button', { name: 'Log · Meal · Lunch' })).toBeVisible();
  const marked = page.getByRole('button', { name: 'Lunch 11AM-2PM' });
  /** How far the page is scrolled down, in points. */
  const scrolled = () =>
    marked.evaluate((element) => {
      let around: Element | null = element;
      while (around && around.scrollTop === 0) around = around.parentElement;
      return around?.scrollTop ?? 0;
    });

  const centre = async (meal: Locator) => {
    const box = await meal.boundingBox();
    return Math.round(box ? box.x + box.width / 2 : NaN);
  };
  const middle = page.viewportSize()!.width / 2;
  await expect.poll(() => centre(marked)).toBe(middle);

  // The ruler is in place before the card has opened completely. This waits until the card rests.
  await page.getByRole('button', { name: 'Log · Meal · Lunch' }).click({ trial: true });

  /**
   * Repeats a swipe until it has the expected effect. On a busy machine the ruler may still move down with the card, so
   * that the finger misses it.
   */
  const swipe = (by: { x: number; y: number }, shows: () => Promise<void>) =>
    expect(async () => {
      const { y } = (await marked.boundingBox())!;
      await drag(page, { x: middle, y: y + 20 }, by);
      await shows();
    }).toPass();

  // Real swipes are never quite horizontal. The page must not scroll, and the ruler must come to rest on a meal.
  await swipe({ x: -130, y: -50 }, () =>
    expect(page.getByRole('button', { name: 'Log · Meal · Dinner' })).toBeVisible({ timeout: 5000 }),
  );
  // On a busy machine the page may scroll by a few pixels before the ruler takes over.
  expect(await scrolled()).toBeLessThan(10);
  const dinner = page.getByRole('button', { name: 'Dinner 5PM-9PM' });
  await expect.poll(() => centre(dinner)).toBe(middle);

  await swipe({ x: -20, y: -150 }, () => expect.poll(scrolled, { timeout: 2000 }).toBeGreaterThan(50));

  // The ruler is still at dinner after another segment was open.
  await segment(page, 'Tea').click();
  await segment(page, 'Meals').click();
  await expect.poll(() => centre(dinner)).toBe(middle);
  await page.getByRole('button', { name: 'Log · Meal · Dinner' }).click();
  await expect(page.getByRole('dialog', { name: 'Quick Scan' })).toBeVisible();
});

test('a reminder opens the card where it can be followed', async ({ page }) => {
  await openApp(page);
  const header = page.getByRole('button', { name: title.en, exact: true });
  await expect(header).toHaveAttribute('aria-expanded', 'false');
  const remind = () =>
    page.evaluate(() => {
      const detail = { identifier: 'cup', data: { reminderType: 'coffee' } };
      dispatchEvent(new CustomEvent('zuruvuz:notification-tap', { detail }));
    });
  await remind();
  await expect(header).toHaveAttribute('aria-expanded', 'true');
  await expect(segment(page, 'Coffee')).toHaveAttribute('aria-selected', 'true');
  await expect(chip(page, 'Latte')).toBeVisible();

  // The reminder also works when the strip is scrolled to its other end.
  await segment(page, 'Juice').click();
  await expect(segment(page, 'Coffee')).not.toBeInViewport({ ratio: 0.1 });
  await remind();
  await expect(segment(page, 'Coffee')).toBeInViewport({ ratio: 1 });
});
