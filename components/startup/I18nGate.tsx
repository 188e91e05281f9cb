import type { ReactNode } from 'react';

import { getI18n } from '@/constants/i18n';
import { useUserLocale } from '@/hooks/useAuth';
import { I18nProvider } from '@/hooks/useLocale';

/** Provides the texts in the user's language to everything inside it. */
export function I18nGate({ children }: { children: ReactNode }) {
  return <I18nProvider value={getI18n(useUserLocale())}>{children}</I18nProvider>;
}
