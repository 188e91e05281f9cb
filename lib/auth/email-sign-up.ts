import { AuthError, isAuthRetryableFetchError } from '@supabase/supabase-js';

import { checkAccountExists } from '@/lib/auth/account-exists';
import { CODE_ANSWER_LOST } from '@/lib/auth/errors';
import { updateProfile } from '@/lib/auth/profile-update';
import { noteEntered } from '@/lib/auth/sent-codes';
import { authStore, patchAuth } from '@/lib/auth/state';
import { supabase } from '@/lib/supabase';

/**
 * Creates accounts by e-mail, for the sign-in screen and for the set-up.
 *
 * Anybody can sign up with somebody else's address. So an account has no password and no name when its code is
 * accepted. The app then sets those typed by the person who entered the code.
 */
const { auth } = supabase;

/** The values typed at the sign-up that still waits for its code. They are kept in memory only. */
let typed: { email: string; password: string; fullName: string } | null = null;

export const rememberTyped = (email: string, password: string, fullName = ''): void => {
  typed = { email, password, fullName };
};

export function requestAccount(email: string, password: string, fullName: string) {
  rememberTyped(email, password, fullName);
  return auth.signUp({ email, password, options: { data: { full_name: fullName } } });
}

/** Sets the signed-in user's password. Choosing the current one again is a success, too. */
export async function setPassword(password: string, data?: object) {
  const send = () => auth.updateUser({ password, data });
  let reply = await send();
  // Without a reply the password may or may not be set. Repeating the request is harmless and settles that.
  if (isAuthRetryableFetchError(reply.error)) reply = await send();
  if (reply.error?.code !== 'same_password') return reply;
  // The server has refused the whole request, so `data` is sent again by itself.
  return data ? auth.updateUser({ data }) : { data: null, error: null };
}

const ANSWER_LOST = { data: null, error: new AuthError(CODE_ANSWER_LOST.zh) };

/**
 * Sends another code. If an earlier code was accepted and only the reply was lost, the service would send no mail, so
 * this returns `ANSWER_LOST`.
 */
export async function resendCode(email: string) {
  const isUnanswered = authStore.get().unsetPassword === email.toLowerCase();
  if (isUnanswered && (await checkAccountExists('email', email))) return ANSWER_LOST;
  return auth.resend({ type: 'signup', email });
}

/**
 * Confirms the account by its code and sets the password that was typed at the sign-up. That password is gone after a
 * restart, and setting it can fail: `lacksPassword` is then true, and the user has to choose one. `unsetPassword` is
 * stored before the request, because the app can be closed at any moment.
 */
export async function confirmAccount(email: string, token: string) {
  const known = typed?.email === email ? typed : null;
  const address = email.toLowerCase();
  // True after an earlier attempt that got no reply.
  const isRepeated = authStore.get().unsetPassword === address;
  patchAuth({ unsetPassword: address });
  const reply = await auth.verifyOtp({ email, token, type: 'signup' });
  if (reply.error) {
    const isUnanswered = isAuthRetryableFetchError(reply.error);
    const exists = await checkAccountExists('email', email);
    // The service accepts each code once. If its reply was lost, the account exists but has no password.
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
