import type { AuthError } from '@supabase/supabase-js';

import { confirmAccount, isCodeInMail, requestAccount } from '@/lib/auth/email-sign-up';
import { authErrorText, messageOf, sanitizeAuthError } from '@/lib/auth/errors';
import { isRateLimit, secondsToWait } from '@/lib/auth/rate-limit';
import { endWaits, patchAuth, whileLoading } from '@/lib/auth/state';
import type { AuthState, IdentityType, SignUpResult } from '@/lib/auth/types';
import { getQuickLocale } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';
import { createLatest } from '@/lib/utils/latest';

/**
 * Signing up and in, and recovering a password. Nothing here navigates: a success arrives as an event of the
 * auth client, and the gates follow the session.
 */
const { auth } = supabase;

type AuthReply = { data: unknown; error: AuthError | null };
type Answer<R extends AuthReply> =
  { data: Extract<R, { error: null }>['data']; error: null } | { data: null; error: string };

/** One auth call: its data, or the message of its failure. */
export async function ask<R extends AuthReply>(call: () => Promise<R>): Promise<Answer<R>> {
  try {
    const { data, error } = await call();
    return error ? { data: null, error: messageOf(error) } : { data, error: null };
  } catch (error) {
    return { data: null, error: messageOf(error) };
  }
}

const flows = createLatest();
let flow = flows.begin();

/** The user leaves a flow by going back. */
function leaveFlow(patch: Partial<AuthState>): void {
  flow = flows.begin();
  endWaits();
  patchAuth({ ...patch, error: null });
}

/**
 * Starts a step and returns the function that shows its outcome. An outcome that arrives after the user went
 * back is dropped.
 */
function beginStep(): (outcome: Partial<AuthState>) => void {
  const { isCurrent } = flow;
  patchAuth({ error: null });
  return (outcome) => {
    if (isCurrent()) patchAuth(outcome);
  };
}

/** Shows the failure and returns its text; a success shows `onSuccess`. */
async function run(
  call: () => Promise<AuthReply>,
  onSuccess: Partial<AuthState> = {},
): Promise<string | null> {
  const show = beginStep();
  const { error } = await ask(call);
  const text = error === null ? null : sanitizeAuthError(error);
  show(text === null ? onSuccess : { error: text });
  return authErrorText(text, getQuickLocale());
}

const runLoading: typeof run = (call, onSuccess) => whileLoading(() => run(call, onSuccess));

/**
 * Sign-up trims a password before it is stored, password recovery does not. So the trimmed password is tried
 * first and, when the server refuses it, the password as typed.
 */
export async function signIn(email: string, password: string): Promise<void> {
  const trimmed = password.trim();
  const show = beginStep();
  await whileLoading(async () => {
    const call = async () => {
      const reply = await auth.signInWithPassword({ email, password: trimmed });
      const refused = reply.error?.code === 'invalid_credentials' && trimmed !== password;
      return refused ? auth.signInWithPassword({ email, password }) : reply;
    };
    const { error } = await ask(call);
    if (error === NOT_CONFIRMED) show(await askForCode(email));
    else if (error !== null) show({ error: sanitizeAuthError(error) });
  });
}

const NOT_CONFIRMED = 'Email not confirmed';

/**
 * Somebody who signed up but never entered the code gets a new one. When that is refused as too soon, the last
 * one is still valid.
 */
async function askForCode(email: string): Promise<Partial<AuthState>> {
  const { error } = await ask(() => auth.resend({ type: 'signup', email }));
  const tooSoon = error !== null && (isRateLimit(error) || secondsToWait(error) !== null);
  return { pendingVerification: email, error: error === null || tooSoon ? null : sanitizeAuthError(error) };
}

export async function signUp(email: string, password: string, fullName: string): Promise<SignUpResult> {
  const show = beginStep();
  const { data, error } = await whileLoading(() => ask(() => requestAccount(email, password, fullName)));
  if (error !== null) {
    if (/already (been )?registered/i.test(error)) return 'email_exists';
    if (isCodeInMail(email, error)) {
      show({ pendingVerification: email });
      return 'pending';
    }
    show({ error: sanitizeAuthError(error) });
    return 'error';
  }
  const { user, session } = data;
  // To keep addresses secret the service answers for a registered one with a user that has no identity.
  if (user?.identities?.length === 0) return 'email_exists';
  if (!user || session) return 'ok';
  show({ pendingVerification: email });
  return 'pending';
}

export const verifyOtp = async (email: string, token: string): Promise<boolean> =>
  (await runLoading(() => confirmAccount(email, token), {
    pendingVerification: null,
  })) === null;

export async function resendVerification(email: string): Promise<void> {
  await run(() => auth.resend({ type: 'signup', email }));
}

export const cancelVerification = (): void => leaveFlow({ pendingVerification: null });

// By phone

export async function signInWithPhone(
  phone: string,
  shouldCreateUser = true,
): Promise<{ ok: boolean; error?: string }> {
  const error = await runLoading(() => auth.signInWithOtp({ phone, options: { shouldCreateUser } }), {
    pendingPhoneVerification: phone,
  });
  return error === null ? { ok: true } : { ok: false, error };
}

export const verifyPhoneOtp = async (phone: string, token: string): Promise<boolean> =>
  (await runLoading(() => auth.verifyOtp({ phone, token, type: 'sms' }), {
    pendingPhoneVerification: null,
  })) === null;

export async function resendPhoneOtp(phone: string): Promise<{ error?: string }> {
  const error = await run(() => auth.signInWithOtp({ phone }));
  return error === null ? {} : { error };
}

export const cancelPhoneVerification = (): void => leaveFlow({ pendingPhoneVerification: null });

// A forgotten password: the right code signs the user in, who then chooses a new one

const NO_EMAIL_RESET = { pendingPasswordReset: null, passwordResetVerified: false };
const NO_PHONE_RESET = { pendingPhonePasswordReset: null, phonePasswordResetVerified: false };

export async function requestPasswordReset(email: string): Promise<void> {
  await runLoading(() => auth.resetPasswordForEmail(email), { pendingPasswordReset: email });
}

export async function verifyPasswordResetOtp(email: string, token: string): Promise<void> {
  await runLoading(() => auth.verifyOtp({ email, token, type: 'recovery' }), { passwordResetVerified: true });
}

export async function updatePassword(password: string): Promise<void> {
  await runLoading(() => auth.updateUser({ password }), { ...NO_EMAIL_RESET, ...NO_PHONE_RESET });
}

export const cancelPasswordReset = (): void => leaveFlow(NO_EMAIL_RESET);

const sendResetCode = (phone: string) => auth.signInWithOtp({ phone, options: { shouldCreateUser: false } });

export const requestPhonePasswordReset = async (phone: string): Promise<boolean> =>
  (await runLoading(() => sendResetCode(phone), { pendingPhonePasswordReset: phone })) === null;

export async function verifyPhonePasswordResetOtp(phone: string, token: string): Promise<void> {
  await runLoading(() => auth.verifyOtp({ phone, token, type: 'sms' }), { phonePasswordResetVerified: true });
}

export async function resendPhonePasswordResetOtp(phone: string): Promise<void> {
  await run(() => sendResetCode(phone));
}

export const cancelPhonePasswordReset = (): void => leaveFlow(NO_PHONE_RESET);

export async function checkAccountExists(type: IdentityType, value: string): Promise<boolean> {
  try {
    const { data } = await supabase.functions.invoke('check-account-exists', { body: { type, value } });
    return data?.exists === true;
  } catch {
    return false;
  }
}
