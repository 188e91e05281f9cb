/*
 * Asks for an e-mail address or a phone number and requests a reset code for it. form.forgotMethod
 * decides which field is shown and which of the two senders runs. The field's submit key and the
 * button share send, which checks the common guards before it branches. Results are not awaited
 * here: a pending reset in the auth state is what makes viewOf pick the code view.
 */
import { Hint } from '@/components/auth/Hint';
import { emailFieldProps } from '@/components/auth/field-props';
import { PhoneEntry } from '@/components/auth/login/PhoneEntry';
import { checkPhone, phoneProblemTexts } from '@/components/auth/login/login-state';
import { ErrorBanner, MainButton, Title } from '@/components/auth/login/parts';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { Segments } from '@/components/ui/Segments';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { alert } from '@/lib/platform/dialog';
import { staysOnSubmit } from '@/lib/platform/keyboard';

/** The first step of a password reset: where to send the code. */
export function ForgotView({ login }: { login: Login }) {
  const { form, change, busy, mustWait } = login;
  const auth = useAuthContext();
  const t = useTexts();
  // One flag drives the hint, the field, the button label and the sender, so they cannot disagree
  // about the method.
  const byEmail = form.forgotMethod === 'email';

  // Uses resetEmailText, which is separate from the address typed on the log-in form. The address
  // is trimmed first, so spaces alone count as empty and no request is made.
  const sendByEmail = () => {
    const email = form.resetEmailText.trim();
    if (!email) return void alert(t.alertHint, t.enterEmailPassword);
    void auth.requestPasswordReset(email);
  };
  const sendByPhone = async () => {
    // The region and the typed digits become one international number: GB with 2079460018 gives
    // +442079460018. Without a region, or with a blank or invalid number, problem is set instead.
    const { e164, problem } = await checkPhone(form.selectedIso, form.resetPhoneText);
    // The problem is looked up as a key of the text table, so a new kind of problem needs an entry
    // in phoneProblemTexts.
    if (problem) return void alert(t.alertHint, t[phoneProblemTexts[problem]]);
    void auth.requestPhonePasswordReset(e164);
  };
  const send = () => {
    // The fields call send directly, so a request under way or a running wait has to be checked
    // here as well as on the button.
    if (busy || mustWait) return;
    if (byEmail) sendByEmail();
    else void sendByPhone();
  };

  return (
    <>
      <Title>{t.resetPassword}</Title>
      <Segments
        look="tinted"
        items={[
          { key: 'email', label: t.forgotPwdMethodEmail, icon: 'envelope-o' },
          { key: 'phone', label: t.forgotPwdMethodPhone, icon: 'mobile' },
        ]}
        selected={form.forgotMethod}
        onSelect={(forgotMethod) => login.switchTo({ forgotMethod })}
      />
      <Hint>{byEmail ? t.resetPasswordHint : t.forgotPwdPhoneHint}</Hint>
      {byEmail ? (
        <TextField
          {...emailFieldProps}
          placeholder={t.emailPlaceholder}
          value={form.resetEmailText}
          onChangeText={(resetEmailText) => change({ resetEmailText })}
          {...staysOnSubmit}
          onSubmitEditing={send}
        />
      ) : (
        <PhoneEntry
          login={login}
          value={form.resetPhoneText}
          onChangeText={(resetPhoneText) => change({ resetPhoneText })}
          onSubmit={send}
        />
      )}
      <ErrorBanner login={login} />
      <MainButton
        label={byEmail ? t.sendResetCode : t.loginSendCode}
        busy={busy}
        disabled={mustWait}
        onPress={send}
      />
      {!byEmail && (
        <AppText size="caption" tone="muted">
          {t.smsConsentNotice}
        </AppText>
      )}
      <TextLink label={t.backToLogin} onPress={login.back} />
    </>
  );
}
