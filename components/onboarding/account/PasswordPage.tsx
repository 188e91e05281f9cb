import { useState } from 'react';

import { isPassword } from '@/components/auth/login/login-state';
import { Problem } from '@/components/onboarding/account/parts';
import type { SignUp } from '@/components/onboarding/account/useSignUp';
import { PageTitle } from '@/components/onboarding/kit';
import { Button } from '@/components/ui/Button';
import { TextField } from '@/components/ui/TextField';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { staysOnSubmit } from '@/lib/platform/keyboard';

/** Asks for the password again when the app was closed before the code was entered. */
export function PasswordPage({ signUp }: { signUp: SignUp }) {
  const t = useTexts();
  const { user } = useAuthContext();
  const [password, setPassword] = useState('');
  const save = () => {
    if (isPassword(password)) void signUp.savePassword(password);
  };
  return (
    <>
      <PageTitle title={t.newPassword} subtitle={user?.email} />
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
      <Problem text={signUp.error} />
      <Button
        large
        icon="check"
        label={t.confirmNewPassword}
        busy={signUp.busy}
        disabled={!isPassword(password)}
        onPress={save}
      />
    </>
  );
}
