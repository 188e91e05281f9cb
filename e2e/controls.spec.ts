/*
 * Works a slider, a birthday picker, time wheels and a text sheet from the outside, through roles
 * and accessible names. The page repeats what the controls hand on under test ids: `amount` and
 * `heard` for the slider, `chosen` for the pickers. This lets a test tell what a control shows
 * from what it has reported, which can differ on purpose. Each test opens the page anew and so
 * starts from the same values. Touch drags and the input method go through the DevTools protocol
 * and need Chromium.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { openApp } from './fixtures';

// The controls that screens share, used by finger, mouse and keyboard on the developers' page.

test.beforeEach(async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
  await expect(page.getByRole('heading', { name: 'AmountSlider' })).toBeVisible();
  await expect(page.getByTestId('splash')).toBeHidden();
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Passing the dialog as `place` keeps the picker's wheels apart from those that stand on the page
 * itself.
 */
const wheel = (place: Page | Locator, name: string) => place.getByRole('spinbutton', { name, exact: true });

/** Puts a finger down, moves it in small steps and lifts it. */
async function drag(page: Page, from: { x: number; y: number }, by: { x?: number; y?: number }) {
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove', share: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: from.x + (by.x ?? 0) * share, y: from.y + (by.y ?? 0) * share }],
    });
  await send('touchStart', 0);
  for (let step = 1; step <= 20; step++) {
    await send('touchMove', step / 20);
    await page.waitForTimeout(10);
  }
  // Sent apart from the other events because a touchEnd must not list any points.
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test('a slider follows a sideways drag, and leaves an upward one to the page', async ({ page }) => {
  const slider = page.getByRole('slider', { name: 'Water' });
  const amount = page.getByTestId('amount');
  await slider.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  // Measured anew on each call, since the box is relative to the window and moves when the page
  // scrolls.
  const place = async () => {
    const box = await slider.boundingBox();
    if (!box) throw new Error('not on the screen');
    return { left: box.x, width: box.width, x: box.x + box.width / 2, y: box.y + box.height / 2 };
  };

  const before = await place();
  // Starts in the middle and goes a full width to the right, so it ends half a width past the
  // edge; the amount has to stop at its maximum of 355.
  await drag(page, before, { x: before.width, y: 15 });
  await expect(amount).toHaveText('355 ml');
  const heard = ((await page.getByTestId('heard').textContent()) ?? '').split(' ').map(Number);
  expect(heard.length).toBeGreaterThan(5);
  // Holds only if the reported amounts rise without a repeat: 205 205 210 would shrink to 205 210
  // and fail.
  expect(heard).toEqual([...new Set(heard)].sort((a, b) => a - b));
  expect((await place()).y).toBe(before.y);

  await drag(page, before, { x: 5, y: -150 });
  await expect.poll(async () => (await place()).y).toBeLessThan(before.y - 80);
  await expect(amount).toHaveText('355 ml');

  const now = await place();
  await page.mouse.click(now.left + 1, now.y);
  await expect(amount).toHaveText('50 ml');
});

test('a slider is turned by keys', async ({ page }) => {
  const slider = page.getByRole('slider', { name: 'Water' });
  await slider.focus();
  // The steps start from 250: an arrow key moves by 5, a page key by 50. ArrowUp at the maximum
  // changes nothing.
  for (const [key, text] of [
    ['ArrowRight', '255 ml'],
    ['PageDown', '205 ml'],
    ['End', '355 ml'],
    ['ArrowUp', '355 ml'],
    ['ArrowLeft', '350 ml'],
  ]) {
    await page.keyboard.press(key);
    await expect(slider).toHaveAttribute('aria-valuetext', text);
  }
  // Four reports for five keys, because the press at the maximum must not be reported.
  await expect(page.getByTestId('heard')).toHaveText('255 205 355 350');
});

