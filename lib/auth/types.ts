import type { Session, User } from '@supabase/supabase-js';

import type { AppLocale } from '@/constants/i18n';
import type { ProfileRow } from '@/lib/tables/profile-row';

export type IdentityType = 'email' | 'phone';

export const IDENTITY_TAKEN = 'identity_taken';
type Taken = typeof IDENTITY_TAKEN;

export type SignUpResult = 'ok' | 'pending' | 'email_exists' | 'error';
export type IdentityAvailability = 'available' | 'taken' | 'error';
export type AddPhoneResult = 'pending' | 'done' | 'sms_unsubscribed' | 'error' | Taken;
export type AddEmailResult = 'pending' | 'done' | 'error' | Taken;
export type VerifyIdentityResult = 'done' | 'invalid_code' | 'error' | Taken;
export type UnbindRequestResult =
  'sent' | 'last_identity' | 'no_identity' | 'rate_limited' | 'sms_unsubscribed' | 'error';
export type UnbindResult = 'done' | 'invalid_code' | 'too_many_attempts' | 'last_identity' | 'error';

export interface OAuthResult {
  ok: boolean;
  /** Whether the account probably existed before this sign-in. Only meaningful if `ok` is true. */
  isExistingAccount: boolean;
}

/** The app's user and the state of the sign-in flows. Only the modules of this folder write it. */
export interface AuthState {
  session: Session | null;
  user: User | null;
  /** The profile row as last read or written. Null before the first load. */
  profile: ProfileRow | null;
  /** True until the stored session is known, and while a sign-in operation waits for the server. */
  loading: boolean;
  /** Error text on the screens for signing in and for binding addresses, set by an auth operation or by a screen. */
  error: string | null;
  /** Whether the last load of the profile has failed. `profile` then keeps its earlier value. */
  profileLoadFailed: boolean;
  /** Whether signing in has cancelled the deletion of this account. */
  showWelcomeBack: boolean;

  // Addresses and numbers that were sent a code which is not entered yet. They survive a sign-out and the end of the
  // app (`pending.ts`). Each flow clears its own.
  pendingVerification: string | null;
  pendingPhoneVerification: string | null;
  pendingPasswordReset: string | null;
  passwordResetVerified: boolean;
  pendingPhonePasswordReset: string | null;
  phonePasswordResetVerified: boolean;
  /**
   * E-mail address of an account whose code was entered but whose password is not set yet. A user who is signed in with
   * this address has to choose a password first (`lacksPassword`).
   */
  unsetPassword: string | null;
}

/**
 * The account's state and operations, for all screens. Phone numbers are written +442079460000. No operation navigates.
 * Only `updateProfile` and `refreshProfile` throw; the others return the problem or put a text into `error`.
 */
export interface AuthContextValue extends AuthState {
  isAuthenticated: boolean;

  signIn(email: string, password: string): Promise<void>;
  signInWithApple(): Promise<OAuthResult>;
  signInWithGoogle(): Promise<OAuthResult>;
  signUp(email: string, password: string, fullName: string): Promise<SignUpResult>;
  signOut(): Promise<void>;

  /** Writes these columns of the user's row. Throws, with a text for the user, when that fails. */
  updateProfile(patch: Partial<ProfileRow>): Promise<void>;
  /** Throws when the row cannot be read. */
  refreshProfile(): Promise<void>;
  /** Repeats the app's start, for the page that says the server cannot be reached. */
  retryStartup(): Promise<void>;

  clearError(): void;
  setAuthError(text: string): void;
  clearWelcomeBack(): void;

  verifyOtp(email: string, code: string): Promise<boolean>;
  resendVerification(email: string): Promise<void>;
  cancelVerification(): void;

  signInWithPhone(phone: string, shouldCreateUser?: boolean): Promise<{ ok: boolean; error?: string }>;
  verifyPhoneOtp(phone: string, code: string): Promise<boolean>;
  resendPhoneOtp(phone: string): Promise<{ error?: string }>;
  cancelPhoneVerification(): void;

  requestPasswordReset(email: string): Promise<void>;
  verifyPasswordResetOtp(email: string, code: string): Promise<void>;
  updatePassword(password: string): Promise<void>;
  cancelPasswordReset(): void;

  requestPhonePasswordReset(phone: string): Promise<boolean>;
  verifyPhonePasswordResetOtp(phone: string, code: string): Promise<void>;
  resendPhonePasswordResetOtp(phone: string): Promise<void>;
  cancelPhonePasswordReset(): void;

  /** Returns false when there is no such account, or when the check fails. */
  checkAccountExists(type: IdentityType, value: string): Promise<boolean>;
  checkIdentityAvailable(type: IdentityType, value: string): Promise<IdentityAvailability>;
  notifyBindSuccess(phone: string, locale?: AppLocale): Promise<void>;
  addPhone(phone: string): Promise<AddPhoneResult>;
  verifyAddPhone(phone: string, code: string): Promise<VerifyIdentityResult>;
  addEmail(email: string): Promise<AddEmailResult>;
  verifyAddEmail(email: string, code: string): Promise<VerifyIdentityResult>;
  requestUnbindOtp(type: IdentityType): Promise<UnbindRequestResult>;
  confirmUnbind(type: IdentityType, code: string): Promise<UnbindResult>;
  /** Result of the binding operations when another account has the address or number. */
  IDENTITY_TAKEN: Taken;
}
