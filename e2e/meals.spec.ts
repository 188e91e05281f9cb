/*
 * Follows meals through the app: deleting, reviewing, sharing, starring and photographing them,
 * and what home, the manager and the AI show afterwards. Most tests put their meals straight into
 * the database with SQL, then open the app as that account and act through its buttons. Some also
 * make the backend fail, or record the page's requests to prove that nothing is read twice or
 * asked again. Since the page reads stored rows when it loads, meals have to be stored before it
 * opens, unless a test is about data that arrives later.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { getLocalDateString } from '@/lib/dates/local-date';
import type { MealRecordRow } from '@/lib/records/meals';

import { homeOf, openCard, storedDay } from './day';
import { type Account, backend, openApp, placeAtRest } from './fixtures';

const newAccount = () => backend.createAccount({ onboarded: true, profile: { language: 'en' } });

/** Stores a meal of today without the app, as another phone would. */
async function log({ user }: Account, meal: Partial<MealRecordRow>): Promise<number> {
  // The order of the parts matters: a meal may replace the defaults before it, but not the user,
  // who comes last.
  const row = { date: getLocalDateString(), source: 'ai_chat', calories: 0, ...meal, user_id: user.id };
  // Names and values come from the same object, so they keep the same order. For a meal with only
  // a food_name the query lists date, source, calories, food_name, user_id and the placeholders $1
  // to $5.
  const columns = Object.keys(row);
  const [{ id }] = await backend.sql<{ id: number }>(
    `insert into meal_records (${columns}) values (${columns.map((_, i) => `$${i + 1}`)}) returning id`,
    Object.values(row),
  );
  return id;
}

/** Collects the page's requests to the backend from now on, with their parameters and bodies. */
function listRequests(page: Page): string[] {
  // The list is returned at once and keeps growing while the page works.
  const requests: string[] = [];
  page.on('request', (request) => {
    // Only the part after "v1/" is kept, so a call to the function "chat" becomes "POST chat"
    // followed by its body. Other requests of the page are left out.
    const call = /\/(?:rest|functions)\/v1\/(.+)/.exec(request.url());
    if (call) requests.push(`${request.method()} ${call[1]} ${request.postData() ?? ''}`);
  });
  return requests;
}

/**
 * A string matches anywhere in the name and ignores case. Where the beginning or the end counts,
 * the callers pass a pattern.
 */
const button = (place: Page | Locator, name: string | RegExp) => place.getByRole('button', { name });
/** The card of a meal in the manager: the smallest element that also contains the card's buttons. */
const card = (page: Page, name: string) =>
  page
    .locator('div')
    .filter({ has: button(page, new RegExp(`^${name}`)) })
    .filter({ has: button(page, 'DELETE') })
    .last();

async function deleteMeal(page: Page, name: string) {
  // The name becomes part of a pattern, so callers must escape special characters, as in 'Dish
  // 9\\.'. The function returns after the click, without waiting for the meal to disappear.
  await button(card(page, name), 'DELETE').click();
  await button(page.getByRole('dialog'), 'Delete').click();
}

test('a deleted meal leaves the manager, the tiles and the day, and the supplements stay', async ({
  page,
}) => {
  const account = await newAccount();
  await log(account, { food_name: 'Rice bowl', calories: 500, water: 200 });
  await log(account, { food_name: 'Soup', calories: 300, water: 300 });
  const { id } = account.user;
  // The supplement brings 40 ml of its own. With the 200 and 300 ml of the two meals that makes
  // the 540 ml expected on home.
  await backend.sql(
    `with pill as (insert into user_supplements (user_id, name) values ($1, 'Vitamin D3') returning id)
     insert into supplement_intake_log (user_id, supplement_id, date, time_slot, water)
     select $1, id, $2, 'morning', 40 from pill`,
    [id, getLocalDateString()],
  );
  await backend.sql('select sync_daily_input_from_meals($1, $2::date)', [id, getLocalDateString()], id);

  await openApp(page, { as: account });
  await expect(button(page, /Hydration Log, 540 ml/)).toBeVisible();
  await expect(button(page, 'Rice bowl, 500 kcal, Drink')).toBeVisible();
  await page.getByRole('link', { name: 'Manage Diet' }).click();
  await expect(page.getByText('Recorded 2 meals, 800 kcal')).toBeVisible();
  await expect(button(card(page, 'Soup'), 'DELETE')).toBeVisible();

  // The app's start reads some of the same tables. It ends by storing a memory, which a slow machine does only now.
  const memories = () => backend.sql('select id from ai_memories where user_id = $1', [id]);
  await expect.poll(memories).toHaveLength(1);
  await page.waitForTimeout(1000);
  // Recording starts only now, when the app's start has settled. Otherwise its reads would be
  // counted as results of the deletion.
  const requests = listRequests(page);
  await deleteMeal(page, 'Rice bowl');
  await expect(page.getByText('Recorded 1 meals, 300 kcal')).toBeVisible();
  await page.waitForTimeout(1000);
  // Each of these must be made exactly once. The question mark keeps reads of daily_input_history
  // from counting as reads of daily_input.
  for (const request of [
    'DELETE meal_records',
    'PATCH daily_evaluation_cache',
    'POST rpc/sync_daily_input_from_meals',
    'GET daily_input?',
    'POST daily-evaluation',
  ])
    expect(requests.filter((made) => made.startsWith(request))).toHaveLength(1);
  // The cards and the evaluation read the same tables, but never the same rows twice.
  expect(requests.filter((request, i) => requests.indexOf(request) < i)).toEqual([]);

  await button(page, 'Back').click();
  // 540 ml less the 200 ml of the rice bowl. The 40 ml of the supplement are still included.
  await expect(button(page, /Hydration Log, 340 ml/)).toBeVisible();
  await expect(button(page, /^Soup/)).toBeVisible();
  await expect(button(page, /^Rice bowl/)).toHaveCount(0);
});

