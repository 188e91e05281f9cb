import { useState } from 'react';

import {
  CodeStep,
  IdentitySheet,
  SheetError,
  SheetText,
  useAttempt,
  useCloseOwn,
  type IdentitySheetProps,
} from '@/components/auth/identity-sheet';
import { Button } from '@/components/ui/Button';
import { TextLink } from '@/components/ui/TextLink';
import { fmt, getI18n } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useVoiceOtp, voiceTexts } from '@/hooks/useVoiceOtp';

interface Props extends IdentitySheetProps {
  /** The address or number that goes; a number with its plus. */
  target: string;
}

/** Takes an address or a number off the account, once a code sent there has come back. */
export function UnbindIdentitySheet(props: Props) {
  const { visible, type, colors, locale, onClose } = props;
  const t = getI18n(locale);
  const title = type === 'phone' ? t.unbindPhoneTitle : t.unbindEmailTitle;
  return (
    <IdentitySheet visible={visible} title={title} colors={colors} onClose={onClose}>
      <Steps key={type} {...props} />
    </IdentitySheet>
  );
}

function Steps({ type, target, colors, locale, onClose, onSuccess }: Props) {
  const { requestUnbindOtp, confirmUnbind } = useAuthContext();
  const close = useCloseOwn(onClose);
  const t = getI18n(locale);
  const byPhone = type === 'phone';
  const [step, setStep] = useState<'explain' | 'code'>('explain');
  const { busy, error, attempt } = useAttempt();
  const [code, setCode] = useState('');
  const spoken = locale === 'en' ? 'en' : 'zh';
  const voice = useVoiceOtp(byPhone && step === 'code' ? target : null, spoken, voiceTexts(t));
  const lastIdentity = byPhone ? t.unbindLastIdentityPhone : t.unbindLastIdentityEmail;

  const sendErrors = {
    rate_limited: t.unbindOtpRateLimited,
    last_identity: lastIdentity,
    sms_unsubscribed: t.smsUnsubscribed,
    no_identity: t.unbindOtpSendFailed,
    error: t.unbindOtpSendFailed,
  };
  const send = () =>
    attempt(async () => {
      const result = await requestUnbindOtp(type);
      // Asked too soon, the code sent before still holds.
      if (result === 'sent' || result === 'rate_limited') setStep('code');
      return result === 'sent' ? null : sendErrors[result];
    });

  const confirmErrors = {
    invalid_code: t.unbindOtpInvalid,
    too_many_attempts: t.unbindOtpTooMany,
    last_identity: lastIdentity,
    error: t.unbindFailed,
  };
  const confirm = () =>
    attempt(async () => {
      const result = await confirmUnbind(type, code);
      if (result !== 'done') return confirmErrors[result];
      onSuccess(byPhone ? t.unbindPhoneSuccess : t.unbindEmailSuccess);
      close();
      return null;
    });

  if (step === 'code')
    return (
      <CodeStep
        hint={fmt(t.unbindOtpEnterCode, { target })}
        action={t.unbindAction}
        danger
        onSubmit={() => void confirm()}
        voice={byPhone ? voice : null}
        {...{ busy, error, code, setCode, colors, t }}
      />
    );
  const explain = byPhone ? t.unbindOtpExplainPhone : t.unbindOtpExplainEmail;
  return (
    <>
      <SheetText color={colors.text}>{fmt(explain, { target })}</SheetText>
      <SheetText small color={colors.placeholder}>
        {t.unbindExplain}
      </SheetText>
      <SheetError>{error}</SheetError>
      <Button label={t.unbindOtpSend} busy={busy} onPress={() => void send()} />
      <TextLink label={t.unbindCancel} tone="muted" disabled={busy} onPress={onClose} />
    </>
  );
}
