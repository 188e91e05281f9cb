/*
 * Checks the shared building blocks by measuring them: which boxes are fully on the screen, where
 * they end, and which element received a tap. Each test starts on `/dev/views` with nobody signed
 * in, and one of them moves on to the log-in page. The on-screen keyboard is imitated by
 * `keyboard`, which makes the page believe that less of it is visible, and `bottomOf` then tells
 * whether a field has moved up. What was pressed is read back from the elements with the test ids
 * `drink` and `pressed`.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { openApp } from './fixtures';

// The parts that pages are made of, such as dialogs, fields and rows, on a small phone.

test.use({ viewport: { width: 360, height: 640 } });

// The splash screen covers the page at first and would catch the taps that tests send to bare
// coordinates.
test.beforeEach(async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
  await expect(page.getByRole('heading', { name: 'TextField' })).toBeVisible();
  await expect(page.getByTestId('splash')).toBeHidden();
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * `height` is the part covered by the keyboard: 300 of 640 pixels leave 340 visible, and 0 gives
 * everything back. Boxes are still measured against the full 640.
 */
const keyboard = (page: Page, height: number) =>
  page.evaluate((covered) => {
    // Without `configurable`, a second call could not define the property again, and the keyboard
    // could not be closed.
    const visible = { value: window.innerHeight - covered, configurable: true };
    Object.defineProperty(window.visualViewport, 'height', visible);
    // Replacing the value fires no event, so the page has to be told of the change.
    window.visualViewport?.dispatchEvent(new Event('resize'));
  }, height);

/**
 * A missing element gives NaN, which fails each comparison. A default of 0 would pass as a field
 * far above the keyboard.
 */
async function bottomOf(element: Locator): Promise<number> {
  const box = await element.boundingBox();
  return (box?.y ?? NaN) + (box?.height ?? NaN);
}

test('a dialog with eleven buttons keeps its title, its way out and every choice in reach', async ({
  page,
}) => {
  await button(page, 'Eleven choices').click();
  await expect(page.getByRole('heading', { name: 'What did you drink?' })).toBeInViewport({ ratio: 1 });
  await expect(button(page, 'Drink 1')).toBeInViewport({ ratio: 1 });
  await expect(button(page, 'Cancel')).toBeInViewport({ ratio: 1 });
  // The wheel acts on what lies under the pointer, so the pointer must first be over the list of
  // choices.
  await button(page, 'Drink 3').hover();
  await page.mouse.wheel(0, 2000);
  await expect(button(page, 'Drink 10')).toBeInViewport({ ratio: 1 });
  await button(page, 'Drink 10').click();
  await expect(page.getByTestId('drink')).toHaveText('10');
});

test('the field of a long question stays above the keyboard', async ({ page }) => {
  await button(page, 'A long question').click();
  const field = page.getByRole('textbox', { name: 'What did you drink?' });
  await expect(field).toBeFocused();
  await keyboard(page, 300);
  await expect.poll(() => bottomOf(field)).toBeLessThan(640 - 300);
  // The bottom edge alone would also fit a field pushed out at the top, so the whole of it must be
  // on the screen.
  await expect(field).toBeInViewport({ ratio: 1 });
});

test('a page brings its field above the keyboard, and takes the whole height back', async ({ page }) => {
  await page.goto('/login');
  const field = page.getByRole('textbox', { name: 'Password' });
  await field.focus();
  // Makes sure that the keyboard would cover the field. Otherwise the test would pass without
  // anything having moved.
  expect(await bottomOf(field)).toBeGreaterThan(640 - 300);
  await keyboard(page, 300);
  await expect.poll(() => bottomOf(field)).toBeLessThanOrEqual(640 - 300);
  await expect(field).toBeInViewport({ ratio: 1 });
  await keyboard(page, 0);
  const lastLine = page.getByText('zuruvuz.app');
  await lastLine.evaluate((line) => line.scrollIntoView());
  // The last line must end within 30 pixels of the lower edge, below 610. Space still reserved for
  // the keyboard would hold it higher up.
  expect(await bottomOf(lastLine)).toBeGreaterThan(640 - 30);
});

