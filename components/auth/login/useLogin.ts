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

  // Only another code helps. After a restart the form no longer knows where the user was.
  if (isResetCutOff(auth.error) && !form.forgotMode) setForm({ ...form, forgotMode: true });

  /** Whose new password is to be set. */
  const account = (
    auth.pendingPasswordReset ??
    auth.pendingPhonePasswordReset ??
    auth.unsetPassword
  )?.toLowerCase();
  const { unstored } = form;
  // Somebody else has signed in, or the password is set.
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
    /** Shows another tab, method or view, without the error of the one before. */
    switchTo: (patch: Partial<LoginForm>) => {
      change(patch);
      auth.clearError();
    },
    setPassword: (password: string) => {
      // Somebody who knows the old one can end the session at any moment.
      if (account) change({ unstored: { account, password } });
      void auth.updatePassword(password);
    },
    regions,
    chooseRegion: (iso: string) => setForm((current) => withRegion(current, iso)),

    /** The user is signed in, and the auth gate is about to open the app. */
    leaving,
    busy: auth.loading || leaving,
    error: displayError && refusalText(displayError, language),
    /** The server sends no further code before the countdown in `error` has ended. */
    mustWait: active,

    /**
     * Checks a code and keeps its view visible, also after the code was accepted. Resolves to null if the code
     * was wrong or the user has gone back meanwhile.
     */
    verifyInPlace: async (code: Verified, verify: () => Promise<boolean>) => {
      const check = checks.begin();
      // Before the answer, since an accepted code is no longer pending when `verify` resolves.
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
      // The form stays as it is, so that the user can correct the number.
      if (view.name === 'code' && view.by === 'phone')
        return view.use === 'reset' ? auth.cancelPhonePasswordReset() : auth.cancelPhoneVerification();
      auth.cancelVerification();
      auth.cancelPhoneVerification();
      auth.cancelPasswordReset();
      auth.cancelPhonePasswordReset();
      setForm(backAtLogin);
      // Somebody else may know the present password.
      if (unsafe) void auth.signOut();
    },
  };
}

export type Login = ReturnType<typeof useLogin>;
