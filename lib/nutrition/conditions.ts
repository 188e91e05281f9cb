import type { DailyTargetsPatch, NutrientKey } from '@/constants/nutrition-metrics';
import type { NutritionRules } from '@/constants/nutrition-rules';
import type { GoalTargets } from '@/lib/nutrition/goal-targets';
import { getCKDAStage, limitsOfKidneys } from '@/lib/nutrition/kidneys';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/** Adapts the goal's protein and water to the function of the kidneys. Without an eGFR the goal stays as it is. */
export function applyCKDAdjustments(
  goal: GoalTargets,
  egfr: number | null | undefined,
  acr: number | null | undefined,
  weightKg: number,
  rules: NutritionRules = getNutritionRules(),
): GoalTargets {
  if (!egfr) return goal;
  const { egfrThresholds: from, protein: perKg, water: limit } = rules.ckd;
  const protein = (factor: number) => Math.min(goal.protein, round(weightKg * factor));
  const { water } = goal;

  if (egfr >= from.g2) {
    const leaking = acr != null && getCKDAStage(acr) === 'A3';
    return {
      ...goal,
      protein: leaking ? protein(perKg.g1g2_a3) : goal.protein,
      water: Math.max(water, limit.g1g2_floor),
    };
  }
  if (egfr >= from.g3a) return { ...goal, protein: protein(perKg.g3a) };
  if (egfr >= from.g3b) {
    return { ...goal, protein: protein(perKg.g3b), water: Math.min(water, round(water * limit.g3b_ratio)) };
  }
  return egfr >= from.g4
    ? { ...goal, protein: protein(perKg.g4), water: Math.min(water, limit.g4_cap) }
    : { ...goal, protein: protein(perKg.g5), water: Math.min(water, limit.g5_cap) };
}

/** The nutrients that this person has to limit because of their kidneys. */
export const kidneyLimits = (
  { health_conditions, ckd_egfr, ckd_acr }: Partial<ProfileRow>,
  { ckd }: NutritionRules = getNutritionRules(),
): NutrientKey[] =>
  health_conditions?.includes('kidney_disease') ? limitsOfKidneys(ckd_egfr, ckd_acr, ckd) : [];

/** Whether weak kidneys make the day's water a limit instead of a goal. The doctor then decides how much to drink. */
export const limitsWater = (profile: Partial<ProfileRow> | null | undefined): boolean =>
  !!profile && kidneyLimits(profile).includes('water');

/** Combines a condition's value with the one that earlier conditions have set. */
type Step = (current: number | undefined, value: number) => number;
const set: Step = (_, value) => value;
/**
 * Keeps the lower limit. If no condition has set one yet, the value is compared with `start` and not with the
 * baseline's.
 */
const atMost =
  (start: number): Step =>
  (current = start, value) =>
    Math.min(current, value);
const atLeast =
  (start: number): Step =>
  (current = start, value) =>
    Math.max(current, value);

type Groups = NutritionRules['conditions'];
/** Conditions are applied in this order, whatever the order of the user's list. */
const STEPS: { [G in keyof Groups]: Record<keyof Groups[G], Step> } = {
  diabetesGroup: {
    intake_avg_gi_target: set,
    intake_fiber_target: set,
    intake_sugars_target: set,
    intake_added_sugars_target: set,
  },
  hypertension: {
    intake_sodium_target: set,
    intake_potassium_target: set,
    intake_magnesium_target: set,
    intake_calcium_target: set,
  },
  heart_disease: {
    intake_sodium_target: atMost(2300),
    intake_potassium_target: atLeast(3500),
    intake_saturated_fat_target: set,
    intake_trans_fat_target: set,
    intake_cholesterol_target: set,
    intake_dha_target: set,
    intake_polyunsaturated_fat_target: atLeast(15),
    intake_fiber_target: atLeast(25),
  },
  dyslipidemia: {
    intake_saturated_fat_target: atMost(20),
    intake_trans_fat_target: atMost(2),
    intake_cholesterol_target: atMost(300),
    intake_dha_target: atLeast(250),
    intake_fiber_target: atLeast(25),
    intake_added_sugars_target: atMost(25),
  },
  fatty_liver: {
    intake_added_sugars_target: atMost(25),
    intake_sugars_target: atMost(50),
    intake_saturated_fat_target: atMost(20),
    intake_cholesterol_target: atMost(300),
    intake_alcohol_target: set,
  },
  gout: {
    intake_purine_target: set,
    intake_water_target: atLeast(2000),
    intake_added_sugars_target: atMost(25),
    intake_alcohol_target: set,
  },
  kidney_stones: {
    intake_water_target: atLeast(2000),
    intake_sodium_target: atMost(2300),
    intake_calcium_target: atLeast(1000),
  },
  ibs: { intake_sugar_alcohols_target: set, intake_caffeine_target: set },
  anemia: {
    intake_iron_target: set,
    intake_vitamin_c_target: atLeast(90),
    intake_folic_acid_target: atLeast(400),
  },
  osteoporosis: {
    intake_calcium_target: atLeast(1000),
    intake_vitamin_d2_target: atLeast(15),
    intake_vitamin_d3_target: atLeast(15),
    intake_vitamin_k2_target: atLeast(120),
  },
  hypothyroidism: { intake_selenium_target: atLeast(55), intake_iodine_target: atLeast(150) },
};

const DIABETES_GROUP = [
  'type2_diabetes',
  'type1_diabetes',
  'prediabetes',
  'insulin_resistance',
  'metabolic_syndrome',
  'pcos',
];

/** The targets set by the user's conditions. Nutrients that no condition affects are absent. */
export function applyConditionAdjustments(
  conditions: readonly string[],
  egfr: number | null | undefined,
  rules: NutritionRules = getNutritionRules(),
): DailyTargetsPatch {
  const patch: DailyTargetsPatch = {};
  for (const [group, steps] of Object.entries(STEPS)) {
    const selectedBy = group === 'diabetesGroup' ? DIABETES_GROUP : [group];
    if (!selectedBy.some((condition) => conditions.includes(condition))) continue;
    const values: DailyTargetsPatch = rules.conditions[group as keyof Groups];
    for (const [name, step] of Object.entries(steps)) {
      const column = name as keyof DailyTargetsPatch;
      patch[column] = step(patch[column], values[column]!);
    }
  }
  // Kidney disease comes last, so that no other condition raises minerals that failing kidneys cannot clear.
  if (conditions.includes('kidney_disease')) applyKidneyMinerals(patch, egfr, rules.ckd);
  return patch;
}

function applyKidneyMinerals(
  patch: DailyTargetsPatch,
  egfr: number | null | undefined,
  {
    egfrThresholds: from,
    conditionSodiumCap,
    conditionPhosphorus,
    conditionPotassium,
  }: NutritionRules['ckd'],
) {
  patch.intake_sodium_target = atMost(2300)(patch.intake_sodium_target, conditionSodiumCap);
  if (egfr == null) {
    patch.intake_phosphorus_target = conditionPhosphorus.unknown;
    return;
  }
  if (egfr < from.g2) {
    patch.intake_phosphorus_target =
      egfr >= from.g3a
        ? conditionPhosphorus.g3a
        : egfr >= from.g3b
          ? conditionPhosphorus.g3b
          : conditionPhosphorus.g4g5;
  }
  if (egfr < from.g3b) {
    patch.intake_potassium_target = conditionPotassium.severe;
  } else if (egfr < from.g3a) {
    patch.intake_potassium_target = atMost(3500)(patch.intake_potassium_target, conditionPotassium.g3aCap);
  }
}