test('the second of two quick taps neither answers a question that has just opened nor reaches the page beneath', async ({
  page,
}) => {
  const opener = button(page, 'Eleven choices');
  await opener.evaluate((element) => element.scrollIntoView({ block: 'center' }));
  const box = await opener.boundingBox();
  // Taps a point of the screen and not an element, so the second tap hits whatever lies there by
  // then.
  const tap = () => page.touchscreen.tap((box?.x ?? NaN) + 100, (box?.y ?? NaN) + 24);
  const tapTwice = async () => {
    // Both taps are sent together: on a slow machine, a second could pass between two separate ones.
    await Promise.all([tap(), tap()]);
    await page.waitForTimeout(500);
  };
  // One of the choices appears exactly where the button is.
  await tapTwice();
  // The first tap has opened the dialog. Had the second one counted, it would have chosen a drink
  // and closed it again.
  await expect(page.getByRole('dialog')).toBeVisible();
  // Now the first tap chooses a drink and closes the dialog, and the second falls on the button
  // beneath, which must not open it again.
  await tapTwice();
  await expect(page.getByTestId('drink')).toHaveText(/\d/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a failed load offers another try, and no state moves what lies below', async ({ page }) => {
  const below = page.getByRole('heading', { name: 'InfoModal, dialogs' });
  const top = async () => (await below.boundingBox())?.y;
  await button(page, 'Next state').scrollIntoViewIfNeeded();
  // The heading below serves as a mark: it has to keep exactly this position in the failed and in
  // the loading state.
  const place = await top();
  await button(page, 'Next state').click();
  await expect(page.getByText('Could not load this')).toBeVisible();
  expect(await top()).toBe(place);
  await button(page, 'Retry').click();
  await expect(page.getByText('Loading…')).toBeVisible();
  await expect(button(page, 'Retry')).toHaveCount(0);
  expect(await top()).toBe(place);
});

test('a notice goes by itself, and the next one has its full time', async ({ page }) => {
  await button(page, 'A page').click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Fail to save' }).click();
  await expect(dialog.getByText('Save failed')).toBeVisible();
  await page.waitForTimeout(1200);
  // `exact` keeps "Fail to save" out, which contains the same word.
  await dialog.getByRole('button', { name: 'Save', exact: true }).last().click();
  // By now 2.4 seconds have passed since the first notice but 1.2 since the second. A timer left
  // over from the first would have removed "Saved" too early. It then has 1.5 seconds to go by
  // itself.
  await page.waitForTimeout(1200);
  await expect(dialog.getByText('Saved')).toBeVisible();
  await expect(dialog.getByText('Saved')).toHaveCount(0, { timeout: 1500 });
});

test('a row is one button, and its other buttons stand beside it', async ({ page }) => {
  const pressed = page.getByTestId('pressed');
  await button(page, 'How long a silence ends your turn, 1.5 seconds').click();
  await expect(pressed).toHaveText('silence');
  // A click on the plain text has to count as a press on the row around it.
  await page.getByText('Nickname', { exact: true }).click();
  await expect(pressed).toHaveText('nickname');
  await button(page, 'About How long a silence ends your turn').click();
  const explanation = page.getByRole('dialog', { name: 'How long a silence ends your turn' });
  // A press in the dialog must not count as one on the row that opened it.
  await explanation.getByRole('heading').click();
  await button(page, 'Got it').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(pressed).toHaveText('nickname');
  await expect(button(page, 'Settings').last()).toBeDisabled();

  const header = button(page, 'Quick Log');
  await button(page, 'Settings').first().click();
  await expect(pressed).toHaveText('settings');
  // The settings button lies in the header, but pressing it must not unfold the section.
  await expect(header).toHaveAttribute('aria-expanded', 'false');
  // This point is on the chevron, right beside the settings button.
  const cog = (await button(page, 'Settings').first().boundingBox())!;
  // Clicks 22 pixels to the right of the settings button, at half its height, so that the header
  // itself gets the press.
  await page.mouse.click(cog.x + cog.width + 22, cog.y + cog.height / 2);
  await expect(header).toHaveAttribute('aria-expanded', 'true');
  await expect(pressed).toHaveText('settings');
});
