import { expect, test, type Page } from '@playwright/test';

import { type Account, backend, openApp } from './fixtures';

// Meals that are logged without taking a photo: from a favourite, or with a photo from the library.

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

async function openCamera(page: Page, favorite?: string): Promise<Account> {
  const account = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  if (favorite) {
    // The favourite has only a few nutrients, as another version of the app may have stored it.
    const food = { name: favorite, portion: '1 bowl', calories: 420, protein: 21, iron: 4 };
    await backend.sql(
      'insert into user_favorite_meals (user_id, food_name, food_data, image_path) values ($1, $2, $3, $4)',
      [account.user.id, favorite, food, `${account.user.id}/porridge.jpg`],
    );
  }
  const readByHome = page.waitForResponse(/user_favorite_meals/);
  await openApp(page, {
    as: account,
    localKeys: { center_tab_mode: 'camera', photo_ai_consent_v1: 'true' },
  });
  // Home reads the favourites, too. Otherwise that request could meet a fault that is meant for the camera.
  await readByHome;
  await page.getByRole('tab', { name: 'Quick Scan' }).click();
  return account;
}

test('a favourite is logged without a photo', async ({ page }) => {
  const { user } = await openCamera(page, 'Porridge with nuts');
  await backend.addFault({ user: user.id, method: 'GET', path: 'user_favorite_meals', status: 500 });
  await button(page, 'My Favorites').click();
  await expect(page.getByText('No favorites yet')).toHaveCount(0);
  await button(page, 'Retry').click();
  const favorite = button(page, 'Porridge with nuts, 420 kcal');
  await expect(favorite).toBeVisible();
  // The sheet is low, so that the viewfinder stays visible above it.
  const title = page.getByRole('heading', { name: 'My Favorites' });
  await expect.poll(async () => (await title.boundingBox())?.y).toBeGreaterThan(400);
  await favorite.click();

  await expect(button(page, 'Record Meal')).toBeVisible();
  await expect(page.getByText('undefined')).toHaveCount(0);
  // The card of a favourite can be scaled like any other.
  await button(page, '+30%').click();
  await expect(page.getByText('546 kcal').first()).toBeVisible();
  await button(page, 'Record Meal').click();
  await expect(button(page, 'Breakfast')).toBeVisible();
  // The review is hidden, since it was written for the smaller bowl.
  await expect(page.getByText('AI Meal Review')).toHaveCount(0);
  await button(page, 'Breakfast').click();
  await expect(page.getByText('Recorded', { exact: true })).toBeVisible();
  const [meal] = await backend.sql(
    'select food_name, calories::float, iron::float, image_path, meal_type, meal_review from meal_records where user_id = $1',
    [user.id],
  );
  expect(meal).toEqual({
    food_name: 'Porridge with nuts',
    calories: 546,
    iron: 5.2,
    image_path: `${user.id}/porridge.jpg`,
    meal_type: 'breakfast',
    meal_review: null,
  });
});

/** Draws a picture whose colours show their position: red grows to the right, green downwards. */
const chart = (page: Page) =>
  page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 768, height: 1024 });
    const context = canvas.getContext('2d');
    for (let x = 0; x < 256; x++) {
      for (let y = 0; y < 256; y++) {
        if (!context) continue;
        context.fillStyle = `rgb(${x} ${y} 0)`;
        context.fillRect(x * 3, y * 4, 3, 4);
      }
    }
    return canvas.toDataURL('image/png').split(',')[1];
  });

/** The red values at the left and right edge of the uploaded photo, and the green values at its top and bottom. */
async function edgesOf(page: Page, address: string, headers: Record<string, string>) {
  const { authorization, apikey } = headers;
  return page.evaluate(
    async ([url, authorization, apikey]) => {
      const answer = await fetch(url, { headers: { authorization, apikey } });
      const photo = await createImageBitmap(await answer.blob());
      const context = new OffscreenCanvas(photo.width, photo.height).getContext('2d');
      context?.drawImage(photo, 0, 0);
      const at = (x: number, y: number) => context?.getImageData(x, y, 1, 1).data ?? [];
      const [right, bottom] = [photo.width - 3, photo.height - 3];
      return [at(2, bottom / 2)[0], at(right, bottom / 2)[0], at(right / 2, 2)[1], at(right / 2, bottom)[1]];
    },
    [address, authorization, apikey],
  );
}

/** Spreads two fingers around the middle of the window to twice their distance. */
async function pinch(page: Page) {
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
  const touch = await page.context().newCDPSession(page);
  const fingers = (apart: number) =>
    [-1, 1].map((side, id) => ({ x: width / 2 + (side * apart) / 2, y: height / 2, id }));
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: fingers(100) });
  for (let apart = 110; apart <= 200; apart += 10) {
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: fingers(apart) });
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function drag(page: Page, dy: number) {
  await page.mouse.move(195, 400);
  await page.mouse.down();
  await page.mouse.move(195, 400 + dy, { steps: 10 });
  await page.mouse.up();
}

// The photo is as wide as the square and a third higher: an eighth is cut off above and below.
const adjustments: [string, (page: Page) => Promise<void>, number[]][] = [
  ['untouched', async () => {}, [0, 255, 32, 223]],
  ['dragged', (page) => drag(page, -40), [0, 255, 53, 244]],
  ['in the large square', (page) => button(page, 'Enlarge the frame').last().click(), [0, 255, 32, 223]],
  // The photo grows only by a third, since the first half of the way only begins the gesture.
  ['enlarged', pinch, [32, 223, 56, 199]],
];
for (const [how, adjust, expected] of adjustments) {
  test(`what stands in the square is what is analysed: ${how}`, async ({ page }) => {
    await openCamera(page);
    const buffer = Buffer.from(await chart(page), 'base64');
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Photo library').click();
    await (await chooser).setFiles({ name: 'chart.png', mimeType: 'image/png', buffer });
    await expect(button(page, 'Confirm Crop')).toBeVisible();
    await page.waitForTimeout(400);
    await adjust(page);
    await page.waitForTimeout(800);

    const upload = page.waitForRequest(
      (sent) => sent.method() === 'POST' && /object\/food-images/.test(sent.url()),
    );
    await button(page, 'Confirm Crop').click();
    const sent = await upload;
    await sent.response();
    const edges = await edgesOf(page, sent.url(), await sent.allHeaders());
    // The colours of a JPEG are not exact.
    for (const [index, edge] of edges.entries()) expect(Math.abs(edge - expected[index])).toBeLessThan(9);
  });
}
