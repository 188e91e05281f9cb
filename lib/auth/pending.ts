import type { User } from '@supabase/supabase-js';

import { RESET_CUT_OFF } from '@/lib/auth/errors';
import type { AuthState } from '@/lib/auth/types';
import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';

const KEY = 'auth_pending_v1';
/** Longest time for which a code is valid. */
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

/** The state of flows in which the user still has to enter a code or a new password. */
export type Pending = Pick<AuthState, keyof typeof NOTHING>;

/** Whether the code of "Forgot Password" was accepted, and the new password is still to be set. */
export const mayReset = (state: Pending): boolean =>
  state.passwordResetVerified || state.phonePasswordResetVerified;

const textOrNull = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/**
 * Reads the flows left open by an earlier run of the app: phones close the app while people look for the code in
 * their mail. After an accepted code there is no time limit: the new password can be set until the session ends.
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

/** Stores the open flows for the app's next run, if they have changed. */
export function keepPending(before: Pending, state: Pending): void {
  if (KEYS.every((key) => before[key] === state[key])) return;
  if (KEYS.every((key) => !state[key])) kv.remove(KEY);
  else kv.setJson(KEY, { since: Date.now(), ...Object.fromEntries(KEYS.map((key) => [key, state[key]])) });
}

/** State changes for the end of a session: a password reset ends, too, because it needs the session of its code. */
export const endAcceptedReset = (state: Pending): Partial<AuthState> =>
  mayReset(state) ? { ...NOTHING, unsetPassword: state.unsetPassword, error: RESET_CUT_OFF.zh } : {};

/** Whether the signed-in user has to choose a password before anything else. */
export const lacksPassword = ({
  session,
  unsetPassword,
}: Pick<AuthState, 'session' | 'unsetPassword'>): boolean =>
  unsetPassword !== null && session?.user.email === unsetPassword;

/** State changes for a sign-in: open flows of another user are dropped, so that their address is not shown. */
export function endPendingOfOthers(state: Pending, { email, phone }: User): Partial<Pending> {
  // The server stores addresses in lower case and numbers without the plus.
  const own = [email, phone && `+${phone}`];
  return KEYS.some((key) => own.includes(String(state[key]).toLowerCase())) ? {} : NOTHING;
}
