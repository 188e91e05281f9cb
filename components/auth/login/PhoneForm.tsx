/*
 * Sends a sign-in or sign-up code to the phone number in the shared form. send validates the
 * number with checkPhone and passes the international form to sendTo, which talks to the auth
 * context. The local sending flag spans that whole chain, and leaving and mustWait from login
 * block it too.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { PhoneEntry } from '@/components/auth/login/PhoneEntry';
import { checkPhone, phoneProblemTexts } from '@/components/auth/login/login-state';
import { ErrorBanner } from '@/components/auth/login/parts';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { alert } from '@/lib/platform/dialog';

export function PhoneForm({ login }: { login: Login }) {
  const { form, change, mustWait, leaving } = login;
  const { isLogin } = form;
  const auth = useAuthContext();
  const t = useTexts();
  // Set before the first await, so the button looks busy during the number check and the account
  // lookup too.
  const [sending, setSending] = useState(false);

  // A sign-up first asks whether the number already has an account and stops with an error if so,
  // before any code is requested. A log-in skips that lookup.
  const sendTo = async (phone: string) => {
    if (!isLogin && (await auth.checkAccountExists('phone', phone)))
      return auth.setAuthError(t.phoneAlreadyRegistered);
    // The second argument is true for a sign-up and false for a log-in.
    await auth.signInWithPhone(phone, !isLogin);
  };
  const send = async () => {
    if (sending || leaving || mustWait) return;
    setSending(true);
    const { e164, problem } = await checkPhone(form.selectedIso, form.phoneText);
    // An invalid number becomes the auth error, while a missing region or a blank field opens a
    // dialog instead.
    if (problem === 'invalid') auth.setAuthError(t[phoneProblemTexts.invalid]);
    else if (problem) void alert(t.alertHint, t[phoneProblemTexts[problem]]);
    else await sendTo(e164);
    // Reached after a problem as well as after a send, so the user can correct the number and try
    // again.
    setSending(false);
  };

  return (
    <View style={styles.form}>
      <AppText role="heading" aria-level={3} size="label">
        {isLogin ? t.loginPhoneHeadingLogin : t.loginPhoneHeadingSignup}
      </AppText>
      <PhoneEntry
        login={login}
        value={form.phoneText}
        onChangeText={(phoneText) => change({ phoneText })}
        onSubmit={() => void send()}
      />
      <ErrorBanner login={login} />
      <Button
        label={t.loginSendCode}
        busy={sending || leaving}
        disabled={mustWait}
        onPress={() => void send()}
      />
      <AppText size="caption" tone="muted">
        {t.smsConsentNotice}
      </AppText>
      <AppText size="caption" tone="muted">
        {t.loginPhoneUnsupportedNote}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 12 } });
