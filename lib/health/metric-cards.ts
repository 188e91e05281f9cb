/*
 * Turns a day's output row and its energy breakdown into card objects ready for display. Measured
 * values run through a fixed table: an entry names a column of the row, its look and perhaps a
 * scale, and a column without a value yields no card. The stored number is what gets judged, while
 * the number shown is converted separately, so the user's unit cannot change the verdict. Activity
 * and energy cards are written out one by one instead, appear even when values are missing, and
 * share one percentage step.
 */
import { getI18n, type I18nTable } from '@/constants/i18n';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';
import type { DailyOutputRow, OutputMeasure } from '@/lib/records/activity';
import {
  convertGlucose,
  convertWeight,
  getGlucoseUnit,
  getWeightUnit,
  type GlucoseUnit,
  type WeightUnit,
  weightUnitLabel,
} from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

interface Card {
  key: string;
  label: string;
  /** The value in `unit`. */
  current: number;
  unit: string;
  /** The colour of the icon, as #rrggbb. */
  color: string;
}

/** A measured value. */
export interface VitalCard extends Card {
  key: VitalKey;
  /** "neutral" values are not judged and have no status text. */
  status: 'green' | 'orange' | 'red' | 'neutral';
  statusText: string;
  icon: VitalIcon;
  section: VitalSection;
}

/** A value with a target. */
export interface GoalCard extends Card {
  /**
   * In the same unit as `current`. A target of 0 or less gives a percentage of 0.
   */
  target: number;
  /** The percentage of the target. It may exceed 100. */
  percent: number;
  icon: 'steps' | 'flame' | 'clock';
}

/**
 * There is no common tag field. Only vital cards have `status` and only goal cards have `target`,
 * so these tell the two apart.
 */
export type HealthMetricCard = VitalCard | GoalCard;

/**
 * Taken from the string table, so a new vital needs a label there before its key compiles.
 */
export type VitalKey = keyof I18nTable['healthMetricLabels'];
export type VitalSection = 'glucose' | 'cardiovascular' | 'sleep' | 'body';
export type VitalIcon =
  | 'blood_glucose'
  | 'heart_rate'
  | 'resting_heart_rate'
  | 'hrv'
  | 'blood_pressure'
  | 'blood_oxygen'
  | 'respiratory_rate'
  | 'sleep_total'
  | 'sleep_deep'
  | 'sleep_rem'
  | 'sleep_core'
  | 'body_weight'
  | 'bmi'
  | 'body_fat'
  | 'body_temperature';

// Measured values

type StatusText = keyof I18nTable & `status${string}`;
type Range = readonly [from: number, to: number];
interface Scale {
  /**
   * The position decides the status that a text goes with.
   */
  texts: readonly [green: StatusText, orange: StatusText, red: StatusText];
  green: Range;
  /**
   * One range on either side of green, or a single one. Whatever lies in neither green nor orange
   * is red, so red has no ranges of its own.
   */
  orange: readonly Range[];
}

const scale = (texts: Scale['texts'], green: Range, ...orange: Range[]): Scale => ({ texts, green, orange });

const ORDINARY = ['statusNormal', 'statusAttention', 'statusAbnormal'] as const;
const LOW = ['statusNormal', 'statusLow', 'statusVeryLow'] as const;
const PRESSURE = ['statusNormal', 'statusHigh', 'statusHypertension'] as const;
const PHASE = ['statusAdequate', 'statusInsufficient', 'statusLacking'] as const;

