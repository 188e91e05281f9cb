import { useState } from 'react';

import { ErrorBanner, Hint, MainButton, Title } from '@/components/auth/login/parts';
import type { Login } from '@/components/auth/login/useLogin';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import type { IdentityType } from '@/lib/auth/types';
import { staysOnSubmit } from '@/lib/platform/keyboard';

const SHORTEST = 6;

/** The code of a recovery was right: the user is in and chooses a new password. */
export function NewPasswordView({ login, by }: { login: Login; by: IdentityType }) {
  const { t, colors, auth } = login;
  const [password, setPassword] = useState('');
  // Blanks count, but nobody could log in with nothing else.
  const ready = password.length >= SHORTEST && password.trim() !== '' && !login.busy;
  const save = () => {
    if (ready) void auth.updatePassword(password);
  };
  return (
    <>
      <Title colors={colors}>{t.resetPassword}</Title>
      <Hint colors={colors}>{t.newPassword}</Hint>
      <TextField
        secureTextEntry
        autoFocus
        autoComplete="new-password"
        placeholder={t.newPasswordPlaceholder}
        value={password}
        onChangeText={setPassword}
        {...staysOnSubmit}
        onSubmitEditing={save}
      />
      <ErrorBanner login={login} />
      <MainButton login={login} label={t.confirmNewPassword} disabled={!ready} onPress={save} />
      <TextLink label={t.backToLogin} onPress={login.backToLogin} />
    </>
  );
}
