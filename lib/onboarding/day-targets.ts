/*
 * Gathers the answers about body, kidneys and pregnancy, together with the goal's calculated
 * targets, into one input for `buildSafeDailyTargets` and returns its patch unchanged.
 */
import type { DailyTargetsPatch } from '@/constants/nutrition-metrics';
import { buildSafeDailyTargets } from '@/lib/nutrition/daily-targets';
import type { GoalTargets } from '@/lib/nutrition/goal-targets';
import type { Answers } from '@/lib/onboarding/answers';
import { nursingColumns, pregnancyColumns } from '@/lib/onboarding/pregnancy-answers';

export type DayAnswers = Pick<
  Answers,
  | 'healthConditions'
  | 'ckdEgfr'
  | 'ckdAcr'
  | 'weight'
  | 'gender'
  | 'reproductiveMode'
  | 'dueDate'
  | 'prePregnancyWeight'
  | 'fetusCount'
  | 'pregnancyComplications'
  | 'babyBirthDate'
  | 'feedingType'
>;

/** The day's targets that follow from the answers: the preview shows them, and the completion stores them. */
export function targetsOfDay(answers: DayAnswers, calc: GoalTargets, now = new Date()): DailyTargetsPatch {
  const { reproductiveMode, healthConditions: conditions, ckdEgfr, ckdAcr, weight, gender } = answers;
  // Both column sets bring the same `pregnancy_complications`, so the order of the spreads does
  // not matter. `gender` is fixed here, while the answered one goes separately into the input
  // below.
  const pregnancyProfile = {
    reproductive_mode: reproductiveMode,
    gender: 'female' as const,
    ...pregnancyColumns(answers),
    ...nursingColumns(answers),
  };
  // With the mode 'none' the whole profile is null, so a due date or birth date left in the
  // answers has no effect.
  return buildSafeDailyTargets(
    {
      ...{ calc, conditions, ckdEgfr, ckdAcr, weight, gender },
      pregnancyProfile: reproductiveMode === 'none' ? null : pregnancyProfile,
    },
    now,
  );
}