test('a birthday is given by half-year or to the day, and opens again the way it was given', async ({
  page,
}) => {
  const chosen = page.getByTestId('chosen');
  const open = () => button(page, 'BirthdayPicker').click();
  const year = wheel(page.getByRole('dialog'), 'Year');
  await open();
  await expect(year).toHaveAttribute('aria-valuetext', '1990');
  // PageUp goes ten years back on this wheel, from 1990 to 1980.
  await year.press('PageUp');
  await page.getByRole('radio', { name: 'Jul–Dec' }).click();
  await button(page, 'OK').click();
  // A half-year is stored as the first day of its fourth month, here 1 October for July to
  // December.
  await expect(chosen).toContainText('1980-10-01');

  await open();
  await expect(page.getByRole('radio', { name: 'Jul–Dec' })).toBeChecked();
  await button(page, 'Need exact date?').click();
  // From October 1980 the jumps lead to 1981 and then 1971.
  await button(page, '+1').click();
  await button(page, '−10').click();
  await expect(page.getByRole('heading', { name: 'October 1971' })).toBeVisible();
  await page.getByRole('radio', { name: 'October 7, 1971' }).click();
  // Showing another month doesn't change the chosen day.
  await page.getByRole('dialog').getByRole('button', { name: 'Previous month' }).click();
  await button(page, 'OK').click();
  await expect(chosen).toContainText('1971-10-07');

  await open();
  await expect(page.getByRole('radio', { name: 'October 7, 1971' })).toBeChecked();
  // Counts the whole decades that still fit before today. In 2025 that is 54 years and five jumps,
  // which end in 2021; a sixth would lead into the future, so the button is disabled.
  const years = new Date().getFullYear() - 1971;
  for (let decade = 0; decade < Math.floor(years / 10); decade++) await button(page, '+10').click();
  await expect(button(page, '+10')).toBeDisabled();
  // The approximate date comes from the chosen day in 1971, not from the month the jumps have led
  // to.
  await button(page, 'Use approximate').click();
  await button(page, 'OK').click();
  await expect(chosen).toContainText('1971-10-01');
});

test('an exact day is looked for in the year on the wheel, and nothing is confirmed before it is chosen', async ({
  page,
}) => {
  const year = wheel(page.getByRole('dialog'), 'Year');
  await button(page, 'BirthdayPicker').click();
  await year.press('PageUp');
  await button(page, 'Need exact date?').click();
  // The browser reports the wheel's last scroll only after the wheel has gone.
  await page.waitForTimeout(400);
  await expect(page.getByRole('heading', { name: 'April 1980' })).toBeVisible();
  // Five decades and one year back from 1980 make 1929.
  for (const jump of ['−10', '−10', '−10', '−10', '−10', '−1']) await button(page, jump).click();
  await expect(button(page, 'OK')).toBeDisabled();
  await page.getByRole('radio', { name: 'April 30, 1929' }).click();
  // "Enter" is pressed a second time while the sheet closes.
  await button(page, 'OK').press('Enter');
  await page.waitForTimeout(60);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The two presses must count as one confirmation, which the 1 after the date shows.
  await expect(page.getByTestId('chosen')).toContainText('1929-04-30 (1)');

  await button(page, 'BirthdayPicker').click();
  await button(page, 'Use approximate').click();
  await expect(year).toHaveAttribute('aria-valuetext', '1929');
});

test('time wheels show the nearest hour on offer, and change the time only when they are turned', async ({
  page,
}) => {
  const chosen = page.getByTestId('chosen');
  // 11 is not on offer, so the wheel rests on 10 while the stored time stays 11:30.
  await expect(wheel(page, 'Hour')).toHaveAttribute('aria-valuetext', '10');
  await expect(chosen).toContainText('11:30');
  await wheel(page, 'Minute').press('ArrowDown');
  // Turning one wheel takes over what both show: the hour becomes 10 together with the new minute.
  await expect(chosen).toContainText('10:31');
  await wheel(page, 'Hour').press('Home');
  await expect(chosen).toContainText('00:31');
});

test('a character fits into a short text although its pinyin would not', async ({ page }) => {
  await button(page, 'TextInputSheet').click();
  const field = page.getByRole('textbox', { name: 'Nickname' });
  await expect(field).toBeFocused();
  // Seven characters leave room for one more, as the field holds eight.
  await field.fill('一二三四五六七');
  const session = await page.context().newCDPSession(page);
  for (const [pinyin, character, text] of [
    ['zhuang', '庄', '一二三四五六七庄'],
    ['ge', '哥', '一二三四五六七庄'],
  ]) {
    const end = pinyin.length;
    // While composing, the field has to show all the pinyin, even though 7 + 6 letters exceed the
    // limit. Only the insertText that replaces it is measured: 庄 fits as the eighth character, 哥
    // is dropped as the ninth.
    await session.send('Input.imeSetComposition', { text: pinyin, selectionStart: end, selectionEnd: end });
    await expect(field).toHaveValue(new RegExp(`${pinyin}$`));
    await session.send('Input.insertText', { text: character });
    await expect(field).toHaveValue(text);
  }
});
