import { expect, test, type Page } from '@playwright/test';

import { openApp } from './fixtures';

// The camera and the photo library, used on the developers' page.

test.beforeEach(async ({ page }) => {
  await openApp(page, { as: null, path: '/dev/views' });
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Draws a photo of 400 × 300 pixels with a red top left corner. A JPEG also says that it has to be turned to the right.
 */
const drawPhoto = (page: Page, type: 'image/jpeg' | 'image/png') =>
  page.evaluate((type) => {
    const canvas = document.createElement('canvas');
    [canvas.width, canvas.height] = [400, 300];
    const context = canvas.getContext('2d')!;
    context.fillStyle = 'red';
    context.fillRect(0, 0, 150, 150);
    const file = atob(canvas.toDataURL(type).split(',')[1]);
    // An Exif block with one entry: orientation 6.
    const exif = 'ffe10022 457869660000 4d4d002a00000008 0001 0112000300000001 00060000 00000000';
    const mark = exif.replace(/ /g, '').replace(/../g, (byte) => String.fromCharCode(parseInt(byte, 16)));
    return btoa(type === 'image/jpeg' ? file.slice(0, 2) + mark + file.slice(2) : file);
  }, type);

/** The colours in the corners of the cut-out middle: top left, top right, bottom right, bottom left. */
const corners = (page: Page) =>
  page.getByRole('img', { name: 'Its middle' }).evaluate(async (view) => {
    const image = new Image();
    image.src = (view.querySelector('img') ?? (view as HTMLImageElement)).src;
    await image.decode();
    const canvas = document.createElement('canvas');
    const side = (canvas.width = canvas.height = image.naturalWidth);
    const context = canvas.getContext('2d')!;
    context.drawImage(image, 0, 0);
    const places = [
      [9, 9],
      [side - 9, 9],
      [side - 9, side - 9],
      [9, side - 9],
    ];
    return places.map(([x, y]) => {
      const [red, green] = context.getImageData(x, y, 1, 1).data;
      if (red < 50) return green < 50 ? 'black' : 'green';
      return green < 50 ? 'red' : 'white';
    });
  });

test('a photo is cut as it is drawn, though its file lies on its side', async ({ page }) => {
  const choose = async (name: string, mimeType: 'image/jpeg' | 'image/png') => {
    const chooser = page.waitForEvent('filechooser');
    await button(page, 'Photo library').click();
    await (
      await chooser
    ).setFiles({ name, mimeType, buffer: Buffer.from(await drawPhoto(page, mimeType), 'base64') });
  };
  await choose('turned.jpg', 'image/jpeg');
  await expect(page.getByTestId('camera-answer')).toHaveText('300 × 400');
  expect(await corners(page)).toEqual(['black', 'red', 'black', 'black']);

  // Transparent areas become white.
  await choose('clear.png', 'image/png');
  await expect(page.getByTestId('camera-answer')).toHaveText('400 × 300');
  expect(await corners(page)).toEqual(['red', 'white', 'white', 'white']);
});

test('the camera takes a picture', async ({ page }) => {
  await button(page, 'Open the camera').click();
  await expect(page.getByTestId('camera-answer')).toHaveText('ready');
  await button(page, 'Take a picture').click();
  await expect(page.getByTestId('camera-answer')).toHaveText('1920 × 1080');
  // The browser's test camera shows a green background.
  expect(await corners(page)).toEqual(['green', 'green', 'green', 'green']);
});
