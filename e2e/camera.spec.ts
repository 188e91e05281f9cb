/*
 * Drives the food camera against the backend, from a photo or a typed line to the stored meal.
 * Most tests open the camera with a new session, script the AI's next answer or a fault for that
 * one user, act through the buttons, and then compare the screen with the rows in the database. A
 * script or fault has to be in place before the tap that sends the request. Where no answer is
 * scripted, the test takes the food name and calories from the stored row and doesn't assume them.
 */
import { expect, type Page, test } from '@playwright/test';

import { type Account, backend, openApp, pressEscape } from './fixtures';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const camera = (page: Page) => page.getByRole('dialog', { name: 'Quick Scan' });

/**
 * The local keys make the middle tab open the camera and mark the consent to photo analysis as
 * given, so no question stands between the tab and the shutter. The account is returned because
 * scripts, faults and database queries need its user id.
 */
async function openCamera(page: Page): Promise<Account> {
  const account = await openApp(page, {
    localKeys: { center_tab_mode: 'camera', photo_ai_consent_v1: 'true' },
  });
  await page.getByRole('tab', { name: 'Quick Scan' }).click();
  return account;
}
const shoot = (page: Page) => button(page, 'Quick Food Scan').click();

/**
 * The click on "Record Meal" waits until the analysis has brought up the card, so callers may call
 * this straight after the shutter. The row may not be stored yet when it returns: wait for
 * "Recorded" or poll before reading the database.
 */
async function record(page: Page, mealType: string) {
  await button(page, 'Record Meal').click();
  await button(page, mealType).click();
}

const mealsOf = ({ user }: Account) =>
  backend.sql<{ food_name: string; meal_type: string; calories: number; image_path: string | null }>(
    'select food_name, meal_type, calories, image_path from meal_records where user_id = $1',
    [user.id],
  );
/**
 * Gives undefined as long as the user has no row for a day. The query names no date, so it suits
 * accounts whose meals all belong to one day.
 */
async function totalOf({ user }: Account): Promise<number | undefined> {
  const [day] = await backend.sql<{ total: number }>(
    'select intake_calories_current::float as total from daily_input where user_id = $1',
    [user.id],
  );
  return day?.total;
}

test('from the shutter to the day: a photo becomes a card, and the card a lunch', async ({ page }) => {
  const account = await openCamera(page);
  await shoot(page);
  await record(page, 'Lunch');
  await expect(camera(page).getByText('Recorded', { exact: true })).toBeVisible();

  // The rest of the list must be empty: one photo makes exactly one row. With a single meal, the
  // day's total must then equal that meal's calories.
  const [meal, ...others] = await mealsOf(account);
  expect(others).toEqual([]);
  expect(meal).toMatchObject({ meal_type: 'lunch', image_path: expect.stringMatching(/_compressed\.jpg$/) });
  // The comma between name and calories is the full-width one, and an ordinary comma would not
  // match.
  await expect(camera(page).getByText(`${meal.food_name}，${meal.calories} kcal`)).toBeVisible();
  expect(await totalOf(account)).toBe(meal.calories);
  await button(page, 'Done').click();
  await expect(camera(page)).toBeHidden();
});

test('from a typed line to the day', async ({ page }) => {
  const account = await openCamera(page);
  await button(page, 'Describe by typing').click();
  await page.getByPlaceholder('Type your content here...').fill('two eggs and a glass of milk');
  await button(page, 'Send').click();
  await expect(button(page, 'Record Meal')).toBeVisible();
  await expect(camera(page).getByText(/protein, enough/)).toHaveCount(0);
  await record(page, 'Breakfast');
  await expect(camera(page).getByText('Recorded', { exact: true })).toBeVisible();
  const [meal] = await mealsOf(account);
  expect(meal).toMatchObject({ meal_type: 'breakfast', image_path: null });
  expect(meal.food_name).toMatch(/egg/i);
  expect(await totalOf(account)).toBe(meal.calories);
});

