import type { NutritionRules } from '@/constants/nutrition-rules';
import { applyCKDAdjustments, applyConditionAdjustments } from '@/lib/nutrition/conditions';
import { type GoalTargets, goalResultToDailyInputPatch } from '@/lib/nutrition/goal-targets';
import type { DailyTargetsPatch, TargetColumn } from '@/lib/nutrition/metrics';
import { calculateAdjustedTargets, type PregnancyProfile } from '@/lib/nutrition/pregnancy';
import { getNutritionRules } from '@/lib/nutrition/rules';
import { round } from '@/lib/round';

/** The ordinary vitamins and minerals of a healthy adult. */
export function buildBaselineTargets(
  gender: string | null | undefined,
  rules: NutritionRules = getNutritionRules(),
): DailyTargetsPatch {
  const { micros, female, male } = rules.baseline;
  const own = gender === 'female' ? female : gender === 'male' ? male : meanOf(male, female);
  return { ...micros, ...own };
}

function meanOf(male: DailyTargetsPatch, female: DailyTargetsPatch): DailyTargetsPatch {
  const mean: DailyTargetsPatch = { ...male, ...female };
  for (const name of Object.keys(mean)) {
    const column = name as TargetColumn;
    const [a, b] = [male[column], female[column]];
    if (a === undefined || b === undefined) continue;
    const middle = (a + b) / 2;
    mean[column] = round(middle, middle >= 10 ? 0 : 1);
  }
  return mean;
}

export interface FinalTargetsInput {
  calc: GoalTargets;
  conditions: readonly string[];
  ckdEgfr: number | null;
  ckdAcr: number | null;
  /** kg */
  weight: number;
  gender: string;
  /** Only for somebody who is pregnant or breastfeeding */
  pregnancyProfile: PregnancyProfile | null;
}

/**
 * The targets of a day. Conditions outrank the goal, which outranks the baseline;
 * a pregnancy replaces goal and conditions altogether.
 */
export function buildFinalDailyTargets(input: FinalTargetsInput, now = new Date()): DailyTargetsPatch {
  const rules = getNutritionRules();
  const base = buildBaselineTargets(input.gender, rules);
  const stage = input.pregnancyProfile && calculateAdjustedTargets(input.pregnancyProfile, rules, now);
  if (stage) return { ...base, ...stage };

  const hasKidneyDisease = input.conditions.includes('kidney_disease');
  const goal = hasKidneyDisease
    ? applyCKDAdjustments(input.calc, input.ckdEgfr, input.ckdAcr, input.weight, rules)
    : input.calc;
  const ofGoal = goalResultToDailyInputPatch(goal);
  const ofConditions = applyConditionAdjustments(
    input.conditions,
    hasKidneyDisease ? input.ckdEgfr : null,
    rules,
  );
  return {
    ...base,
    ...ofGoal,
    ...ofConditions,
    intake_avg_gi_target: Math.min(goal.gi, ofConditions.intake_avg_gi_target ?? goal.gi),
  };
}
