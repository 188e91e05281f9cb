import type { I18nTable } from '@/constants/i18n';
import { Status } from '@/constants/theme';
import { addDays } from '@/lib/dates/local-date';
import type { VitalKey } from '@/lib/health/metric-cards';
import { calculateBMI } from '@/lib/nutrition/energy';
import type { DailyOutputRow } from '@/lib/records/activity';
import { convertGlucose, convertWeight, type GlucoseUnit, type WeightUnit } from '@/lib/settings/units';
import { round } from '@/lib/utils/round';

/** The column in which the stored days hold each value. */
export const HEALTH_TREND_COLUMNS = {
  blood_glucose_avg: 'blood_glucose_avg',
  blood_glucose_min: 'blood_glucose_min',
  blood_glucose_max: 'blood_glucose_max',
  blood_glucose_latest: 'blood_glucose_latest',
  heart_rate_latest: 'heart_rate_latest',
  heart_rate_avg: 'heart_rate_avg',
  heart_rate_min: 'heart_rate_min',
  heart_rate_max: 'heart_rate_max',
  resting_heart_rate: 'resting_heart_rate',
  hrv_avg: 'hrv_avg',
  blood_pressure_systolic: 'blood_pressure_systolic',
  blood_pressure_diastolic: 'blood_pressure_diastolic',
  blood_oxygen_avg: 'blood_oxygen_avg',
  respiratory_rate: 'respiratory_rate',
  sleep_total: 'sleep_total_minutes',
  sleep_deep: 'sleep_deep_minutes',
  sleep_rem: 'sleep_rem_minutes',
  sleep_core: 'sleep_core_minutes',
  body_weight: 'body_weight',
  bmi: 'bmi',
  body_temperature: 'body_temperature',
  body_fat: 'body_fat_percent',
} as const satisfies Record<VitalKey, keyof DailyOutputRow>;

export interface Units {
  glucose: GlucoseUnit;
  weight: WeightUnit;
}

/** A day of a trend, in the user's unit. The chart expects a `target`, but a trend has none. */
interface TrendPoint {
  date: string;
  value: number;
  target: 0;
}

const isGlucose = (key: VitalKey) => key.startsWith('blood_glucose');

// Trends of weight and BMI, whose range counts calendar days.

export interface BodyWeightPoint {
  date: string;
  /** In kg. */
  weight: number;
}

interface Weights {
  kind: 'weight' | 'bmi';
  /** Oldest first */
  series: readonly BodyWeightPoint[];
  /** Number of days. */
  range: number;
  today: string;
  unit: WeightUnit;
  heightCm?: number | null;
}

/** In cm. Smaller heights are typing errors. */
const SMALLEST_HEIGHT = 50;
const isHeight = (cm: number | null | undefined): cm is number => !!cm && cm >= SMALLEST_HEIGHT;

/** The trend over the last `range` days, today included. Null for a BMI without a height. */
export function weightTrend({ kind, series, range, today, unit, heightCm }: Weights): TrendPoint[] | null {
  if (kind === 'bmi' && !isHeight(heightCm)) return null;
  const first = addDays(today, 1 - range);
  return series
    .filter(({ date }) => date >= first)
    .map(({ date, weight }) => ({
      date,
      value:
        isHeight(heightCm) && kind === 'bmi' ? calculateBMI(weight, heightCm) : convertWeight(weight, unit),
      target: 0,
    }));
}

// Trends of the other values, whose range counts stored days.

interface Days {
  /** The stored days before today, newest first */
  history: readonly DailyOutputRow[];
  /** Today's row. Null while another day is shown. */
  todayRow: DailyOutputRow | null;
  range: number;
  today: string;
  units: Units;
}

/**
 * The trend over the last `range` stored days and today. Days without the value are left out, and no earlier
 * days replace them.
 */
function storedTrend(key: VitalKey, { history, todayRow, range, today, units }: Days): TrendPoint[] {
  const column = HEALTH_TREND_COLUMNS[key];
  const shown = (value: number) => {
    if (isGlucose(key)) return convertGlucose(value, units.glucose);
    return key === 'body_weight' ? convertWeight(value, units.weight) : value;
  };
  const pointOf = (row: DailyOutputRow, date: string): TrendPoint[] => {
    const value = row[column];
    return value == null ? [] : [{ date, value: shown(Number(value) || 0), target: 0 }];
  };
  const points = history
    .slice(0, range)
    .reverse()
    .flatMap((row) => pointOf(row, row.date));
  return todayRow && points.at(-1)?.date !== today ? [...points, ...pointOf(todayRow, today)] : points;
}

interface Trend extends Days {
  /** The weights of the last 30 days; empty when there are none. */
  weights: readonly BodyWeightPoint[];
  heightCm?: number | null;
}

/** The trend of a value, oldest first, in the user's unit. */
export function healthTrend(key: VitalKey, { weights, heightCm, ...days }: Trend): TrendPoint[] {
  const kind = key === 'body_weight' ? 'weight' : key === 'bmi' ? 'bmi' : null;
  const byWeight =
    kind &&
    weights.length > 0 &&
    weightTrend({ ...days, kind, series: weights, unit: days.units.weight, heightCm });
  return byWeight || storedTrend(key, days);
}

