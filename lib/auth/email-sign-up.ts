import { isAuthRetryableFetchError } from '@supabase/supabase-js';

import { secondsToWait } from '@/lib/auth/rate-limit';
import { supabase } from '@/lib/supabase';

/** New accounts by e-mail, for the sign-in screen and for the set-up. */
const { auth } = supabase;

/** Whose code is awaited. The password is never stored. */
let awaited: { email: string; password: string } | null = null;

/** The address whose request got no answer. A code may have been sent all the same. */
let unanswered: string | null = null;

export async function requestAccount(email: string, password: string, fullName: string) {
  awaited = { email, password };
  const reply = await auth.signUp({ email, password, options: { data: { full_name: fullName } } });
  if (isAuthRetryableFetchError(reply.error)) unanswered = email;
  else if (!reply.error) unanswered = null;
  return reply;
}

/** A second request that is refused as too soon tells that the first one did send a code. */
export const isCodeInMail = (email: string, refusal: string): boolean =>
  unanswered === email && secondsToWait(refusal) !== null;

/**
 * The service takes each code once. When its answer gets lost, the account is there, but the code is refused and no
 * other one is sent. The password then opens it.
 */
export async function confirmAccount(email: string, token: string) {
  const reply = await auth.verifyOtp({ email, token, type: 'signup' });
  if (!reply.error || awaited?.email !== email) return reply;
  const signedIn = await auth.signInWithPassword(awaited);
  return signedIn.error ? reply : signedIn;
}
