import { useSyncExternalStore } from 'react';

import type { Answers } from '@/lib/onboarding/answers';
import type { Run } from '@/lib/onboarding/run';
import type { QuestionPath } from '@/lib/onboarding/steps';

const never = () => () => {};

/**
 * The answers for one page. A hidden page does not hear of changes: the ruler of the weight reports fourteen a
 * second, and all pages stay mounted.
 */
export const useAnswers = ({ answers }: Run, active: boolean): Answers =>
  useSyncExternalStore(active ? answers.subscribe : never, answers.get, answers.get);

/** One thing that follows from the answers, for views that change only with it. */
export function useFromAnswers<T extends string | boolean | null>(
  { answers }: Run,
  read: (answers: Answers) => T,
): T {
  const current = () => read(answers.get());
  return useSyncExternalStore(answers.subscribe, current, current);
}

/** The two answers that decide which questions follow. */
export const useQuestionPath = (run: Run): QuestionPath => ({
  gender: useFromAnswers(run, ({ gender }) => gender),
  goalMode: useFromAnswers(run, ({ goalMode }) => goalMode),
});
