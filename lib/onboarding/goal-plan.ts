import { calculateAge } from '@/lib/nutrition/energy';
import {
  calcEatingEnd,
  calculateGoalTargets,
  type GoalTargets,
  type GoalTargetsInput,
} from '@/lib/nutrition/goal-targets';
import { type Aim, permittedAim } from '@/lib/nutrition/limits';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { Answers } from '@/lib/onboarding/answers';
import { getHardStops, getSoftWarnings } from '@/lib/onboarding/choices';
import { clampTargetWeight } from '@/lib/onboarding/flex-loss';
import type { FastingProtocol, UserGoalRow } from '@/lib/tables/profile-row';

/** The protocol for the stored plan and the calculation. For plain keto it follows from the keto type. */
export function effectiveFastingProtocol(answers: Answers): FastingProtocol | null {
  if (answers.goalMode !== 'cellular_repair') return null;
  if (answers.fastingSubMode !== 'keto') return answers.fastingProtocol;
  return answers.ketoType === 'cyclical' ? 'keto_cyclical' : 'keto';
}

const AGE_IF_UNKNOWN = 30;
export const ageOf = ({ birthday }: Pick<Answers, 'birthday'>, now: Date): number =>
  birthday ? calculateAge(birthday, now) : AGE_IF_UNKNOWN;

type AimAnswers = Pick<Answers, 'targetWeight' | 'targetDate' | 'weight' | 'height' | 'birthday'>;

/**
 * The target weight and date for all pages, calculations and the stored plan. They are adjusted, because weight and
 * height may have changed since they were chosen.
 */
export function aimOf({ targetWeight, targetDate, ...body }: AimAnswers, now: Date): Aim {
  const { weight, height } = body;
  return permittedAim(
    {
      targetWeight: targetWeight === null ? undefined : clampTargetWeight(targetWeight, weight, height),
      targetDate: targetDate || undefined,
    },
    { weight, height, age: ageOf(body, now) },
    now,
  );
}

/** Calculates the daily energy and nutrients from the answers. Null while a needed answer is missing. */
export function calculatePlan(answers: Answers, bodyFatPct: number | null, now: Date): GoalTargets | null {
  const { goalMode: mode, weight, height } = answers;
  if (!mode || !weight || !height) return null;
  const input: GoalTargetsInput = {
    mode,
    weight,
    height,
    age: ageOf(answers, now),
    gender: answers.gender,
    activityLevel: answers.activityLevel,
    reproductiveMode: answers.reproductiveMode,
    conditions: answers.healthConditions,
    bodyFatPct,
    ...(mode === 'flexible_loss' && aimOf(answers, now)),
    ...(mode === 'cellular_repair' && { fastingProtocol: effectiveFastingProtocol(answers) ?? undefined }),
  };
  return calculateGoalTargets(input, getNutritionRules(), now);
}

const REVIEW_AFTER_DAYS = 60;

/** The plan as a row of `user_goals`. Only columns that its goal needs are set. */
export function buildGoalRow(answers: Answers, targets: GoalTargets, now: Date): Partial<UserGoalRow> {
  const { goalMode, fastingSubMode, eatingStart, healthConditions: conditions } = answers;
  const row = { goal_type: goalMode ?? 'maintain', initial_weight: answers.weight };
  if (goalMode === 'flexible_loss') {
    const { targetWeight = null, targetDate = null } = aimOf(answers, now);
    const review = new Date(now);
    review.setDate(review.getDate() + REVIEW_AFTER_DAYS);
    return {
      ...row,
      target_weight: targetWeight,
      target_date: targetDate,
      daily_cal_target: targets.calories,
      daily_deficit: targets.dailyDeficit,
      review_date: review.toISOString().slice(0, 10),
    };
  }
  if (goalMode === 'cellular_repair') {
    const protocol = effectiveFastingProtocol(answers);
    const hasWindow = fastingSubMode === 'if' || fastingSubMode === 'trf_keto';
    const consented = answers.consent1 && answers.consent2 && answers.consent3;
    return {
      ...row,
      fasting_protocol: protocol,
      eating_start: eatingStart,
      eating_end: hasWindow ? calcEatingEnd(eatingStart, protocol) : null,
      fasting_experience: answers.fastingExperience,
      keto_type: answers.ketoType,
      safety_consented_at: consented ? now.toISOString() : null,
      safety_risk_conditions: [...getHardStops(conditions), ...getSoftWarnings(conditions)],
    };
  }
  return row;
}