/** Ranges for judging values in their stored units (mg/dL, minutes). Both ends of a range are included. */
const SCALES = {
  glucose: scale(ORDINARY, [70, 140], [54, 70], [140, 180]),
  lowestGlucose: scale(LOW, [70, 999], [54, 70]),
  highestGlucose: scale(['statusNormal', 'statusHigh', 'statusVeryHigh'], [0, 140], [140, 180]),
  heartRate: scale(ORDINARY, [50, 100], [40, 50], [100, 120]),
  restingHeartRate: scale(ORDINARY, [50, 80], [40, 50], [80, 100]),
  hrv: scale(['statusGood', 'statusLow', 'statusVeryLow'], [40, 999], [20, 40]),
  systolic: scale(PRESSURE, [0, 120], [120, 140]),
  diastolic: scale(PRESSURE, [0, 80], [80, 90]),
  oxygen: scale(LOW, [95, 100], [90, 95]),
  breath: scale(ORDINARY, [12, 20], [8, 12], [20, 25]),
  sleep: scale(['statusAdequate', 'statusAttention', 'statusAbnormal'], [360, 600], [300, 360], [600, 660]),
  deepSleep: scale(PHASE, [60, 999], [30, 60]),
  remSleep: scale(PHASE, [90, 999], [60, 90]),
  bmi: scale(ORDINARY, [18.5, 24.9], [16, 18.5], [24.9, 30]),
  temperature: scale(ORDINARY, [36.1, 37.2], [35.5, 36.1], [37.2, 38]),
};

/**
 * These shared looks are spread into the entries of VITALS. Fields written after the spread win,
 * which is how the hrv entry keeps the heart colour but sets its own icon and unit.
 */
const GLUCOSE = { section: 'glucose', color: '#f59e0b', icon: 'blood_glucose', unit: 'glucose' } as const;
const HEART = { section: 'cardiovascular', color: '#ec4899', icon: 'heart_rate', unit: 'bpm' } as const;
const BLOOD = { ...HEART, color: '#f97316', icon: 'blood_pressure', unit: 'mmHg' } as const;
const RESTING = { ...HEART, icon: 'resting_heart_rate' } as const;
const OXYGEN = { ...HEART, color: '#06b6d4', icon: 'blood_oxygen', unit: '%' } as const;
const BREATH = { ...OXYGEN, icon: 'respiratory_rate', unit: 'respiratoryRateUnit' } as const;
/**
 * Has no icon, so each sleep entry must bring its own to compile.
 */
const SLEEP = { section: 'sleep', color: '#8b5cf6', unit: 'minutesUnit' } as const;
const BODY = { section: 'body', color: '#06b6d4' } as const;

interface Vital extends Pick<VitalCard, 'key' | 'section' | 'color' | 'icon'> {
  /**
   * Separate from `key` because the two can differ: the card 'sleep_total' reads
   * `sleep_total_minutes`.
   */
  column: OutputMeasure;
  /** The unit as shown, a key of the string table, or 'glucose' or 'weight' for the unit in the user's settings. */
  unit: string;
  /** The ranges for judging the value. Without them the card is neutral. */
  scale?: Scale;
}

/** The measured values, in the order of their cards. */
const VITALS: readonly Vital[] = [
  { key: 'blood_glucose_avg', column: 'blood_glucose_avg', ...GLUCOSE, scale: SCALES.glucose },
  { key: 'blood_glucose_latest', column: 'blood_glucose_latest', ...GLUCOSE, scale: SCALES.glucose },
  { key: 'blood_glucose_min', column: 'blood_glucose_min', ...GLUCOSE, scale: SCALES.lowestGlucose },
  { key: 'blood_glucose_max', column: 'blood_glucose_max', ...GLUCOSE, scale: SCALES.highestGlucose },
  { key: 'heart_rate_latest', column: 'heart_rate_latest', ...HEART, scale: SCALES.heartRate },
  { key: 'heart_rate_avg', column: 'heart_rate_avg', ...HEART, scale: SCALES.heartRate },
  { key: 'resting_heart_rate', column: 'resting_heart_rate', ...RESTING, scale: SCALES.restingHeartRate },
  { key: 'heart_rate_min', column: 'heart_rate_min', ...HEART },
  { key: 'heart_rate_max', column: 'heart_rate_max', ...HEART },
  { key: 'hrv_avg', column: 'hrv_avg', ...HEART, icon: 'hrv', unit: 'ms', scale: SCALES.hrv },
  { key: 'blood_pressure_systolic', column: 'blood_pressure_systolic', ...BLOOD, scale: SCALES.systolic },
  { key: 'blood_pressure_diastolic', column: 'blood_pressure_diastolic', ...BLOOD, scale: SCALES.diastolic },
  { key: 'blood_oxygen_avg', column: 'blood_oxygen_avg', ...OXYGEN, scale: SCALES.oxygen },
  { key: 'respiratory_rate', column: 'respiratory_rate', ...BREATH, scale: SCALES.breath },
  { key: 'sleep_total', column: 'sleep_total_minutes', ...SLEEP, icon: 'sleep_total', scale: SCALES.sleep },
  { key: 'sleep_deep', column: 'sleep_deep_minutes', ...SLEEP, icon: 'sleep_deep', scale: SCALES.deepSleep },
  { key: 'sleep_rem', column: 'sleep_rem_minutes', ...SLEEP, icon: 'sleep_rem', scale: SCALES.remSleep },
  { key: 'sleep_core', column: 'sleep_core_minutes', ...SLEEP, icon: 'sleep_core' },
  { key: 'body_weight', column: 'body_weight', ...BODY, icon: 'body_weight', unit: 'weight' },
  { key: 'bmi', column: 'bmi', ...BODY, icon: 'bmi', unit: '', scale: SCALES.bmi },
  { key: 'body_fat', column: 'body_fat_percent', ...BODY, icon: 'body_fat', unit: '%' },
  {
    key: 'body_temperature',
    column: 'body_temperature',
    ...BODY,
    icon: 'body_temperature',
    unit: '°C',
    scale: SCALES.temperature,
  },
];

