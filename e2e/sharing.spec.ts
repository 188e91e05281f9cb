/*
 * Presses the share button on a development page and inspects the picture that comes out, once
 * through a simulated share sheet and once as a download. The replacements on `navigator` are
 * installed before the page loads, so that the app meets them whenever it asks whether files can
 * be shared.
 */
import { expect, test } from '@playwright/test';

import { openApp } from './fixtures';

test('a card becomes a picture with its photo cropped, not squeezed, and goes to the share sheet', async ({
  page,
}) => {
  await page.addInitScript(() => {
    Object.assign(navigator, {
      canShare: () => true,
      share: async ({ files }: ShareData) => Object.assign(window, { sharedFile: files?.[0] }),
    });
  });
  await page.route('**/food-images/dev/dinner.png', async (route) => {
    // The photo arrives only after the button was pressed.
    await new Promise((resolve) => setTimeout(resolve, 1500));
    // The photo covers the card's 300 × 150 points, which cuts off its red bands.
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="1200" height="800">
      <rect width="1200" height="800" fill="#ff0000"/><rect y="100" width="1200" height="600" fill="#00ff00"/></svg>`;
    await route.fulfill({
      body: svg,
      contentType: 'image/svg+xml',
      headers: {
        'access-control-allow-origin': '*',
        'access-control-allow-headers': 'authorization, apikey',
      },
    });
  });
  await openApp(page, { path: '/dev/views' });
  await page.getByRole('button', { name: 'Share picture' }).click();
  await expect(page.getByTestId('answer')).toHaveText('true');

  const picture = await page.evaluate(async () => {
    const { sharedFile } = window as unknown as { sharedFile: File };
    const bitmap = await createImageBitmap(sharedFile);
    const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
    context.drawImage(bitmap, 0, 0);
    const colorAt = (x: number, y: number) => [...context.getImageData(x, y, 1, 1).data];
    return {
      size: [bitmap.width, bitmap.height],
      top: colorAt(540, 12),
      bottom: colorAt(540, 528),
      corner: colorAt(0, 0),
      sunIsDrawn: colorAt(130, 702)[0] > 200,
    };
  });
  // With 1080 pixels for 300 points, the photo is 540 pixels high. Scaled by 0.25 to cover the
  // card, it is 200 points high and loses 25 at the top and bottom, which are its red bands (100
  // of 800 rows). Squeezed into the card instead, it would show 67 red pixels at each edge, and
  // rows 12 and 528 would be red.
  expect(picture).toEqual({
    size: [1080, 864],
    top: [0, 255, 0, 255],
    bottom: [0, 255, 0, 255],
    corner: [0, 0, 0, 0],
    sunIsDrawn: true,
  });
});

test('a browser that shares no files saves the picture', async ({ page }) => {
  await page.addInitScript(() => Object.assign(navigator, { canShare: () => false }));
  await openApp(page, { path: '/dev/views' });
  // The wait begins before the click, since a download that starts at once could be missed
  // afterwards.
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Share picture' }).click();
  expect((await download).suggestedFilename()).toBe('zuruvuz.png');
});