test('what cannot be deleted or read again stays where it is', async ({ page }) => {
  const account = await newAccount();
  for (let number = 12; number > 0; number--) {
    // The full stop tells "Dish 1." from "Dish 10." to "Dish 12.", because cards are found by the
    // beginning of their name.
    await log(account, { food_name: `Dish ${number}.`, calories: 100, iron: 2.5 });
  }
  await openApp(page, { as: account, path: '/meal-manager' });
  const ninth = button(page, /^Dish 9\./);
  await ninth.click();
  await expect(ninth).toHaveAttribute('aria-expanded', 'true');

  // The fault has to be used up by this one deletion, since Dish 8 is deleted successfully further
  // down.
  await backend.addFault({ user: account.user.id, method: 'DELETE', path: 'meal_records', status: 500 });
  await deleteMeal(page, 'Dish 9\\.');
  await button(page.getByRole('dialog', { name: 'Delete failed' }), 'OK').click();
  await expect(ninth).toBeInViewport();

  // After a deletion the app reads the list again. These requests fail.
  await backend.addFault({
    user: account.user.id,
    method: 'GET',
    path: 'meal_records',
    status: 500,
    times: 2,
  });
  await deleteMeal(page, 'Dish 8\\.');
  await expect(button(page, /^Dish 8\./)).toHaveCount(0);
  // Gives the failing reads time to happen. Checked at once, the list would look right even if a
  // failed read emptied it later.
  await page.waitForTimeout(1000);
  await expect(ninth).toBeInViewport();
  await expect(ninth).toHaveAttribute('aria-expanded', 'true');
});

test('a review is written once, and is on the picture that is shared', async ({ page }) => {
  // Replaces the browser's share functions before the app's own scripts run. The file that would
  // go to another app is kept on the window, where the test can pick it up.
  await page.addInitScript(() => {
    Object.assign(navigator, {
      canShare: () => true,
      share: async ({ files }: ShareData) => Object.assign(window, { sharedFile: files?.[0] }),
    });
  });
  const account = await newAccount();
  await log(account, { food_name: 'Rice bowl', calories: 500, meal_type: 'lunch' });
  await log(account, { food_name: 'Soup', calories: 90 });
  // The answer comes in three pieces, 300 ms apart, so there is time to see the waiting text and
  // to notice a review shown too early.
  await backend.scriptAi({
    user: account.user.id,
    mode: 'meal_review',
    chunks: ['Holds 25.5 g', ' of protein. ', 'Good!'],
    chunkMs: 300,
  });
  await page.setViewportSize({ width: 360, height: 640 });
  await openApp(page, { as: account });
  await button(page, 'Rice bowl, 500 kcal, Lunch').click();
  // The details open below the tiles, which may stand at the lower edge.
  await expect(button(page, 'AI Meal Review')).toBeInViewport({ ratio: 1 });
  await button(page, 'AI Meal Review').click();
  await expect(page.getByText('Generating meal review…')).toBeVisible();
  // The review appears only when it is complete.
  await expect(page.getByText(/25\.5 g/)).toHaveText('Holds 25.5 g of protein. Good!');

  // Opening another meal and coming back must show the finished review without asking the AI or
  // touching the meals table again.
  const requests = listRequests(page);
  await button(page, /^Soup/).click();
  await button(page, /^Rice bowl.*Lunch$/).click();
  await button(page, 'AI Meal Review').click();
  await expect(page.getByText('Holds 25.5 g of protein. Good!')).toBeVisible();
  // Other requests are ignored: on a slow machine, the app's start is still going on.
  expect(requests.filter((request) => /^POST chat |meal_records/.test(request))).toEqual([]);

  await button(page, 'Share').click();
  const dialog = page.getByRole('dialog', { name: 'Share' });
  await expect(dialog.getByText('Holds 25.5 g of protein. Good!')).toBeVisible();
  await button(dialog, 'Share').click();
  const size = () =>
    page.evaluate(async () => {
      const { sharedFile } = window as unknown as { sharedFile?: File };
      // Nothing has been shared yet. The poll below repeats the call until there is a file.
      if (!sharedFile) return null;
      const { width, height } = await createImageBitmap(sharedFile);
      return { width, height };
    });
  await expect.poll(size).not.toBeNull();
  // The picture shows only the card, which is 330 points wide.
  const box = await dialog.getByTestId('share-card').boundingBox();
  // The 330 points of the card's width become 1080 pixels, so a card 440 points high gives a
  // picture of 1440 pixels. The precision of -1 allows a difference of just under 5 pixels.
  expect((await size())?.height).toBeCloseTo(((box?.height ?? 0) * 1080) / 330, -1);
  // The review must also have reached the meal's row, not just the screen.
  const [{ meal_review }] = await backend.sql<MealRecordRow>(
    `select meal_review from meal_records where user_id = $1 and food_name = 'Rice bowl'`,
    [account.user.id],
  );
  expect(meal_review).toBe('Holds 25.5 g of protein. Good!');
});

