/*
 * Walks through sample states of the food camera on the developers' page and checks the layout,
 * the card, its alerts and the texts of the wait. Each test opens a state by the button that bears
 * its name and then works inside the dialog that comes up, so queries don't reach the page behind
 * it. The small viewport matters: several checks ask whether something still fits on the screen,
 * and would prove little on a large one.
 */
import { expect, test, type Page } from '@playwright/test';

import { scrollTo } from './fixtures';

// The stages of the food camera from the shutter to the recorded meal, shown one by one on the developers' page.

test.use({ viewport: { width: 360, height: 640 } });

/** Opens the camera in one of the sample states. */
async function show(page: Page, state: string) {
  await page.goto('/dev/views');
  await page.getByRole('button', { name: state, exact: true }).click();
  return page.getByRole('dialog', { name: 'Food camera' });
}

test('a growing review moves no meal button, and a small screen holds them all', async ({ page }) => {
  // The box is measured while the review is still being fetched and compared once the long text is
  // there. Equal boxes mean that neither place nor size changed, so a tap aimed at "Lunch" can't
  // land on its neighbour.
  const camera = await show(page, 'meal type');
  const lunch = camera.getByRole('button', { name: 'Lunch' });
  const other = camera.getByRole('button', { name: 'Other' });
  await expect(camera.getByText("Getting this meal's review")).toBeVisible();
  const before = await lunch.boundingBox();
  await expect(other).toBeInViewport({ ratio: 1 });

  // The longest review of the samples is longer than its box.
  await expect(camera.getByText(/(Plenty of protein.*){3}/).first()).toBeVisible();
  expect(await lunch.boundingBox()).toEqual(before);
  await expect(other).toBeInViewport({ ratio: 1 });
});

test('the card is scaled as it is shown, tells all nutrients and takes another name', async ({ page }) => {
  const camera = await show(page, 'card');
  const more = camera.getByRole('button', { name: '+15%' });
  // Both taps must count: the second scales what the first has left, and the 866 kcal below are
  // read after the two.
  await more.click();
  await more.click();
  await expect(camera.getByText('866 kcal')).toBeVisible();

  const caffeine = camera.getByText('Caffeine', { exact: true });
  await expect(caffeine).not.toBeInViewport();
  await camera.getByRole('button', { name: 'All Nutrition Details' }).click();
  await scrollTo(caffeine);

  const summary = camera.getByRole('button', { name: /866 kcal, Edit food name/ });
  await summary.click();
  const name = camera.getByRole('textbox', { name: 'Edit food name' });
  // Blanks alone are no name, so nothing can be sent. The next name has blanks around it, and the
  // card must open with "Fried rice" without them.
  await name.fill('   ');
  await expect(camera.getByRole('button', { name: 'Re-analyze' })).toBeDisabled();
  await name.fill(' Fried rice ');
  await name.press('Enter');
  await expect(camera.getByRole('button', { name: /^Fried rice, / })).toHaveAttribute(
    'aria-expanded',
    'false',
  );
});

test('a label that could not be read is told beside the card', async ({ page }) => {
  const camera = await show(page, 'card, failed label');
  await expect(camera.getByRole('alert')).toContainText('Could not extract nutrition data from label');
  await expect(camera.getByRole('alert')).toBeInViewport({ ratio: 1 });
  await expect(camera.getByRole('button', { name: 'Record Meal' })).toBeEnabled();
});

for (const { width, height, fits } of [
  { width: 360, height: 640, fits: true },
  { width: 320, height: 480, fits: false },
]) {
  test(`a busy AI leaves ${fits ? 'room' : 'no room'} for a tip at ${width} × ${height}`, async ({
    page,
  }) => {
    // This replaces the viewport set for the whole file, and comes before the page is opened. On
    // the smaller screen the waiting message must still be wholly visible, and the tip is what
    // gives way.
    await page.setViewportSize({ width, height });
    const camera = await show(page, 'analyzing, queued');
    await expect(camera.getByText(/Waiting for an available inference slot/)).toBeInViewport({ ratio: 1 });
    const tip = camera.getByText(/Nutrition Tip/);
    if (fits) await expect(tip).toBeInViewport({ ratio: 1 });
    else await expect(tip).not.toBeInViewport();
  });
}

test('the wait shows what really happens, and never a part of a tip', async ({ page }) => {
  let camera = await show(page, 'analyzing, queued');
  await expect(camera.getByText(/Waiting for an available inference slot \(\d+s\)/)).toBeVisible();
  // While the request is queued nothing is being parsed, so no count may be shown.
  await expect(camera.getByText(/Parsing \d/)).toHaveCount(0);

  camera = await show(page, 'analyzing, long name');
  // The pattern takes one digit from 3 to 9, so the count has to be seen early, before it reaches
  // 10.
  await expect(camera.getByText(/Parsing [3-9] \/ 49 nutrients/)).toBeInViewport({ ratio: 1 });
  await expect(camera.getByText('~1250 kcal')).toBeVisible();
  // All 49 names take about twelve seconds. The AI may take longer.
  await expect(camera.getByText('Finalizing... please wait...')).toBeVisible({ timeout: 40_000 });
});
