import { useEffect, useEffectEvent } from 'react';

import { fmt, getI18n, type AppLocale } from '@/constants/i18n';
import { useCountdown } from '@/hooks/useCountdown';
import { isRateLimit, secondsToWait } from '@/lib/auth/rate-limit';

/**
 * The text to show for an error. A rate limit reads as a countdown in the user's language; the service's own
 * wording of it never shows.
 */
export function useRateLimitCountdown(
  error: string | null,
  locale: AppLocale,
): { displayError: string | null; active: boolean } {
  const { left, start } = useCountdown();
  const wait = error === null ? null : secondsToWait(error);

  // Each new `error` restarts the countdown, and so does the same error after it was cleared.
  const restart = useEffectEvent(() => start(wait ?? 0));
  useEffect(() => restart(), [error]);

  const t = getI18n(locale);
  if (error === null) return { displayError: null, active: false };
  if (wait !== null) {
    const active = left > 0;
    return { displayError: active ? fmt(t.rateLimitCountdown, { n: left }) : null, active };
  }
  return { displayError: isRateLimit(error) ? t.rateLimitGeneric : error, active: false };
}
