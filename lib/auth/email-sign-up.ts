import { AuthError, isAuthRetryableFetchError } from '@supabase/supabase-js';

import { checkAccountExists } from '@/lib/auth/account-exists';
import { CODE_ANSWER_LOST } from '@/lib/auth/errors';
import { updateProfile } from '@/lib/auth/profile-update';
import { noteEntered } from '@/lib/auth/sent-codes';
import { authStore, patchAuth } from '@/lib/auth/state';
import { supabase } from '@/lib/supabase';

/**
 * New accounts by e-mail, for the sign-in screen and for the set-up.
 *
 * Anybody can sign up with somebody else's address. So the code leaves the account without a password and a name, and
 * those of the person who has entered it are set with the session that it opens.
 */
const { auth } = supabase;

/** What was typed for the address whose code is awaited. It is never stored on the phone. */
let typed: { email: string; password: string; fullName: string } | null = null;

export const rememberTyped = (email: string, password: string, fullName = ''): void => {
  typed = { email, password, fullName };
};

export function requestAccount(email: string, password: string, fullName: string) {
  rememberTyped(email, password, fullName);
  return auth.signUp({ email, password, options: { data: { full_name: fullName } } });
}

/** Sets the signed-in user's password. To choose the present one again is a success, too. */
export async function setPassword(password: string, data?: object) {
  const send = () => auth.updateUser({ password, data });
  let reply = await send();
  // Without an answer nobody knows whether it was set. A second time does no harm, and tells.
  if (isAuthRetryableFetchError(reply.error)) reply = await send();
  if (reply.error?.code !== 'same_password') return reply;
  // The refusal covers the data, too.
  return data ? auth.updateUser({ data }) : { data: null, error: null };
}

const ANSWER_LOST = { data: null, error: new AuthError(CODE_ANSWER_LOST.zh) };

/** Sends another code. When an earlier one was accepted and only its answer got lost, no mail would come. */
export async function resendCode(email: string) {
  const isUnanswered = authStore.get().unsetPassword === email.toLowerCase();
  if (isUnanswered && (await checkAccountExists('email', email))) return ANSWER_LOST;
  return auth.resend({ type: 'signup', email });
}

/**
 * Enters the code. Afterwards `lacksPassword` tells whether the user still has to choose a password: after a restart
 * nobody knows the one that was typed, and setting it can fail. This is noted before the request, so that the app can
 * end at any moment.
 */
export async function confirmAccount(email: string, token: string) {
  const known = typed?.email === email ? typed : null;
  const address = email.toLowerCase();
  // An earlier try has ended without an answer.
  const isRepeated = authStore.get().unsetPassword === address;
  patchAuth({ unsetPassword: address });
  const reply = await auth.verifyOtp({ email, token, type: 'signup' });
  if (reply.error) {
    const isUnanswered = isAuthRetryableFetchError(reply.error);
    const exists = await checkAccountExists('email', email);
    // The service takes each code once. When its answer got lost, the account is there, but has no password.
    if (exists && (isUnanswered || isRepeated)) return ANSWER_LOST;
    if (!isUnanswered) patchAuth({ unsetPassword: null });
    return exists ? { data: null, error: new AuthError('User already registered') } : reply;
  }
  noteEntered(email);
  if (!known) return reply;
  const { password, fullName } = known;
  const change = await setPassword(password, fullName ? { full_name: fullName } : undefined);
  if (change.error) return change;
  patchAuth({ unsetPassword: null });
  typed = null;
  if (fullName) await updateProfile({ full_name: fullName }).catch(() => null);
  return reply;
}
