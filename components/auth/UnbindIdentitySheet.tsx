/*
 * Removes an identity in two steps within one sheet: an explanation with a send button, then the
 * entry of the code. `sent` decides which step is drawn. Both requests go through the same `run`,
 * so they share one busy flag and one error text, and two tables turn the results of the auth
 * context into texts for the user.
 */
import { useState } from 'react';

import { Hint } from '@/components/auth/Hint';
import {
  CodeStep,
  IdentitySheet,
  useCloseIfOpen,
  useRequest,
  type IdentitySheetProps,
} from '@/components/auth/identity-sheet';
import { Button } from '@/components/ui/Button';
import { Live } from '@/components/ui/Live';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';

interface Props extends IdentitySheetProps {
  /** The address or number to remove; a number begins with its plus. */
  target: string;
}

/** Removes an e-mail address or phone number from the account after checking a code that was sent there. */
export function UnbindIdentitySheet({ visible, type, ...props }: Props) {
  const t = useTexts();
  const title = type === 'phone' ? t.unbindPhoneTitle : t.unbindEmailTitle;
  // The key remounts `Steps` when the type changes, so that a sent code or an error from the phone
  // flow does not carry over to e-mail.
  return (
    <IdentitySheet visible={visible} title={title} onClose={props.onClose}>
      <Steps key={type} type={type} {...props} />
    </IdentitySheet>
  );
}

function Steps({ type, target, onClose, onSuccess }: Omit<Props, 'visible'>) {
  const { requestUnbindOtp, confirmUnbind } = useAuthContext();
  const t = useTexts();
  const close = useCloseIfOpen(onClose);
  const { busy, error, run } = useRequest();
  const [sent, setSent] = useState(false);
  const byPhone = type === 'phone';
  const lastIdentity = byPhone ? t.unbindLastIdentityPhone : t.unbindLastIdentityEmail;

  const sendErrors = {
    rate_limited: t.unbindOtpRateLimited,
    last_identity: lastIdentity,
    sms_unsubscribed: t.smsUnsubscribed,
    no_identity: t.unbindOtpSendFailed,
    error: t.unbindOtpSendFailed,
  };
  const send = () =>
    run(async () => {
      // With "rate_limited" the code step opens and shows the error text at the same time.
      const result = await requestUnbindOtp(type);
      // When the request comes too soon, the code sent before is still valid.
      if (result === 'sent' || result === 'rate_limited') setSent(true);
      return result === 'sent' ? null : sendErrors[result];
    });

  const confirmErrors = {
    invalid_code: t.unbindOtpInvalid,
    too_many_attempts: t.unbindOtpTooMany,
    last_identity: lastIdentity,
    error: t.unbindFailed,
  };
  const confirm = async (code: string) => {
    // `run` returns nothing, so the callback passes its verdict out through this variable. It
    // stays false when `run` skips the request because another is busy, and the typed code is then
    // kept.
    let wrong = false;
    await run(async () => {
      const result = await confirmUnbind(type, code);
      wrong = result === 'invalid_code';
      if (result !== 'done') return confirmErrors[result];
      // The success message is reported even if the sheet was closed while the request ran; only
      // `close` checks for that.
      onSuccess(byPhone ? t.unbindPhoneSuccess : t.unbindEmailSuccess);
      close();
      return null;
    });
    return wrong;
  };

  if (sent)
    return (
      <CodeStep
        hint={fmt(t.unbindOtpEnterCode, { target })}
        action={t.unbindAction}
        danger
        busy={busy}
        error={error}
        onSubmit={confirm}
        phone={byPhone ? target : null}
      />
    );
  return (
    <>
      <Hint tone="text">{fmt(byPhone ? t.unbindOtpExplainPhone : t.unbindOtpExplainEmail, { target })}</Hint>
      <Hint size="small">{t.unbindExplain}</Hint>
      {error && (
        <Live urgent>
          <Hint size="small" tone="error">
            {error}
          </Hint>
        </Live>
      )}
      <Button label={t.unbindOtpSend} busy={busy} onPress={() => void send()} />
      <TextLink label={t.unbindCancel} tone="muted" disabled={busy} onPress={onClose} />
    </>
  );
}
