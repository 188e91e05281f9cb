import { buildE164, countryOf, normalizePhoneLocal } from '@/lib/auth/phone';
import type { AuthState, IdentityType } from '@/lib/auth/types';

/** What the sign-in screen remembers while it is open. The codes on their way live in the account itself. */
export interface LoginForm {
  /** The log-in tab; else the sign-up tab. */
  isLogin: boolean;
  loginMethod: IdentityType;
  emailText: string;
  passwordText: string;
  /** National digits, as is `resetPhoneText`. */
  phoneText: string;
  /** Empty as long as no region is chosen. */
  selectedIso: string;
  forgotMode: boolean;
  forgotMethod: IdentityType;
  resetEmailText: string;
  resetPhoneText: string;
  bindEmailMode: boolean;
}

export const emptyForm: LoginForm = {
  isLogin: true,
  loginMethod: 'email',
  emailText: '',
  passwordText: '',
  phoneText: '',
  selectedIso: '',
  forgotMode: false,
  forgotMethod: 'email',
  resetEmailText: '',
  resetPhoneText: '',
  bindEmailMode: false,
};

/** An address or number whose code was right: its view stays, at rest, until the gate leads on. */
export interface Verified {
  kind: IdentityType;
  target: string;
}

export interface CodeView {
  name: 'code';
  /** What the code is for: to come in, or to choose a new password. */
  use: 'enter' | 'reset';
  by: IdentityType;
  target: string;
  accepted: boolean;
}

export type LoginView =
  | CodeView
  | { name: 'bindEmail' }
  | { name: 'newPassword'; by: IdentityType }
  | { name: 'forgot' }
  | { name: 'main' };

type CodesUnderWay = Pick<
  AuthState,
  | 'pendingVerification'
  | 'pendingPhoneVerification'
  | 'pendingPasswordReset'
  | 'passwordResetVerified'
  | 'pendingPhonePasswordReset'
  | 'phonePasswordResetVerified'
>;

/** The one view that shows: the first in this order that has a reason to. */
export function viewOf(
  codes: CodesUnderWay,
  form: Pick<LoginForm, 'bindEmailMode' | 'forgotMode'>,
  verified: Verified | null,
): LoginView {
  if (form.bindEmailMode) return { name: 'bindEmail' };

  const entering = [
    ['email', codes.pendingVerification],
    ['phone', codes.pendingPhoneVerification],
  ] as const;
  for (const [by, pending] of entering) {
    const target = pending ?? (verified?.kind === by ? verified.target : null);
    if (target) return { name: 'code', use: 'enter', by, target, accepted: !pending };
  }

  const resetting = [
    ['email', codes.pendingPasswordReset, codes.passwordResetVerified],
    ['phone', codes.pendingPhonePasswordReset, codes.phonePasswordResetVerified],
  ] as const;
  for (const [by, target, done] of resetting) {
    if (target && done) return { name: 'newPassword', by };
    if (target) return { name: 'code', use: 'reset', by, target, accepted: false };
  }

  return { name: form.forgotMode ? 'forgot' : 'main' };
}

/** Back on the log-in tab, with everything typed still there. */
export const backAtLogin = (form: LoginForm): LoginForm => ({
  ...form,
  isLogin: true,
  forgotMode: false,
  forgotMethod: 'email',
  bindEmailMode: false,
});

const dialOf = (iso: string): string => countryOf(iso)?.dial ?? '';

/** A calling code typed before its region was known goes. */
export const withRegion = (form: LoginForm, iso: string): LoginForm => ({
  ...form,
  selectedIso: iso,
  phoneText: normalizePhoneLocal(form.phoneText, dialOf(iso)),
  resetPhoneText: normalizePhoneLocal(form.resetPhoneText, dialOf(iso)),
});

type PhoneCheck = { e164: string } | { problem: 'noRegion' | 'blank' | 'invalid' };

/** May a code go to this number? */
export function checkPhone(iso: string, text: string): PhoneCheck {
  if (!countryOf(iso)) return { problem: 'noRegion' };
  if (!text.trim()) return { problem: 'blank' };
  const { valid, e164 } = buildE164(iso, dialOf(iso), text);
  return valid ? { e164 } : { problem: 'invalid' };
}

/** One step of pulling the card: beyond a short way it follows the finger only in part. */
export function pull(position: number, movement: number): number {
  'worklet';
  const next = position + movement;
  if (next < -10) return -10 + (next + 10) * 0.3;
  if (next > 40) return 40 + (next - 40) * 0.3;
  return next;
}
