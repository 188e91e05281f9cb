import { useRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { emailEntry } from '@/components/auth/entry-kinds';
import { ErrorBanner, MainButton } from '@/components/auth/login/parts';
import type { Login } from '@/components/auth/login/useLogin';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { alert } from '@/lib/platform/dialog';
import { staysOnSubmit } from '@/lib/platform/keyboard';

export function EmailForm({ login }: { login: Login }) {
  const { t, auth, form, change, mustWait } = login;
  const { isLogin, emailText, passwordText } = form;
  const password = useRef<TextInput>(null);

  const submit = async () => {
    if (login.busy || (mustWait && !isLogin)) return;
    const email = emailText.trim();
    if (!email || !passwordText.trim()) return void alert(t.alertHint, t.enterEmailPassword);
    if (isLogin) return auth.signIn(email, passwordText);
    const result = await auth.signUp(email, passwordText.trim(), '');
    if (result === 'email_exists') auth.setAuthError(t.loginEmailExists);
  };

  return (
    <View style={styles.form}>
      <TextField
        {...emailEntry}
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
        value={passwordText}
        onChangeText={(text) => change({ passwordText: text })}
        returnKeyType="go"
        {...staysOnSubmit}
        onSubmitEditing={() => void submit()}
      />
      {isLogin && (
        <View style={styles.forgot}>
          <TextLink
            label={t.forgotPassword}
            onPress={() => {
              change({ forgotMode: true });
              auth.clearError();
            }}
          />
        </View>
      )}
      <ErrorBanner login={login} />
      <MainButton
        login={login}
        label={isLogin ? t.login : t.signup}
        disabled={mustWait && !isLogin}
        onPress={() => void submit()}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  forgot: { alignSelf: 'flex-end', marginVertical: -4 },
});
