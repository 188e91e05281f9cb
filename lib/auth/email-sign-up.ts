import { AuthError, isAuthRetryableFetchError } from '@supabase/supabase-js';

import { checkAccountExists } from '@/lib/auth/account-exists';
import { noteMail } from '@/lib/auth/mailed-codes';
import { updateProfile } from '@/lib/auth/profile-update';
import { patchAuth } from '@/lib/auth/state';
import { uuid } from '@/lib/platform/random';
import { supabase } from '@/lib/supabase';

/**
 * New accounts by e-mail, for the sign-in screen and for the set-up.
 *
 * Anybody can sign up with somebody else's address, and the service keeps the password of whoever came first. The one
 * that counts is that of the person who enters the code, so it is set with the session that the code opens.
 */
const { auth } = supabase;

/** What was typed for the address whose code is awaited. It is never stored on the phone. */
let typed: { email: string; password: string; fullName: string } | null = null;

export const rememberTyped = (email: string, password: string, fullName = ''): void => {
  typed = { email, password, fullName };
};

export async function requestAccount(email: string, password: string, fullName: string) {
  rememberTyped(email, password, fullName);
  const reply = await auth.signUp({ email, password, options: { data: { full_name: fullName } } });
  noteMail('signup', email, reply.error);
  return reply;
}

/** Sets the signed-in user's password. To choose the present one again is a success, too. */
export async function setPassword(password: string, data?: object) {
  const send = () => auth.updateUser({ password, data });
  let reply = await send();
  // Without an answer nobody knows whether it was set. A second time does no harm, and tells.
  if (isAuthRetryableFetchError(reply.error)) reply = await send();
  return reply.error?.code === 'same_password' ? { data: null, error: null } : reply;
}

/** Replaces a password that a stranger may have chosen by one that nobody knows, until the user has chosen theirs. */
export const endUnknownPassword = () => setPassword(uuid(), { full_name: null, avatar_url: null });

/**
 * Enters the code. Afterwards `lacksPassword` tells whether the user still has to choose a password: after a restart
 * nobody knows the one that was typed, and setting it can fail. This is noted before the request, so that the app can
 * end at any moment.
 */
export async function confirmAccount(email: string, token: string) {
  const known = typed?.email === email ? typed : null;
  patchAuth({ unsetPassword: email.toLowerCase() });
  const reply = await auth.verifyOtp({ email, token, type: 'signup' });
  // The service takes each code once. When its answer gets lost, the account is there, but the code is refused and no
  // other one is sent. The password then opens it, unless it is a stranger's.
  const entry = reply.error && known ? await auth.signInWithPassword(known) : reply;
  if (entry.error) {
    if (isAuthRetryableFetchError(reply.error)) return reply;
    // The note stays when there is an account, since its password may be a stranger's.
    if (await checkAccountExists('email', email))
      return { data: null, error: new AuthError('User already registered') };
    patchAuth({ unsetPassword: null });
    return reply;
  }
  if (!known) {
    await endUnknownPassword();
    return entry;
  }
  // The metadata may be a stranger's, too.
  const change = await setPassword(known.password, { full_name: known.fullName || null, avatar_url: null });
  if (change.error) return change;
  patchAuth({ unsetPassword: null });
  typed = null;
  if (known.fullName) await updateProfile({ full_name: known.fullName }).catch(() => null);
  return entry;
}
