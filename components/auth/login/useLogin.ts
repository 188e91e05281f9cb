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
import { setLocaleOverride, useLocale } from '@/hooks/useLocale';
import { useRateLimitCountdown } from '@/hooks/useRateLimitCountdown';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { useTemporary } from '@/hooks/useTemporary';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { countryOf } from '@/lib/auth/phone';
import { createLatest } from '@/lib/utils/latest';

/** How long an accepted code keeps its view when the gate does not lead on. */
const VERIFIED_MS = 15_000;

/** The state of the sign-in screen and what its views share. */
export function useLogin() {
  const auth = useAuthContext();
  const locale = useLocale();
  const [form, setForm] = useState(emptyForm);
  const verified = useTemporary<Verified>();
  const [holds] = useState(createLatest);
  const letGo = () => {
    holds.cancel();
    verified.clear();
  };
  const { displayError, active } = useRateLimitCountdown(auth.error, locale);
  const regions = useSupportedDials();
  const leaving = auth.session !== null && !auth.pendingPasswordReset && !auth.pendingPhonePasswordReset;

  return {
    auth,
    locale,
    t: useTexts(),
    colors: useColors(),
    regions,
    form,
    change: (patch: Partial<LoginForm>) => setForm((current) => ({ ...current, ...patch })),
    view: viewOf(auth, form, verified.value),
    /** Signed in: the gate is about to lead on. Only who chooses a new password stays. */
    leaving,
    busy: auth.loading || leaving,

    error: displayError && refusalText(displayError, locale),
    /** The server has named a time before which it sends no further code. */
    mustWait: active,

    country: countryOf(form.selectedIso),
    chooseRegion: (iso: string) => setForm((current) => withRegion(current, iso)),
    toggleLanguage: () => setLocaleOverride(locale === 'zh' ? 'en' : 'zh'),

    /**
     * Its view is held from before the answer: the moment the code is right, nothing waits for it any more.
     * Returns the hold when the code was right and the user is still there.
     */
    verifyAndHold: async (code: Verified, verify: () => Promise<boolean>) => {
      const hold = holds.begin();
      verified.show(code);
      const right = await verify();
      if (!hold.isCurrent()) return null;
      if (right) verified.show(code, VERIFIED_MS);
      else verified.clear();
      return right ? hold : null;
    },
    backToLogin: () => {
      letGo();
      auth.cancelVerification();
      auth.cancelPhoneVerification();
      auth.cancelPasswordReset();
      auth.cancelPhonePasswordReset();
      setForm(backAtLogin);
    },
    /** Tab, method and number stay. */
    backFromPhoneCode: () => {
      letGo();
      auth.cancelPhoneVerification();
    },
  };
}

export type Login = ReturnType<typeof useLogin>;
