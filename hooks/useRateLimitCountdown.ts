import { useEffect } from 'react';

import { fmt, getI18n, type AppLocale } from '@/constants/i18n';
import { useCountdown } from '@/hooks/useCountdown';
import { isRateLimit, secondsToWait } from '@/lib/auth/rate-limit';

/** What to show of an error: a wait counts down in the user's language, and its raw text never shows. */
export function useRateLimitCountdown(
  error: string | null,
  locale: AppLocale,
): { displayError: string | null; active: boolean } {
  const { left, start } = useCountdown();
  const wait = error === null ? null : secondsToWait(error);

  // The error is what starts the count: the same refusal, told again after it was cleared, counts anew.
  useEffect(() => {
    start(wait ?? 0);
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [error]);

  const t = getI18n(locale);
  if (error === null) return { displayError: null, active: false };
  if (wait !== null) {
    const active = left > 0;
    return { displayError: active ? fmt(t.rateLimitCountdown, { n: left }) : null, active };
  }
  return { displayError: isRateLimit(error) ? t.rateLimitGeneric : error, active: false };
}
