import { emailEntry } from '@/components/auth/entry-kinds';
import { ErrorBanner, Hint, MainButton, Note, PhoneEntry, Title } from '@/components/auth/login/parts';
import { phoneOrTell } from '@/components/auth/login/phone-or-tell';
import type { Login } from '@/components/auth/login/useLogin';
import { Segments } from '@/components/ui/Segments';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { alert } from '@/lib/platform/dialog';
import { staysOnSubmit } from '@/lib/platform/keyboard';

/** Where a recovery begins: who are you, and where shall the code go? */
export function ForgotView({ login, onPressRegion }: { login: Login; onPressRegion: () => void }) {
  const { t, colors, auth, form, change, mustWait } = login;

  const sendEmailCode = () => {
    const email = form.resetEmailText.trim();
    if (!email) return void alert(t.alertHint, t.enterEmailPassword);
    void auth.requestPasswordReset(email);
  };
  const sendPhoneCode = () => {
    const phone = phoneOrTell(login, form.resetPhoneText, 'alert');
    if (phone) void auth.requestPhonePasswordReset(phone);
  };
  const byEmail = form.forgotMethod === 'email';
  const send = () => {
    if (login.busy || mustWait) return;
    if (byEmail) sendEmailCode();
    else sendPhoneCode();
  };

  return (
    <>
      <Title colors={colors}>{t.resetPassword}</Title>
      <Segments
        look="tinted"
        items={[
          { key: 'email', label: t.forgotPwdMethodEmail, icon: 'envelope-o' },
          { key: 'phone', label: t.forgotPwdMethodPhone, icon: 'mobile' },
        ]}
        selected={form.forgotMethod}
        onSelect={(forgotMethod) => {
          change({ forgotMethod });
          auth.clearError();
        }}
      />
      <Hint colors={colors}>{byEmail ? t.resetPasswordHint : t.forgotPwdPhoneHint}</Hint>
      {byEmail ? (
        <TextField
          {...emailEntry}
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
          onChange={(resetPhoneText) => change({ resetPhoneText })}
          onPressRegion={onPressRegion}
          onSubmit={send}
        />
      )}
      <ErrorBanner login={login} />
      <MainButton
        login={login}
        label={byEmail ? t.sendResetCode : t.loginSendCode}
        disabled={mustWait}
        onPress={send}
      />
      {!byEmail && <Note colors={colors}>{t.smsConsentNotice}</Note>}
      <TextLink label={t.backToLogin} onPress={login.backToLogin} />
    </>
  );
}
