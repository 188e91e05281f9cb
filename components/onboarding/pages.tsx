/*
 * Connects the pages of the set-up to the run that they belong to and decides which step follows
 * each of them. The step components report what happened through callbacks, and the small wrappers
 * turn that into `run.place.goTo` or another method of `run`. `PAGES` then joins these wrappers
 * with the question pages, so that a page can be looked up by its step.
 */
import { useRouter } from 'expo-router';
import { type ComponentType, useState } from 'react';

import { StepSignUp } from '@/components/onboarding/account/StepSignUp';
import { StepTerms } from '@/components/onboarding/account/StepTerms';
import { StepAllSet } from '@/components/onboarding/finish/StepAllSet';
import { StepFinalizingLoader } from '@/components/onboarding/finish/StepFinalizingLoader';
import { StepNotificationPrefs } from '@/components/onboarding/finish/StepNotificationPrefs';
import { StepPermissions } from '@/components/onboarding/finish/StepPermissions';
import { type PageProps, QUESTION_PAGES } from '@/components/onboarding/question-pages';
import { useConcerns } from '@/components/onboarding/steps/useConcerns';
import { useAnswers } from '@/components/onboarding/useAnswers';
import { useExit } from '@/components/onboarding/useExit';
import { useFinish } from '@/components/onboarding/useFinish';
import { StepIntro } from '@/components/onboarding/welcome/StepIntro';
import { StepWelcome } from '@/components/onboarding/welcome/StepWelcome';
import { useAuthContext } from '@/hooks/useAuth';
import { isSignedInElsewhere } from '@/lib/auth/errors';
import { limitsWater } from '@/lib/nutrition/conditions';
import { type Step, STEP } from '@/lib/onboarding/steps';
import { leaveField } from '@/lib/platform/keyboard';
import { resetTo } from '@/lib/startup/reset-to';
import { wait } from '@/lib/utils/wait';

function Welcome({ run }: PageProps) {
  const { user, error, clearError } = useAuthContext();
  const router = useRouter();
  const { savedStep } = run;
  const goOn = (step: Step) => {
    // Otherwise the sign-up page would show the error again.
    clearError();
    run.place.goTo(step);
  };
  // The notice is limited to the error about a sign-in elsewhere; other errors are not shown here.
  // Resuming is offered only from the gender question on, so a run saved at an earlier step has
  // just the start button. The login is left out for a user who is signed in already.
  return (
    <StepWelcome
      notice={isSignedInElsewhere(error) ? error : null}
      onStart={() => {
        run.startOver();
        goOn(STEP.intro);
      }}
      onResume={savedStep >= STEP.gender ? () => goOn(savedStep) : undefined}
      onLogin={user ? undefined : () => router.replace('/login?from=onboarding')}
      onExit={useExit()}
    />
  );
}

/**
 * A repeated set-up goes straight to the gender question and skips the terms.
 */
const Intro = ({ run }: PageProps) => (
  <StepIntro onContinue={() => run.place.goTo(run.again ? STEP.gender : STEP.terms)} />
);

function Terms({ run }: PageProps) {
  const { user } = useAuthContext();
  return <StepTerms userId={user?.id ?? null} onAccepted={run.agree} />;
}

const SignUp = ({ run }: PageProps) => (
  <StepSignUp
    onVerified={() => {
      // The page stays mounted, and its field would keep the keyboard open on the next pages.
      void leaveField();
      run.place.goTo(STEP.permissions);
    }}
    onExistingAccount={run.giveUp}
  />
);

const Permissions = ({ run }: PageProps) => (
  <StepPermissions onComplete={() => run.place.goTo(STEP.reminders)} />
);

function Reminders({ run, active }: PageProps) {
  const answers = useAnswers(run, active);
  // The conditions and the eGFR value are passed on under the snake-case names that `limitsWater`
  // expects.
  const { healthConditions, ckdEgfr } = answers;
  // "with_child" alone does not set `needsFood`. That concern together with a second one does, and
  // an empty list gives false.
  return (
    <StepNotificationPrefs
      waterLimited={limitsWater({ health_conditions: healthConditions, ckd_egfr: ckdEgfr })}
      needsFood={useConcerns(answers).some((concern) => concern !== 'with_child')}
      again={run.again}
      onComplete={() => run.place.goTo(STEP.finalizing)}
    />
  );
}

function Finalizing({ run }: PageProps) {
  const finish = useFinish(run);
  const [failed, setFailed] = useState(false);
  const store = async () => {
    // Clearing the flag first withdraws the retry option while a new attempt is running. After a
    // failure the user stays on this page and can try again.
    setFailed(false);
    if (await finish()) run.place.goTo(STEP.allSet);
    else setFailed(true);
  };
  return (
    <StepFinalizingLoader onDone={() => void store()} onRetry={failed ? () => void store() : undefined} />
  );
}

/**
 * Waits until the second half of a double tap is over. That tap would open Ravo, because the home screen has its
 * button at this place.
 */
const SECOND_TAP_MS = 300;

function AllSet() {
  const router = useRouter();
  return (
    <StepAllSet
      onOpenDashboard={async () => {
        await wait(SECOND_TAP_MS);
        resetTo(router, '/(tabs)');
      }}
    />
  );
}

/**
 * The `Record` type makes a step without a page a compile error. The question pages are spread
 * first, so an entry below would win if both had the same step.
 */
export const PAGES: Record<Step, ComponentType<PageProps>> = {
  ...QUESTION_PAGES,
  [STEP.welcome]: Welcome,
  [STEP.intro]: Intro,
  [STEP.terms]: Terms,
  [STEP.signUp]: SignUp,
  [STEP.permissions]: Permissions,
  [STEP.reminders]: Reminders,
  [STEP.finalizing]: Finalizing,
  [STEP.allSet]: AllSet,
};
