/*
 * Drives the charts on /dev/views by touch, mouse and keyboard, and checks both what they draw and
 * what they tell assistive technology. Each chart is found as a slider by its accessible name, and
 * its aria-valuetext is the reading: a summary at rest, a single value while someone reads it.
 * Positions come from boxOf and hold only until the page scrolls again. The drags speak the
 * DevTools protocol, which ties these tests to Chromium.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { openApp } from './fixtures';

test.beforeEach(async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
  // The page shows all views at once, which takes long on a slow machine.
  await expect(page.getByRole('slider', { name: 'Calories' })).toBeAttached({ timeout: 30_000 });
  await expect(page.getByTestId('splash')).toBeHidden();
});

/**
 * Without `exact`, a name also matches as part of a longer one, whatever its case.
 */
const chart = (page: Page, name: string) => page.getByRole('slider', { name, exact: true });
/**
 * Steps up to the parent of the text, so that bounds are measured on the box around the words.
 */
const tooltip = (page: Page, value: string | RegExp) => page.getByText(value).locator('..');

/** Scrolls the view to the middle of the screen, where a drag has room, and returns its place. */
async function boxOf(view: Locator) {
  await view.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  const box = await view.boundingBox();
  if (!box) throw new Error('not on the screen');
  return box;
}

