import { useState } from 'react';

import { NewPasswordField } from '@/components/auth/NewPasswordField';
import { isPassword } from '@/components/auth/login/login-state';
import { Problem } from '@/components/onboarding/account/parts';
import type { SignUp } from '@/components/onboarding/account/useSignUp';
import { PageTitle } from '@/components/onboarding/kit';
import { Button } from '@/components/ui/Button';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';

/**
 * Asks for a new password if the account has none. The one typed at the sign-up is lost when the app is closed before
 * the code is entered, and setting it can fail.
 */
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
      <NewPasswordField value={password} onChangeText={setPassword} onSubmit={save} />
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
