/*
 * Compares the front wave's path data at two moments to tell whether it is being animated: it must
 * change on the home tab, and stay the same behind another tab or under reduced motion.
 */
import { expect, test, type Page } from '@playwright/test';

import { openApp } from './fixtures';

/** The outline of the front wave. */
const wave = (page: Page) => page.locator('path[d$="L80 220 L0 220 Z"]').last().getAttribute('d');

async function isMoving(page: Page): Promise<boolean> {
  // Two equal outlines 300 ms apart count as standing still.
  const before = await wave(page);
  await page.waitForTimeout(300);
  return before !== (await wave(page));
}

test('the water moves only while it is seen, and not for people who want less motion', async ({ page }) => {
  await openApp(page);
  await expect.poll(() => isMoving(page)).toBe(true);

  await page.getByRole('tab', { name: 'Track', exact: true }).click();
  await expect.poll(() => isMoving(page)).toBe(false);
  await page.getByRole('tab', { name: 'Home' }).click();
  await expect.poll(() => isMoving(page)).toBe(true);

  await page.emulateMedia({ reducedMotion: 'reduce' });
  await expect.poll(() => isMoving(page)).toBe(false);
});
