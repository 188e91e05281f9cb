/*
 * Checks that saving a picture, starting an Android intent and sharing a text answer with a value
 * when something fails, instead of throwing. The imports that end in `.ts` load the phone's
 * modules on top of mocked packages, while `shareText` meets a stubbed `navigator`. The mocks look
 * up `phone` when they are used, so a test can change the phone's state between two calls.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { shareText } from '@/lib/platform/share';

// State and calls of the phone's mocked packages.
const phone = {
  androidApi: 35,
  granted: true,
  openedApp: vi.fn<(action: string) => Promise<void>>(),
  download: vi.fn<() => Promise<void>>(),
  added: vi.fn<(uri: string) => void>(),
};

vi.mock('react-native', () => ({
  Platform: {
    // A getter, because `saveImage` reads the version on each call and a test lowers it between
    // two saves.
    get Version() {
      return phone.androidApi;
    },
  },
}));
vi.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  File: class {
    static downloadFileAsync = () => phone.download();
    uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
  },
}));
vi.mock('expo-media-library', () => ({
  requestPermissionsAsync: async () => ({ granted: phone.granted }),
  Asset: { create: async (uri: string) => phone.added(uri) },
}));
vi.mock('expo-application', () => ({ applicationId: 'app.zuruvuz' }));
vi.mock('expo-intent-launcher', () => ({ startActivityAsync: (action: string) => phone.openedApp(action) }));

beforeEach(() => {
  // This also drops the rejections given to `download` and `openedApp`, which would otherwise
  // carry over into the next test.
  vi.resetAllMocks();
  Object.assign(phone, { androidApi: 35, granted: true });
});

it('a photo is downloaded and added; only an old phone asks first, and a refusal downloads nothing', async () => {
  const { saveImage } = await import('./save-image.ts');
  const save = () => saveImage({ uri: 'https://zuruvuz.test/photo' }, 'meal_1.jpg');
  phone.granted = false;
  // API 35 is not below 30, so no permission is requested and `granted: false` has no effect.
  expect(await save()).toBe('saved');
  expect(phone.added).toHaveBeenCalledExactlyOnceWith('file:///cache/meal_1.jpg');

  phone.androidApi = 29;
  expect(await save()).toBe('refused');
  // This is still the one download of the first save: the refusal returned before a second.
  expect(phone.download).toHaveBeenCalledOnce();

  phone.granted = true;
  phone.download.mockRejectedValue(new Error('response has status: 404'));
  expect(await save()).toBe('failed');
  expect(phone.added).toHaveBeenCalledOnce();
});

it('an action that no app takes is told from one whose screen is already opening', async () => {
  const { sendIntent } = await import('./intents.ts');
  expect(await sendIntent('android.settings.SETTINGS')).toBe(true);
  phone.openedApp.mockRejectedValue(Object.assign(new Error('none'), { code: 'ERR_UNEXPECTED' }));
  expect(await sendIntent('android.speech.tts.engine.INSTALL_TTS_DATA')).toBe(false);
  phone.openedApp.mockRejectedValue(Object.assign(new Error('wait'), { code: 'E_ACTIVITY_ALREADY_STARTED' }));
  expect(await sendIntent('android.settings.SETTINGS')).toBe(true);
});

it.each([
  ['chosen', true, () => {}],
  ['closed', true, () => fail('AbortError')],
  ['open already', true, () => fail('InvalidStateError')],
  ['forbidden', false, () => fail('NotAllowedError')],
  ['absent', false, null],
])('the browser’s share sheet, %s: %s', async (_case, answer, share) => {
  // Without `canShare` the answer is false before anything is shared. In the other cases the async
  // `share` turns what `fail` throws into a rejected promise, as a browser would give.
  vi.stubGlobal('navigator', share ? { canShare: () => true, share: async () => share() } : {});
  expect(await shareText({ title: 'Lunch', text: 'Omelette' })).toBe(answer);
  vi.unstubAllGlobals();
});

function fail(name: string): never {
  throw new DOMException('', name);
}
