import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorBanner, Note, PhoneEntry } from '@/components/auth/login/parts';
import { phoneOrTell } from '@/components/auth/login/phone-or-tell';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { AppFonts } from '@/constants/theme';

export function PhoneForm({ login, onPressRegion }: { login: Login; onPressRegion: () => void }) {
  const { t, colors, auth, form, change, mustWait, leaving } = login;
  const { isLogin } = form;
  const [sending, setSending] = useState(false);

  const sendTo = async (phone: string) => {
    if (!isLogin && (await auth.checkAccountExists('phone', phone)))
      return auth.setAuthError(t.phoneAlreadyRegistered);
    await auth.signInWithPhone(phone, !isLogin);
  };
  const send = async () => {
    if (sending || leaving || mustWait) return;
    const phone = phoneOrTell(login, form.phoneText, 'banner');
    if (!phone) return;
    setSending(true);
    await sendTo(phone);
    setSending(false);
  };

  return (
    <View style={styles.form}>
      <AppText role="heading" aria-level={3} style={[styles.heading, { color: colors.text }]}>
        {isLogin ? t.loginPhoneHeadingLogin : t.loginPhoneHeadingSignup}
      </AppText>
      <PhoneEntry
        login={login}
        value={form.phoneText}
        onChange={(phoneText) => change({ phoneText })}
        onPressRegion={onPressRegion}
        onSubmit={() => void send()}
      />
      <ErrorBanner login={login} />
      <Button
        label={t.loginSendCode}
        busy={sending || leaving}
        disabled={mustWait}
        onPress={() => void send()}
        style={styles.button}
      />
      <Note colors={colors}>{t.smsConsentNotice}</Note>
      <Note colors={colors}>{t.loginPhoneUnsupportedNote}</Note>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  heading: { fontSize: 16, fontFamily: AppFonts.semiBold },
  button: { minHeight: 52 },
});