test('the manager opens at the meal that was touched, however far down it is', async ({ page }) => {
  const account = await newAccount();
  const first = await log(account, { food_name: 'Breakfast egg', calories: 80 });
  // Forty more meals make the list much longer than the screen, so the first one is in view only
  // if the page scrolls to it.
  for (let number = 1; number <= 40; number++) await log(account, { food_name: `Snack ${number}` });
  await openApp(page, { as: account, path: `/meal-manager?highlight=${first}` });
  await expect(button(page, /^Breakfast egg/)).toBeInViewport();
});

test('a favourite has a star wherever its name is listed, until it is deleted', async ({ page }) => {
  const account = await newAccount();
  await log(account, { food_name: 'Rice bowl', calories: 500 });
  // Two records share one name. A single tap on a star must therefore mark both, and deleting the
  // favourite must clear both.
  await log(account, { food_name: 'Rice bowl', calories: 450 });
  await openApp(page, { as: account });
  await page.getByRole('link', { name: 'Manage Diet' }).click();
  await button(page, 'Add to favorites').first().click();
  await expect(button(page, 'Remove from favorites')).toHaveCount(2);

  await button(page, 'My Favorites').click();
  const sheet = page.getByRole('dialog', { name: 'My Favorites' });
  // The favourite has 450 kcal, so the first star in the manager belonged to the meal that was
  // stored last.
  await expect(sheet.getByText('450 kcal')).toBeVisible();
  await button(sheet, 'DELETE').click();
  await expect(sheet.getByText(/^No favorites yet/)).toBeVisible();
  await button(sheet, 'Close').click();
  await expect(button(page, 'Add to favorites')).toHaveCount(2);
});

test('water leads to its page, and an empty day to the camera', async ({ page }) => {
  const account = await openApp(page);
  await expect(button(page, /^Nothing logged yet/)).toBeVisible();
  // Stored while the app is already open. Leaving home for another tab and returning has to bring
  // it in.
  await log(account, { source: 'quick_water', water: 250 });
  await page.getByRole('tab', { name: 'Learn' }).click();
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByRole('link', { name: 'Water, 250 ml' }).click();
  await expect(page).toHaveURL(/\/water$/);
});

test('a manager left open over midnight shows the new day', async ({ page }) => {
  // The clock must be set before the app opens. It starts at 22:00 of today, the date under which
  // the meal is stored, and three hours more lead to 01:00 of the next day.
  await page.clock.install({ time: new Date(new Date().setHours(22, 0, 0, 0)) });
  const account = await newAccount();
  await log(account, { food_name: 'Late soup', calories: 90 });
  await openApp(page, { as: account });
  await page.getByRole('link', { name: 'Manage Diet' }).click();
  await expect(button(card(page, 'Late soup'), 'DELETE')).toBeVisible();
  await page.clock.fastForward('03:00:00');
  await expect(page.getByText('No meals recorded today')).toBeVisible();
});

