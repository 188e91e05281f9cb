import type { DailyTargetsPatch } from '@/constants/nutrition-metrics';
import type { NutritionRules } from '@/constants/nutrition-rules';
import { toTime } from '@/lib/dates/clock-time';
import { addDays, daysBetween, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';
import { concernsAbout, goalInForce } from '@/lib/nutrition/eating-less';
import { calculateAge, calcTDEEFromActivity, isActivityLevel } from '@/lib/nutrition/energy';
import { MOST_SURPLUS, permittedAim } from '@/lib/nutrition/limits';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type {
  ActivityLevel,
  FastingProtocol,
  GoalMode,
  ProfileRow,
  UserGoalRow,
} from '@/lib/tables/profile-row';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

export interface GoalTargetsInput {
  mode: GoalMode;
  /** kg */
  weight: number;
  /** cm */
  height: number;
  age: number;
  gender: string;
  activityLevel: ActivityLevel;
  reproductiveMode: string;
  /** Health conditions */
  conditions?: readonly string[];
  /** Fraction of the body weight, not per cent */
  bodyFatPct: number | null;
  /** kg. Set for flexible loss only, like `targetDate` */
  targetWeight?: number;
  targetDate?: string;
  /** Set for cellular repair only */
  fastingProtocol?: FastingProtocol;
  /** Daily deficit in kcal with which the current plan was made. Negative to gain weight, absent for a new plan */
  planGap?: number;
  /**
   * Weight in kg from which the energy need is calculated, if that is not `weight`. Underweight users who lose more
   * weight keep their earlier calories that way.
   */
  energyWeight?: number;
}

export interface GoalTargets {
  tdee: number;
  calories: number;
  protein: number;
  carbs: number;
  fat: number;
  fiber: number;
  water: number;
  gi: number;
  /** The three minerals are only set for keto protocols. */
  sodium?: number;
  potassium?: number;
  magnesium?: number;
  /** Negative when the calories exceed the need: to gain weight, or because the lowest safe intake is higher. */
  dailyDeficit: number;
  weeklyLossKg: number;
  monthlyLossKg: number;
  /** Loss that the plan asks for, before it is reduced to the safe limit. */
  requestedMonthlyLossKg: number;
  isAggressivePace: boolean;
  isCapped: boolean;
  /** The earliest safe date for the target weight, when the pace is aggressive. */
  safeTargetDate?: string;
  warnings: string[];
}

type GoalRules = NutritionRules['goal'];

const KETO = ['keto', 'keto_cyclical'];
const TIMED_KETO = ['trf_keto_16_8', 'trf_keto_18_6'];
export const isKetoProtocol = (protocol: string | undefined): boolean =>
  protocol !== undefined && [...KETO, ...TIMED_KETO].includes(protocol);

type GoalProfile = Pick<
  ProfileRow,
  | 'weight'
  | 'height'
  | 'birthday'
  | 'gender'
  | 'activity_level'
  | 'health_goal'
  | 'reproductive_mode'
  | 'health_conditions'
  | 'body_fat_percentage'
>;
export type GoalPlan = Partial<
  Pick<UserGoalRow, 'target_weight' | 'target_date' | 'daily_deficit' | 'fasting_protocol'>
>;

/** Returns null while the profile lacks a value that every target needs. */
export function goalInputFromProfile(
  profile: Partial<GoalProfile>,
  plan: GoalPlan | null,
  now = new Date(),
): GoalTargetsInput | null {
  const { weight, height, birthday, gender, activity_level: activityLevel } = profile;
  const mode = goalInForce(profile.health_goal, profile, now);
  if (!weight || !height || !birthday || !gender || !activityLevel || !mode) return null;
  const age = calculateAge(birthday, now);
  // An unknown activity level from another version of the app would turn every target into NaN.
  if (Number.isNaN(age) || !isActivityLevel(activityLevel)) return null;
  return {
    mode,
    weight,
    height,
    age,
    gender,
    activityLevel,
    reproductiveMode: profile.reproductive_mode || 'none',
    conditions: profile.health_conditions ?? undefined,
    bodyFatPct: profile.body_fat_percentage ?? null,
    ...(mode === 'flexible_loss' &&
      permittedAim(
        { targetWeight: plan?.target_weight ?? undefined, targetDate: plan?.target_date ?? undefined },
        { weight, height, age },
        now,
      )),
    // A stored plan without a deficit counts as a plan to lose weight.
    ...(mode === 'flexible_loss' && {
      planGap: plan?.daily_deficit === null ? Infinity : plan?.daily_deficit,
    }),
    ...(mode === 'cellular_repair' && { fastingProtocol: plan?.fasting_protocol ?? undefined }),
  };
}

interface Diet {
  /** g */
  carbs: number;
  proteinPerKg: number;
  proteinCalPct: number;
  /** g */
  fatFloor: number;
  gi: number;
  fiber: number;
  waterFloor: number;
  waterPerKg: number;
}

/** Protein and carbs come first; fat takes the calories they leave, but never less than its floor. */
function nutrientsOf(diet: Diet, calories: number, weight: number) {
  const protein = round(Math.max(weight * diet.proteinPerKg, (calories * diet.proteinCalPct) / 4));
  return {
    calories,
    protein,
    carbs: diet.carbs,
    fat: Math.max(diet.fatFloor, round((calories - 4 * protein - 4 * diet.carbs) / 9)),
    fiber: diet.fiber,
    water: Math.max(diet.waterFloor, round(weight * diet.waterPerKg)),
    gi: diet.gi,
  };
}

export function calculateGoalTargets(
  input: GoalTargetsInput,
  rules: NutritionRules = getNutritionRules(),
  now = new Date(),
): GoalTargets {
  const { weight, height, age, gender, activityLevel, bodyFatPct, energyWeight = weight } = input;
  const needAt = (kg: number) => calcTDEEFromActivity(kg, height, age, gender, activityLevel, bodyFatPct);
  const ceiling = energyWeight > weight ? needAt(weight) + MOST_SURPLUS : Infinity;
  const tdee = Math.min(needAt(energyWeight), ceiling);
  if (input.mode === 'maintain') return maintain(tdee, weight, rules.goal);
  const floor = gender === 'male' ? rules.goal.calorieFloorMale : rules.goal.calorieFloorFemale;
  const plan = { tdee, floor, ceiling, input, g: rules.goal };
  return input.mode === 'flexible_loss' ? flexibleLoss(plan, now) : cellularRepair(plan);
}

interface Plan {
  tdee: number;
  /** Lowest safe intake, kcal */
  floor: number;
  /** Highest intake that the targets may ask for, kcal */
  ceiling: number;
  input: GoalTargetsInput;
  g: GoalRules;
}

function maintain(tdee: number, weight: number, g: GoalRules): GoalTargets {
  return {
    tdee,
    calories: tdee,
    protein: round(weight * g.maintainProteinPerKg),
    carbs: round((tdee * g.maintainCarbPct) / 4),
    fat: round((tdee * g.maintainFatPct) / 9),
    fiber: g.defaultFiber,
    water: Math.max(g.defaultWaterFloor, round(weight * g.defaultWaterPerKg)),
    gi: g.maintainGi,
    ...paceOf(0, g),
  };
}

/**
 * Limits the requested daily deficit, in kcal. The current plan never becomes stricter than it was made, however near
 * its date is, and it stops at its target weight. A plan to lose weight turns into a gain only for underweight users.
 */
function permittedGap(requested: number, { planGap, ...person }: GoalTargetsInput, g: GoalRules): number {
  const concerns = concernsAbout(person);
  const most = concerns.length > 0 ? g.flexLossPregMaxDeficit : g.flexLossMaxDeficit;
  if (planGap === undefined) return Math.min(requested, most);
  if (planGap < 0) return clamp(requested, planGap, 0);
  return clamp(requested, concerns.includes('underweight') ? -MOST_SURPLUS : 0, Math.min(planGap, most));
}

function flexibleLoss({ tdee, floor, ceiling, input, g }: Plan, now: Date): GoalTargets {
  const { weight, targetDate } = input;
  const today = getLocalDateString(now);
  const toLose = weight - (input.targetWeight ?? Math.max(weight - 5, weight * 0.85));
  const requested =
    targetDate && parseLocalDate(targetDate)
      ? (toLose * g.kcalPerKg) / Math.max(g.flexLossMinTargetDays, daysBetween(today, targetDate))
      : g.flexLossDefaultDeficit;
  const applied = permittedGap(requested, input, g);
  const calories = Math.max(floor, Math.min(ceiling, round(tdee - applied)));

  const requestedMonthlyLossKg = round((requested * 30) / g.kcalPerKg, 1);
  const isAggressivePace = requestedMonthlyLossKg > g.flexLossAggressiveMonthlyKg;
  const diet: Diet = {
    carbs: round((calories * g.flexLossCarbPct) / 4),
    proteinPerKg: g.flexLossProteinPerKg,
    proteinCalPct: g.flexLossProteinCalPct,
    fatFloor: g.flexLossFatFloor,
    gi: g.flexLossGi,
    fiber: g.flexLossFiber,
    waterFloor: g.flexLossWaterFloor,
    waterPerKg: g.flexLossWaterPerKg,
  };
  return {
    tdee,
    ...nutrientsOf(diet, calories, weight),
    ...paceOf(tdee - calories, g),
    requestedMonthlyLossKg,
    isCapped: requested > applied,
    isAggressivePace,
    ...(isAggressivePace && {
      safeTargetDate: addDays(today, Math.ceil((toLose * g.kcalPerKg) / g.flexLossMaxDeficit)),
      warnings: ['monthly_limit_exceeded'],
    }),
  };
}

function cellularRepair({ tdee, floor, input, g }: Plan): GoalTargets {
  const protocol = input.fastingProtocol ?? '16:8';
  const keto = isKetoProtocol(protocol);
  const ratio = !keto
    ? g.cellularNonKetoCalRatio
    : TIMED_KETO.includes(protocol)
      ? g.cellularTrfKetoCalRatio
      : g.cellularKetoCalRatio;
  const calories = Math.max(floor, round(tdee * ratio));
  const diet: Diet = keto
    ? {
        carbs: g.ketoCarbs,
        proteinPerKg: g.ketoProteinPerKg,
        proteinCalPct: g.ketoProteinCalPct,
        fatFloor: g.ketoFatFloor,
        gi: g.ketoGi,
        fiber: g.ketoFiber,
        waterFloor: g.ketoWaterFloor,
        waterPerKg: g.ketoWaterPerKg,
      }
    : {
        carbs: round((calories * g.cellularNonKetoCarbPct) / 4),
        proteinPerKg: g.cellularNonKetoProteinPerKg,
        proteinCalPct: g.cellularNonKetoProteinCalPct,
        fatFloor: g.cellularNonKetoFatFloor,
        gi: g.cellularNonKetoGi,
        fiber: g.cellularNonKetoFiber,
        waterFloor: g.cellularNonKetoWaterFloor,
        waterPerKg: g.cellularNonKetoWaterPerKg,
      };
  return {
    tdee,
    ...nutrientsOf(diet, calories, input.weight),
    ...(keto && { sodium: g.ketoSodium, potassium: g.ketoPotassium, magnesium: g.ketoMagnesium }),
    ...paceOf(tdee - calories, g),
  };
}

/** The weight loss that follows from a deficit, for plans without a requested pace. */
function paceOf(dailyDeficit: number, g: GoalRules) {
  return {
    dailyDeficit,
    weeklyLossKg: round((dailyDeficit * 7) / g.kcalPerKg, 2),
    monthlyLossKg: round((dailyDeficit * 30) / g.kcalPerKg, 1),
    requestedMonthlyLossKg: 0,
    isAggressivePace: false,
    isCapped: false,
    warnings: [],
  };
}

export function goalResultToDailyInputPatch(goal: GoalTargets): DailyTargetsPatch {
  return {
    intake_calories_target: goal.calories,
    intake_protein_target: goal.protein,
    intake_carbs_target: goal.carbs,
    intake_fat_target: goal.fat,
    intake_fiber_target: goal.fiber,
    intake_water_target: goal.water,
    intake_avg_gi_target: goal.gi,
    ...(goal.sodium && { intake_sodium_target: goal.sodium }),
    ...(goal.potassium && { intake_potassium_target: goal.potassium }),
    ...(goal.magnesium && { intake_magnesium_target: goal.magnesium }),
  };
}

/** Hours a day in which a protocol allows food. All other protocols allow eight. */
const EATING_WINDOWS = new Map([
  ['12:12', 12],
  ['14:10', 10],
  ['trf_keto_14_10', 10],
  ['18:6', 6],
  ['trf_keto_18_6', 6],
]);

/** The clock time HH:MM at which a protocol's eating window closes. Without a readable start it opens at noon. */
export function calcEatingEnd(start: string, protocol?: string | null): string {
  const [hours, minutes] = start.split(':').map((part) => parseInt(part, 10));
  const opened = (Number.isNaN(hours) ? 12 : hours) * 60 + (minutes || 0);
  const end = (opened + (EATING_WINDOWS.get(protocol ?? '') ?? 8) * 60) % 1440;
  return toTime(end);
}