// The status of a point. The cards use other ranges.

type Range = readonly [from: number, to: number];
type Text = keyof I18nTable & (`status${string}` | `bmi${string}`);

interface Scale {
  good: Range;
  /** A value outside of this range is red. */
  fair: Range;
  normal?: Text;
  low?: Text;
  veryLow?: Text;
  high?: Text;
  veryHigh?: Text;
}

const GLUCOSE: Scale = { good: [70, 140], fair: [54, 180] };
const HEART_RATE: Scale = { good: [50, 100], fair: [40, 120] };
const SHORT = { low: 'statusInsufficient', veryLow: 'statusLacking' } as const;
const SYSTOLIC: Scale = { good: [-Infinity, 120], fair: [-Infinity, 140], veryHigh: 'statusHypertension' };
const DIASTOLIC: Scale = { good: [-Infinity, 80], fair: [-Infinity, 90], veryHigh: 'statusHypertension' };

const BMI: Scale = {
  good: [18.5, 24.9],
  fair: [16, 30],
  normal: 'bmiNormal',
  low: 'bmiUnderweight',
  veryLow: 'bmiSeverelyUnderweight',
  high: 'bmiOverweight',
  veryHigh: 'bmiObese',
};

const SCALES: Partial<Record<VitalKey, Scale>> = {
  blood_glucose_avg: GLUCOSE,
  blood_glucose_latest: GLUCOSE,
  blood_glucose_min: GLUCOSE,
  blood_glucose_max: GLUCOSE,
  heart_rate_latest: HEART_RATE,
  heart_rate_avg: HEART_RATE,
  heart_rate_min: HEART_RATE,
  heart_rate_max: HEART_RATE,
  resting_heart_rate: { good: [50, 80], fair: [40, 100] },
  hrv_avg: { good: [40, Infinity], fair: [20, Infinity] },
  blood_oxygen_avg: { good: [95, Infinity], fair: [90, Infinity] },
  blood_pressure_systolic: SYSTOLIC,
  blood_pressure_diastolic: DIASTOLIC,
  respiratory_rate: { good: [12, 20], fair: [8, 25] },
  sleep_total: { good: [360, 600], fair: [300, 660], ...SHORT },
  sleep_deep: { good: [60, Infinity], fair: [30, Infinity], ...SHORT },
  sleep_rem: { good: [90, Infinity], fair: [60, Infinity], ...SHORT },
  sleep_core: { good: [120, Infinity], fair: [60, Infinity], ...SHORT },
  body_temperature: {
    good: [36.1, 37.2],
    fair: [35.5, 38],
    low: 'statusHypothermia',
    veryLow: 'statusHypothermia',
    high: 'statusFever',
    veryHigh: 'statusHighFever',
  },
  bmi: BMI,
};
/** In °C. Up to here a temperature is called a fever, although it turns red earlier. */
const HIGH_FEVER = 38.5;

const inMgdl = (shown: number, unit: GlucoseUnit) => (unit === 'mmol/L' ? round(shown * 18, 1) : shown);

export interface PointStatus {
  text: Text;
  color: string;
}

function judge(value: number, { good, fair, ...texts }: Scale): PointStatus {
  if (value >= good[0] && value <= good[1])
    return { text: texts.normal ?? 'statusNormal', color: Status.good };
  const low = value < good[0];
  if (value >= fair[0] && value <= fair[1])
    return {
      text: low ? (texts.low ?? 'statusLow') : (texts.high ?? 'statusHigh'),
      color: Status.attention,
    };
  return {
    text: low ? (texts.veryLow ?? 'statusVeryLow') : (texts.veryHigh ?? 'statusVeryHigh'),
    color: Status.bad,
  };
}

/** The status of a value, which is given in the user's unit. Null for values without a scale. */
export function trendStatus(key: VitalKey, shown: number, { glucose }: Units): PointStatus | null {
  const scale = SCALES[key];
  if (!scale) return null;
  const value = isGlucose(key) ? inMgdl(shown, glucose) : shown;
  const status = judge(value, scale);
  return key === 'body_temperature' && value > scale.good[1] && value <= HIGH_FEVER
    ? { ...status, text: 'statusFever' }
    : status;
}

export const bmiPointColor = (bmi: number): string => judge(bmi, BMI).color;

// Measurements within a day are judged by the same ranges.

export const heartRateStatus = (bpm: number): PointStatus => judge(bpm, HEART_RATE);
export const glucoseStatus = (shown: number, unit: GlucoseUnit): PointStatus =>
  judge(inMgdl(shown, unit), GLUCOSE);

const WORST = [Status.bad, Status.attention] as readonly string[];

/** The status of the worse of both values. */
export function pressureStatus(systolic: number, diastolic: number): PointStatus {
  const both = [judge(systolic, SYSTOLIC), judge(diastolic, DIASTOLIC)];
  return WORST.map((color) => both.find((status) => status.color === color)).find(Boolean) ?? both[0];
}
