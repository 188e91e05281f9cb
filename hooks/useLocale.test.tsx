// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';

/** Loads the modules anew, as a fresh start of the app does. */
async function start(stored: string | null, deviceLanguages: string[] = ['en-US']) {
  // Modules imported from here on are new instances. The store is therefore imported again below,
  // so that the hook and the test share one.
  vi.resetModules();
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(deviceLanguages);
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(deviceLanguages[0] ?? '');
  const freshKv = (await import('@/lib/kv')).kv;
  if (stored === null) freshKv.remove('app_language');
  else freshKv.set('app_language', stored);
  return { ...(await import('@/hooks/useLocale')), ...(await import('@/lib/settings/locale')), kv: freshKv };
}

beforeEach(() => {
  // Takes back the spies on `navigator`, `Storage` and `Intl`, which would otherwise reach into
  // the next test.
  vi.restoreAllMocks();
  kv.remove('app_language');
});

describe('the language of a screen', () => {
  // Columns: the profile's language, the stored override, the device's languages, the expected
  // result. A value that is no app language, such as `system` or `fr`, is passed over for the next
  // source. So with `system`, nothing stored and `zh-Hant-TW`, the device decides and gives `zh`.
  it.each([
    ['en', 'zh', ['zh-CN'], 'en'],
    ['system', 'zh', ['en-US'], 'zh'],
    ['system', null, ['zh-Hant-TW'], 'zh'],
    [undefined, null, ['yue-HK'], 'en'],
    [null, 'fr', ['zh-CN'], 'zh'],
  ])('profile %s, stored %s, device %s: %s', async (profile, stored, device, expected) => {
    const { useLocale } = await start(stored, device);
    expect(renderHook(() => useLocale(profile)).result.current).toBe(expected);
  });

  it('follows the override while it is mounted, and the local key mirrors it', async () => {
    const app = await start(null);
    const { result, unmount } = renderHook(() => app.useLocale());
    expect(result.current).toBe('en');
    // The hook is already mounted, so this passes only if the override tells its subscribers.
    act(() => app.setLocaleOverride('zh'));
    expect(result.current).toBe('zh');
    expect(app.kv.get('app_language')).toBe('zh');
    act(() => app.resetLocaleOverride());
    expect(result.current).toBe('en');
    // A reset removes the key and does not store the device's language, so a later start follows
    // the device again.
    expect(app.kv.get('app_language')).toBeNull();
    unmount();
  });

  it('changes even when the store refuses the write', async () => {
    const app = await start(null);
    // Replaced after `start`, so only the write of the override fails. The new language must then
    // come from memory.
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new Error('full');
    });
    const { result } = renderHook(() => app.useLocale());
    act(() => app.setLocaleOverride('zh'));
    expect(result.current).toBe('zh');
  });
});

it('falls back to English when nobody knows the device language', async () => {
  const app = await start(null, []);
  // The list of languages is empty as well, so neither the browser nor `Intl` can name a language.
  vi.spyOn(Intl, 'DateTimeFormat').mockImplementation(() => {
    throw new Error('no locale data');
  });
  expect(app.resolveDeviceLocale()).toBe('en');
});

it('gives the Chinese texts where no provider stands above', async () => {
  const { useI18n } = await start(null);
  // The device is set to English here, which shows that the fallback of `useI18n` does not depend
  // on it.
  expect(renderHook(() => useI18n()).result.current.tabHome).toBe('首页');
});
