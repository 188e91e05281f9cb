/*
 * Checks how layers behave when they lie one above the other, on a small screen with motion
 * reduced. The main test drives a seeded random sequence through the samples and keeps its own
 * list of what should be open. After nearly every step it compares the page with that list: the
 * number of layers, the name of the top one, the focus and the toasts. Two shorter tests cover a
 * layer that closes beneath another one, and a sheet that goes away during a drag.
 */
import { expect, test, type Page } from '@playwright/test';

import { openApp, pressEscape } from './fixtures';

// Sheets, dialogs and pages that lie one above the other.

test.use({ viewport: { width: 360, height: 640 }, contextOptions: { reducedMotion: 'reduce' } });

test.beforeEach(async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
  await expect(page.getByTestId('splash')).toHaveCount(0);
});

/** Presses a button, even one that is covered. */
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).dispatchEvent('click');

/** The samples, with the names of their buttons. A sample closes when another one of its group opens. */
const samples = [
  { name: 'InfoModal', title: 'What are net carbs?', group: 1 },
  { name: 'OptionSheet', title: 'Theme', group: 2 },
  { name: 'NumericPickerModal', title: 'Weight', group: 2 },
  { name: 'TextInputSheet', title: 'Nickname', group: 2 },
  { name: 'SwipeableModal', title: 'All nutrients', group: 2 },
  { name: 'Layers', title: 'Note', group: 3 },
  { name: 'A page', title: 'Today’s Diet Management', group: 4 },
  { name: 'Text entry', title: 'Name this dish', group: 5 },
];

for (const seed of [1, 2]) {
  test(`layers open and close in any order (${seed})`, async ({ page }) => {
    let state = seed;
    const random = (count: number) => {
      // A fixed generator makes each run repeat the same steps. Seed 1 gives state 48271, and
      // 48271 % 8 is 7, so that run begins with "Text entry"; seed 2 begins with "A page".
      state = (state * 48271) % 2147483647;
      return state % count;
    };
    let open = [samples[random(samples.length)]];
    const opener = page.getByRole('button', { name: open[0].name, exact: true });
    // This is a real click, unlike those of press, so it also focuses the button that has to get
    // the focus back at the end.
    await opener.click();
    const story = [open[0].name];

    // After 30 steps the loop only presses Escape, until nothing is open.
    for (let step = 0; step < 30 || open.length > 0; step++) {
      const next = samples[random(samples.length)];
      // With fewer than two layers open it opens one, so the list can't run empty before step 30.
      if (step < 30 && (open.length < 2 || random(3) > 0)) {
        if (open.includes(next)) continue;
        if (random(3) === 0) await press(page, 'Three toasts');
        await press(page, next.name);
        // With "Theme" open, opening "Weight" leaves the count unchanged, since both belong to
        // group 2.
        open = [...open.filter(({ group }) => group !== next.group), next];
        story.push(next.name);
      } else {
        await pressEscape(page);
        open.pop();
        story.push('Escape');
      }

      const told = story.join(', ');
      // The selector also counts covered layers, while the role below must match a single dialog.
      // The story is printed on failure, to show the steps that led there.
      await expect(page.locator('[aria-modal]'), told).toHaveCount(open.length);
      const top = open.at(-1);
      if (!top) break;
      const dialog = page.getByRole('dialog');
      await expect(dialog, told).toHaveAccessibleName(top.title);
      await expect(dialog.and(page.locator(':focus-within')), told).toHaveCount(1);
      // All toasts are read in one step. With a locator, the next toast could appear between finding and reading them.
      const toasts = await page.evaluate(() =>
        Array.from(
          document.querySelectorAll('[data-testid="toast"]'),
          (toast) => toast.closest('[role="dialog"]') !== null,
        ),
      );
      // Either no toast is shown, or exactly one, and that one lies inside a dialog.
      expect([[], [true]], told).toContainEqual(toasts);
    }
    await expect(opener).toBeFocused();
    await opener.click();
    await expect(page.getByRole('dialog')).toHaveCount(1);
  });
}

test('the focus stays where it is while a layer beneath closes', async ({ page }) => {
  await press(page, 'A page');
  await press(page, 'Choice of many');
  const dinner = page.getByRole('button', { name: 'Dinner' });
  await dinner.focus();
  await page.getByRole('button', { name: 'Back' }).dispatchEvent('click');
  await expect(page.locator('[aria-modal]')).toHaveCount(1);
  await page.keyboard.press('Shift');
  await expect(dinner).toBeFocused();
});

test('a sheet that its parent hides slides out, also from under the finger that pulls at it', async ({
  page,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.reload();
  await press(page, 'Layers');
  const title = page.getByRole('heading', { name: 'Note', exact: true });
  await expect(title).toBeInViewport();
  // The sheet must have finished sliding in, or the measured place of its title would be outdated.
  await page.waitForTimeout(400);
  const { x, y } = (await title.boundingBox())!;
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y + 60, { steps: 6 });
  // The event needs no pointer, so the mouse button stays down and the drag goes on.
  await press(page, 'Terms text');
  await page.mouse.move(x, y + 30, { steps: 6 });
  await page.mouse.up();
  await expect(page.locator('[aria-modal]')).toHaveCount(1);
});
