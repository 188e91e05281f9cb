import type { AppLocale } from '@/constants/i18n/types';
import { kv } from '@/lib/kv';
import { localeSources } from '@/lib/platform/device-locale';
import { createStore } from '@/lib/utils/store';

/*
 * How to get the language:
 * - Views call `useTexts()`, or `useLanguage()` if they need more than texts. The profile's choice comes first, then
 *   this phone's.
 * - The sign-in screen calls `useLocale()` and passes that language to its views. Its language button must also work
 *   when the profile of a user who resets the password has another language.
 * - Code without a view (reminders, the splash, toasts, messages of the services) calls `getQuickLocale()`.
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
      // Continues with the next source.
    }
  }
  return 'en';
}

export function resolveDeviceLocale(): AppLocale {
  return getDeviceLocale().toLowerCase().startsWith('zh') ? 'zh' : 'en';
}

/** The language for texts outside of views: the one chosen on this phone, otherwise the device's. */
export function getQuickLocale(): AppLocale {
  const chosen = kv.get(KEY);
  return isAppLocale(chosen) ? chosen : resolveDeviceLocale();
}

const stored = kv.get(KEY);
const override = createStore<AppLocale | null>(isAppLocale(stored) ? stored : null);

/**
 * Sets the language chosen in the app, which overrides the device's. The local key `app_language` stores it for the
 * next start and for code without a view.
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
