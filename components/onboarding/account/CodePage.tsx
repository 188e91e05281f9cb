/*
 * Lets the user type the code that went to a phone or an e-mail address and hands it to the shared
 * sign-up state for checking. The digits are kept in this page, while the error, the busy flag and
 * the sending belong to signUp. For a phone there are two extras: a notice about the sender's
 * number and a row for getting the code by a voice call.
 */
import { useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';

import { OtpBoxes } from '@/components/auth/OtpBoxes';
import { SmsFromNumberNotice } from '@/components/auth/SmsFromNumberNotice';
import { VoiceCallRow } from '@/components/auth/VoiceCallRow';
import { Problem } from '@/components/onboarding/account/parts';
import { signUpTexts } from '@/components/onboarding/account/texts';
import type { SignUp } from '@/components/onboarding/account/useSignUp';
import { PageTitle, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { TextLink } from '@/components/ui/TextLink';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useVoiceOtp, voiceTexts } from '@/hooks/useVoiceOtp';
import { isCodeRefused, isCodeUsedUp } from '@/lib/auth/errors';
import type { SentCode } from '@/lib/onboarding/sent-code';

/** Asks for the code that was sent. */
export function CodePage({ signUp, sent }: { signUp: SignUp; sent: SentCode }) {
  const t = useTexts(signUpTexts);
  const look = useTokens();
  // Local state, so the digits are gone as soon as the page is unmounted or gets another key.
  const [code, setCode] = useState('');
  // Used to put the cursor back into the boxes after a voice call is requested, ready for the
  // digits that are read out.
  const boxes = useRef<TextInput>(null);
  const byPhone = sent.by === 'phone';
  const { fromNumberForIso } = useSupportedDials();
  // Hooks must run on each render, so for an e-mail the hook is still called, with null as its
  // number, and the row is not drawn.
  const voice = useVoiceOtp(byPhone ? sent.target : null, useLanguage(), voiceTexts(t));
  const verify = async () => {
    // The result is the text of the problem, if there is one. With any problem other than these
    // three, the digits stay and the user can press the button again without retyping them.
    const problem = await signUp.verify(sent, code);
    // The refused code is removed, because full boxes accept no further digit.
    if (problem === t.wrongCode || isCodeRefused(problem) || isCodeUsedUp(problem)) setCode('');
  };
  return (
    <>
      <View>
        <PageTitle title={byPhone ? t.verifyPhone : t.verifyEmail} subtitle={t.sentTo} />
        <AppText size="body" weight="bold" style={{ color: look.text }}>
          {sent.target}
        </AppText>
      </View>
      {byPhone && <SmsFromNumberNotice fromNumber={fromNumberForIso(signUp.form.iso)} />}
      <AppText aria-hidden weight="medium" style={{ color: look.text }}>
        {t.code}
      </AppText>
      <OtpBoxes
        ref={boxes}
        value={code}
        onSubmit={() => void verify()}
        onChangeText={(digits) => {
          setCode(digits);
          // Emptying the boxes leaves the banner alone; it goes once there is a digit.
          if (digits) voice.dismissVoiceBanner();
        }}
      />
      <Problem text={signUp.error} />
      <Button large icon="check" label={t.verify} busy={signUp.busy} onPress={() => void verify()} />
      <TextLink label={t.resend} onPress={() => void signUp.resend(sent)} />
      {byPhone && <VoiceCallRow voice={voice} onCall={() => boxes.current?.focus()} />}
      <TextLink label={byPhone ? t.changePhone : t.changeEmail} onPress={signUp.changeTarget} />
    </>
  );
}