for (const from of ['words', 'a photo', 'a corrected photo']) {
  test(`help that comes with the food of ${from} is read at once, and stays above the review`, async ({
    page,
  }) => {
    const { user } = await openCamera(page);
    const data = JSON.stringify({ food_name: 'Shrimp', calories: 120, protein: 24 });
    // The answer has two parts, a plain sentence and a fenced JSON block. The food has to be read
    // from the block without losing the sentence before it.
    const reply = `Please call your local emergency number now.\n\n\`\`\`json\n${data}\n\`\`\``;
    const help = camera(page).getByText(/call your local emergency number now/);
    const mode = from === 'words' ? 'text_analysis' : 'photo_analysis';
    // The first photo is taken before the script is set, so its ordinary answer makes a card
    // without the help. The scripted answer is then left for the re-analysis.
    if (from === 'a corrected photo') {
      await shoot(page);
      await expect(button(page, 'Record Meal')).toBeVisible();
      await expect(help).toHaveCount(0);
    }
    // The mode must be that of the request to come. A corrected photo is analysed as a photo
    // again, although the correction itself is typed.
    await backend.scriptAi({ user: user.id, mode, reply });
    if (from === 'words') {
      await button(page, 'Describe by typing').click();
      await page
        .getByPlaceholder('Type your content here...')
        .fill('My throat is swelling after this shrimp');
      await button(page, 'Send').click();
    } else if (from === 'a photo') await shoot(page);
    else {
      await camera(page)
        .getByRole('button', { name: /Edit food name$/ })
        .click();
      await page.getByRole('textbox', { name: 'Edit food name' }).fill('shrimp');
      await button(page, 'Re-analyze').click();
    }
    await expect(button(page, 'Record Meal')).toBeVisible();
    // It isn't enough that the help exists on the page: it must be on the screen without
    // scrolling, both on the card and after "Record Meal", when the meal types and the review take
    // up the space.
    await expect(help).toBeInViewport();
    await button(page, 'Record Meal').click();
    await expect(button(page, 'Lunch')).toBeVisible();
    await expect(help).toBeInViewport();
  });
}

test('a warning in a table of figures is read on the card of a typed meal, the words that lead to them are not', async ({
  page,
}) => {
  const { user } = await openCamera(page);
  const reply = [
    "Here's the nutritional analysis of your meal:\n",
    '| Food | Noodle soup |\n| Calories | 460 kcal |',
    '| ⚠️ Allergens | Contains peanuts, and you are allergic |',
  ].join('\n');
  await backend.scriptAi({ user: user.id, mode: 'text_analysis', reply });
  await button(page, 'Describe by typing').click();
  await page.getByPlaceholder('Type your content here...').fill('noodle soup');
  await button(page, 'Send').click();
  await expect(button(page, 'Record Meal')).toBeVisible();
  // The table row comes out as "label: value", without its bars. The exact match also requires
  // that the introductory line is not in the same piece of text.
  const warning = '⚠️ Allergens: Contains peanuts, and you are allergic';
  await expect(camera(page).getByText(warning, { exact: true })).toBeInViewport();
});

