import { useState } from 'react';

import { BindPhoneEntry } from '@/components/auth/BindPhoneEntry';
import { emailEntry } from '@/components/auth/entry-kinds';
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
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { fmt, getI18n } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useVoiceOtp, voiceTexts } from '@/hooks/useVoiceOtp';
import { dismissKeyboard } from '@/lib/platform/keyboard';

const EMAIL = /^[^@\s]+@[^@\s]+\.[^@\s]+$/;
/** The server knows better than this what a number is. */
const SHORTEST_NUMBER = 4;

/** Adds an address or a number to the account, once a code sent there has come back. */
export function BindIdentitySheet(props: IdentitySheetProps) {
  const { visible, type, colors, locale, onClose } = props;
  const t = getI18n(locale);
  const title = type === 'phone' ? t.bindPhoneTitle : t.bindEmailTitle;
  return (
    <IdentitySheet visible={visible} title={title} colors={colors} onClose={onClose}>
      <Steps key={type} {...props} />
    </IdentitySheet>
  );
}

function Steps(props: IdentitySheetProps) {
  const { type, colors, locale, onClose, onSuccess } = props;
  const auth = useAuthContext();
  const close = useCloseOwn(onClose);
  const t = getI18n(locale);
  const spoken = locale === 'en' ? 'en' : 'zh';
  const byPhone = type === 'phone';
  const [email, setEmail] = useState('');
  const [phone, setPhone] = useState({ dial: '', digits: '' });
  /** Where a code is on its way to. */
  const [target, setTarget] = useState<string | null>(null);
  const [code, setCode] = useState('');
  const { busy, error, setError, attempt } = useAttempt();
  const voice = useVoiceOtp(byPhone ? target : null, spoken, voiceTexts(t));

  const errors = {
    [auth.IDENTITY_TAKEN]: t.bindAlreadyRegistered,
    taken: t.bindAlreadyRegistered,
    sms_unsubscribed: t.smsUnsubscribed,
    error: t.saveFailed,
  };

  const succeed = (bound: string) => {
    if (byPhone) void auth.notifyBindSuccess(bound, spoken);
    onSuccess(byPhone ? t.bindPhoneSuccess : t.bindEmailSuccess);
    close();
  };

  const begin = () => {
    dismissKeyboard();
    const address = byPhone ? `+${phone.dial}${phone.digits}` : email.trim().toLowerCase();
    const valid = byPhone ? phone.dial && phone.digits.length >= SHORTEST_NUMBER : EMAIL.test(address);
    if (!valid) return setError(byPhone ? t.bindInvalidPhone : t.bindInvalidEmail);
    void attempt(async () => {
      const free = await auth.checkIdentityAvailable(type, address);
      if (free !== 'available') return free === 'taken' ? errors.taken : t.bindCheckFailed;
      const result = await (byPhone ? auth.addPhone(address) : auth.addEmail(address));
      if (result === 'done') succeed(address);
      else if (result === 'pending') setTarget(address);
      else return errors[result];
      return null;
    });
  };

  const verify = (bound: string) =>
    attempt(async () => {
      const result = await (byPhone ? auth.verifyAddPhone(bound, code) : auth.verifyAddEmail(bound, code));
      if (result !== 'done') return errors[result];
      succeed(bound);
      return null;
    });

  const sendAgain = (address: string) =>
    attempt(async () => {
      await auth.addEmail(address);
      return null;
    });

  if (target)
    return (
      <>
        <CodeStep
          hint={fmt(byPhone ? t.bindEnterEmailCode : t.bindEmailSentHint, { email: target })}
          action={t.bindVerify}
          onSubmit={() => void verify(target)}
          voice={byPhone ? voice : null}
          {...{ busy, error, code, setCode, colors, t }}
        />
        {!byPhone && (
          <TextLink label={t.bindResendEmail} disabled={busy} onPress={() => void sendAgain(target)} />
        )}
      </>
    );
  return (
    <>
      <SheetText color={colors.placeholder}>{byPhone ? t.bindPhoneHint : t.bindEmailHint}</SheetText>
      {byPhone ? (
        <BindPhoneEntry {...{ phone, setPhone, colors, t }} zh={locale === 'zh'} onSubmit={begin} />
      ) : (
        <TextField
          placeholder={t.bindEmailPlaceholder2}
          {...emailEntry}
          value={email}
          onChangeText={setEmail}
          onSubmitEditing={begin}
        />
      )}
      <SheetError>{error}</SheetError>
      <Button label={byPhone ? t.bindContinue : t.bindSendCode} busy={busy} onPress={begin} />
      {byPhone && (
        <SheetText small color={colors.placeholder}>
          {t.smsConsentNotice}
        </SheetText>
      )}
    </>
  );
}
