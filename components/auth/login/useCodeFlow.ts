import type { SentCode } from '@/components/auth/login/login-state';
import type { Login } from '@/components/auth/login/useLogin';
import { fmt } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { lacksEmail } from '@/lib/auth/email-prompt';
import { isCodeAnswerLost } from '@/lib/auth/errors';
import { authStore } from '@/lib/auth/state';
import { wait } from '@/lib/utils/wait';

/**
 * The auth gate usually opens the app within this time. If the user were asked for an e-mail address earlier, the
 * question would only flash up.
 */
const GATE_MS = 1500;

interface CodeFlow {
  title: string;
  hint: string;
  verify: (code: string) => Promise<unknown>;
  resend: () => Promise<unknown>;
}

/** The texts and requests of the code view, depending on the purpose of the code and where it was sent. */
export function useCodeFlow({ use, by, target }: SentCode, login: Login): CodeFlow {
  const auth = useAuthContext();
  const t = useTexts();
  /** Opens "Forgot Password" when the code created the account but the server's answer was lost. */
  const helpOn = () => {
    if (isCodeAnswerLost(authStore.get().error))
      login.change({ forgotMode: true, forgotMethod: 'email', resetEmailText: target });
  };
  switch (`${use} ${by}` as const) {
    case 'enter email':
      return {
        title: t.verifyEmail,
        hint: fmt(t.verificationSent, { email: target }),
        verify: async (code) => {
          await login.verifyInPlace({ kind: 'email', target }, () => auth.verifyOtp(target, code));
          helpOn();
        },
        resend: () => auth.resendVerification(target).then(helpOn),
      };
    case 'enter phone':
      return {
        title: t.loginSendCode,
        hint: fmt(t.enterPhoneCode, { phone: target }),
        verify: async (code) => {
          const check = await login.verifyInPlace({ kind: 'phone', target }, () =>
            auth.verifyPhoneOtp(target, code),
          );
          if (!check) return;
          await wait(GATE_MS);
          if ((await lacksEmail()) && check.isCurrent()) login.change({ bindEmailMode: true });
        },
        resend: () => auth.resendPhoneOtp(target),
      };
    case 'reset email':
      return {
        title: t.resetPassword,
        hint: t.resetEmailMaybeSent,
        verify: (code) => auth.verifyPasswordResetOtp(target, code),
        resend: () => auth.requestPasswordReset(target),
      };
    case 'reset phone':
      return {
        title: t.resetPassword,
        hint: fmt(t.enterPhoneCode, { phone: target }),
        verify: (code) => auth.verifyPhonePasswordResetOtp(target, code),
        resend: () => auth.resendPhonePasswordResetOtp(target),
      };
  }
}
