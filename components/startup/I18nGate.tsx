import type { ReactNode } from 'react';

import { getI18n } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { I18nProvider, useLocale } from '@/hooks/useLocale';

/** Gives everything below it the texts in the user's language. */
export function I18nGate({ children }: { children: ReactNode }) {
  const { profile } = useAuthContext();
  const locale = useLocale(profile?.language);
  return <I18nProvider value={getI18n(locale)}>{children}</I18nProvider>;
}
