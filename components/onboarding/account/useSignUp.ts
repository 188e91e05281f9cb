import { useState } from 'react';

import { refusalText } from '@/components/auth/login/refusals';
import { checkPhone } from '@/components/auth/login/login-state';
import { signUpTexts } from '@/components/onboarding/account/texts';
import { useAuthContext } from '@/hooks/useAuth';
import { useOneAtATime } from '@/hooks/useOneAtATime';
import { useRateLimitCountdown } from '@/hooks/useRateLimitCountdown';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { CODE_LENGTH } from '@/lib/auth/code-digits';
import { isCodeAnswerLost, isCodeRefused, isTakenError } from '@/lib/auth/errors';
import { lacksPassword } from '@/lib/auth/pending';
import { authStore } from '@/lib/auth/state';
import type { IdentityType } from '@/lib/auth/types';
import { forgetSentCode, keepSentCode, readSentCode, type SentCode } from '@/lib/onboarding/sent-code';
import { isSetUpAlready, resendEmailCode, signUpByEmail, verifyEmailCode } from '@/lib/onboarding/sign-up';
import { alert } from '@/lib/platform/dialog';

interface Outcomes {
  /** Called when the user is signed in with an account that is not set up yet. */
  onVerified: () => void;
  /** Called when the Google account has been set up before. */
  onExistingAccount: () => void;
}

/** Creates the account under which the answers are stored. What was typed stays when a step fails. */
export function useSignUp({ onVerified, onExistingAccount }: Outcomes) {
  const auth = useAuthContext();
  const t = useTexts(signUpTexts);
  const language = useLanguage();
  const [form, setForm] = useState({ email: '', password: '', iso: '', phone: '' });
  const [method, setMethod] = useState<IdentityType>('email');
  const [sent, setSent] = useState(readSentCode);
  const [problem, setProblem] = useState<string | null>(null);
  const { displayError, active } = useRateLimitCountdown(problem ?? auth.error, language);

  const { busy, run } = useOneAtATime();
  /** Makes a function that runs a step and shows the message that the step returns, if any. */
  const step = (work: () => Promise<string | null>) => async (): Promise<string | null> => {
    let answer: string | null = null;
    await run(async () => {
      setProblem(null);
      answer = await work();
      setProblem(answer);
    });
    return answer;
  };
  const askForCode = (code: SentCode) => {
    keepSentCode(code);
    setSent(code);
  };

  /**
   * Handles an account that exists but has no password. Another code lets the user choose one here: on the sign-in
   * screen the answers would be lost.
   */
  const recover = async (code: SentCode): Promise<string> => {
    const next = { ...code, resets: true };
    askForCode(next);
    return (await resendEmailCode(next)) ?? t.chooseAgain;
  };

  const email = form.email.trim();

  const signUp = step(async () => {
    // A password of blanks counts as empty, as in the log-in form.
    if (!email || !form.password.trim()) return t.enterBoth;
    const outcome = await signUpByEmail(email, form.password);
    if (outcome === 'taken') return t.emailTaken;
    if (outcome === 'signedIn') onVerified();
    else if (outcome === 'codeSent') askForCode({ by: 'email', target: email });
    else return outcome.error;
    return null;
  });

  const sendPhoneCode = step(async () => {
    const { e164, problem: fault } = await checkPhone(form.iso, form.phone);
    if (fault) return { noRegion: t.noRegion, blank: t.blankPhone, invalid: t.invalidPhone }[fault];
    if (await auth.checkAccountExists('phone', e164)) return t.phoneTaken;
    const { ok, error } = await auth.signInWithPhone(e164);
    if (!ok) return error || t.notSent;
    // This page asks for the code itself, even after a restart. Without this call, the sign-in screen would ask for
    // it, too.
    auth.cancelPhoneVerification();
    askForCode({ by: 'phone', target: e164 });
    return null;
  });

  return {
    form,
    change: (patch: Partial<typeof form>) => setForm((current) => ({ ...current, ...patch })),
    method,
    chooseMethod: (next: IdentityType) => {
      setProblem(null);
      setMethod(next);
    },
    sent,
    busy,
    error: displayError && refusalText(displayError, language),
    /** True until the countdown in `error` has ended. The service sends no further code before that. */
    mustWait: active,

    submit: method === 'email' ? signUp : sendPhoneCode,

    verify: (code: SentCode, digits: string) =>
      step(async () => {
        if (digits.length < CODE_LENGTH) return t.shortCode;
        if (code.by === 'email') {
          const error = await verifyEmailCode(code, digits);
          if (isCodeAnswerLost(error)) return recover(code);
          if (lacksPassword(authStore.get())) {
            forgetSentCode();
            setSent(null);
            return error;
          }
          if (error !== null) return isTakenError(error) ? t.emailTaken : error;
          forgetSentCode();
        } else {
          if (!(await auth.verifyPhoneOtp(code.target, digits))) {
            const { error } = authStore.get();
            return isCodeRefused(error) ? t.wrongCode : error;
          }
          forgetSentCode();
          if (await isSetUpAlready()) return t.phoneHasAccount;
        }
        onVerified();
        return null;
      })(),

    /** Whether the account still has no password although the code was right. */
    lacksPassword: lacksPassword(auth),
    savePassword: (password: string) =>
      step(async () => {
        await auth.updatePassword(password);
        if (!lacksPassword(authStore.get())) onVerified();
        return null;
      })(),

    resend: async (code: SentCode) => {
      const { by, target } = code;
      setProblem(null);
      const error =
        by === 'email' ? await resendEmailCode(code) : ((await auth.resendPhoneOtp(target)).error ?? null);
      setProblem(isCodeAnswerLost(error) ? await recover(code) : error);
      if (error === null) void alert(t.resent, by === 'email' ? t.checkInbox : t.checkMessages);
    },

    /** Returns to the form, where the user can correct the address or number. */
    changeTarget: () => {
      forgetSentCode();
      setSent(null);
      setProblem(null);
      auth.cancelPhoneVerification();
    },

    withGoogle: async () => {
      setProblem(null);
      const { ok, isExistingAccount } = await auth.signInWithGoogle();
      if (!ok) return;
      // An account that exists but was never set up still needs these answers.
      if (isExistingAccount && (await isSetUpAlready())) onExistingAccount();
      else onVerified();
    },
  };
}

export type SignUp = ReturnType<typeof useSignUp>;
