import type { DailyTargetsPatch } from '@/constants/nutrition-metrics';
import { buildFinalDailyTargets } from '@/lib/nutrition/daily-targets';
import type { GoalTargets } from '@/lib/nutrition/goal-targets';
import type { Answers } from '@/lib/onboarding/answers';

export type PregnancyAnswers = Pick<
  Answers,
  | 'reproductiveMode'
  | 'dueDate'
  | 'prePregnancyWeight'
  | 'fetusCount'
  | 'babyBirthDate'
  | 'feedingType'
  | 'pregnancyComplications'
>;

/** As the profile has them. A question that was not asked is an empty text, which no date column takes. */
export const pregnancyColumns = (answers: PregnancyAnswers) => ({
  reproductive_mode: answers.reproductiveMode,
  due_date: answers.dueDate || null,
  pre_pregnancy_weight: answers.prePregnancyWeight,
  fetus_count: answers.fetusCount,
  baby_birth_date: answers.babyBirthDate || null,
  feeding_type: answers.feedingType,
  pregnancy_complications: answers.pregnancyComplications,
});

type TargetAnswers = PregnancyAnswers &
  Pick<Answers, 'healthConditions' | 'ckdEgfr' | 'ckdAcr' | 'weight' | 'gender'>;

/** The day's targets that follow from the answers: the preview shows them, and the completion stores them. */
export function targetsOfDay(answers: TargetAnswers, calc: GoalTargets, now = new Date()): DailyTargetsPatch {
  const { reproductiveMode, healthConditions: conditions, ckdEgfr, ckdAcr, weight, gender } = answers;
  const pregnancyProfile = { ...pregnancyColumns(answers), gender: 'female' as const };
  return buildFinalDailyTargets(
    {
      ...{ calc, conditions, ckdEgfr, ckdAcr, weight, gender },
      pregnancyProfile: reproductiveMode === 'none' ? null : pregnancyProfile,
    },
    now,
  );
}