test('the label of dry noodles does not count the water of a soup', async ({ page }) => {
  const { user } = await openCamera(page);
  // The soup weighs 500 g with its water, while the label speaks of 100 g of dry noodles. Its
  // 1,890 kJ are about 451.7 kcal (divided by 4.184), so the 460 kcal of the bowl stand for about
  // 101.8 g of noodles. Sodium is then 1900 mg × 1.01833 = 1934.82 mg. Scaling by the 500 g would
  // give 9500 mg and nearly 2260 kcal.
  const soup = { food_name: 'Noodle soup', portion: '1 bowl (500 g)', calories: 460 };
  await backend.scriptAi({ user: user.id, mode: 'photo_analysis', reply: JSON.stringify(soup) });
  await shoot(page);
  const label = { food_name: 'Noodles', per_100g: { energy: '1,890 kJ', sodium: '1.9 g' } };
  // The label's answer is scripted for its own mode, after the photo has been shot. The label then
  // replaces the name, while the calories stay those of the bowl.
  await backend.scriptAi({ user: user.id, mode: 'label_scan', reply: JSON.stringify(label) });
  await button(page, 'Also Scan Packaging or Nutrition Label').click();
  await button(page, 'Scan Packaging or Nutrition Label').click();
  await button(page, 'Submit').click();
  await expect(button(page, 'Undo package and nutrition label scan')).toBeVisible();
  await record(page, 'Lunch');
  await expect(camera(page).getByText('Recorded', { exact: true })).toBeVisible();
  const [meal] = await backend.sql(
    'select food_name, calories::float, sodium::float from meal_records where user_id = $1',
    [user.id],
  );
  expect(meal).toEqual({ food_name: 'Noodles', calories: 460, sodium: 1934.82 });
});

test('a photo that the AI calls no meal shows what it says, and leads back to the camera', async ({
  page,
}) => {
  const { user } = await openCamera(page);
  const advice = 'This may be a severe allergic reaction: call your local emergency number.';
  // An empty name with zeros is valid JSON but no food. The advice must be shown all the same, and
  // no card may offer to record it.
  const reply = JSON.stringify({ advice, food_name: '', calories: 0, protein: 0, water: 0 });
  await backend.scriptAi({ user: user.id, mode: 'photo_analysis', reply });
  await shoot(page);
  await expect(camera(page).getByText(advice)).toBeVisible();
  await expect(button(page, 'Record Meal')).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(button(page, 'Describe by typing')).toBeVisible();
});

test('an answer in words alone is shown as it is, and is nothing to try again', async ({ page }) => {
  const { user } = await openCamera(page);
  const help = 'Call your local emergency number now.';
  await backend.scriptAi({ user: user.id, mode: 'text_analysis', reply: help });
  await button(page, 'Describe by typing').click();
  await page.getByPlaceholder('Type your content here...').fill('My throat is swelling after this shrimp');
  await button(page, 'Send').click();
  await expect(camera(page).getByText(help)).toBeVisible();
  // A reply without any JSON counts as an answer, not as a failed request. "Retry" would suggest
  // that the help was an error.
  await expect(button(page, 'Retry')).toHaveCount(0);
  await button(page, 'Back').click();
  await expect(button(page, 'Describe by typing')).toBeVisible();
});

