import {
  AuthError,
  isAuthRetryableFetchError,
  type User,
  type VerifyEmailOtpParams,
  type VerifyMobileOtpParams,
} from '@supabase/supabase-js';

import { getI18n } from '@/constants/i18n';
import {
  confirmAccount,
  rememberTyped,
  requestAccount,
  resendCode,
  setPassword,
} from '@/lib/auth/email-sign-up';
import {
  authErrorText,
  CODE_USED_UP,
  isCodeAnswerLost,
  isCodeRefused,
  isTakenError,
  messageOf,
  RESET_CUT_OFF,
  sanitizeAuthError,
} from '@/lib/auth/errors';
import { lacksPassword, mayReset } from '@/lib/auth/pending';
import { loadProfile, validateSessionOrSignOut } from '@/lib/auth/profile-load';
import { isRateLimit, secondsToWait } from '@/lib/auth/rate-limit';
import { isCodeThere, noteEntered } from '@/lib/auth/sent-codes';
import { takeOver } from '@/lib/auth/session-marker';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore, endWaits, patchAuth, whileLoading } from '@/lib/auth/state';
import type { AuthState, SignUpResult } from '@/lib/auth/types';
import { getQuickLocale } from '@/lib/settings/locale';
import { supabase } from '@/lib/supabase';
import { createLatest } from '@/lib/utils/latest';

/**
 * Sign-up, sign-in and password recovery. No function here navigates: a success arrives as an event of the auth client,
 * and the gates around the screens follow the session.
 */
const { auth } = supabase;

export type AuthReply = { data: unknown; error: AuthError | null };
type Answer<R extends AuthReply> =
  { data: Extract<R, { error: null }>['data']; error: null } | { data: null; error: string };

/** Makes an auth call and returns its data, or the message of its failure. */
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

/** Called when the user goes back. Steps of the flow that are still running no longer change the state. */
function leaveFlow(patch: Partial<AuthState>): void {
  flow = flows.begin();
  endWaits();
  patchAuth({ ...patch, error: null });
}

/** Starts a step and returns the function that shows its outcome. The outcome is dropped if the user has gone back. */
function beginStep(): (outcome: Partial<AuthState>) => void {
  const { isCurrent } = flow;
  patchAuth({ error: null });
  return (outcome) => {
    if (isCurrent()) patchAuth(outcome);
  };
}

/** Runs a step. Shows a failure and returns its text, or applies `onSuccess` to the state and returns null. */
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
    if (error === null) patchAuth({ unsetPassword: null });
    else if (error !== NOT_CONFIRMED) show({ error: sanitizeAuthError(error) });
    else {
      rememberTyped(email, trimmed);
      show(await askForCode(email));
    }
  });
}

const NOT_CONFIRMED = 'Email not confirmed';

/**
 * Sends a new code to somebody who signed up but never entered one. If the service refuses that as too soon, the last
 * code is still valid.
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
    if (isCodeThere(email, error)) {
      show({ pendingVerification: email });
      return 'pending';
    }
    show({ error: sanitizeAuthError(error) });
    return 'error';
  }
  const { user, session } = data;
  // To keep addresses secret, the service returns a user without identities when the address is already registered.
  if (user?.identities?.length === 0) return 'email_exists';
  if (!user || session) return 'ok';
  show({ pendingVerification: email });
  return 'pending';
}

/** Returns true when the code was accepted and the account has a password. */
export async function verifyOtp(email: string, token: string): Promise<boolean> {
  const show = beginStep();
  return whileLoading(async () => {
    const { error } = await ask(() => confirmAccount(email, token));
    if (error === null) show({ pendingVerification: null });
    // The code is used up, but the account exists. The error leads the user to "Forgot Password".
    else if (isCodeAnswerLost(error)) show({ pendingVerification: null, error });
    else if (isTakenError(error))
      show({ pendingVerification: null, error: getI18n(getQuickLocale()).loginEmailExists });
    else show({ error: sanitizeAuthError(error) });
    return error === null && !lacksPassword(authStore.get());
  });
}

export async function resendVerification(email: string): Promise<void> {
  const error = await run(() => resendCode(email));
  if (isCodeAnswerLost(error)) patchAuth({ pendingVerification: null });
}

export const cancelVerification = (): void => leaveFlow({ pendingVerification: null });

/** The last code whose check got no reply. The service accepts each code once, so it may be used up. */
let unanswered: string | null = null;

type EnteredCode = VerifyMobileOtpParams | VerifyEmailOtpParams;

async function enterCode(request: EnteredCode) {
  const reply = await auth.verifyOtp(request);
  if (!reply.error) noteEntered('phone' in request ? request.phone : request.email);
  const isUsedUp = unanswered === request.token && isCodeRefused(reply.error?.message);
  unanswered = isAuthRetryableFetchError(reply.error) ? request.token : null;
  return isUsedUp ? { data: reply.data, error: new AuthError(CODE_USED_UP.zh) } : reply;
}

