/*
 * Takes an e-mail address, requests a binding link for it and reports the outcome in place.
 * Success shows a banner for a few seconds, and failure opens a dialog; `ErrorBanner` receives the
 * `login` state separately. The form stays usable after a success, so a link can be requested
 * again.
 */
import { useState } from 'react';

import { Hint } from '@/components/auth/Hint';
import { MessageBanner } from '@/components/auth/MessageBanner';
import { emailFieldProps } from '@/components/auth/field-props';
import { ErrorBanner, MainButton, Title } from '@/components/auth/login/parts';
import { refusalText } from '@/components/auth/login/refusals';
import type { Login } from '@/components/auth/login/useLogin';
import { TextField } from '@/components/ui/TextField';
import { fmt } from '@/constants/i18n';
import { useTemporary } from '@/hooks/useTemporary';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { sendBindingLink } from '@/lib/auth/email-prompt';
import { alert } from '@/lib/platform/dialog';

const NOTICE_MS = 5_000;

/** Asks a user who signed in by phone for an e-mail address. The view stays until the auth gate opens the app. */
export function BindEmailView({ login }: { login: Login }) {
  const language = useLanguage();
  const t = useTexts();
  const [text, setText] = useState('');
  const [busy, setBusy] = useState(false);
  /** The address that a link has just been sent to. */
  const mailed = useTemporary<string>();

  const send = async () => {
    const email = text.trim();
    // The keyboard's submit key also calls this function, so the check is needed besides the
    // button's busy state.
    if (busy) return;
    if (!email) return void alert(t.alertHint, t.enterEmailPassword);
    // Removes the banner of an earlier success, so that it does not stand beside the failure of
    // this attempt.
    mailed.clear();
    setBusy(true);
    const failure = await sendBindingLink(email);
    setBusy(false);
    // Shows the address that was submitted, even if the field was edited during the request.
    if (failure === null) mailed.show(email, NOTICE_MS);
    else void alert(t.alertHint, refusalText(failure, language));
  };

  return (
    <>
      <Title>{t.bindEmailTitle}</Title>
      <Hint>{t.bindEmailBody}</Hint>
      <TextField
        autoFocus
        {...emailFieldProps}
        placeholder={t.bindEmailPlaceholder}
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => void send()}
      />
      <ErrorBanner login={login} />
      {mailed.value && (
        <MessageBanner type="success" message={fmt(t.bindEmailSentBody, { email: mailed.value })} />
      )}
      <MainButton label={t.bindEmailSubmit} busy={busy} onPress={() => void send()} />
    </>
  );
}