/** Puts a finger down, moves it by this distance and lifts it. */
async function drag(page: Page, from: { x: number; y: number }, by: { x?: number; y?: number }) {
  const session = await page.context().newCDPSession(page);
  // `share` is the part of the distance covered so far: with x = 200, step 5 of 20 gives 0.25 and
  // a point 50 px along. A touchEnd has to carry an empty list of points.
  const touch = (type: string, share: number) =>
    session.send('Input.dispatchTouchEvent', {
      type: type as 'touchMove',
      touchPoints:
        type === 'touchEnd' ? [] : [{ x: from.x + (by.x ?? 0) * share, y: from.y + (by.y ?? 0) * share }],
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= 20; step++) {
    await touch('touchMove', step / 20);
    // Spreads the moves over at least 320 ms, about one frame each at 60 Hz, instead of sending
    // them in one burst.
    await page.waitForTimeout(16);
  }
  await touch('touchEnd', 1);
}

/** The props of the bars beneath this control. React makes new objects each time it renders the bars. */
const drawnDays = (control: Locator) =>
  control.evaluateHandle((element) =>
    Array.from(element.closest(':has(> svg)')?.querySelectorAll(':scope > svg rect') ?? [], (bar) =>
      Reflect.get(bar, Object.keys(bar).find((key) => key.startsWith('__reactProps')) ?? ''),
    ),
  );

test('a drag along the days reads each of them and redraws only the tooltip; a drag upwards scrolls', async ({
  page,
}) => {
  const calories = chart(page, 'Calories');
  const box = await boxOf(calories);
  // This stays a handle inside the browser, because copying the props out would lose the object
  // identity that is compared below.
  const before = await drawnDays(calories);
  const read = await calories.evaluateHandle((control) => {
    const texts: (string | null)[] = [];
    // The array lives in the page and fills while the drag runs; jsonValue() copies it out
    // afterwards.
    new MutationObserver(() => texts.push(control.getAttribute('aria-valuetext'))).observe(control, {
      attributeFilter: ['aria-valuetext'],
    });
    return texts;
  });

  // Ends 15 px short of the right edge (60 + width - 75). The 6 px downwards imitate an unsteady
  // finger, which must not scroll the page.
  await drag(page, { x: box.x + 60, y: box.y + 70 }, { x: box.width - 75, y: 6 });
  await expect(calories).toHaveAttribute('aria-valuetext', '4/3, 1320 kcal');
  // With 20 moves for 28 bars some days may be jumped over, so more than 12 different texts are
  // enough.
  expect(new Set(await read.jsonValue()).size).toBeGreaterThan(12);
  // Guards the next check, since `every` is also true for an empty list.
  expect(await before.evaluate((days) => days.length)).toBe(28);
  expect(
    await (await drawnDays(calories)).evaluate((now, then) => now.every((day, i) => day === then[i]), before),
  ).toBe(true);
  expect((await calories.boundingBox())?.y).toBe(box.y);

  await page.getByText('Calories', { exact: true }).first().tap();
  await expect(page.getByText('1320 kcal')).toHaveCount(0);
  await drag(page, { x: box.x + 100, y: box.y + 100 }, { y: -150 });
  // The limit is 100 and not 150 px, as a browser may use up part of the movement before it starts
  // to scroll.
  await expect.poll(async () => (await calories.boundingBox())?.y).toBeLessThan(box.y - 100);
  await expect(calories).toHaveAttribute('aria-valuetext', /^28 values/);
});

test('a tap shows a value inside the frame; another on it, or a touch anywhere else, hides it', async ({
  page,
}) => {
  const weight = chart(page, 'Weight');
  const box = await boxOf(weight);
  // Both taps land 2 px inside an edge, where a tooltip centred on the finger would stick out of
  // the frame.
  for (const [x, value] of [
    [2, '72.4 kg'],
    [box.width - 2, '68.6 kg'],
  ] as const) {
    await page.touchscreen.tap(box.x + x, box.y + 60);
    const shown = await tooltip(page, value).boundingBox();
    expect(shown?.x).toBeGreaterThanOrEqual(box.x);
    // A missing box turns into NaN, which fails the comparison.
    expect((shown?.x ?? NaN) + (shown?.width ?? NaN)).toBeLessThanOrEqual(box.x + box.width);
    expect(shown?.y).toBeGreaterThanOrEqual(box.y);
  }
  // The loop left the value at the right edge showing, so this tap hides it and the next one
  // brings it back.
  await page.touchscreen.tap(box.x + box.width - 2, box.y + 60);
  await expect(page.getByText('68.6 kg')).toHaveCount(0);

  await page.touchscreen.tap(box.x + box.width - 2, box.y + 60);
  await expect(page.getByText('68.6 kg')).toBeVisible();
  await page.touchscreen.tap(box.x + 100, box.y - 10);
  await expect(page.getByText('68.6 kg')).toHaveCount(0);
});

test('a resting finger reads a value, too', async ({ page }) => {
  const box = await boxOf(chart(page, 'Blood sugar'));
  await page.mouse.move(box.x + box.width - 20, box.y + 60);
  await page.mouse.down();
  await expect(page.getByText('5.4 mmol/L')).toBeVisible();
  await page.mouse.up();
});

test('a screen reader hears a summary and steps through the values, in the chosen language', async ({
  page,
}) => {
  const glucose = chart(page, 'Blood sugar');
  const says = (text: string) => expect(glucose).toHaveAttribute('aria-valuetext', text);
  await says('42 values, lowest 3.8 mmol/L, highest 10.4 mmol/L, latest 5.4 mmol/L');
  await glucose.focus();
  // With nothing chosen yet, the first step back lands on the last value, the 5.4 that the summary
  // calls the latest.
  await page.keyboard.press('ArrowLeft');
  await says('23:30, 5.4 mmol/L, Normal');
  await page.keyboard.press('ArrowLeft');
  await says('23:00, 5.8 mmol/L, Normal');
  await page.keyboard.press('Home');
  await says('0:00, 5.1 mmol/L, Normal');
  await page.keyboard.press('ArrowRight');
  await says('0:30, 5.0 mmol/L, Normal');
  await page.keyboard.press('Tab');
  await expect(page.getByText('5.0 mmol/L')).toHaveCount(0);

  await page.getByRole('button', { name: '中文' }).click();
  // The track tab's chart below has the same name.
  await expect(chart(page, '血糖').first()).toHaveAttribute(
    'aria-valuetext',
    '42 个数值，最低 3.8 mmol/L，最高 10.4 mmol/L，最近 5.4 mmol/L',
  );
});

test('each chart keeps its own colours, and one without values says so', async ({ page }) => {
  // Ids count for the whole document: if two charts shared one, both would be painted with the
  // first gradient.
  const names = await page
    .locator('linearGradient')
    .evaluateAll((gradients) => gradients.map((gradient) => gradient.id));
  // Makes sure that gradients were found, since an empty list would pass the comparison below.
  expect(names.length).toBeGreaterThanOrEqual(3);
  expect(new Set(names).size).toBe(names.length);
  await expect(page.getByText('Not enough history data')).toHaveCount(1);
  await expect(chart(page, 'Weight, none')).toHaveCount(0);
});
