/*
 * Joins the shared auth store with the functions that act on it and hands both to the views as one
 * context value. The functions change the store, useAuth renders again from it, and the provider
 * passes the new value down. Views read it with useAuthContext; useAuth itself also starts the
 * session, so it belongs in the provider.
 */
import { createContext, type ReactNode, useContext, useEffect } from 'react';

import { type AppLocale, useLocale } from '@/hooks/useLocale';
import { checkAccountExists } from '@/lib/auth/account-exists';
import { authErrorText } from '@/lib/auth/errors';
import { signInWithGoogle } from '@/lib/auth/google';
import * as identities from '@/lib/auth/identities';
import { refreshProfile, updateProfile } from '@/lib/auth/profile-update';
import { retryStartup, signOut, startSession } from '@/lib/auth/session';
import * as signIn from '@/lib/auth/sign-in';
import { authStore, patchAuth } from '@/lib/auth/state';
import { type AuthContextValue, type AuthState, IDENTITY_TAKEN } from '@/lib/auth/types';
import { useStore } from '@/lib/utils/store';

export type { AuthContextValue } from '@/lib/auth/types';

/**
 * What remains of the context value once the state is taken out. The type makes the compiler
 * report an operation that is missing from the object below.
 */
type AuthOperations = Omit<AuthContextValue, keyof AuthState | 'isAuthenticated'>;

/**
 * Created once outside the hook, so these functions stay the same between renders and can stand in
 * the dependencies of an effect.
 */
const operations: AuthOperations = {
  signIn: signIn.signIn,
  signUp: signIn.signUp,
  signInWithGoogle,
  // Apple's sign-in does not exist on Android.
  signInWithApple: async () => ({ ok: false, isExistingAccount: false }),
  signOut,
  updateProfile,
  refreshProfile,
  retryStartup,
  clearError: () => patchAuth({ error: null }),
  // Stores the error as it is given; it is turned into text only when useAuth renders.
  setAuthError: (error) => patchAuth({ error }),
  clearWelcomeBack: () => patchAuth({ showWelcomeBack: false }),

  verifyOtp: signIn.verifyOtp,
  resendVerification: signIn.resendVerification,
  cancelVerification: signIn.cancelVerification,
  signInWithPhone: signIn.signInWithPhone,
  verifyPhoneOtp: signIn.verifyPhoneOtp,
  resendPhoneOtp: signIn.resendPhoneOtp,
  cancelPhoneVerification: signIn.cancelPhoneVerification,
  requestPasswordReset: signIn.requestPasswordReset,
  verifyPasswordResetOtp: signIn.verifyPasswordResetOtp,
  updatePassword: signIn.updatePassword,
  cancelPasswordReset: signIn.cancelPasswordReset,
  requestPhonePasswordReset: signIn.requestPhonePasswordReset,
  verifyPhonePasswordResetOtp: signIn.verifyPhonePasswordResetOtp,
  resendPhonePasswordResetOtp: signIn.resendPhonePasswordResetOtp,
  cancelPhonePasswordReset: signIn.cancelPhonePasswordReset,
  checkAccountExists,

  checkIdentityAvailable: identities.checkIdentityAvailable,
  notifyBindSuccess: identities.notifyBindSuccess,
  addPhone: identities.addPhone,
  verifyAddPhone: identities.verifyAddPhone,
  addEmail: identities.addEmail,
  verifyAddEmail: identities.verifyAddEmail,
  requestUnbindOtp: identities.requestUnbindOtp,
  confirmUnbind: identities.confirmUnbind,
  IDENTITY_TAKEN,
};

/**
 * Null means that there is no provider above, which useAuthContext turns into an error.
 */
const AuthContext = createContext<AuthContextValue | null>(null);

export function useAuth(): AuthContextValue {
  const state = useStore(authStore);
  // The language comes from the profile, so error texts change with it once the profile has
  // loaded.
  const locale = useLocale(state.profile?.language);
  // Runs once on mounting, and what startSession returns is React's cleanup. In the value below,
  // error has to come after the spread state, or the raw error would replace the translated text.
  useEffect(startSession, []);
  return {
    ...state,
    ...operations,
    error: authErrorText(state.error, locale),
    isAuthenticated: state.session !== null,
  };
}

/** Mounted once, above every view that needs the user. */
export function AuthProvider({ children }: { children: ReactNode }) {
  return <AuthContext.Provider value={useAuth()}>{children}</AuthContext.Provider>;
}

export function useAuthContext(): AuthContextValue {
  // Reads the nearest provider's value and starts nothing, so any number of views may call it.
  const value = useContext(AuthContext);
  if (!value) throw new Error('useAuthContext must be used within AuthProvider');
  return value;
}

/** The language in the signed-in user's profile, or else that of the phone. */
export const useUserLocale = (): AppLocale => useLocale(useAuthContext().profile?.language);
