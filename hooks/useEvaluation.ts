import { useEffect, useState } from 'react';

import type { AppLocale } from '@/constants/i18n';
import type { EvaluationInputs } from '@/lib/evaluation/request';
import { createEvaluation, type EvaluationState } from '@/lib/evaluation/unit';
import { useStore } from '@/lib/utils/store';

export interface DailyEvaluation extends EvaluationState {
  /** Call this after each read of the day, and with `force` when the user asks for a new evaluation. */
  fetchEvaluation: (force?: boolean) => Promise<void>;
}

/** The AI's evaluation of the user's day. It updates when the row, the meals or the language change. */
export function useEvaluation(
  userId: string | null | undefined,
  row: EvaluationInputs['row'],
  userName: string,
  tdee: EvaluationInputs['tdee'],
  exercise: EvaluationInputs['exercise'],
  locale: AppLocale = 'zh',
  profile?: EvaluationInputs['profile'],
  healthContext?: string,
): DailyEvaluation {
  const [held, setHeld] = useState(() => ({ userId, unit: createEvaluation(userId, locale) }));
  // A new user gets a new unit, so that nothing of the previous user is shown.
  if (held.userId !== userId) setHeld({ userId, unit: createEvaluation(userId, locale) });

  const { unit } = held;
  useEffect(
    () => unit.setInputs({ row, userName, tdee, exercise, locale, profile, healthContext }),
    [unit, row, userName, tdee, exercise, locale, profile, healthContext],
  );
  useEffect(() => unit.listen(), [unit]);
  return { ...useStore(unit.store), fetchEvaluation: unit.fetchEvaluation };
}
