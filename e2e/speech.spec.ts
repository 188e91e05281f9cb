/*
 * Checks reading aloud without listening to it. `listen` wraps the browser's playback, speech and
 * blob address functions before the app loads and keeps a log on `window`, which `heard` fetches
 * for the tests. The log shows whether a ring, the service's speech or the phone's own voice was
 * used, in which order, and whether the sounds were released.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { getLocalDateString } from '@/lib/dates/local-date';

import { backend, openApp } from './fixtures';

/** What the page played, in order: the starts and ends of sounds, and the texts that the phone's own voice has read. */
interface Heard {
  sounds: string[];
  phone: string[];
  /** The number of sounds that are still in memory. */
  held: number;
}
const heard = (page: Page) => page.evaluate(() => (window as unknown as { heard: Heard }).heard);

/** Records what the page plays, and simulates the phone's own voice, which this browser lacks. */
async function listen(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const log: Heard = { sounds: [], phone: [], held: 0 };
    const play = HTMLMediaElement.prototype.play;
    // Remembers the elements that already have listeners. An element played twice would otherwise
    // log its starts and ends twice.
    const known = new WeakSet<HTMLMediaElement>();
    const { createObjectURL, revokeObjectURL } = URL;
    const addresses = new Set<string>();
    const voice = {
      getVoices: () => [{ voiceURI: 'phone', lang: 'en-US' }],
      cancel() {},
      speak(utterance: SpeechSynthesisUtterance) {
        log.phone.push(utterance.text);
        // The text is logged when reading starts, and the end is reported 300 ms later, so the app
        // has to wait as it would for a real voice.
        setTimeout(() => utterance.onend?.(new Event('end') as SpeechSynthesisEvent), 300);
      },
    };
    Object.assign(window, { heard: log });
    // `speechSynthesis` is a read-only property of the window, so it must be redefined; a plain
    // assignment wouldn't replace it.
    Object.defineProperty(window, 'speechSynthesis', { value: voice });
    class Utterance {
      constructor(readonly text: string) {}
    }
    Object.defineProperty(window, 'SpeechSynthesisUtterance', { value: Utterance });
    Object.assign(HTMLMediaElement.prototype, {
      play(this: HTMLMediaElement) {
        if (!known.has(this)) {
          // Speech is played from a blob address, and whatever has another source counts as the
          // ring.
          const name = /^blob:/.test(this.src) ? 'speech' : 'ring';
          this.addEventListener('playing', () => log.sounds.push(`${name} starts`));
          this.addEventListener('ended', () => log.sounds.push(`${name} ends`));
        }
        known.add(this);
        return play.call(this);
      },
    });
    Object.assign(URL, {
      createObjectURL(blob: Blob) {
        const address = createObjectURL.call(URL, blob);
        // `add` returns the set itself, so `size` already includes the new address.
        log.held = addresses.add(address).size;
        return address;
      },
      revokeObjectURL(address: string) {
        addresses.delete(address);
        log.held = addresses.size;
        revokeObjectURL.call(URL, address);
      },
    });
  });
}

const button = (place: Page | Locator, name: string) => place.getByRole('button', { name });

test('three sentences are read one after the other, and leave nothing in memory', async ({ page }) => {
  await listen(page);
  await openApp(page, { path: '/dev/views' });
  await button(page, 'Read aloud').click();
  await expect(page.getByTestId('overlay-result')).toHaveText('read', { timeout: 30_000 });
  await expect(button(page, 'Stop reading aloud')).toHaveCount(0);
  const { sounds, phone, held } = await heard(page);
  // Three pairs of start and end in strict turn: overlapping sentences would give two starts in a
  // row.
  expect(sounds).toEqual(Array.from({ length: 3 }, () => ['speech starts', 'speech ends']).flat());
  expect([phone, held]).toEqual([[], 0]);
});

test('a meal review is read after a ring, by the phone when the service fails, and one tap silences it', async ({
  page,
}) => {
  const { user, session } = await backend.createAccount({ onboarded: true, profile: { language: 'en' } });
  await backend.sql(
    `insert into meal_records (user_id, date, source, food_name, calories, meal_review)
     values ($1, $2, 'ai_chat', 'Rice bowl', 500, 'Good choice. Add some greens.')`,
    [user.id, getLocalDateString()],
  );
  await listen(page);
  await openApp(page, { as: { user, session }, path: '/meal-manager' });
  await button(page, 'Rice bowl').first().click();
  await button(page, 'AI Meal Review').click();

  // The fault covers up to 20 requests of this user, so repeated attempts fail as well and the
  // phone's voice has to take over.
  await backend.addFault({ path: 'tts/tts', user: user.id, status: 500, times: 20 });
  await button(page, 'Read this aloud').click();
  await expect.poll(async () => (await heard(page)).phone).toEqual(['Good choice. Add some greens.']);
  expect((await heard(page)).sounds).toEqual(['ring starts', 'ring ends']);
  await expect(button(page, 'Stop reading aloud')).toHaveCount(0);

  // Stopped soon after the tap. The list of the phone's texts must stay at the one entry from the
  // first reading.
  await button(page, 'Read this aloud').click();
  await button(page, 'Stop reading aloud').first().click();
  await expect(button(page, 'Read this aloud')).toBeVisible();
  await expect(button(page, 'Stop reading aloud')).toHaveCount(0);
  expect((await heard(page)).phone).toHaveLength(1);
});

test('the camera reads its review by itself, once it is complete, until the camera closes', async ({
  page,
}) => {
  await listen(page);
  await openApp(page, { path: '/dev/views', localKeys: { tts_auto_read: 'true' } });
  await button(page, 'meal type').click();
  // The list has no "speech ends", so the camera is closed while the review is still being read.
  await expect
    .poll(async () => (await heard(page)).sounds)
    .toEqual(['ring starts', 'ring ends', 'speech starts']);
  await button(page, 'Close').first().click();
  await expect(button(page, 'Stop reading aloud')).toHaveCount(0);
  // Speech that was cut off must give up its blob address too, not just speech that was played to
  // its end.
  await expect.poll(async () => (await heard(page)).held).toBe(0);
  expect((await heard(page)).phone).toEqual([]);
});
