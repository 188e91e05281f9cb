import { expect, test, type Page } from '@playwright/test';

import { openApp } from './fixtures';

// The ways to enter a meal in the camera: by photo, from the library, spoken or typed. Afterwards the camera and the
// microphone must be off.

/**
 * Installs a speech recogniser that the test controls, and collects the tracks of every opened camera and microphone.
 */
const hearTests = () => {
  const devices = navigator.mediaDevices;
  const open = devices.getUserMedia.bind(devices);
  const tracks: MediaStreamTrack[] = [];
  devices.getUserMedia = async (wish) => {
    const stream = await open(wish);
    tracks.push(...stream.getTracks());
    return stream;
  };
  class Recognition {
    onstart?: () => void;
    onend?: () => void;
    onresult?: (event: object) => void;
    start() {
      Object.assign(window, { recognition: this });
      setTimeout(() => this.onstart?.());
    }
    stop() {}
    abort() {}
  }
  Object.assign(window, { tracks, webkitSpeechRecognition: Recognition });
};

const say = (page: Page, text: string, isFinal = true) =>
  page.evaluate(
    ([transcript, isFinal]) => {
      const { recognition } = window as unknown as { recognition: { onresult: (event: object) => void } };
      recognition.onresult({ results: [Object.assign([{ transcript }], { isFinal })] });
    },
    [text, isFinal] as const,
  );

const devicesOn = (page: Page) =>
  page.evaluate(() =>
    (window as unknown as { tracks: MediaStreamTrack[] }).tracks
      .filter(({ readyState }) => readyState === 'live')
      .map(({ kind }) => kind),
  );

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function openCamera(page: Page, prepare: () => void = () => {}) {
  await page.addInitScript(hearTests);
  await page.addInitScript(prepare);
  await openApp(page, { localKeys: { center_tab_mode: 'camera', photo_ai_consent_v1: 'true' } });
  await page.getByRole('tab', { name: 'Quick Scan' }).click();
}

/** Opens the sheet for speaking and waits until the microphone is open. */
async function speak(page: Page, opener: string) {
  await page.evaluate(() => Object.assign(window, { recognition: null }));
  await button(page, opener).click();
  await page.waitForFunction(() => Boolean((window as unknown as { recognition: unknown }).recognition));
}

test('a spoken meal can be mended before it is sent, and a spoken correction goes off at once', async ({
  page,
}) => {
  await openCamera(page);
  await speak(page, 'Describe by voice');
  await say(page, 'rice and', false);
  await expect(page.getByText('rice and', { exact: true })).toBeVisible();
  await say(page, 'rice and chicken');
  const field = page.getByRole('textbox', { name: 'Describe your meal' });
  await expect(field).toHaveValue('rice and chicken');
  // The camera is off, too, while somebody types.
  await expect.poll(() => devicesOn(page)).toEqual([]);
  await field.fill('rice');
  await field.press('Enter');
  const card = page.getByRole('button', { name: /, Edit food name/ });
  await expect(page.getByRole('button', { name: /^Rice, .*Edit food name/ })).toBeVisible();

  await card.click();
  await speak(page, 'Correct by voice');
  // Listening is stopped by a tap. The words must still correct the card and not become a new meal.
  const request = page.waitForRequest((sent) => /functions\/v1\/chat/.test(sent.url()));
  await say(page, 'chicken', false);
  await button(page, 'Stop listening').click();
  await button(page, 'Send').click();
  expect((await request).postData()).toContain('chicken');
  await expect(page.getByRole('button', { name: /^Chicken, .*Edit food name/ })).toBeVisible();
});

test('two quick taps take one photo, and the camera goes off with its view', async ({ page }) => {
  const uploads: string[] = [];
  page.on('request', (sent) => {
    if (sent.method() === 'POST' && /storage\/v1\/object\/food-images/.test(sent.url()))
      uploads.push(sent.url());
  });
  await openCamera(page);
  await expect.poll(() => devicesOn(page)).toEqual(['video']);
  await button(page, 'Quick Food Scan').dblclick();
  await expect(button(page, 'Record Meal')).toBeVisible();
  expect(uploads).toHaveLength(1);
  expect(await devicesOn(page)).toEqual([]);

  // The first "Close" leads back to the viewfinder, the second one out of the camera.
  await button(page, 'Close').click();
  await expect.poll(() => devicesOn(page)).toEqual(['video']);
  await button(page, 'Close').click();
  await expect(button(page, 'Quick Food Scan')).toHaveCount(0);
  await expect.poll(() => devicesOn(page)).toEqual([]);
});

test('without the camera there is still the library', async ({ page }) => {
  await openCamera(page, () => {
    const { permissions } = navigator;
    permissions.query = async () => ({ state: 'denied' }) as PermissionStatus;
  });
  await expect(page.getByText('Camera Permission Required')).toBeVisible();
  await expect(button(page, 'Quick Food Scan')).toHaveCount(0);

  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Photo library').click();
  await (await chooser).setFiles('assets/images/food-bg-1.png');
  await button(page, 'Confirm Crop').click();
  await expect(button(page, 'Record Meal')).toBeVisible();
});
