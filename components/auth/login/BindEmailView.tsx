import { useState } from 'react';

import { MessageBanner } from '@/components/auth/MessageBanner';
import { emailEntry } from '@/components/auth/entry-kinds';
import { ErrorBanner, Hint, MainButton, Title } from '@/components/auth/login/parts';
import { refusalText } from '@/components/auth/login/refusals';
import type { Login } from '@/components/auth/login/useLogin';
import { TextField } from '@/components/ui/TextField';
import { fmt } from '@/constants/i18n';
import { useTemporary } from '@/hooks/useTemporary';
import { sendBindingLink } from '@/lib/auth/email-prompt';
import { alert } from '@/lib/platform/dialog';

const NOTICE_MS = 5_000;

/** Asks whoever came by phone for an address, for as long as the gate leaves them here. */
export function BindEmailView({ login }: { login: Login }) {
  const { t, colors, locale } = login;
  const [text, setText] = useState('');
  const [busy, setBusy] = useState(false);
  const mailed = useTemporary<string>();

  const send = async () => {
    const email = text.trim();
    if (busy) return;
    if (!email) return void alert(t.alertHint, t.enterEmailPassword);
    mailed.clear();
    setBusy(true);
    const failure = await sendBindingLink(email);
    setBusy(false);
    if (failure === null) mailed.show(email, NOTICE_MS);
    else void alert(t.alertHint, refusalText(failure, locale));
  };

  return (
    <>
      <Title colors={colors}>{t.bindEmailTitle}</Title>
      <Hint colors={colors}>{t.bindEmailBody}</Hint>
      <TextField
        autoFocus
        {...emailEntry}
        placeholder={t.bindEmailPlaceholder}
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => void send()}
      />
      <ErrorBanner login={login} />
      {mailed.value && (
        <MessageBanner
          message={fmt(t.bindEmailSentBody, { email: mailed.value })}
          type="success"
          colors={colors}
        />
      )}
      <MainButton login={login} label={t.bindEmailSubmit} busy={busy} onPress={() => void send()} />
    </>
  );
}
