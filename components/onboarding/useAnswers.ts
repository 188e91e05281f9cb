import { useSyncExternalStore } from 'react';

import type { Answers } from '@/lib/onboarding/answers';
import type { Run } from '@/lib/onboarding/run';
import type { QuestionPath } from '@/lib/onboarding/steps';

const never = () => () => {};

/**
 * The answers for one page. Hidden pages stay mounted, but do not render for new answers: the weight ruler changes its
 * answer fourteen times a second.
 */
export const useAnswers = ({ answers }: Run, active: boolean): Answers =>
  useSyncExternalStore(active ? answers.subscribe : never, answers.get, answers.get);

/** A value computed from the answers. The component only renders again when this value changes. */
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
