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
  /** Whether the account existed before, as far as that can be told. Only meaningful with `ok`. */
  isExistingAccount: boolean;
}

/** What the app knows of its user. Only the modules of this folder write it. */
export interface AuthState {
  session: Session | null;
  user: User | null;
  /** The row as last read or written; null before the first load. */
  profile: ProfileRow | null;
  /** Until the stored session is known, and while a sign-in operation waits for the server. */
  loading: boolean;
  /** For the screens that sign in or bind: the server's own words, or a text that a screen put there. */
  error: string | null;
  /** The profile could not be loaded; an earlier one stays. */
  profileLoadFailed: boolean;
  /** Signing in has cancelled the deletion of this account. */
  showWelcomeBack: boolean;

  // Addresses and numbers whose codes have been sent and not typed in yet. They survive a sign-out and the end
  // of the app (`pending.ts`); each flow clears its own.
  pendingVerification: string | null;
  pendingPhoneVerification: string | null;
  pendingPasswordReset: string | null;
  passwordResetVerified: boolean;
  pendingPhonePasswordReset: string | null;
  phonePasswordResetVerified: boolean;
  /**
   * The address whose account has no password yet: the code was entered, and the password not set. Whoever is signed in
   * with it has to choose one first (`lacksPassword`).
   */
  unsetPassword: string | null;
}

/**
 * The account as every screen sees it. Phone numbers are written +442079460000. No operation navigates,
 * and only `updateProfile` and `refreshProfile` throw: the others put a text into `error`.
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
  /** For the page that says the server cannot be reached. */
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

  /** False also when it cannot be found out. */
  checkAccountExists(type: IdentityType, value: string): Promise<boolean>;
  checkIdentityAvailable(type: IdentityType, value: string): Promise<IdentityAvailability>;
  notifyBindSuccess(phone: string, locale?: AppLocale): Promise<void>;
  addPhone(phone: string): Promise<AddPhoneResult>;
  verifyAddPhone(phone: string, code: string): Promise<VerifyIdentityResult>;
  addEmail(email: string): Promise<AddEmailResult>;
  verifyAddEmail(email: string, code: string): Promise<VerifyIdentityResult>;
  requestUnbindOtp(type: IdentityType): Promise<UnbindRequestResult>;
  confirmUnbind(type: IdentityType, code: string): Promise<UnbindResult>;
  /** The answer of the binding operations when another account holds the address or number. */
  IDENTITY_TAKEN: Taken;
}