test('a meal that is typed after a scan shows no photo of the bottle; a photographed one keeps its own', async ({
  page,
}) => {
  const account = await openCamera(page);
  await shoot(page);
  await record(page, 'Lunch');
  await button(page, 'Done').click();
  // At this point the account has one meal, so the first row is the photographed one. Its name is
  // kept to find it in the diet list later.
  const [{ food_name: photographed }] = await mealsOf(account);

  await button(page, 'Manage supplements').click();
  const scan = JSON.stringify({ name: 'Vitamin C' });
  await backend.scriptAi({ user: account.user.id, mode: 'supplement_scan', reply: scan });
  await button(page, 'Scan to Add Supplement').click();
  await button(page, 'Take photo').click();
  await button(page, 'Use This').click();
  // The scan has to be in the chat history before the meal is typed. Otherwise there would be no
  // earlier photo that the typed meal could wrongly pick up, and the test would pass without
  // proving anything.
  const kept = () =>
    backend.sql(
      `select 1 from ravo_chat_history where user_id = $1 and role = 'assistant' and content like '%Vitamin C%'`,
      [account.user.id],
    );
  await expect.poll(kept).toHaveLength(1);
  await button(page, 'Back').click();

  await page.getByRole('tab', { name: 'Quick Scan' }).click();
  await button(page, 'Describe by typing').click();
  await page.getByPlaceholder('Type your content here...').fill('tomato salad');
  await button(page, 'Send').click();
  await record(page, 'Dinner');
  await button(page, 'Done').click();
  // The query sets no order, so the typed meal is found by its type and not by its position.
  const typed = (await mealsOf(account)).find(({ meal_type }) => meal_type === 'dinner')?.food_name ?? '';

  await page.getByRole('link', { name: 'Manage Diet' }).click();
  const meal = (name: string) => page.getByRole('button', { name: new RegExp(`^${name},`) });
  await meal(photographed).click();
  await expect(button(page, 'Open photo')).toHaveCount(1);
  await meal(typed).click();
  await expect(meal(typed)).toHaveAttribute('aria-expanded', 'true');
  // A count of zero is true at once, even if a photo were still loading. The pause gives a wrong
  // one time to appear.
  await page.waitForTimeout(1000);
  // Just the visible buttons count here, since the photographed meal may still have its own in the
  // page.
  await expect(button(page, 'Open photo').filter({ visible: true })).toHaveCount(0);
  await button(page, 'Add to favorites').first().click();
  const favourite = () =>
    backend.sql('select food_name, image_path from user_favorite_meals where user_id = $1', [
      account.user.id,
    ]);
  // The favourite is copied from the typed meal and must not carry a photo either. The poll allows
  // for the time until the row is written.
  await expect.poll(favourite).toEqual([{ food_name: typed, image_path: null }]);
});

test('a photo whose upload was refused is analysed all the same, and stored with its meal', async ({
  page,
}) => {
  const account = await openCamera(page);
  const upload = { user: account.user.id, method: 'POST', path: 'storage/v1/object/food-images' };
  await backend.addFault({ ...upload, status: 500 });
  // The wait is set up before the shutter, or a quick refusal could be missed. Awaiting it proves
  // that the upload did fail before the meal is recorded.
  const refused = page.waitForResponse(
    (answer) => answer.status() === 500 && answer.url().includes(upload.path),
  );
  await shoot(page);
  await refused;
  await record(page, 'Lunch');
  await expect(camera(page).getByText('Recorded', { exact: true })).toBeVisible();
  // The array must match in length too: one meal, and with an image path although the first upload
  // was refused.
  expect(await mealsOf(account)).toMatchObject([{ image_path: expect.stringMatching(/_compressed\.jpg$/) }]);
});

test('while the AI is busy the camera says so; "Retry" then sends the same photo', async ({ page }) => {
  const account = await openCamera(page);
  // Three busy answers are enough to use up the camera's own attempts and bring up the message
  // with "Retry". The request after them gets an ordinary answer.
  await backend.scriptAi({ user: account.user.id, mode: 'photo_analysis', busyMs: 1000, times: 3 });
  await shoot(page);
  await expect(page.getByText(/Waiting for an available inference slot/)).toBeVisible();
  await expect(page.getByText(/Lots of people are using Zuruvuz/)).toBeVisible({ timeout: 15_000 });
  // Listening starts before the tap. If no upload is seen within three seconds, the timeout is
  // turned into null, and that is the result the test wants: the photo is already stored and isn't
  // sent again.
  const upload = page.waitForRequest(/storage\/v1\/object\/food-images/, { timeout: 3000 }).catch(() => null);
  await button(page, 'Retry').click();
  await expect(button(page, 'Record Meal')).toBeVisible();
  expect(await upload).toBeNull();
});

