import type { CodeView } from '@/components/auth/login/login-state';
import type { Login } from '@/components/auth/login/useLogin';
import { fmt } from '@/constants/i18n';
import { lacksEmail } from '@/lib/auth/email-prompt';

export interface CodeFlow {
  title: string;
  hint: string;
  verify: (code: string) => Promise<void>;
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
      verify: async (code) => {
        if (await auth.verifyOtp(target, code)) login.accept({ kind: 'email', target });
      },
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
      if (!(await auth.verifyPhoneOtp(target, code))) return;
      login.accept({ kind: 'phone', target });
      if (await lacksEmail()) login.change({ bindEmailMode: true });
    },
    resend: () => auth.resendPhoneOtp(target),
    back: login.backFromPhoneCode,
  };
}