/**
 * Since both ends count, neighbouring ranges can share a bound and leave no gap for fractions. BMI
 * 24.95 is past the green 24.9 but inside the orange [24.9, 30]; if orange began at 25, it would
 * fall through to red.
 */
const within = (value: number, [from, to]: Range) => value >= from && value <= to;

/** Judges a value. A value on the bound of two ranges gets the better status. */
function rangeStatus(value: number, { green, orange, texts }: Scale, t: I18nTable) {
  // Green has to be tested first. Glucose 70 is in [70, 140] and also in the orange [54, 70], so
  // the other order would make it orange.
  if (within(value, green)) return { status: 'green', statusText: t[texts[0]] } as const;
  if (orange.some((range) => within(value, range)))
    return { status: 'orange', statusText: t[texts[1]] } as const;
  return { status: 'red', statusText: t[texts[2]] } as const;
}

interface Units {
  glucose: GlucoseUnit;
  weight: WeightUnit;
}

/** Converts a stored value (mg/dL, kg) to the user's unit. */
function inUnit(value: number, unit: string, units: Units, t: I18nTable): Pick<Card, 'current' | 'unit'> {
  if (unit === 'glucose') return { current: convertGlucose(value, units.glucose), unit: units.glucose };
  if (unit === 'weight')
    return { current: convertWeight(value, units.weight), unit: weightUnitLabel(units.weight) };
  // These two are keys of the string table and need translating. Other units, such as 'bpm' or the
  // empty one of BMI, are shown as they stand, so a new translated unit must be added here or its
  // key would appear on the card.
  if (unit === 'minutesUnit' || unit === 'respiratoryRateUnit') return { current: value, unit: t[unit] };
  return { current: value, unit };
}

/**
 * Builds a card for each measured value of the day. Components must pass `units`, because the React Compiler would not
 * notice a change of the defaults.
 */
export function buildHealthMetrics(
  row: Partial<DailyOutputRow> | null,
  locale: string = 'zh',
  units: Units = { glucose: getGlucoseUnit(), weight: getWeightUnit() },
): VitalCard[] {
  if (!row) return [];
  const t = getI18n(locale);
  // The loose comparison also catches undefined, which a partial row gives for an absent column.
  const halfPressure = row.blood_pressure_systolic == null || row.blood_pressure_diastolic == null;
  // An entry drops out by returning an empty array, and the rest keep the table's order. `look`
  // holds the section, colour and icon, which go into the card unchanged.
  return VITALS.flatMap(({ key, column, unit, scale: own, ...look }) => {
    const value = row[column];
    // A stored 0 still gets a card. The pressure pair is recognised by its icon, so both entries
    // must keep 'blood_pressure'.
    if (value == null || (halfPressure && look.icon === 'blood_pressure')) return [];
    // Must use the stored value, because the glucose limits are in mg/dL: 100 is green, but the
    // same reading as 5.6 mmol/L would be far below 54 and red.
    const judgement = own ? rangeStatus(value, own, t) : ({ status: 'neutral', statusText: '' } as const);
    return [
      { key, label: t.healthMetricLabels[key], ...look, ...inUnit(value, unit, units, t), ...judgement },
    ];
  });
}

