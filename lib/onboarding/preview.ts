/*
 * Turns the answers of the set-up into the cells of the targets preview, and into the list of
 * standards behind them. The numbers come from targetsOfDay alone; the goal's patch and the
 * personal targets merely decide which cells are tailored. Both have to be derived from the same
 * answers and the same `now`, or the split would not fit the numbers. The topics are found
 * separately, from goal, conditions and reproductive mode.
 */
import { type DailyTargetsPatch, getMetricFields, type TargetColumn } from '@/constants/nutrition-metrics';
import { DEFAULT_NUTRITION_RULES, type NutritionRules } from '@/constants/nutrition-rules';
import { CORE_TARGET_FIELDS } from '@/constants/onboarding/target-fields';
import { buildBaselineTargets } from '@/lib/nutrition/daily-targets';
import { goalResultToDailyInputPatch, type GoalTargets } from '@/lib/nutrition/goal-targets';
import { derivePersonalTargets } from '@/lib/nutrition/personal-targets';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { Answers } from '@/lib/onboarding/answers';
import { type DayAnswers, targetsOfDay } from '@/lib/onboarding/day-targets';
import { clampTargetWeight } from '@/lib/onboarding/flex-loss';
import { nursingColumns, pregnancyColumns } from '@/lib/onboarding/pregnancy-answers';
import type { FastingProtocol, GoalMode, HealthCondition, ProfileRow } from '@/lib/tables/profile-row';

/**
 * `conditions` replaces `healthConditions` and holds plain strings, so it may contain ids that
 * HealthCondition does not know. previewTargets passes it to targetsOfDay under the other name.
 */
export interface PlanAnswers
  extends
    Omit<DayAnswers, 'healthConditions'>,
    Pick<Answers, 'height' | 'birthday' | 'activityLevel' | 'targetWeight' | 'targetDate'> {
  goalMode: GoalMode;
  conditions: string[];
  fastingProtocol: FastingProtocol | null;
}

export interface TargetCell {
  column: TargetColumn;
  value: number;
}

/**
 * Object.keys is typed as `string[]`, hence the cast. The order of the keys matters, as it becomes
 * the order of the cells.
 */
const columnsOf = (patch: DailyTargetsPatch) => Object.keys(patch) as TargetColumn[];

/**
 * The day's targets exactly as they will be stored. The `tailored` ones follow from the answers, the `standard` ones
 * are the same for everybody of this sex.
 */
export function previewTargets(answers: PlanAnswers, calc: GoalTargets, now = new Date()) {
  const stored = targetsOfDay({ ...answers, healthConditions: answers.conditions }, calc, now);
  const ofGoal = goalResultToDailyInputPatch(calc);
  // A Set keeps the first position of a repeated column, so the earlier lists win. The stored
  // columns come last to catch those that only the rules in force contain.
  const order = [
    ...CORE_TARGET_FIELDS,
    ...columnsOf(ofGoal),
    // The database sorts the keys of a published record, so the order is taken from the built-in one.
    ...columnsOf(buildBaselineTargets(answers.gender, DEFAULT_NUTRITION_RULES)),
    ...columnsOf(stored),
  ];
  const cells = [...new Set(order)].flatMap((column): TargetCell[] => {
    // A column without a number gets no cell, but a target of 0 does.
    const value = stored[column];
    return typeof value === 'number' ? [{ column, value }] : [];
  });

  const personal = personalColumns(answers, now);
  // `in` asks for the key, not for its value: a column of the goal stays tailored even if a
  // condition has changed the number that is stored.
  const isTailored = ({ column }: TargetCell) => column in ofGoal || personal.has(column);
  return {
    tailored: cells.filter(isTailored),
    standard: cells.filter((cell) => !isTailored(cell)),
  };
}

/** The columns of the nutrients that matter to this person in particular, besides those that the goal sets. */
function personalColumns(answers: PlanAnswers, now: Date): Set<TargetColumn> {
  const { goalMode, targetWeight, weight, height } = answers;
  // Built from the answers in the shape of a profile row, so the derivation follows what is chosen
  // now, not what was stored earlier.
  const profile: Partial<ProfileRow> = {
    ...pregnancyColumns(answers),
    ...nursingColumns(answers),
    reproductive_mode: answers.reproductiveMode,
    gender: answers.gender || null,
    weight,
    height,
    birthday: answers.birthday,
    activity_level: answers.activityLevel,
    health_goal: goalMode,
    health_conditions: answers.conditions,
    ckd_egfr: answers.ckdEgfr,
    ckd_acr: answers.ckdAcr,
  };
  // All three entries are evaluated before one is picked, so each must cope with the answers of
  // another goal. A missing target weight therefore bypasses the clamping.
  const plan = {
    maintain: null,
    flexible_loss: {
      target_weight: targetWeight === null ? null : clampTargetWeight(targetWeight, weight, height),
      target_date: answers.targetDate || null,
    },
    cellular_repair: { fasting_protocol: answers.fastingProtocol },
  }[goalMode];
  const personal = derivePersonalTargets(profile, plan, getNutritionRules(), now);
  // Without a personal result, or with a mere fallback, only the columns of the goal count as
  // tailored.
  if (!personal || personal.isFallback) return new Set();
  // flatMap adds a single column name as it is and drops a key without a target field, for which
  // it gets an empty array.
  return new Set(personal.specs.flatMap(({ key }) => getMetricFields(key)?.targetField ?? []));
}

type Topic = keyof NutritionRules['references'];

/**
 * The Record type demands an entry for each HealthCondition, so a new one does not compile until
 * its topic is decided. `null` means that it has none.
 */
const CONDITION_TOPICS: Record<HealthCondition, Topic | null> = {
  type2_diabetes: 'diabetes',
  type1_diabetes: 'diabetes',
  prediabetes: 'diabetes',
  insulin_resistance: 'diabetes',
  metabolic_syndrome: 'diabetes',
  pcos: 'diabetes',
  hypertension: 'hypertension',
  heart_disease: 'heart_disease',
  dyslipidemia: 'dyslipidemia',
  gout: 'gout',
  fatty_liver: 'fatty_liver',
  kidney_stones: 'kidney_stones',
  ibs: 'ibs',
  anemia: 'anemia',
  osteoporosis: 'osteoporosis',
  hypothyroidism: 'hypothyroidism',
  kidney_disease: 'ckd',
  eating_disorder_history: null,
};

/** The topics of the nutrition standards behind the targets for these answers, each once. */
export function referenceTopics({
  goalMode,
  conditions,
  reproductiveMode,
}: Pick<PlanAnswers, 'goalMode' | 'conditions' | 'reproductiveMode'>): Topic[] {
  // The ids arrive as strings, so the lookup is widened to accept them. An unknown id gives
  // undefined and, like `null`, adds no topic.
  const ofConditions: Partial<Record<string, Topic | null>> = CONDITION_TOPICS;
  const topics: Topic[] = [
    'bmr',
    'macros',
    'dri',
    ...(goalMode === 'maintain' ? [] : [goalMode]),
    ...conditions.flatMap((condition) => ofConditions[condition] ?? []),
    ...(reproductiveMode === 'none' ? [] : (['pregnancy'] as const)),
  ];
  return [...new Set(topics)];
}
