import { texts } from '@/components/onboarding/texts';
import { useAuthContext } from '@/hooks/useAuth';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { Problem, Run } from '@/lib/onboarding/run';
import { openQuestion, STEP } from '@/lib/onboarding/steps';
import { alert } from '@/lib/platform/dialog';

/** Returns a function that stores the answers and explains a failure. It resolves to true if the tabs can open. */
export function useFinish(run: Run): () => Promise<boolean> {
  const { user, profile } = useAuthContext();
  const language = useLanguage();
  const t = useTexts(texts);
  const explain = (problem: Problem) => {
    if (problem === 'incomplete') run.place.goTo(openQuestion(run.answers.get()) ?? STEP.goal);
    else if (problem === 'unverified') void alert(t.networkError, t.notVerified);
    else void alert(t.notSaved, t.checkConnection);
  };
  return async () => {
    if (user) return run.complete({ id: user.id, profile }, language, explain);
    run.place.goTo(STEP.signUp);
    return false;
  };
}
