import type { AppLocale } from '@/constants/i18n/types';
import {
  type DailyTargetsPatch,
  getDefaultNutritionData,
  getMetricType,
  metricKeyForTargetField,
  type NutrientKey,
  type TargetColumn,
} from '@/constants/nutrition-metrics';
import type { NutritionRules } from '@/constants/nutrition-rules';
import { applyCKDAdjustments, applyConditionAdjustments, kidneyLimits } from '@/lib/nutrition/conditions';
import { buildBaselineTargets } from '@/lib/nutrition/daily-targets';
import { goalInForce, mayEatLess } from '@/lib/nutrition/eating-less';
import {
  calculateGoalTargets,
  goalInputFromProfile,
  type GoalPlan,
  goalResultToDailyInputPatch,
  type GoalTargets,
  type GoalTargetsInput,
  isKetoProtocol,
} from '@/lib/nutrition/goal-targets';
import { calculateAdjustedTargets, getNutritionStage, type NutritionStage } from '@/lib/nutrition/pregnancy';
import { getNutritionRules } from '@/lib/nutrition/rules';
import {
  buildNutritionMetrics,
  type NutritionMetric,
  type NutritionRow,
  type TargetDirection,
} from '@/lib/nutrition/scoring';
import type { GoalMode, HealthCondition, ProfileRow } from '@/lib/tables/profile-row';

export interface PersonalTargetSpec {
  key: NutrientKey;
  direction: TargetDirection;
}

/** The reason why a nutrient matters to this user. */
export type PersonalTargetSource =
  | { kind: 'pregnancy'; stage: NutritionStage }
  | { kind: 'condition'; key: HealthCondition }
  | { kind: 'goal'; mode: GoalMode; keto: boolean };

export interface PersonalTargets {
  specs: PersonalTargetSpec[];
  sources: PersonalTargetSource[];
  /** True when no nutrient matters more to this user than to others. `specs` then has the targets for everybody. */
  isFallback: boolean;
}

export type PersonalTargetRow = NutritionMetric & { direction: TargetDirection };

const PREGNANCY_PRIORITY: NutrientKey[] = [
  'folic_acid',
  'iron',
  'dha',
  'calcium',
  'iodine',
  'protein',
  'water',
  'fiber',
  'gi',
  'carbs',
  'caffeine',
  'alcohol',
];
const KNOWN_CONDITIONS = new Set<string>([
  'type2_diabetes',
  'type1_diabetes',
  'prediabetes',
  'insulin_resistance',
  'metabolic_syndrome',
  'pcos',
  'hypertension',
  'heart_disease',
  'dyslipidemia',
  'fatty_liver',
  'gout',
  'kidney_stones',
  'ibs',
  'anemia',
  'osteoporosis',
  'hypothyroidism',
  'kidney_disease',
] satisfies HealthCondition[]);
const KIDNEY_MINERALS: NutrientKey[] = ['sodium', 'phosphorus', 'potassium'];
const KETO_MINERALS: NutrientKey[] = ['sodium', 'potassium', 'magnesium'];
const FALLBACK: PersonalTargetSpec[] = [
  { key: 'protein', direction: 'floor' },
  { key: 'fiber', direction: 'floor' },
  { key: 'gi', direction: 'cap' },
];

/**
 * 'cap' for a target below its ordinary value, 'floor' for one above it, and null for an unchanged one. A limit of 0 is
 * a cap even if it is unchanged.
 */
function directionOf(key: NutrientKey, value: number, reference: number | undefined): TargetDirection | null {
  if (!Number.isFinite(value) || reference === undefined || !Number.isFinite(reference)) return null;
  if (value !== reference) return value < reference ? 'cap' : 'floor';
  return value === 0 && getMetricType(key) === 'limit' ? 'cap' : null;
}

/**
 * Collects the chosen nutrients. The first direction found for a nutrient is kept. Calories and water are left out,
 * because they have cards of their own.
 */
