import { createContext, useContext, useState, useSyncExternalStore } from 'react';

import { getI18n, type AppLocale, type I18nTable } from '@/constants/i18n';
import {
  getOverrideSnapshot,
  isAppLocale,
  resolveDeviceLocale,
  subscribeOverride,
} from '@/lib/settings/locale';

export type { AppLocale } from '@/constants/i18n';
export { resetLocaleOverride, resolveDeviceLocale, setLocaleOverride } from '@/lib/settings/locale';

const I18nContext = createContext<I18nTable | null>(null);

/** Gives the screens below it the table passed as `value`. */
export const I18nProvider = I18nContext.Provider;

export const useI18n = (): I18nTable => useContext(I18nContext) ?? getI18n('zh');

/** The preferred language (the profile's), else the override, else the device's. */
export function useLocale(preferred?: string | null): AppLocale {
  const override = useSyncExternalStore(subscribeOverride, getOverrideSnapshot, getOverrideSnapshot);
  const [device] = useState(resolveDeviceLocale);
  if (isAppLocale(preferred)) return preferred;
  return isAppLocale(override) ? override : device;
}
