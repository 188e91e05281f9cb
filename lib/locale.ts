import type { AppLocale } from '@/constants/i18n/types';
import { kv } from '@/lib/kv';
import { localeSources } from '@/lib/platform/device-locale';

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

/** For texts outside the language gate: the choice on this phone, else the device's language. */
export function getQuickLocale(): AppLocale {
  const chosen = kv.get(KEY);
  return isAppLocale(chosen) ? chosen : resolveDeviceLocale();
}

const stored = kv.get(KEY);
let override: AppLocale | null = isAppLocale(stored) ? stored : null;
const listeners = new Set<() => void>();

function changeOverride(next: AppLocale | null) {
  override = next;
  if (next === null) kv.remove(KEY);
  else kv.set(KEY, next);
  for (const listener of [...listeners]) listener();
}

/**
 * The language chosen in the app, ahead of the device's. It is mirrored in the local key
 * `app_language`, which code without a screen reads.
 */
export const setLocaleOverride = (locale: AppLocale) => changeOverride(locale);
export const resetLocaleOverride = () => changeOverride(null);
export const getOverrideSnapshot = () => override;

export function subscribeOverride(callback: () => void): () => void {
  const own = () => callback();
  listeners.add(own);
  return () => void listeners.delete(own);
}
