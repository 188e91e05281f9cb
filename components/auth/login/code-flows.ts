/*
 * Maps a code view to the texts and actions that its screen needs. The e-mail cases are settled
 * first, then phone resets, and what remains is a phone sign-in. Resets call the auth context
 * directly, whereas the other two verify through login.verifyAndHold. The actions close over
 * target, so they use the address or number the view was made for, whatever the form holds now.
 */
import type { CodeView } from '@/components/auth/login/login-state';
import type { Login } from '@/components/auth/login/useLogin';
import { fmt } from '@/constants/i18n';
import { lacksEmail } from '@/lib/auth/email-prompt';
import { wait } from '@/lib/utils/wait';

/** The gate mostly leads on within moments. A question that only flashes by would startle. */
const GATE_MS = 1500;

interface CodeFlow {
  title: string;
  hint: string;
  /**
   * The result is typed unknown, so a caller can wait for the end but should not read an outcome
   * from it.
   */
  verify: (code: string) => Promise<unknown>;
  resend: () => Promise<unknown>;
  back: () => void;
}

/** The four occasions on which a code is typed in. They look alike and end differently. */
export function codeFlow({ use, by, target }: CodeView, login: Login): CodeFlow {
  const { auth, t } = login;
  if (by === 'email') {
    if (use === 'reset')
      return {
        title: t.resetPassword,
        hint: t.resetEmailMaybeSent,
        verify: (code) => auth.verifyPasswordResetOtp(target, code),
        resend: () => auth.requestPasswordReset(target),
        back: login.backToLogin,
      };
    return {
      title: t.verifyEmail,
      hint: fmt(t.verificationSent, { email: target }),
      // The kind and target are handed over along with the call, so login knows which code was
      // being verified.
      verify: (code) => login.verifyAndHold({ kind: by, target }, () => auth.verifyOtp(target, code)),
      resend: () => auth.resendVerification(target),
      back: login.backToLogin,
    };
  }
  const hint = fmt(t.enterPhoneCode, { phone: target });
  if (use === 'reset')
    return {
      title: t.resetPassword,
      hint,
      verify: (code) => auth.verifyPhonePasswordResetOtp(target, code),
      resend: () => auth.resendPhonePasswordResetOtp(target),
      back: auth.cancelPhonePasswordReset,
    };
  return {
    title: t.loginSendCode,
    hint,
    verify: async (code) => {
      const hold = await login.verifyAndHold({ kind: by, target }, () => auth.verifyPhoneOtp(target, code));
      // Without a hold there is nothing to follow up, so the e-mail question is skipped.
      if (!hold) return;
      await wait(GATE_MS);
      // isCurrent comes last because both the wait and the lookup take time, and the user may have
      // moved on meanwhile. Checked earlier, it could be out of date by the time the question
      // opens.
      if ((await lacksEmail()) && hold.isCurrent()) login.change({ bindEmailMode: true });
    },
    resend: () => auth.resendPhoneOtp(target),
    back: login.backFromPhoneCode,
  };
}
