/*
 * Collects the digits of a code, has `useCodeFlow` verify or resend it, and offers a voice call
 * for codes sent by phone. The outcome of a check is read from `authStore` and decides whether the
 * boxes are emptied and whether the wait for a new code ends early. Once `sent.accepted` is true,
 * verifying, resending and calling are all shut off.
 */
import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import { Hint } from '@/components/auth/Hint';
import { OtpBoxes } from '@/components/auth/OtpBoxes';
import { SmsFromNumberNotice } from '@/components/auth/SmsFromNumberNotice';
import { VoiceCallRow } from '@/components/auth/VoiceCallRow';
import type { SentCode } from '@/components/auth/login/login-state';
import { ErrorBanner, MainButton, Title } from '@/components/auth/login/parts';
import { useCodeFlow } from '@/components/auth/login/useCodeFlow';
import type { Login } from '@/components/auth/login/useLogin';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { useCountdown } from '@/hooks/useCountdown';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useVoiceOtp, voiceTexts } from '@/hooks/useVoiceOtp';
import { CODE_LENGTH } from '@/lib/auth/code-digits';
import { isCodeRefused, isCodeUsedUp } from '@/lib/auth/errors';
import { authStore } from '@/lib/auth/state';

const RESEND_SECONDS = 60;

/** Asks for the code that was sent by e-mail or text message. */
export function CodeView({ login, sent }: { login: Login; sent: SentCode }) {
  const { by, target, accepted } = sent;
  const flow = useCodeFlow(sent, login);
  const t = useTexts();
  const [code, setCode] = useState('');
  const boxes = useRef<TextInput>(null);
  const focusBoxes = () => boxes.current?.focus();
  const resend = useCountdown(RESEND_SECONDS);
  // After acceptance the voice hook gets null instead of the number, and the call row disappears.
  const callable = by === 'phone' && !accepted;
  const voice = useVoiceOtp(callable ? target : null, useLanguage(), voiceTexts(t));

  // Acceptance counts as busy, so the main button does not become active again after the request
  // ends.
  const busy = login.busy || accepted;
  const ready = code.length === CODE_LENGTH && !busy;
  const verify = async () => {
    if (!ready) return;
    await flow.verify(code);
    // Read from the store after the wait, because values captured by this render would predate the
    // check. Errors of other kinds leave the digits in place for another try.
    const { error } = authStore.get();
    const isUsedUp = isCodeUsedUp(error);
    // The boxes are emptied, because full boxes take no further digit.
    if (isUsedUp || isCodeRefused(error)) setCode('');
    // A used-up code cannot be tried again, so the user may request a new one without waiting out
    // the countdown.
    if (isUsedUp) resend.stop();
  };
  const sendAgain = async () => {
    // The focus moves first, since the countdown then disables the link that was pressed.
    focusBoxes();
    // The countdown starts before the request to prevent a second press. It starts again afterwards, because the server
    // counts from there.
    resend.start(RESEND_SECONDS);
    await flow.resend();
    // If the request takes 3 seconds, the display falls from 60 to 57 and then returns to 60.
    resend.start(RESEND_SECONDS);
  };

  return (
    <>
      <Title>{flow.title}</Title>
      <Hint>{flow.hint}</Hint>
      {by === 'phone' && (
        <SmsFromNumberNotice fromNumber={login.regions.fromNumberForIso(login.form.selectedIso)} />
      )}
      <OtpBoxes
        ref={boxes}
        value={code}
        onSubmit={() => void verify()}
        onChangeText={(digits) => {
          setCode(digits);
          // Only a non-empty entry dismisses the voice banner; deleting the last digit leaves it
          // in place.
          if (digits) voice.dismissVoiceBanner();
        }}
      />
      <ErrorBanner login={login} />
      <MainButton label={t.verifyButton} busy={busy} disabled={!ready} onPress={() => void verify()} />
      <TextLink
        label={resend.left > 0 ? fmt(t.resendCooldown, { seconds: resend.left }) : t.resendCode}
        disabled={resend.left > 0 || accepted}
        onPress={() => void sendAgain()}
      />
      {callable && <VoiceCallRow voice={voice} onCall={focusBoxes} />}
      <TextLink label={t.backToLogin} onPress={login.back} />
    </>
  );
}
