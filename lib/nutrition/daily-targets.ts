import type { DailyTargetsPatch, TargetColumn } from '@/constants/nutrition-metrics';
import type { NutritionRules } from '@/constants/nutrition-rules';
import { applyCKDAdjustments, applyConditionAdjustments } from '@/lib/nutrition/conditions';
import {
  calculateGoalTargets,
  goalInputFromProfile,
  type GoalPlan,
  goalResultToDailyInputPatch,
  type GoalTargets,
  type GoalTargetsInput,
} from '@/lib/nutrition/goal-targets';
import { mostWater } from '@/lib/nutrition/limits';
import {
  calculateAdjustedTargets,
  type PregnancyProfile,
  withoutPastIllness,
} from '@/lib/nutrition/pregnancy';
import { getNutritionRules } from '@/lib/nutrition/rules';
import { newPerson, personOf, type TargetPerson } from '@/lib/nutrition/target-person';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/** Vitamin and mineral targets of a healthy adult. */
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
  /** Used only if the user is pregnant or breastfeeding */
  pregnancyProfile: PregnancyProfile | null;
}

/**
 * The targets of a day. Conditions outrank the goal, which outranks the baseline. During pregnancy and breastfeeding,
 * the targets of that stage replace goal and conditions.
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

/**
 * Like `buildFinalDailyTargets`, but limits the water to what is safe for this person: one illness may raise it while
 * another one limits it.
 */
export function buildSafeDailyTargets(input: FinalTargetsInput, now = new Date()): DailyTargetsPatch {
  const targets = buildFinalDailyTargets(input, now);
  const water = targets.intake_water_target ?? 0;
  return { ...targets, intake_water_target: Math.min(water, mostWater(input)) };
}

const finalInputOf = (
  profile: Partial<ProfileRow>,
  input: GoalTargetsInput,
  now: Date,
): FinalTargetsInput => ({
  calc: calculateGoalTargets(input, getNutritionRules(), now),
  conditions: profile.health_conditions ?? [],
  ckdEgfr: profile.ckd_egfr ?? null,
  ckdAcr: profile.ckd_acr ?? null,
  weight: input.weight,
  gender: input.gender,
  pregnancyProfile: withoutPastIllness(profile),
});

/** The targets of a day for this profile. Null while the profile lacks a value that they need. */
export function buildTargetsForProfile(
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  now = new Date(),
): DailyTargetsPatch | null {
  const input = goalInputFromProfile(profile, plan, now);
  return input && buildSafeDailyTargets(finalInputOf(profile, input, now), now);
}

interface NewTargets {
  person: TargetPerson;
  targets: DailyTargetsPatch;
  /** Highest safe water target, in ml, for a day on which the user has raised it */
  mostWater: number;
}

/**
 * Makes new targets if the user differs from `before`, the person for whom the day's targets were made. Null without
 * such a difference, and when the profile is incomplete.
 */
export function renewTargets(
  before: TargetPerson | null,
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  now = new Date(),
): NewTargets | null {
  const today = personOf(profile, plan, now);
  const person = today && newPerson(before, today);
  if (!person) return null;
  const { weight, body_fat_percentage, health_goal, energy_weight: energyWeight } = person;
  const input = goalInputFromProfile({ ...profile, weight, body_fat_percentage, health_goal }, plan, now);
  if (!input) return null;
  const final = finalInputOf(profile, { ...input, energyWeight }, now);
  return { person, targets: buildSafeDailyTargets(final, now), mostWater: mostWater(final) };
}