// Values with a goal

type Goal = Omit<GoalCard, 'percent'>;

/**
 * 12000 of 10000 steps gives 120. Without the guard, a target of 0 would give Infinity, or NaN for
 * 0 of 0.
 */
const withPercent = (card: Goal): GoalCard => ({
  ...card,
  percent: card.target > 0 ? round((card.current / card.target) * 100) : 0,
});

/**
 * Callers with their own goals must supply all three, because the parameter takes its type from
 * this object.
 */
const ACTIVITY_GOALS = { steps: 10000, active_calories: 300, exercise_minutes: 30 };

/** Builds the cards of the day's movement and its goals. Missing values count as 0. */
export function buildActivityMetrics(
  row: Partial<DailyOutputRow> | null,
  goals = ACTIVITY_GOALS,
  locale: string = 'zh',
): GoalCard[] {
  const t = getI18n(locale);
  // Calories and minutes are rounded before the percentage is taken, so it matches the number
  // shown: 0.4 minutes becomes 0 and gives 0 percent, not 1.
  const cards: Goal[] = [
    {
      key: 'steps',
      label: t.steps,
      current: row?.steps_count ?? 0,
      target: goals.steps,
      unit: t.stepsUnit,
      icon: 'steps',
      color: '#3b82f6',
    },
    {
      key: 'active_calories',
      label: t.activeCalories,
      current: round(row?.exercise_calories_burned ?? 0),
      target: goals.active_calories,
      unit: 'kcal',
      icon: 'flame',
      color: '#ef4444',
    },
    {
      key: 'exercise_minutes',
      label: t.exerciseDuration,
      current: round(row?.exercise_duration_minutes ?? 0),
      target: goals.exercise_minutes,
      unit: t.minutesUnit,
      icon: 'clock',
      color: '#22c55e',
    },
  ];
  return cards.map(withPercent);
}

/** Builds the cards of the day's energy use. Movement and digestion are shown as shares of the total. */
export function buildTDEEMetrics(
  energy: TDEEBreakdown,
  steps = 0,
  stepGoal = 10000,
  locale: string = 'zh',
): GoalCard[] {
  // Keeps the target of the share cards above 0 on a day whose total is 0.
  const total = energy.total || 1;
  // Both variants fill the same card under the key 'exercise_cal', so the number and order of
  // cards do not depend on the choice.
  const movement: Pick<Goal, 'label' | 'current' | 'icon' | 'color'> = energy.useNeatFallback
    ? { label: 'NEAT', current: energy.neat, icon: 'steps', color: '#f59e0b' }
    : { label: 'EXERCISE', current: energy.exercise, icon: 'flame', color: '#ef4444' };
  // The BMR card compares the energy used so far with the whole day's BMR, not with the total, so
  // the percentages need not add up to 100. The locale affects only the unit of the steps, as the
  // labels are fixed.
  const cards: Goal[] = [
    {
      key: 'bmr',
      label: 'BMR',
      current: energy.bmrElapsed,
      target: energy.bmr,
      unit: 'kcal',
      icon: 'flame',
      color: '#22c55e',
    },
    {
      key: 'steps',
      label: 'STEPS',
      current: steps,
      target: stepGoal,
      unit: getI18n(locale).stepsUnit,
      icon: 'steps',
      color: '#3b82f6',
    },
    { key: 'exercise_cal', target: total, unit: 'kcal', ...movement },
    {
      key: 'tef',
      label: 'TEF',
      current: energy.tef,
      target: total,
      unit: 'kcal',
      icon: 'clock',
      color: '#8b5cf6',
    },
  ];
  return cards.map(withPercent);
}
