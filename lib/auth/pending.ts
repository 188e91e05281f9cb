import type { User } from '@supabase/supabase-js';

import { RESET_CUT_OFF } from '@/lib/auth/errors';
import type { AuthState } from '@/lib/auth/types';
import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';

const KEY = 'auth_pending_v1';
/** No code is valid for longer. */
const CODE_MS = 3_600_000;

/** Whether a code that was sent at `since` can still be entered. */
export const isCodeFresh = (since: unknown, now: number): boolean =>
  typeof since === 'number' && Math.abs(now - since) < CODE_MS;

const NOTHING = {
  pendingVerification: null,
  pendingPhoneVerification: null,
  pendingPasswordReset: null,
  passwordResetVerified: false,
  pendingPhonePasswordReset: null,
  phonePasswordResetVerified: false,
  unsetPassword: null,
};

/** What the user still has to enter: a code that was sent, or a new password. */
export type Pending = Pick<AuthState, keyof typeof NOTHING>;

/** Whether the code of "Forgot Password" was accepted, and the new password is still to be set. */
export const mayReset = (state: Pending): boolean =>
  state.passwordResetVerified || state.phonePasswordResetVerified;

const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/**
 * What an earlier run of the app was waiting for: phones close the app while people look for the code in their
 * mail. A new password can be set for as long as the session lasts that its code has opened.
 */
export function readPending(now = Date.now()): Pending {
  const stored = kv.getJson(KEY);
  if (!isRecord(stored)) return NOTHING;
  const unsetPassword = textOrNull(stored.unsetPassword);
  const passwordResetVerified = stored.passwordResetVerified === true;
  const phonePasswordResetVerified = stored.phonePasswordResetVerified === true;
  const isAccepted = passwordResetVerified || phonePasswordResetVerified;
  if (!isAccepted && !isCodeFresh(stored.since, now)) return { ...NOTHING, unsetPassword };
  return {
    pendingVerification: textOrNull(stored.pendingVerification),
    pendingPhoneVerification: textOrNull(stored.pendingPhoneVerification),
    pendingPasswordReset: textOrNull(stored.pendingPasswordReset),
    passwordResetVerified,
    pendingPhonePasswordReset: textOrNull(stored.pendingPhonePasswordReset),
    phonePasswordResetVerified,
    unsetPassword,
  };
}

const KEYS = Object.keys(NOTHING) as (keyof Pending)[];

/** Stores what has changed for the next run. */
export function keepPending(before: Pending, state: Pending): void {
  if (KEYS.every((key) => before[key] === state[key])) return;
  if (KEYS.every((key) => !state[key])) kv.remove(KEY);
  else kv.setJson(KEY, { since: Date.now(), ...Object.fromEntries(KEYS.map((key) => [key, state[key]])) });
}

/** Without the session that the code has opened, no new password can be set. */
export const endAcceptedReset = (state: Pending): Partial<AuthState> =>
  mayReset(state) ? { ...NOTHING, unsetPassword: state.unsetPassword, error: RESET_CUT_OFF.zh } : {};

/** Whether the signed-in user has to choose a password before anything else. */
export const lacksPassword = ({
  session,
  unsetPassword,
}: Pick<AuthState, 'session' | 'unsetPassword'>): boolean =>
  unsetPassword !== null && session?.user.email === unsetPassword;

/** Whoever signs in does not get to see which code somebody else was waiting for. */
export function endPendingOfOthers(state: Pending, { email, phone }: User): Partial<Pending> {
  // The server keeps addresses in small letters, and numbers without their plus.
  const own = [email, phone && `+${phone}`];
  return KEYS.some((key) => own.includes(String(state[key]).toLowerCase())) ? {} : NOTHING;
}
