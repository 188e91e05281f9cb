import { useState } from 'react';

import {
  backAtLogin,
  emptyForm,
  viewOf,
  withRegion,
  type LoginForm,
  type Verified,
} from '@/components/auth/login/login-state';
import { refusalText } from '@/components/auth/login/refusals';
import { useAuthContext } from '@/hooks/useAuth';
import { useRateLimitCountdown } from '@/hooks/useRateLimitCountdown';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { useTemporary } from '@/hooks/useTemporary';
import { useLanguage } from '@/hooks/useTexts';
import { isResetCutOff } from '@/lib/auth/errors';
import { lacksPassword } from '@/lib/auth/pending';
import { createLatest } from '@/lib/utils/latest';

/** How long the view of an accepted code stays if the auth gate does not open the app. */
const VERIFIED_MS = 15_000;

/** The state that the views of the sign-in screen share. */
export function useLogin() {
  const auth = useAuthContext();
  const language = useLanguage();
  const regions = useSupportedDials();
  const [form, setForm] = useState(emptyForm);
  const verified = useTemporary<Verified>();
  const [checks] = useState(createLatest);
  const { displayError, active } = useRateLimitCountdown(auth.error, language);

  // The reset has to begin again with a new code. After an app restart `forgotMode` is lost, so it is set here.
  if (isResetCutOff(auth.error) && !form.forgotMode) setForm({ ...form, forgotMode: true });

  /** The address or number of the account that needs a new password. */
  const account = (
    auth.pendingPasswordReset ??
    auth.pendingPhonePasswordReset ??
    auth.unsetPassword
  )?.toLowerCase();
  const { unstored } = form;
  // The session now belongs to another account, or the password has been stored.
  if (unstored && auth.session && unstored.account !== account) setForm({ ...form, unstored: null });

  const view = viewOf(auth, form, verified.value);
  const unsafe = lacksPassword(auth);
  const resetting = unsafe || auth.pendingPasswordReset !== null || auth.pendingPhonePasswordReset !== null;
  const leaving = auth.session !== null && !resetting;
  const change = (patch: Partial<LoginForm>) => setForm((current) => ({ ...current, ...patch }));

  return {
    view,
    form,
    change,
    /** Shows another tab, method or view and clears the last error. */
    switchTo: (patch: Partial<LoginForm>) => {
      change(patch);
      auth.clearError();
    },
    setPassword: (password: string) => {
      // Somebody who knows the old password could end the session before the new one is stored, so the form keeps it.
      if (account) change({ unstored: { account, password } });
      void auth.updatePassword(password);
    },
    regions,
    chooseRegion: (iso: string) => setForm((current) => withRegion(current, iso)),

    /** Whether the user is signed in and the auth gate is about to open the app. */
    leaving,
    busy: auth.loading || leaving,
    error: displayError && refusalText(displayError, language),
    /** Whether the server refuses to send another code until the countdown in `error` has ended. */
    mustWait: active,

    /**
     * Checks a code and keeps its view visible, even after the code was accepted. Resolves to null if the code was
     * wrong or the user went back in the meantime.
     */
    verifyInPlace: async (code: Verified, verify: () => Promise<boolean>) => {
      const check = checks.begin();
      // Shown before the request, because an accepted code is no longer pending when `verify` resolves.
      verified.show(code);
      const accepted = await verify();
      if (!check.isCurrent()) return null;
      if (accepted) verified.show(code, VERIFIED_MS);
      else verified.clear();
      return accepted ? check : null;
    },

    /** Leaves the view that is shown. */
    back: () => {
      checks.cancel();
      verified.clear();
      change({ unstored: null });
      // Only the code is cancelled. The form stays, so that the user can correct the number.
      if (view.name === 'code' && view.by === 'phone')
        return view.use === 'reset' ? auth.cancelPhonePasswordReset() : auth.cancelPhoneVerification();
      auth.cancelVerification();
      auth.cancelPhoneVerification();
      auth.cancelPasswordReset();
      auth.cancelPhonePasswordReset();
      setForm(backAtLogin);
      // The account has no password yet. While it is signed in, this screen would only show the view for choosing one.
      if (unsafe) void auth.signOut();
    },
  };
}

export type Login = ReturnType<typeof useLogin>;
