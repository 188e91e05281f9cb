/*
 * Operates dialogs, sheets, a wheel and other views, then checks their answers, their positions
 * and where the focus goes. The page is opened anew before each test, so no view is left open by
 * the one before. Drags usually join two helpers: one waits until a view has stopped and gives a
 * point on it, the other sends touch events from there. Answers are read from result texts on the
 * page, the first for questions and the second for the sheet of options and the wheel.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { openApp, pressEscape } from './fixtures';

// The shared views on the developers' page, used by finger, mouse and keyboard.

test.beforeEach(async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
  await expect(page.getByRole('heading', { name: 'TextField' })).toBeVisible();
  // Raw touches and mouse clicks go to bare coordinates and, unlike a locator's click, do not wait
  // for a covering view to go away. So the splash must be gone first.
  await expect(page.getByTestId('splash')).toBeHidden();
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** Moves a finger down (or up, if `down` is negative), holds it still and lifts it. */
async function swipe(page: Page, from: { x: number; y: number }, down: number) {
  // Such a session exists only in Chromium, so tests that swipe cannot run in other browsers.
  const session = await page.context().newCDPSession(page);
  const point = (y: number) => ({ touchPoints: [{ x: from.x, y }] });
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', ...point(from.y) });
  // Twelve small moves, 16 ms apart, resemble a real drag. For 150 pixels each is 12.5, and the
  // last one lands exactly on the full distance.
  for (let step = 1; step <= 12; step++) {
    await session.send('Input.dispatchTouchEvent', {
      type: 'touchMove',
      ...point(from.y + (down * step) / 12),
    });
    await page.waitForTimeout(16);
  }
  // The pause takes the speed out of the finger, so the views judge the distance of the drag and
  // not a flick.
  await page.waitForTimeout(120);
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/** Waits until a view that slides in has stopped, and returns its place. */
async function restingPlace(view: Locator) {
  // NaN is never less than 0.5, so the first measurement cannot pass and at least two are
  // compared. A view without a box also gives NaN, which keeps the poll going.
  let last = NaN;
  await expect
    .poll(async () => {
      const y = (await view.boundingBox())?.y ?? NaN;
      const moved = Math.abs(y - last);
      last = y;
      return moved;
    })
    .toBeLessThan(0.5);
  const box = await view.boundingBox();
  if (!box) throw new Error('not on the screen');
  // The point is 60 pixels in from the left edge and at half height: a box at x 20, y 400 with
  // height 50 gives 80 and 425.
  return { x: box.x + 60, y: box.y + box.height / 2 };
}

test('a dialog is named, keeps the focus and closes by Escape and by a press beside it', async ({ page }) => {
  await button(page, 'InfoModal').click();
  const dialog = page.getByRole('dialog', { name: 'What are net carbs?' });
  for (let presses = 0; presses < 5; presses++) {
    await page.keyboard.press('Tab');
    // The focus is checked after every press, so leaving the dialog for a single step would
    // already fail.
    await expect(dialog.and(page.locator(':focus-within'))).toHaveCount(1);
  }
  await pressEscape(page);
  await expect(dialog).toHaveCount(0);
  await expect(button(page, 'InfoModal')).toBeFocused();

  await button(page, 'InfoModal').click();
  // A press on the dialog's own text must not count as one beside it.
  await dialog.getByText('Net carbs are').click();
  await expect(dialog).toHaveCount(1);
  await page.mouse.click(10, 10);
  await expect(dialog).toHaveCount(0);
});

test('a question offers many answers, and asks for a text', async ({ page }) => {
  const result = page.getByTestId('result').first();
  await button(page, 'Choice of many').click();
  await button(page, 'Snack').click();
  await expect(result).toHaveText('Snack');
  await button(page, 'Choice of many').click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await pressEscape(page);
  // Closing without a choice is reported as an outcome of its own, and replaces the earlier
  // "Snack".
  await expect(result).toHaveText('dismissed');
  await button(page, 'Text entry').click();
  await page.getByRole('textbox', { name: 'Name this dish' }).fill('Congee');
  await page.keyboard.press('Enter');
  await expect(result).toHaveText('Congee');
});

test('a sheet follows the finger: a short drag springs back and presses nothing, a long one closes', async ({
  page,
}) => {
  const result = page.getByTestId('result').nth(1);
  const before = await result.textContent();
  await button(page, 'OptionSheet').click();
  // The drag starts on an option that can be chosen, so a drag mistaken for a press would change
  // the result.
  const card = page.getByRole('radio', { name: 'Dark' });
  const place = await restingPlace(card);
  await swipe(page, place, 70);
  // A precision of -1 allows a difference of less than 5 pixels.
  expect((await restingPlace(card)).y).toBeCloseTo(place.y, -1);
  await swipe(page, place, 150);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(result).toHaveText(before ?? '');

  await button(page, 'OptionSheet').click();
  // The place is taken while the sheet is still open, because the second press goes to these
  // coordinates during closing, when a locator's click would wait for the option to stop moving.
  const other = await restingPlace(page.getByRole('radio', { name: 'Light' }));
  await card.click();
  // The sheet is closing. A second press must not choose another option.
  await page.mouse.click(other.x, other.y);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(result).toContainText('dark');
});

test('a list in a sheet scrolls first; only from its top a drag moves the sheet', async ({ page }) => {
  await button(page, 'SwipeableModal').click();
  const first = page.getByText('Nutrient 1', { exact: true });
  await restingPlace(first);
  const middle = { x: 200, y: 500 };
  await swipe(page, middle, -300);
  await restingPlace(first);
  // This drag is 30 pixels longer than the one that scrolled the list away. It began below the top
  // of the list, so the surplus must not close the sheet.
  await swipe(page, middle, 330);
  await restingPlace(first);
  await expect(first).toBeInViewport();
  await swipe(page, middle, 200);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a field stays above the keyboard, in a sheet and in a dialog', async ({ page }) => {
  const keyboard = (height: number) =>
    page.evaluate((covered) => {
      // The property is set on the object itself and hides the browser's own value. It must be
      // configurable, or the later call with 0 could not define it again. With 400 covered, a
      // window of 844 leaves 444.
      const visible = { value: window.innerHeight - covered, configurable: true };
      Object.defineProperty(window.visualViewport, 'height', visible);
      // Redefining the height fires no event, so the app has to be told by hand.
      window.visualViewport?.dispatchEvent(new Event('resize'));
    }, height);
  for (const [opener, done] of [
    ['TextInputSheet', 'Save'],
    ['Text entry', 'OK'],
  ]) {
    await button(page, opener).click();
    const { y } = await restingPlace(button(page, done));
    await keyboard(400);
    // The button may still be at rest when the keyboard appears, so its resting place is measured
    // again until it lies above the covered part.
    await expect.poll(async () => (await restingPlace(button(page, done))).y).toBeLessThan(844 - 400);
    await keyboard(0);
    await expect.poll(async () => (await restingPlace(button(page, done))).y).toBeCloseTo(y, 0);
    await pressEscape(page);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
});

test('a wheel gives what it shows, however it was turned, and forgets what was not confirmed', async ({
  page,
}) => {
  const result = page.getByTestId('result').nth(1);
  const wheel = page.getByRole('spinbutton', { name: 'Weight' });
  const open = async () => {
    await button(page, 'NumericPickerModal').click();
    await restingPlace(wheel);
    // This check runs at every opening. The second time it proves that the 62.7 left by Escape was
    // dropped.
    await expect(wheel).toHaveAttribute('aria-valuetext', '62.5');
  };
  await open();
  await wheel.hover();
  await page.mouse.wheel(0, 100);
  await expect(wheel).toHaveAttribute('aria-valuetext', '62.7');
  await pressEscape(page);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await open();
  await swipe(page, await restingPlace(wheel), -88);
  // Where the drag ends is left open; it only has to change the value. The press on 62.6 then sets
  // a known one.
  await expect(wheel).not.toHaveAttribute('aria-valuetext', '62.5');
  await page.getByText('62.6', { exact: true }).click();
  await expect(wheel).toHaveAttribute('aria-valuetext', '62.6');
  await page.keyboard.press('Home');
  await expect(wheel).toHaveAttribute('aria-valuetext', '30.0');
  await page.keyboard.press('ArrowDown');
  await expect(wheel).toHaveAttribute('aria-valuetext', '30.1');
  await button(page, 'OK').click();
  await expect(result).toContainText('30.1 kg');
});

test('a text is typed out line by line, on from where it was when it grows', async ({ page }) => {
  await button(page, 'Type again').click();
  const text = page.getByText('A balanced lunch').first();
  // Transparent text still counts as visible to Playwright, so only the computed colour tells
  // whether it has been typed out.
  await expect(text).toHaveCSS('color', 'rgba(0, 0, 0, 0)');
  await expect(page.getByText('Add a glass of water', { exact: false }).last()).toBeAttached();
  await expect(text).toHaveCSS('color', 'rgb(31, 41, 55)');
  // The clock starts before the press, so the time includes the click and the checks. The limit
  // leaves room for them, yet stays below the 2.5 s of a fresh start.
  const started = Date.now();
  await button(page, 'Type on').click();
  await expect(text).toHaveCSS('color', 'rgba(0, 0, 0, 0)');
  await expect(text).toHaveCSS('color', 'rgb(31, 41, 55)');
  // 47 more characters take 0.7 s; the whole text would take 2.5 s.
  expect(Date.now() - started).toBeLessThan(2000);
});

test('closed content takes no focus; the calendar takes no day to come', async ({ page }) => {
  await expect(button(page, 'Inner button')).toHaveCount(0);
  await button(page, 'Show more').click();
  await button(page, 'Inner button').click();
  await expect(button(page, 'Inner button')).toHaveCount(0);

  await expect(button(page, 'Next month')).toBeDisabled();
  await button(page, 'Previous month').click();
  await expect(button(page, 'Previous month')).toBeDisabled();
  // Every month has a 15th, and in the previous month it is always past, so the test works on any
  // date.
  const day = page.getByRole('radio', { name: / 15, \d{4}$/ });
  await day.click();
  await expect(day).toBeChecked();
  await button(page, 'Next month').click();
  await expect(button(page, 'Next month')).toBeDisabled();
});

test('the intake card opens to all nutrients where no page takes them', async ({ page }) => {
  const rows = page.getByRole('button', { name: /^About / });
  await button(page, 'Show all (49)').click();
  await expect(page.getByText('Lowest 5 Intaked')).toHaveCount(0);
  const all = await rows.count();
  await button(page, 'Collapse').click();
  await expect(page.getByText('Lowest 5 Intaked')).toBeVisible();
  // Comparing the difference cancels out other buttons on the page whose names begin the same way.
  // Of 49 nutrients, 10 stay after collapsing.
  expect(all - (await rows.count())).toBe(39);
});

test('a text across a bar stands in the same place on the fill and beside it, and is read once', async ({
  page,
}) => {
  const copies = page.getByText('/2000 kcal', { exact: false }).filter({ hasText: '62%' });
  await expect(copies).toHaveCount(2);
  const [beside, onFill] = await Promise.all([copies.nth(0).boundingBox(), copies.nth(1).boundingBox()]);
  // A copy without a box gives NaN, which fails the comparison instead of passing as 0.
  expect(Math.abs((beside?.x ?? NaN) - (onFill?.x ?? NaN))).toBeLessThan(0.5);
  // The text is drawn twice, but the accessibility tree may hold it only once, or a screen reader
  // would repeat it.
  expect((await page.locator('body').ariaSnapshot()).match(/62%/g)).toHaveLength(1);
});

test('a long figure shrinks to its ring', async ({ page }) => {
  const figure = page.getByText('10,400', { exact: true }).last();
  const widths = await figure.evaluate((text) => [text.scrollWidth, text.clientWidth]);
  // Content wider than its element makes the scroll width the larger one. The limit of 46 below
  // also rules out that the element simply grew with the text.
  expect(widths[0]).toBeLessThanOrEqual(widths[1]);
  expect((await figure.boundingBox())?.width).toBeLessThan(46);
});

test('pulling a list down refreshes it and tells how it went, in the chosen language', async ({ page }) => {
  await swipe(page, { x: 200, y: 300 }, 200);
  // The notice shows for two seconds. `waitFor` checks at every frame, an assertion less often.
  await page.getByText('Updated').waitFor();
  // The first notice must be gone before the next pull, so that the two do not overlap.
  await page.getByText('Updated').waitFor({ state: 'detached' });
  await button(page, '中文').click();
  await swipe(page, { x: 200, y: 300 }, 200);
  await page.getByText('刷新失败').waitFor();
  await page.reload();
  await expect(button(page, 'English')).toBeVisible();
});

test('a private photo is fetched once, with proof of who asks', async ({ page }) => {
  const asked: (string | undefined)[] = [];
  await page.route('**/food-images/dev/lunch.png', (route) => {
    const headers = route.request().headers();
    // Only GET counts, as a browser may send an OPTIONS request ahead. The authorization is noted
    // only if an apikey came too, so one matching string proves both headers.
    if (route.request().method() === 'GET') asked.push(headers.apikey && headers.authorization);
    return route.fulfill({
      path: 'assets/favicon.png',
      headers: {
        'access-control-allow-origin': '*',
        'access-control-allow-headers': 'authorization, apikey',
      },
    });
  });
  // The page was already loaded before the route existed, so it is loaded again to make its
  // request pass through here.
  await page.reload();
  await expect(page.getByRole('img', { name: 'A photo of lunch' })).toBeVisible();
  await button(page, 'Dark theme').click();
  await button(page, '中文').click();
  await expect(page.getByRole('img', { name: '午餐照片' })).toBeVisible();
  // The list must have exactly one entry, so a second fetch after the change of theme or language
  // would fail here.
  expect(asked).toEqual([expect.stringMatching(/^Bearer ./)]);
});
