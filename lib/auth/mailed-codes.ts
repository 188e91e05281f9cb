import { type AuthError, isAuthRetryableFetchError } from '@supabase/supabase-js';

import { secondsToWait } from '@/lib/auth/rate-limit';

/** The address to which this run of the app has had a code mailed last, by what the code is for. */
const mailed: Record<'signup' | 'recovery', string | null> = { signup: null, recovery: null };

export function noteMail(use: keyof typeof mailed, email: string, error: AuthError | null): void {
  // Without an answer the mail may have left all the same.
  if (!error || isAuthRetryableFetchError(error)) mailed[use] = email;
}

/** The code in the last mail was accepted, and will not be again. */
export const forgetMail = (use: keyof typeof mailed): void => void (mailed[use] = null);

/** A request that is refused as too soon tells that the last code can still be entered. */
export const isCodeInMail = (use: keyof typeof mailed, email: string, refusal: string): boolean =>
  mailed[use] === email && secondsToWait(refusal) !== null;
