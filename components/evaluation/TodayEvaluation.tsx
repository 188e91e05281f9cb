/*
 * Connects the evaluation card to the day's data, the user's profile and exercise, and the shared
 * evaluation context. `useEvaluation` gets these inputs and returns the state of the evaluation,
 * which goes to the card and, through two effects, to the context. A new evaluation is requested
 * after each load of the day or when the user asks for one.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { EvaluationCard } from '@/components/evaluation/EvaluationCard';
import { useEvaluationContext } from '@/components/evaluation/EvaluationContext';
import { useAuthContext } from '@/hooks/useAuth';
import { useEvaluation } from '@/hooks/useEvaluation';
import { useExercise } from '@/hooks/useExercise';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { energyForEvaluation, exerciseForEvaluation, leaveForRavo } from '@/lib/home/evaluation';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { type ReadableStore, useStore } from '@/lib/utils/store';

export interface TodayEvaluationProps {
  userId: string | null;
  day: {
    row: DailyInputRow | null;
    energy: TDEEBreakdown | null;
    /** The number of times the day was loaded, including failures. */
    reads: ReadableStore<number>;
    /**
     * Has to raise `reads`, as that is what starts the request after a reload.
     */
    reload: () => Promise<boolean>;
  };
}

/** The home screen's card with the evaluation of the day. */
export function TodayEvaluation({ userId, day }: TodayEvaluationProps) {
  const { user, profile } = useAuthContext();
  const t = useTexts();
  const locale = useLanguage();
  const router = useRouter();
  const { row, energy } = day;
  // A day without a row counts as nothing eaten.
  const consumed = row?.intake_calories_current ?? 0;
  const { outputData, healthContext } = useExercise(userId ?? undefined, profile, consumed);
  const { fetchEvaluation, ...evaluation } = useEvaluation(
    userId,
    row,
    profile?.full_name || user?.email?.split('@')[0] || t.defaultUser,
    energy && energyForEvaluation(energy, consumed),
    outputData && exerciseForEvaluation(outputData),
    locale,
    // Values that are undefined here are read from the server.
    profile ?? undefined,
    outputData ? healthContext : undefined,
  );

  // `useEvaluation` reacts to a new row before this effect runs, so nothing is requested twice.
  const reads = useStore(day.reads);
  // Calls the latest `fetchEvaluation` without making it a dependency. Otherwise each new version
  // of the function would start another request.
  const afterRead = useEffectEvent(() => void fetchEvaluation());
  useEffect(() => {
    // Zero means that the day has not been loaded yet.
    if (reads > 0) afterRead();
  }, [reads]);

  const { _update, _setLoading } = useEvaluationContext();
  const { status, recommendation, evaluatedAt, isLoading } = evaluation;
  useEffect(() => _setLoading(isLoading), [_setLoading, isLoading]);
  // Only a complete, finished evaluation is stored. While a new one loads, the context keeps the
  // previous texts and just its loading flag changes.
  useEffect(() => {
    if (!isLoading && status && recommendation && evaluatedAt) _update(status, recommendation, evaluatedAt);
  }, [_update, isLoading, status, recommendation, evaluatedAt]);

  // Without a row there is nothing to evaluate, so the button loads the day again, and the effect
  // on `reads` then requests the evaluation.
  return (
    <EvaluationCard
      {...evaluation}
      onRavoReview={() => {
        leaveForRavo(evaluation);
        router.push('/ravo');
      }}
      onRequestEvaluation={() => void (row ? fetchEvaluation(true) : day.reload())}
    />
  );
}