test('the name in the details leads to the meal, whose photo closes when it is pulled down far', async ({
  page,
}) => {
  const account = await newAccount();
  await log(account, { food_name: 'Rice bowl', food_portion: '350 g', iron: 2.5, image_path: 'rice.png' });
  // This card has no details to open. The end of the test needs such a card.
  await log(account, { source: 'quick_water', water: 250 });
  await openApp(page, { as: account });
  await button(page, /^Rice bowl/).click();
  await expect(button(page, 'AI Meal Review')).toBeInViewport({ ratio: 1 });
  // A click at coordinates doesn't wait for its target to stand still, as a click on a locator
  // does, so the place is determined first.
  const portion = await placeAtRest(page.getByText('350 g'));
  await page.mouse.click(portion.x, portion.y);

  const meal = button(card(page, 'Rice bowl'), /^Rice bowl/);
  await meal.click();
  await button(page, 'Open photo').click();
  const photo = page.getByRole('dialog', { name: 'Photo' });
  await expect(photo).toBeVisible();
  // The short pull has to come first, because the same photo must still be open for the long one.
  // The limit lies somewhere between 80 and 200 pixels.
  for (const [distance, isOpen] of [
    [80, true],
    [200, false],
  ] as const) {
    await page.waitForTimeout(500);
    await page.mouse.move(200, 300);
    await page.mouse.down();
    await page.mouse.move(200, 300 + distance, { steps: 20 });
    // The finger rests before it is lifted, since a fast swipe closes the photo after any distance.
    await page.waitForTimeout(300);
    await page.mouse.up();
    await page.waitForTimeout(500);
    await expect(photo).toHaveCount(isOpen ? 1 : 0);
  }

  // A touch on an open card, beside its buttons, closes the card.
  await page.getByRole('heading', { name: 'Minerals' }).click();
  await expect(meal).toHaveAttribute('aria-expanded', 'false');
  // A touch on a card without details also closes the open card.
  await meal.click();
  await page.getByText('Water', { exact: true }).last().click({ force: true });
  await expect(meal).toHaveAttribute('aria-expanded', 'false');
});

test('each photo tells the AI of the day as it is by then: after a cola, and after a deletion', async ({
  page,
}) => {
  // Triples the time limit, as this test goes through three scans and two recordings or deletions.
  test.slow();
  const localKeys = { center_tab_mode: 'camera', photo_ai_consent_v1: 'true' };
  const { user } = await openApp(page, { localKeys });
  // This button takes only a name and searches the whole page. Inside this test it hides the
  // file's helper of the same name, which also takes a place.
  const { t, tab, button } = homeOf(page, 'en', () => user.id);
  const requests = listRequests(page);

  /** Takes a photo. Returns today's calories from the request to the AI, as often as they occur in it. */
  async function shoot() {
    // Empties the list in place. A new array would no longer receive the requests.
    requests.length = 0;
    await tab('Quick Scan').click();
    await button(t.quickRecognize).click();
    await expect(button(t.recordMeal)).toBeVisible();
    const told = requests.find((request) => request.startsWith('POST chat {"messages"'));
    // Finds the number in text such as "- Calories: 620/", which gives [620]. Without a matching
    // request the result is an empty list. Comparing with a list of one number thus also proves
    // that the calories are told exactly once.
    return [...(told?.matchAll(/- Calories: (\d+)\//g) ?? [])].map(([, kcal]) => Number(kcal));
  }
  const leaveCamera = async () => {
    await button('Close').first().click();
    await button('Close').first().click();
  };

  expect(await shoot()).toEqual([0]);
  await button(t.recordMeal).click();
  await button('Lunch').click();
  await button(t.done).click();
  // The day as stored after lunch. The last scan must arrive at this value again.
  const lunch = await storedDay(user.id);

  await openCard(button(t.quickRecordTitle));
  await tab('Drinks').click();
  await page.getByRole('radio', { name: 'Coca-Cola', exact: true }).click();
  await button(/^Log · Drink · Coca-Cola/).click();
  await expect(page.getByText('✓ Recorded Coca-Cola')).toBeVisible();
  const both = await storedDay(user.id);
  // If the cola added nothing, the comparisons below could not tell a fresh day from an outdated
  // one.
  expect(both.kcal).toBeGreaterThan(lunch.kcal);
  expect(await shoot()).toEqual([both.kcal]);
  await leaveCamera();

  await page.getByRole('link', { name: t.quickActionManage }).click();
  await deleteMeal(page, 'Coca-Cola');
  // The manager must have dropped the drink before the test goes back to scan again.
  await expect(button(/^Coca-Cola/)).toHaveCount(0);
  await button('Back').click();
  expect(await shoot()).toEqual([lunch.kcal]);
});
