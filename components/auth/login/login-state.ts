import { lacksPassword } from '@/lib/auth/pending';
import { buildE164, countryOf, normalizePhoneLocal } from '@/lib/auth/phone';
import type { AuthState, IdentityType } from '@/lib/auth/types';

/** The user's choices and input on the sign-in screen. Pending codes are part of `AuthState`. */
export interface LoginForm {
  /** True on the log-in tab, false on the sign-up tab. */
  isLogin: boolean;
  loginMethod: IdentityType;
  emailText: string;
  passwordText: string;
  /** The digits without the calling code. The same goes for `resetPhoneText`. */
  phoneText: string;
  /** The ISO code of the selected region, such as "GB". Empty when none is selected. */
  selectedIso: string;
  /** Whether the user is resetting a forgotten password. */
  forgotMode: boolean;
  forgotMethod: IdentityType;
  resetEmailText: string;
  resetPhoneText: string;
  /**
   * A new password that the server has not stored yet. It is filled in again after another code for the same account.
   */
  unstored: { account: string; password: string } | null;
  /** Whether a user who signed in by phone is asked for an e-mail address. */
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
  unstored: null,
  bindEmailMode: false,
};

/** The address or number whose code was accepted. Its view stays, disabled, until the auth gate opens the app. */
export interface Verified {
  kind: IdentityType;
  target: string;
}

/** A code that was sent to `target`. */
export interface SentCode {
  name: 'code';
  /** 'enter' for signing in or up, 'reset' for resetting a password. */
  use: 'enter' | 'reset';
  by: IdentityType;
  target: string;
  /** Whether the code was right. The auth gate is then about to open the app. */
  accepted: boolean;
}

export type LoginView =
  | SentCode
  | { name: 'bindEmail' }
  | { name: 'newPassword'; by: IdentityType }
  | { name: 'forgot' }
  | { name: 'main' };

type PendingCodes = Pick<
  AuthState,
  | 'pendingVerification'
  | 'pendingPhoneVerification'
  | 'pendingPasswordReset'
  | 'passwordResetVerified'
  | 'pendingPhonePasswordReset'
  | 'phonePasswordResetVerified'
  | 'session'
  | 'unsetPassword'
>;

/** Returns the view to show. The first condition that is met decides. */
export function viewOf(
  codes: PendingCodes,
  form: Pick<LoginForm, 'bindEmailMode' | 'forgotMode'>,
  verified: Verified | null,
): LoginView {
  if (form.bindEmailMode) return { name: 'bindEmail' };
  // The code view stays while the code is checked, because that request may also set the password.
  if (lacksPassword(codes) && !verified) return { name: 'newPassword', by: 'email' };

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

/** Returns to the log-in tab and keeps what the user has typed. */
export const backAtLogin = (form: LoginForm): LoginForm => ({
  ...form,
  isLogin: true,
  forgotMode: false,
  forgotMethod: 'email',
  bindEmailMode: false,
});

const dialOf = (iso: string): string => countryOf(iso)?.dial ?? '';

/** Chooses a region and removes its calling code from numbers that were typed before. */
export const withRegion = (form: LoginForm, iso: string): LoginForm => ({
  ...form,
  selectedIso: iso,
  phoneText: normalizePhoneLocal(form.phoneText, dialOf(iso)),
  resetPhoneText: normalizePhoneLocal(form.resetPhoneText, dialOf(iso)),
});

/** A password of spaces only is not allowed, because the log-in form treats it as empty. */
export const isPassword = (text: string): boolean => text.length >= 6 && text.trim() !== '';

/** The problems of a phone number, each with the key of its text in the string table. */
export const phoneProblemTexts = {
  noRegion: 'loginSelectRegion',
  blank: 'enterPhoneNumber',
  invalid: 'loginInvalidPhone',
} as const;

type PhoneCheck =
  { e164: string; problem?: undefined } | { e164?: undefined; problem: keyof typeof phoneProblemTexts };

/** Returns the typed number in international format, or the problem with it. */
export async function checkPhone(iso: string, text: string): Promise<PhoneCheck> {
  if (!countryOf(iso)) return { problem: 'noRegion' };
  if (!text.trim()) return { problem: 'blank' };
  const { valid, e164 } = await buildE164(iso, dialOf(iso), text);
  return valid ? { e164 } : { problem: 'invalid' };
}

/** The next position of the dragged card, in points. Beyond -10 and 40 the card follows only 30 % of the movement. */
export function pull(position: number, movement: number): number {
  'worklet';
  const next = position + movement;
  if (next < -10) return -10 + (next + 10) * 0.3;
  if (next > 40) return 40 + (next - 40) * 0.3;
  return next;
}
