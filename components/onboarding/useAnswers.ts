import { useSyncExternalStore } from 'react';

import type { Answers } from '@/lib/onboarding/answers';
import type { Run } from '@/lib/onboarding/run';

const never = () => () => {};

/**
 * The answers for one page. A hidden page does not hear of changes: the ruler of the weight reports fourteen a
 * second, and all pages stay mounted.
 */
export const useAnswers = ({ answers }: Run, active: boolean): Answers =>
  useSyncExternalStore(active ? answers.subscribe : never, answers.get, answers.get);
