import { useRouter } from 'expo-router';
import { useDeferredValue, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ContinueBar } from '@/components/onboarding/ContinueBar';
import { StepLayer } from '@/components/onboarding/StepLayer';
import { WizardHeader } from '@/components/onboarding/WizardHeader';
import { useTokens, WELCOME_GROUND } from '@/components/onboarding/kit';
import { texts } from '@/components/onboarding/texts';
import { useQuestionPath } from '@/components/onboarding/useAnswers';
import { AboveKeyboard } from '@/components/ui/AboveKeyboard';
import { InfoModal } from '@/components/ui/InfoModal';
import { PressShield } from '@/components/ui/PressShield';
import { useAuthContext } from '@/hooks/useAuth';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { lacksPassword } from '@/lib/auth/pending';
import type { Run } from '@/lib/onboarding/run';
import {
  canGoBack,
  canProceed,
  hasHeader,
  isQuestion,
  nextStep,
  previousStep,
  STEP,
} from '@/lib/onboarding/steps';
import { onBackKey } from '@/lib/platform/back-key';
import { leaveField } from '@/lib/platform/keyboard';
import { resetTo } from '@/lib/startup/reset-to';
import { useStore } from '@/lib/utils/store';

interface Props {
  run: Run;
  /** Called when the answers belong to a user who is no longer signed in. */
  onEnd: () => void;
}

/** The pages of the set-up, with the header above and the button below them. */
export function Wizard({ run, onEnd }: Props) {
  const auth = useAuthContext();
  const { user, profile } = auth;
  // Without a password, the sign-up is not finished: its page still has to ask for one.
  const signedUp = user !== null && !lacksPassword(auth);
  const { step, next, direction, mounted } = useStore(run.place);
  const exists = useStore(run.exists);
  const { top, bottom } = useSafeAreaInsets();
  const router = useRouter();
  const language = useLanguage();
  const t = useTexts(texts);
  const { bg } = useTokens();

  const userId = user?.id ?? null;
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (!run.goOnFor(userId)) return end();
    return run.keepDraft(userId, language);
  }, [run, userId, language]);

  const goOn = async () => {
    await leaveField();
    const answers = run.answers.get();
    if (!canProceed(step, answers)) return;
    if (step === STEP.goalDetails && user) void run.savePlan({ id: user.id, profile });
    run.place.goTo(nextStep(step, answers, signedUp));
  };
  const goBack = async () => {
    await leaveField();
    run.place.goTo(previousStep(step, run.answers.get()));
  };

  const onBack = useEffectEvent(() => {
    if (canGoBack(step)) void goBack();
    return canGoBack(step);
  });
  useEffect(() => onBackKey(() => onBack()), []);

  // The next page is rendered while the user reads, so that Continue only has to show it.
  const path = useQuestionPath(run);
  const coming = useDeferredValue(isQuestion(step) ? nextStep(step, path, signedUp) : null);
  const prepared = coming !== null && isQuestion(coming) && !mounted.includes(coming) ? [coming] : [];

  // The welcome page fills the screen from edge to edge.
  const framed = step !== STEP.welcome;
  return (
    <AboveKeyboard
      bottom={framed ? bottom : 0}
      style={{ backgroundColor: framed ? bg : WELCOME_GROUND, paddingTop: framed ? top : 0 }}
    >
      {hasHeader(step) && (
        <WizardHeader step={step} run={run} onBack={canGoBack(step) ? () => void goBack() : undefined} />
      )}
      <View style={styles.pages}>
        {[...mounted, ...prepared].map((id) => (
          <StepLayer
            key={id}
            id={id}
            run={run}
            phase={id !== step ? 'hidden' : next === null ? 'shown' : 'leaving'}
            direction={direction}
          />
        ))}
      </View>
      {isQuestion(step) && <ContinueBar step={step} run={run} onPress={() => void goOn()} />}
      {/* Ignores taps right after a change of the page, or a double tap on Continue would skip a question. */}
      <PressShield key={step} />
      <InfoModal
        visible={exists}
        title={t.existsTitle}
        body={t.existsBody}
        ctaLabel={t.ok}
        onClose={() => resetTo(router, '/(tabs)')}
      />
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({ pages: { flex: 1, overflow: 'hidden' } });