test('of two quick taps on "Record Meal" the second chooses no meal type', async ({ page }) => {
  // On a screen of this size, one of the meal types appears in the place of that button.
  await page.setViewportSize({ width: 360, height: 640 });
  const account = await openCamera(page);
  await shoot(page);
  // Both clicks hit the same point of the screen, so the second one falls on whatever has replaced
  // the button by then.
  await button(page, 'Record Meal').dblclick({ position: { x: 50, y: 24 } });
  const other = await button(page, 'Other').boundingBox();
  // The meal types must have been laid out, or the second tap would have had nothing to hit. The
  // pause that follows gives a wrongly chosen meal time to reach the database.
  expect(other?.height).toBeGreaterThan(0);
  await page.waitForTimeout(500);
  expect(await mealsOf(account)).toEqual([]);
  // A double tap on the meal type itself must also leave a single row.
  await button(page, 'Lunch').dblclick();
  await expect(camera(page).getByText('Recorded', { exact: true })).toBeVisible();
  expect(await mealsOf(account)).toMatchObject([{ meal_type: 'lunch' }]);
});

test('from the choice of the meal the back key leads to the card, and the cross out of the camera', async ({
  page,
}) => {
  await openCamera(page);
  await shoot(page);
  await button(page, 'Record Meal').click();
  await expect(button(page, 'Lunch')).toBeVisible();
  // The step back must keep the card: "Record Meal" is there again without another photo.
  await pressEscape(page);
  await button(page, 'Record Meal').click();
  await expect(button(page, 'Lunch')).toBeVisible();
  await button(page, 'Close').click();
  await expect(camera(page)).toBeHidden();
});

test('a camera closed halfway forgets the photo, but not the meal that is being recorded', async ({
  page,
}) => {
  const account = await openCamera(page);
  await backend.scriptAi({ user: account.user.id, mode: 'photo_analysis', delayMs: 1500 });
  await shoot(page);
  // The photo's analysis must be running before the camera is closed, otherwise no late answer
  // would come.
  await page.getByText(/Parsing \d+/).waitFor();
  await pressEscape(page);
  await expect(camera(page)).toBeHidden();
  // 400 ms here and 1500 ms below add up to more than the delay of 1500 ms, so the late answer
  // arrives while the new viewfinder is open. It must neither open a card nor record a meal.
  await page.waitForTimeout(400);
  await page.getByRole('tab', { name: 'Quick Scan' }).click();
  await expect(button(page, 'Quick Food Scan')).toBeVisible();
  // The answer to the first photo comes now.
  await page.waitForTimeout(1500);
  await expect(button(page, 'Quick Food Scan')).toBeVisible();
  expect(await mealsOf(account)).toEqual([]);

  await shoot(page);
  // This fault has a delay but no status: the insert is slowed down, not refused. That leaves time
  // to close the camera while "Recording..." is shown.
  await backend.addFault({
    user: account.user.id,
    method: 'POST',
    path: 'rest/v1/meal_records',
    delayMs: 1500,
  });
  await record(page, 'Dinner');
  await camera(page).getByText('Recording...').waitFor();
  await pressEscape(page);
  await expect(camera(page)).toBeHidden();
  // The row is written after the dialog has gone, hence the poll. Closing must not cancel a
  // request that is under way.
  await expect.poll(() => mealsOf(account)).toMatchObject([{ meal_type: 'dinner' }]);
});

test('a meal that could not be recorded is still on its card', async ({ page }) => {
  const account = await openCamera(page);
  await shoot(page);
  await backend.addFault({
    user: account.user.id,
    method: 'POST',
    path: 'rest/v1/meal_records',
    status: 500,
  });
  await record(page, 'Lunch');
  await camera(page).getByText('Record failed').waitFor();
  // "Retry" leads back to the card and doesn't record by itself, so the meal type is chosen again.
  // The second attempt gets through without the fault being removed.
  await button(page, 'Retry').click();
  await record(page, 'Lunch');
  await expect(camera(page).getByText('Recorded', { exact: true })).toBeVisible();
  const [meal, ...others] = await mealsOf(account);
  // The refused attempt must have left no row behind, or the meal would count twice in the day's
  // total.
  expect(others).toEqual([]);
  await expect.poll(() => totalOf(account)).toBe(meal.calories);
});
