/*
 * Turns a typed e-mail address and password into either a sign-in or a sign-up, depending on
 * isLogin in the shared form. The text lives in login.form and is edited through change, so this
 * component holds none of it and can unmount without losing it. The button and the password
 * field's submit key both end in submit, which checks the input before it calls the auth context.
 */
import { useRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { emailFieldProps } from '@/components/auth/field-props';
import { ErrorBanner, MainButton } from '@/components/auth/login/parts';
import { texts } from '@/components/auth/login/texts';
import type { Login } from '@/components/auth/login/useLogin';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { alert } from '@/lib/platform/dialog';
import { staysOnSubmit } from '@/lib/platform/keyboard';

export function EmailForm({ login }: { login: Login }) {
  const { form, change, busy } = login;
  const { isLogin, emailText, passwordText } = form;
  const auth = useAuthContext();
  const t = useTexts(texts);
  // Lets the submit key of the e-mail field move the focus here instead of sending a half-filled
  // form.
  const password = useRef<TextInput>(null);
  // Waiting holds back sign-ups only: with mustWait true, the log-in tab still submits.
  const disabled = login.mustWait && !isLogin;

  const submit = async () => {
    // The keyboard can call submit without going through the button, so the button's disabled
    // state alone would not stop it.
    if (busy || disabled) return;
    const email = emailText.trim();
    // A password of nothing but spaces counts as missing, and so does such an address.
    if (!email || !passwordText.trim()) return void alert(t.alertHint, t.enterEmailPassword);
    if (isLogin) return auth.signIn(email, passwordText);
    const result = await auth.signUp(email, passwordText.trim(), '');
    // This is the one sign-up result handled here; any other value passes without action.
    if (result === 'email_exists') auth.setAuthError(t.loginEmailExists);
  };

  return (
    <View style={styles.form}>
      <TextField
        {...emailFieldProps}
        placeholder={t.emailPlaceholder}
        value={emailText}
        onChangeText={(text) => change({ emailText: text })}
        returnKeyType="next"
        {...staysOnSubmit}
        onSubmitEditing={() => password.current?.focus()}
      />
      <TextField
        ref={password}
        secureTextEntry
        autoComplete={isLogin ? 'current-password' : 'new-password'}
        placeholder={t.passwordPlaceholder}
        hint={isLogin ? undefined : t.passwordRule}
        value={passwordText}
        onChangeText={(text) => change({ passwordText: text })}
        returnKeyType="go"
        {...staysOnSubmit}
        onSubmitEditing={() => void submit()}
      />
      {isLogin && (
        <TextLink
          label={t.forgotPassword}
          onPress={() => login.switchTo({ forgotMode: true })}
          style={styles.forgot}
        />
      )}
      <ErrorBanner login={login} />
      <MainButton
        label={isLogin ? t.login : t.signup}
        busy={busy}
        disabled={disabled}
        onPress={() => void submit()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  forgot: { alignSelf: 'flex-end', marginVertical: -4 },
});
