/*
 * Leads the user through binding in two steps: first entering an address or number, then entering
 * the code sent to it. The target state decides which step is shown and is set once a code is on
 * its way. Requests go through run, whose callbacks return an error text, or null when there is
 * nothing to report. Binding can complete at once, through the code or through the link in the
 * mail, and these paths all end in finish, which acts a single time.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { EmailStep, PhoneStep } from '@/components/auth/bind-steps';
import {
  CodeStep,
  IdentitySheet,
  useCloseIfOpen,
  useRequest,
  type IdentitySheetProps,
} from '@/components/auth/identity-sheet';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { useAuthContext } from '@/hooks/useAuth';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { isBound } from '@/lib/auth/identities';
import { dismissKeyboard } from '@/lib/platform/keyboard';

/** Adds an e-mail address or phone number to the account after checking a code that was sent there. */
export function BindIdentitySheet({ visible, type, ...outcome }: IdentitySheetProps) {
  const t = useTexts();
  const title = type === 'phone' ? t.bindPhoneTitle : t.bindEmailTitle;
  // The key remounts Steps when the type changes, so that the target and the finished mark of an
  // e-mail address do not carry over to a phone number.
  return (
    <IdentitySheet visible={visible} title={title} onClose={outcome.onClose}>
      <Steps key={type} type={type} {...outcome} />
    </IdentitySheet>
  );
}

function Steps({ type, onClose, onSuccess }: Omit<IdentitySheetProps, 'visible'>) {
  const auth = useAuthContext();
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseIfOpen(onClose);
  const { busy, error, run } = useRequest();
  /** The address or number that a code was sent to. */
  const [target, setTarget] = useState<string | null>(null);
  const byPhone = type === 'phone';

  // Maps the results of the auth calls to texts. The results 'done' and 'pending' have no entry,
  // so callers must handle them before looking up a text.
  const errors = {
    [auth.IDENTITY_TAKEN]: t.bindAlreadyRegistered,
    sms_unsubscribed: t.smsUnsubscribed,
    invalid_code: t.unbindOtpInvalid,
    error: t.saveFailed,
  };

  // A ref, not state, because a second caller must see the change at once, without waiting for a
  // render. For example, verifying the code can also update auth.user, which triggers onBound for
  // the same binding.
  const finished = useRef(false);
  // Returns null in both cases, so that a callback of run can pass the result on as "no error".
  const finish = (bound: string) => {
    if (finished.current) return null;
    finished.current = true;
    if (byPhone) void auth.notifyBindSuccess(bound, language);
    onSuccess(byPhone ? t.bindPhoneSuccess : t.bindEmailSuccess);
    close();
    return null;
  };

  const sendCode = (address: string | null) => {
    dismissKeyboard();
    return run(async () => {
      if (!address) return byPhone ? t.bindInvalidPhone : t.bindInvalidEmail;
      const free = await auth.checkIdentityAvailable(type, address);
      // Only 'available' lets the request go on. 'taken' gets its own text, and anything else
      // counts as a failed check.
      if (free !== 'available') return free === 'taken' ? t.bindAlreadyRegistered : t.bindCheckFailed;
      const result = await (byPhone ? auth.addPhone(address) : auth.addEmail(address));
      if (result === 'done') return finish(address);
      // Only 'pending' gets past this line and opens the code step. After an error the target
      // stays null, so the entry step remains.
      if (result !== 'pending') return errors[result];
      setTarget(address);
      return null;
    });
  };

  // The link in the mail also binds the address. The account then has it when the user returns to the app.
  const bound = target !== null && isBound(auth.user, type, target);
  // As an effect event it reads the latest target and finish, although the effect below depends on
  // bound alone.
  const onBound = useEffectEvent(() => {
    if (bound) finish(target);
  });
  useEffect(() => onBound(), [bound]);

  // Comes after the hooks because it returns early. Below it, target is known to be a string.
  if (target === null) {
    const Step = byPhone ? PhoneStep : EmailStep;
    return <Step busy={busy} error={error} onSubmit={(address) => void sendCode(address)} />;
  }

  // The callback of run can only return a text, so the variable carries out whether the code was
  // wrong. 'invalid_code' shows its text and resolves to true; 'error' shows saveFailed and
  // resolves to false.
  const verify = async (code: string) => {
    let wrong = false;
    await run(async () => {
      const result = await (byPhone ? auth.verifyAddPhone(target, code) : auth.verifyAddEmail(target, code));
      wrong = result === 'invalid_code';
      return result === 'done' ? finish(target) : errors[result];
    });
    return wrong;
  };

  const sendAgain = () => run(async () => ((await auth.addEmail(target)) === 'done' ? finish(target) : null));

  return (
    <>
      <CodeStep
        hint={fmt(byPhone ? t.bindEnterEmailCode : t.bindEmailSentHint, { email: target })}
        action={t.bindVerify}
        busy={busy}
        error={error}
        onSubmit={verify}
        phone={byPhone ? target : null}
      />
      {!byPhone && <TextLink label={t.bindResendEmail} disabled={busy} onPress={() => void sendAgain()} />}
    </>
  );
}