class Selection {
  readonly specs: PersonalTargetSpec[] = [];

  /** `limits` are the nutrients that this user must not be urged to reach. */
  constructor(private readonly limits: readonly NutrientKey[]) {}

  add(key: NutrientKey, direction: TargetDirection | null) {
    if (!direction || key === 'calories' || key === 'water') return;
    if (direction === 'floor' && this.limits.includes(key)) return;
    if (!this.specs.some((spec) => spec.key === key)) this.specs.push({ key, direction });
  }
}

const entriesOf = (patch: DailyTargetsPatch) =>
  Object.entries(patch).flatMap(([name, value]) => {
    const key = metricKeyForTargetField(name);
    return key ? [{ key, column: name as TargetColumn, value }] : [];
  });

/** The few nutrients that matter most to this user. Null before a goal is chosen. */
export const derivePersonalTargets = (
  profile: Partial<ProfileRow> | null | undefined,
  plan: GoalPlan | null,
  rules: NutritionRules = getNutritionRules(),
  now = new Date(),
): PersonalTargets | null => (profile?.health_goal ? targetsOf(profile, plan, rules, now) : null);

/**
 * The nutrients that this user should limit or reach, even if the metrics table treats them differently. All pages use
 * these directions, so that none asks for more of a nutrient that the home screen asks to keep low.
 */
export function targetDirections(
  profile: Partial<ProfileRow> | null | undefined,
  plan: GoalPlan | null,
  rules: NutritionRules = getNutritionRules(),
  now = new Date(),
): ReadonlyMap<NutrientKey, TargetDirection> {
  if (!profile) return new Map();
  const { specs } = targetsOf(profile, plan, rules, now);
  return new Map([
    // Nobody needs more sugar alcohols, although the metrics table has no limit for them.
    ['sugar_alcohols', 'cap'],
    // Users who must not eat less are not warned of too many calories.
    ...(mayEatLess(profile, now) ? [] : [['calories', 'floor'] as const]),
    ...specs.map(({ key, direction }) => [key, direction] as const),
    ...kidneyLimits(profile, rules).map((key) => [key, 'cap'] as const),
  ]);
}

function targetsOf(
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  rules: NutritionRules,
  now: Date,
): PersonalTargets {
  const expecting = pregnancyTargets(profile, rules, now);
  if (expecting) return expecting;

  const selection = new Selection(kidneyLimits(profile, rules));
  const input = goalInputFromProfile(profile, plan, now);
  const calc = input && calculateGoalTargets(input, rules, now);
  const conditions = profile.health_conditions ?? [];
  selectByConditions(selection, { conditions, profile, calc, rules });
  const sources: PersonalTargetSource[] = conditions
    .filter((key): key is HealthCondition => KNOWN_CONDITIONS.has(key))
    .map((key) => ({ kind: 'condition', key }));

  const mode = goalInForce(profile.health_goal, profile, now);
  if (mode && input && calc) {
    const keto = mode === 'cellular_repair' && isKetoProtocol(input.fastingProtocol);
    const before = selection.specs.length;
    selectByGoal(selection, { input, calc, keto, rules, now });
    if (selection.specs.length > before) sources.push({ kind: 'goal', mode, keto });
  }

  if (!mode || selection.specs.length > 0) return { specs: selection.specs, sources, isFallback: false };
  return { specs: [...FALLBACK], sources: [{ kind: 'goal', mode, keto: false }], isFallback: true };
}

