import {
  type DailyTargetsPatch,
  getDefaultNutritionData,
  type TargetColumn,
} from '@/constants/nutrition-metrics';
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
import { mayEatLess } from '@/lib/nutrition/eating-less';
import { keepsWeight, MOST_SURPLUS, mostWater } from '@/lib/nutrition/limits';
import {
  calculateAdjustedTargets,
  type PregnancyProfile,
  withoutPastIllness,
} from '@/lib/nutrition/pregnancy';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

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
  /** Used only for a pregnant or breastfeeding user */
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

/** The same with no more water than this person may be asked to drink: two illnesses can want the opposite. */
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

/** The targets of a day for the user as the profile describes them; null while it lacks what they need. */
export function buildTargetsForProfile(
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  now = new Date(),
): DailyTargetsPatch | null {
  const input = goalInputFromProfile(profile, plan, now);
  return input && buildSafeDailyTargets(finalInputOf(profile, input, now), now);
}

/** Null in older rows, where it counts as 0. */
type StoredTargets = Partial<Record<TargetColumn, number | null>>;

const only = (targets: StoredTargets, columns: readonly TargetColumn[]): DailyTargetsPatch =>
  Object.fromEntries(columns.map((column) => [column, targets[column] ?? 0]));

const ENERGY = [
  'intake_calories_target',
  'intake_protein_target',
  'intake_carbs_target',
  'intake_fat_target',
] as const satisfies TargetColumn[];
/** All that a way of fasting sets. */
const DIET = [
  ...ENERGY,
  'intake_fiber_target',
  'intake_water_target',
  'intake_avg_gi_target',
  'intake_sodium_target',
  'intake_potassium_target',
  'intake_magnesium_target',
] as const satisfies TargetColumn[];

/** kcal a day. So small a difference changes no targets, or a growing child would have others after each kilogram. */
const HARMLESS = 50;
/** A stored water goal is too much from 50 ml per kg on. Most people who lose weight as planned stay below that. */
const WATER_LEEWAY = 1.25;

/** Those of the stored targets that do this person harm, as they should be. */
export function correctedTargets(
  stored: StoredTargets,
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  now = new Date(),
  harmless = HARMLESS,
): DailyTargetsPatch {
  const input = goalInputFromProfile(profile, plan, now);
  if (!input) return {};
  const person = finalInputOf(profile, input, now);
  const safe = { ...getDefaultNutritionData(), ...buildSafeDailyTargets(person, now) };
  const { intake_calories_target: kcal, intake_carbs_target: carbs, intake_water_target: water } = stored;

  const harmfulDiet = (): readonly TargetColumn[] => {
    const { tdee } = person.calc;
    const least = Math.min(safe.intake_calories_target, tdee);
    const most = Math.max(safe.intake_calories_target, keepsWeight(input) ? 0 : tdee + MOST_SURPLUS);
    // A plan that has led into underweight would otherwise go on.
    const starves = !mayEatLess(profile, now) && (kcal ?? 0) < least - harmless;
    if (input.mode !== profile.health_goal) {
      // Somebody who must not fast any more. After a great loss the energy may suffice, but not the carbs.
      const lacksCarbs = 4 * (carbs ?? 0) < 4 * safe.intake_carbs_target - harmless;
      return starves || lacksCarbs ? DIET : [];
    }
    const losesNoWeight = (input.targetWeight ?? 0) >= input.weight;
    return losesNoWeight && (starves || (kcal ?? 0) > most + harmless) ? ENERGY : [];
  };
  const drinksTooMuch = (water ?? 0) > mostWater(person, WATER_LEEWAY);
  return only(safe, [...harmfulDiet(), ...(drinksTooMuch ? (['intake_water_target'] as const) : [])]);
}

/**
 * What a new day changes in the targets. Those that would do harm are replaced, and kept for the first day on which they
 * no longer would: the weight may have been a slip of the finger. Null where the profile says too little.
 */
export function renewTargets(
  stored: StoredTargets,
  replaced: StoredTargets | null,
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  now = new Date(),
): { targets: DailyTargetsPatch; replaced: DailyTargetsPatch | null } | null {
  if (!goalInputFromProfile(profile, plan, now)) return null;
  const own = { ...stored, ...replaced };
  const keptColumns = Object.keys(replaced ?? {}) as TargetColumn[];
  // What was replaced comes back only when nothing speaks against it any more.
  const corrected = correctedTargets(own, profile, plan, now, replaced ? 0 : HARMLESS);
  const columns = Object.keys(corrected) as TargetColumn[];
  // A correction stands for as long as it does no harm itself.
  const standing = { ...only(stored, keptColumns), ...correctedTargets(stored, profile, plan, now) };
  return {
    targets: { ...only(own, keptColumns), ...only({ ...corrected, ...standing }, columns) },
    replaced: columns.length > 0 ? only(own, columns) : null,
  };
}
