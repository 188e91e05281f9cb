import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import { PREGNANCY_COMPLICATION_OPTIONS } from '@/constants/onboarding/pregnancy';
import { concernsAbout } from '@/lib/nutrition/eating-less';
import { calculateAge, isActivityLevel, isBodyFat } from '@/lib/nutrition/energy';
import type { GoalPlan } from '@/lib/nutrition/goal-targets';
import { keepsWeight, permittedTarget } from '@/lib/nutrition/limits';
import { getNutritionStage, type NutritionStage, withoutPastIllness } from '@/lib/nutrition/pregnancy';
import type {
  ActivityLevel,
  FastingProtocol,
  Gender,
  GoalMode,
  ProfileRow,
  ReproductiveMode,
} from '@/lib/tables/profile-row';
import { isRecord, isTextList } from '@/lib/utils/json';
import { round } from '@/lib/utils/round';

/**
 * A "person" is the set of values from which a day's targets were made. It is stored with the day, and the targets stay
 * valid until the user's values differ from it. Small changes of the weight do not count: it varies during a day and
 * with a dialysis.
 */

/** The values from which targets are made, named as in the profile and the plan. Null where a value does not apply. */
export interface TargetPerson {
  /** kg */
  weight: number;
  /** Weight in kg for the energy need. It is above `weight` if an underweight user has lost more weight. */
  energy_weight: number;
  /** Fraction of the body weight, not per cent */
  body_fat_percentage: number | null;
  height: number;
  /** Whole years */
  age: number;
  gender: Gender;
  activity_level: ActivityLevel;
  health_conditions: string[];
  ckd_egfr: number | null;
  ckd_acr: number | null;
  health_goal: GoalMode;
  target_weight: number | null;
  target_date: string | null;
  daily_deficit: number | null;
  fasting_protocol: FastingProtocol | null;
  stage: NutritionStage;
  fetus_count: number | null;
  pregnancy_complications: string[];
}

type Check = (value: unknown) => boolean;
const isNumber: Check = (value) => Number.isFinite(value);
const isAmount: Check = (value) => isNumber(value) && Number(value) > 0;
const isText: Check = (value) => typeof value === 'string' && value !== '';
const orNull =
  (check: Check): Check =>
  (value) =>
    value === null || check(value);
const oneOf =
  (words: Record<string, true>): Check =>
  (value) =>
    isText(value) && Object.hasOwn(words, String(value));
const listOf =
  (options: readonly { key: string }[]): Check =>
  (value) =>
    isTextList(value) && value.every((word) => options.some(({ key }) => key === word));

const GOALS: Record<GoalMode, true> = { maintain: true, flexible_loss: true, cellular_repair: true };
const MODES: Record<ReproductiveMode, true> = { none: true, pregnant: true, breastfeeding: true };
const STAGES: Record<NutritionStage, true> = {
  none: true,
  t1: true,
  t2: true,
  t3: true,
  bf_early: true,
  bf_late: true,
};
const PROTOCOLS: Record<FastingProtocol, true> = {
  '12:12': true,
  '14:10': true,
  '16:8': true,
  '18:6': true,
  '5:2': true,
  keto: true,
  keto_cyclical: true,
  trf_keto_16_8: true,
  trf_keto_18_6: true,
};

/** Checks each value. A newer version of the app may store words that this one cannot make targets from. */
const FACTS: Record<keyof TargetPerson, Check> = {
  weight: isAmount,
  energy_weight: isAmount,
  body_fat_percentage: orNull(isAmount),
  height: isAmount,
  age: isNumber,
  gender: isText,
  activity_level: (value) => isText(value) && isActivityLevel(String(value)),
  health_conditions: listOf(HEALTH_CONDITION_OPTIONS),
  ckd_egfr: orNull(isNumber),
  ckd_acr: orNull(isNumber),
  health_goal: oneOf(GOALS),
  target_weight: orNull(isNumber),
  target_date: orNull(isText),
  daily_deficit: orNull(isNumber),
  fasting_protocol: orNull(oneOf(PROTOCOLS)),
  stage: oneOf(STAGES),
  fetus_count: orNull(isNumber),
  pregnancy_complications: listOf(PREGNANCY_COMPLICATION_OPTIONS),
};
const NAMES = Object.keys(FACTS) as (keyof TargetPerson)[];

const isPerson = (record: object): record is TargetPerson =>
  NAMES.every((name) => FACTS[name]((record as Record<string, unknown>)[name]));

/** The person for whom a day's targets were made. Null when none is stored or a value is unknown. */
export const readPerson = (stored: unknown): TargetPerson | null =>
  isRecord(stored) && isPerson(stored) ? stored : null;

