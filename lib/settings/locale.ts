import type { AppLocale } from '@/constants/i18n/types';
import { kv } from '@/lib/kv';
import { localeSources } from '@/lib/platform/device-locale';
import { createStore } from '@/lib/utils/store';

/*
 * Who asks for the language:
 * - views by `useTexts()` and, for more than texts, `useLanguage()`: the profile's choice, else this phone's;
 * - the sign-in screen by `useLocale()`, and its views get that language, too: its language button must also
 *   work when the profile of a user who resets the password names another language;
 * - what runs without a view (reminders, the splash, toasts, messages of the services) by `getQuickLocale()`.
 */
const KEY = 'app_language';

export const isAppLocale = (value: unknown): value is AppLocale => value === 'zh' || value === 'en';

/** The raw device language: "zh", "en-US", "zh_Hans_CN". */
export function getDeviceLocale(): string {
  for (const source of localeSources) {
    try {
      const found = source();
      if (found) return found;
    } catch {
      // The next source may know.
    }
  }
  return 'en';
}

export function resolveDeviceLocale(): AppLocale {
  return getDeviceLocale().toLowerCase().startsWith('zh') ? 'zh' : 'en';
}

/** For texts without a view: the choice on this phone, else the device's language, as the screens have it. */
export function getQuickLocale(): AppLocale {
  const chosen = kv.get(KEY);
  return isAppLocale(chosen) ? chosen : resolveDeviceLocale();
}

const stored = kv.get(KEY);
const override = createStore<AppLocale | null>(isAppLocale(stored) ? stored : null);

/**
 * The language chosen in the app, ahead of the device's. It is mirrored in the local key
 * `app_language`, which code without a screen reads.
 */
export function setLocaleOverride(locale: AppLocale): void {
  kv.set(KEY, locale);
  override.set(locale);
}

export function resetLocaleOverride(): void {
  kv.remove(KEY);
  override.set(null);
}

export const { get: getOverrideSnapshot, subscribe: subscribeOverride } = override;
