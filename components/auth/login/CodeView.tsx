import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import { OtpBoxes } from '@/components/auth/OtpBoxes';
import { SmsFromNumberNotice } from '@/components/auth/SmsFromNumberNotice';
import { VoiceCallRow } from '@/components/auth/VoiceCallRow';
import { codeFlow } from '@/components/auth/login/code-flows';
import type { CodeView as Code } from '@/components/auth/login/login-state';
import { ErrorBanner, Hint, MainButton, Title } from '@/components/auth/login/parts';
import type { Login } from '@/components/auth/login/useLogin';
import { TextLink } from '@/components/ui/TextLink';
import { fmt } from '@/constants/i18n';
import { useCountdown } from '@/hooks/useCountdown';
import { useVoiceOtp, voiceTexts } from '@/hooks/useVoiceOtp';
import { CODE_LENGTH } from '@/lib/auth/code-digits';

const RESEND_SECONDS = 60;

/** The code that was sent to `view.target`. Mounted anew for each target: boxes empty, countdown full. */
export function CodeView({ login, view }: { login: Login; view: Code }) {
  const { t, colors, regions, form } = login;
  const flow = codeFlow(view, login);
  const [code, setCode] = useState('');
  const boxes = useRef<TextInput>(null);
  const keepTyping = () => boxes.current?.focus();
  const resend = useCountdown(RESEND_SECONDS);
  const byPhone = view.by === 'phone';
  const voice = useVoiceOtp(byPhone && !view.accepted ? view.target : null, login.locale, voiceTexts(t));

  const busy = login.busy || view.accepted;
  const ready = code.length === CODE_LENGTH && !busy;
  const verify = () => {
    if (ready) void flow.verify(code);
  };
  const sendAgain = async () => {
    keepTyping();
    // Counts from the press, so that there is no second one, and from the answer, as the server does.
    resend.start(RESEND_SECONDS);
    await flow.resend();
    resend.start(RESEND_SECONDS);
  };
  const mayResend = resend.left === 0 && !view.accepted;

  return (
    <>
      <Title colors={colors}>{flow.title}</Title>
      <Hint colors={colors}>{flow.hint}</Hint>
      {byPhone && (
        <SmsFromNumberNotice fromNumber={regions.fromNumberForIso(form.selectedIso)} colors={colors} t={t} />
      )}
      <OtpBoxes
        ref={boxes}
        value={code}
        colors={colors}
        onSubmit={verify}
        onChangeText={(digits) => {
          setCode(digits);
          if (digits) voice.dismissVoiceBanner();
        }}
      />
      <ErrorBanner login={login} />
      <MainButton login={login} label={t.verifyButton} busy={busy} disabled={!ready} onPress={verify} />
      <TextLink
        label={resend.left > 0 ? fmt(t.resendCooldown, { seconds: resend.left }) : t.resendCode}
        disabled={!mayResend}
        onPress={() => void sendAgain()}
      />
      {byPhone && !view.accepted && (
        <VoiceCallRow voice={voice} t={t} tint={colors.tint} onCall={keepTyping} />
      )}
      <TextLink label={t.backToLogin} onPress={flow.back} />
    </>
  );
}