/** The person described by the profile and the plan. Null when a value is missing or unknown. */
export function personOf(
  profile: Partial<ProfileRow>,
  plan: GoalPlan | null,
  now = new Date(),
): TargetPerson | null {
  const { weight, body_fat_percentage: fat } = profile;
  const conditions = profile.health_conditions ?? [];
  const hasKidneyDisease = conditions.includes('kidney_disease');
  const mode = profile.reproductive_mode || 'none';
  const stage = Object.hasOwn(MODES, mode) ? getNutritionStage(profile, now) : null;
  const expecting = stage !== 'none';
  // The targets of a pregnancy need no goal, and older accounts may have none.
  const goal = profile.health_goal ?? (expecting ? 'maintain' : null);
  const loss = goal === 'flexible_loss' ? plan : null;
  const person = {
    weight,
    energy_weight: weight,
    body_fat_percentage: isBodyFat(fat) ? fat : null,
    height: profile.height,
    age: calculateAge(profile.birthday ?? '', now),
    gender: profile.gender,
    activity_level: profile.activity_level,
    health_conditions: conditions,
    ckd_egfr: (hasKidneyDisease && profile.ckd_egfr) || null,
    ckd_acr: (hasKidneyDisease && profile.ckd_acr) || null,
    health_goal: goal,
    target_weight: loss?.target_weight ?? null,
    target_date: loss?.target_date ?? null,
    daily_deficit: loss?.daily_deficit ?? null,
    fasting_protocol: (goal === 'cellular_repair' && plan?.fasting_protocol) || null,
    stage,
    fetus_count: mode === 'pregnant' ? (profile.fetus_count ?? 1) : null,
    pregnancy_complications: (expecting && withoutPastIllness(profile).pregnancy_complications) || [],
  };
  return isPerson(person) ? person : null;
}

const isTooThin = (person: TargetPerson): boolean =>
  keepsWeight(person) || concernsAbout(person).includes('underweight');

type Limit = 'too_thin' | 'target';

/** The limits that this person's weight has reached. A plan to gain weight continues until its target. */
function limitsOf(person: TargetPerson): Limit[] {
  const { weight, health_goal: goal, daily_deficit: gap } = person;
  const gains = gap !== null && gap < 0;
  const target = goal === 'flexible_loss' && permittedTarget(person.target_weight ?? undefined, person);
  return [
    ...(!gains && isTooThin(person) ? (['too_thin'] as const) : []),
    ...(target && (gains ? weight >= target : weight <= target) ? (['target'] as const) : []),
  ];
}

const WEIGHT_SHARE = 0.05;
const FAT_SHARE = 0.05;

const isOtherWeight = (before: number, now: number): boolean =>
  round(Math.abs(now - before) / before, 4) >= WEIGHT_SHARE;
const isOtherFat = (before: number | null, now: number | null): boolean =>
  before === null || now === null ? before !== now : round(Math.abs(now - before), 4) >= FAT_SHARE;

/** A value as text for comparing. The order of a list does not matter. */
const factOf = (person: TargetPerson, name: keyof TargetPerson): string => {
  const fact = person[name];
  return JSON.stringify(Array.isArray(fact) ? [...fact].sort() : fact);
};

const WEIGHED: (keyof TargetPerson)[] = ['weight', 'energy_weight', 'body_fat_percentage'];
const OTHER_FACTS = NAMES.filter((name) => !WEIGHED.includes(name));

/**
 * The person for whom new targets must be made, or null while the targets for `before` are still valid. A limit applies
 * as soon as the weight reaches it. It ends only after a clear change of the weight, because the targets would
 * otherwise change every few days.
 */
export function newPerson(before: TargetPerson | null, now: TargetPerson): TargetPerson | null {
  if (!before) return now;
  const atOldWeight = { ...now, weight: before.weight };
  const [held, reached] = [limitsOf(atOldWeight), limitsOf(now)];
  const isOther = isOtherWeight(before.weight, now.weight);
  const isSame =
    !isOther &&
    !isOtherFat(before.body_fat_percentage, now.body_fat_percentage) &&
    reached.every((limit) => held.includes(limit)) &&
    OTHER_FACTS.every((name) => factOf(before, name) === factOf(now, name));
  if (isSame) return null;
  const person = isOther || held.every((limit) => reached.includes(limit)) ? now : atOldWeight;
  const energy_weight = isTooThin(before) && isTooThin(person) ? before.energy_weight : 0;
  return { ...person, energy_weight: Math.max(person.weight, energy_weight) };
}

/** Whether a day's targets no longer fit the profile. False when either of them is incomplete. */
export function isSomebodyElse(made: unknown, profile: Partial<ProfileRow>, now = new Date()): boolean {
  const before = readPerson(made);
  const today = before && personOf(profile, before, now);
  return !!today && newPerson(before, today) !== null;
}

/** The profile with the values behind the day's targets, so that the home screen shows the goal they were made for. */
export function profileOfTargets<Profile extends Partial<ProfileRow>>(
  profile: Profile,
  made: unknown,
): Profile {
  // A profile without a goal stays as it is, so that no goal is shown.
  const person = profile.health_goal ? readPerson(made) : null;
  return person ? { ...profile, ...person } : profile;
}
