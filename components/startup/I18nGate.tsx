import { useEffect, type ReactNode } from 'react';

import { getI18n } from '@/constants/i18n';
import { useUserLocale } from '@/hooks/useAuth';
import { I18nProvider } from '@/hooks/useLocale';
import { setPageLanguage } from '@/lib/platform/page-language';

/** Provides the texts in the user's language to everything inside it. */
export function I18nGate({ children }: { children: ReactNode }) {
  const locale = useUserLocale();
  useEffect(() => setPageLanguage(locale), [locale]);
  return <I18nProvider value={getI18n(locale)}>{children}</I18nProvider>;
}
