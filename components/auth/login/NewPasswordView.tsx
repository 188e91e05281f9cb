/*
 * Lets the signed-in user choose a password and passes it to login.setPassword. The draft is local
 * state, and one ready flag guards both the button and the field's submit.
 */
import { useState } from 'react';

import { Hint } from '@/components/auth/Hint';
import { NewPasswordField } from '@/components/auth/NewPasswordField';
import { isPassword } from '@/components/auth/login/login-state';
import { ErrorBanner, MainButton, Title } from '@/components/auth/login/parts';
import { texts } from '@/components/auth/login/texts';
import type { Login } from '@/components/auth/login/useLogin';
import { TextLink } from '@/components/ui/TextLink';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';

/**
 * The last step of a password reset, or of a sign-up that an app restart interrupted. The code has already signed the
 * user in.
 */
export function NewPasswordView({ login }: { login: Login }) {
  const auth = useAuthContext();
  const t = useTexts(texts);
  // Either kind of pending reset selects the reset hint. With neither, the user is finishing a
  // sign-up and is asked to choose a password.
  const resets = auth.pendingPasswordReset ?? auth.pendingPhonePasswordReset;
  // The initial value is read on the first render only, so a later change of unstored does not
  // overwrite what the user is typing.
  const [password, setPassword] = useState(login.form.unstored?.password ?? '');
  const ready = isPassword(password) && !login.busy;
  const save = () => {
    // Submitting from the field bypasses the button, so the rule for a valid password and the busy
    // check are applied again here.
    if (ready) login.setPassword(password);
  };
  return (
    <>
      <Title>{t.resetPassword}</Title>
      <Hint>{resets ? t.newPassword : t.choosePassword}</Hint>
      <NewPasswordField value={password} onChangeText={setPassword} onSubmit={save} />
      <ErrorBanner login={login} />
      <MainButton label={t.confirmNewPassword} busy={login.busy} disabled={!ready} onPress={save} />
      <TextLink label={t.backToLogin} onPress={login.back} />
    </>
  );
}