// Sign-in by phone

/** Sends a code by text message. If one was sent a moment ago, that counts as success. */
async function textCode(phone: string, shouldCreateUser: boolean) {
  const reply = await auth.signInWithOtp({ phone, options: { shouldCreateUser } });
  const isThere = reply.error && isCodeThere(phone, reply.error.message);
  return isThere ? { data: null, error: null } : reply;
}

export async function signInWithPhone(
  phone: string,
  shouldCreateUser = true,
): Promise<{ ok: boolean; error?: string }> {
  const error = await runLoading(() => textCode(phone, shouldCreateUser), {
    pendingPhoneVerification: phone,
  });
  return error === null ? { ok: true } : { ok: false, error };
}

export const verifyPhoneOtp = async (phone: string, token: string): Promise<boolean> =>
  (await runLoading(() => enterCode({ phone, token, type: 'sms' }), {
    pendingPhoneVerification: null,
  })) === null;

export async function resendPhoneOtp(phone: string): Promise<{ error?: string }> {
  const error = await run(() => auth.signInWithOtp({ phone }));
  return error === null ? {} : { error };
}

export const cancelPhoneVerification = (): void => leaveFlow({ pendingPhoneVerification: null });

// Password recovery: the code signs the user in, who then chooses a new password

const NO_EMAIL_RESET = { pendingPasswordReset: null, passwordResetVerified: false };
const NO_PHONE_RESET = { pendingPhonePasswordReset: null, phonePasswordResetVerified: false };

export async function requestPasswordReset(email: string): Promise<void> {
  // A second request comes from the page that waits for the code. There the user must see that no other code was sent.
  const isSecond = authStore.get().pendingPasswordReset === email;
  const send = async () => {
    const reply = await auth.resetPasswordForEmail(email);
    const isThere = !isSecond && reply.error && isCodeThere(email, reply.error.message);
    return isThere ? { data: null, error: null } : reply;
  };
  await runLoading(send, { pendingPasswordReset: email });
}

const SAME_MOMENT_MS = 1_000;

/** Whether this sign-in was also the first to confirm the address. The account then has no password. */
const isFirstProof = ({ email_confirmed_at: confirmed, last_sign_in_at: signedIn }: User): boolean =>
  Date.parse(signedIn ?? '') - Date.parse(confirmed ?? '') < SAME_MOMENT_MS;

export async function verifyPasswordResetOtp(email: string, token: string): Promise<void> {
  const enter = async () => {
    const reply = await enterCode({ email, token, type: 'recovery' });
    if (reply.error) return reply;
    const { user } = reply.data;
    if (user && isFirstProof(user)) patchAuth({ unsetPassword: user.email });
    return reply;
  };
  if ((await runLoading(enter, { passwordResetVerified: true })) === null) await takeOver();
}

export async function updatePassword(password: string): Promise<void> {
  const done = { ...NO_EMAIL_RESET, ...NO_PHONE_RESET, pendingVerification: null, unsetPassword: null };
  const reset = async () => {
    const reply = await setPassword(password);
    if (!reply.error) {
      await takeOver();
      return reply;
    }
    // The client notices the end of its session only at the next renewal, so the server is asked.
    if (!isAuthRetryableFetchError(reply.error)) await validateSessionOrSignOut();
    return authStore.get().session ? reply : { data: null, error: new AuthError(RESET_CUT_OFF.zh) };
  };
  await runLoading(mayReset(authStore.get()) ? reset : () => setPassword(password), done);
}

/**
 * Leaves the recovery. Without a new password the account stays with the device that signed in last, so the profile is
 * loaded to check the marker.
 */
function leaveReset(patch: Partial<AuthState>): void {
  const period = mayReset(authStore.get()) ? currentPeriod() : null;
  leaveFlow(patch);
  if (period) void loadProfile(period, { silent: true });
}

export const cancelPasswordReset = (): void => leaveReset(NO_EMAIL_RESET);

export const requestPhonePasswordReset = async (phone: string): Promise<boolean> =>
  (await runLoading(() => textCode(phone, false), { pendingPhonePasswordReset: phone })) === null;

export async function verifyPhonePasswordResetOtp(phone: string, token: string): Promise<void> {
  const enter = () => enterCode({ phone, token, type: 'sms' });
  if ((await runLoading(enter, { phonePasswordResetVerified: true })) === null) await takeOver();
}

export async function resendPhonePasswordResetOtp(phone: string): Promise<void> {
  await run(() => auth.signInWithOtp({ phone, options: { shouldCreateUser: false } }));
}

export const cancelPhonePasswordReset = (): void => leaveReset(NO_PHONE_RESET);