function pregnancyTargets(
  profile: Partial<ProfileRow>,
  rules: NutritionRules,
  now: Date,
): PersonalTargets | null {
  const targets = calculateAdjustedTargets(profile, rules, now);
  if (!targets) return null;
  const selection = new Selection(kidneyLimits(profile, rules));
  const ordinary: Partial<Record<NutrientKey, number>> = rules.pregnancy.base;
  for (const { key, value } of entriesOf(targets)) selection.add(key, directionOf(key, value, ordinary[key]));
  if (selection.specs.length === 0) return null;

  const { specs } = selection;
  return {
    specs: [
      ...PREGNANCY_PRIORITY.flatMap((key) => specs.filter((spec) => spec.key === key)),
      ...specs.filter(({ key }) => !PREGNANCY_PRIORITY.includes(key)),
    ],
    sources: [{ kind: 'pregnancy', stage: getNutritionStage(profile, now) }],
    isFallback: false,
  };
}

interface Health {
  conditions: readonly string[];
  profile: Partial<ProfileRow>;
  /** Null while the profile lacks a value that the goal needs */
  calc: GoalTargets | null;
  rules: NutritionRules;
}

function selectByConditions(selection: Selection, health: Health) {
  const { conditions, profile, calc, rules } = health;
  if (conditions.length === 0) return;
  const hasKidneyDisease = conditions.includes('kidney_disease');
  const egfr = hasKidneyDisease ? (profile.ckd_egfr ?? null) : null;
  const ordinary: DailyTargetsPatch = {
    ...getDefaultNutritionData(),
    ...buildBaselineTargets(profile.gender, rules),
    ...(calc && goalResultToDailyInputPatch(calc)),
  };

  const adjusted = applyConditionAdjustments(conditions, egfr, rules);
  const others = conditions.filter((condition) => condition !== 'kidney_disease');
  const withoutKidneys = applyConditionAdjustments(others, null, rules);
  for (const { key, column, value } of entriesOf(adjusted)) {
    // A mineral that the kidneys can't clear is always capped, even if its target is above the ordinary one.
    if (hasKidneyDisease && KIDNEY_MINERALS.includes(key) && withoutKidneys[column] !== value) {
      selection.add(key, 'cap');
      continue;
    }
    const reference = ordinary[column];
    const effective = key === 'gi' && reference !== undefined ? Math.min(value, reference) : value;
    selection.add(key, directionOf(key, effective, reference));
  }

  if (egfr && limitsProtein(egfr, health)) selection.add('protein', 'cap');
}

function limitsProtein(egfr: number, { profile, calc, rules }: Health): boolean {
  if (!calc) return kidneyLimits(profile, rules).includes('protein');
  return applyCKDAdjustments(calc, egfr, profile.ckd_acr, profile.weight!, rules).protein < calc.protein;
}

/** Selects the nutrients whose targets differ from those for keeping the weight. */
function selectByGoal(
  selection: Selection,
  goal: { input: GoalTargetsInput; calc: GoalTargets; keto: boolean; rules: NutritionRules; now: Date },
) {
  const { input, calc, keto, rules, now } = goal;
  const maintenance = goalResultToDailyInputPatch(
    calculateGoalTargets({ ...input, mode: 'maintain' }, rules, now),
  );
  for (const { key, column, value } of entriesOf(goalResultToDailyInputPatch(calc))) {
    selection.add(key, directionOf(key, value, maintenance[column]));
  }
  if (keto) for (const key of KETO_MINERALS) selection.add(key, 'floor');
}

/** Scores the day's intake against the user's key targets. */
export function buildPersonalTargetRows(
  row: NutritionRow,
  { specs }: PersonalTargets,
  locale: AppLocale,
): PersonalTargetRow[] {
  const directions = new Map(specs.map(({ key, direction }) => [key, direction]));
  const metrics = new Map(
    buildNutritionMetrics(row, locale, { directions }).map((metric) => [metric.key, metric]),
  );
  return specs.flatMap(({ key, direction }) => {
    const metric = metrics.get(key)!;
    return metric.target > 0 || direction === 'cap' ? [{ ...metric, direction }] : [];
  });
}

export function groupPersonalTargetRows(rows: readonly PersonalTargetRow[]) {
  return {
    caps: rows.filter((row) => row.direction === 'cap'),
    floors: rows.filter((row) => row.direction === 'floor'),
  };
}
