import { parseLocalDate } from '@/lib/dates/local-date';
import type { HealthData, HealthWorkout } from '@/lib/health/health-data';
import {
  calculateAge,
  calculateBMI,
  calculateBMR,
  calculateTDEE,
  workoutDayMovement,
} from '@/lib/nutrition/energy';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { Body, ProfileRow } from '@/lib/tables/profile-row';

type Energy = Pick<DailyOutputRow, 'bmr' | 'neat' | 'tef' | 'tdee_total' | 'calorie_deficit'>;

/** The measured columns of the day's row, each with its field in `HealthData`. */
const MEASURED = {
  steps_count: 'steps',
  exercise_calories_burned: 'activeCalories',
  exercise_duration_minutes: 'totalDuration',
  exercise_type: 'primaryWorkoutType',
  blood_glucose_avg: 'bloodGlucoseAvg',
  blood_glucose_min: 'bloodGlucoseMin',
  blood_glucose_max: 'bloodGlucoseMax',
  blood_glucose_latest: 'bloodGlucoseLatest',
  blood_glucose_readings_count: 'bloodGlucoseReadingsCount',
  heart_rate_avg: 'heartRateAvg',
  heart_rate_latest: 'heartRateLatest',
  heart_rate_min: 'heartRateMin',
  heart_rate_max: 'heartRateMax',
  resting_heart_rate: 'restingHeartRate',
  hrv_avg: 'hrvAvg',
  blood_pressure_systolic: 'bloodPressureSystolic',
  blood_pressure_diastolic: 'bloodPressureDiastolic',
  blood_oxygen_avg: 'bloodOxygenAvg',
  blood_oxygen_min: 'bloodOxygenMin',
  sleep_total_minutes: 'sleepTotalMinutes',
  sleep_deep_minutes: 'sleepDeepMinutes',
  sleep_rem_minutes: 'sleepRemMinutes',
  sleep_core_minutes: 'sleepCoreMinutes',
  body_fat_percent: 'bodyFatPercent',
  body_temperature: 'bodyTemperature',
  respiratory_rate: 'respiratoryRate',
} as const satisfies Partial<Record<keyof DailyOutputRow, keyof HealthData>>;

type MeasuredColumns = Pick<DailyOutputRow, keyof typeof MEASURED>;

/** The row's columns for the fields that are present in `data`. */
export function measuredColumns(data: HealthData): MeasuredColumns;
export function measuredColumns(data: Partial<HealthData>): Partial<MeasuredColumns>;
export function measuredColumns(data: Partial<HealthData>): Partial<MeasuredColumns> {
  const columns = Object.entries(MEASURED).filter(([, field]) => data[field] !== undefined);
  const values = Object.fromEntries(columns.map(([column, field]) => [column, data[field]]));
  if (values.blood_glucose_readings_count === 0) values.blood_glucose_readings_count = null;
  return values;
}

const NOT_MEASURED = Object.fromEntries(
  Object.keys(MEASURED).map((column) => [column, null]),
) as MeasuredColumns;
const NO_ENERGY: Energy = { bmr: null, neat: null, tef: null, tdee_total: null, calorie_deficit: null };

export const knownWeight = (kg: number | null | undefined): number | null => (kg && kg > 0 ? kg : null);

interface Day {
  /** The measured values. Columns without a value stay null. */
  data: Partial<HealthData>;
  userId: string;
  date: string;
  /**
   * The weight from the user's profile. Weights from a scale are not used, because scales are often used for other
   * things.
   */
  weight?: number | null;
}

/** Builds a day's row without its energy, which is calculated separately. */
export const buildOutputFromHK = ({ data, userId, date, weight }: Day): DailyOutputRow => ({
  id: '',
  user_id: userId,
  date,
  created_at: '',
  ...NOT_MEASURED,
  ...measuredColumns(data),
  body_weight: knownWeight(weight),
  bmi: null,
  ...NO_ENERGY,
  updated_at: '',
});

interface Movement extends Pick<DailyOutputRow, 'date' | 'exercise_calories_burned' | 'steps_count'> {
  workouts?: readonly HealthWorkout[];
  /** The energy eaten that day, in kcal. */
  intake: number;
  /** The stored row of the day. It may include workouts that this phone does not have. */
  stored?: DailyOutputRow | null;
}

/**
 * Calculates the energy of the whole day. Null when the profile is incomplete or has another gender than male or
 * female.
 */
export function calcTDEEFields(profile: Body | null | undefined, day: Movement): Energy | null {
  const { gender, height, weight, birthday, body_fat_percentage: bodyFat } = profile ?? {};
  if (!height || !weight || !birthday || (gender !== 'male' && gender !== 'female')) return null;
  const age = calculateAge(birthday, parseLocalDate(day.date) ?? undefined);
  if (!(age > 0 && age <= 150)) return null;
  const { workouts = [], intake } = day;
  const { bmr, neat, tef, exercise } = calculateTDEE(
    calculateBMR(gender, weight, height, age, bodyFat),
    day.exercise_calories_burned ?? 0,
    intake,
    day.steps_count ?? 0,
    null,
    workouts.reduce((sum, { calories }) => sum + calories, 0),
    weight,
    height,
    workouts,
  );
  const known = workouts.length > 0 ? null : workoutDayMovement(day.stored);
  const total = bmr + Math.max(exercise, known ?? 0) + tef;
  return { bmr, neat, tef, tdee_total: total, calorie_deficit: total - intake };
}

export const withBMI = (row: DailyOutputRow, profile: Body | null | undefined): DailyOutputRow =>
  profile?.weight && profile.height ? { ...row, bmi: calculateBMI(profile.weight, profile.height) } : row;

/** Whether the day is worth storing. */
export const hasAnyData = (data: HealthData): boolean =>
  data.steps > 0 ||
  data.activeCalories > 0 ||
  data.totalDuration > 0 ||
  [data.bloodGlucoseAvg, data.heartRateAvg, data.heartRateLatest, data.sleepTotalMinutes].some(
    (value) => value !== null,
  );

const MOVEMENT = ['steps_count', 'exercise_calories_burned', 'exercise_duration_minutes'] as const;

/**
 * Combines two rows of the same day. The larger value of each movement column is kept, because it is the more complete
 * one.
 */
export function withMoreMovement(row: DailyOutputRow, other: DailyOutputRow): DailyOutputRow {
  const larger = MOVEMENT.map((column) => [column, Math.max(row[column] ?? 0, other[column] ?? 0)]);
  return { ...row, ...Object.fromEntries(larger) };
}

interface LiveDay {
  date: string;
  data: HealthData;
  userId: string | undefined;
  profile: ProfileRow | null | undefined;
  /** The energy eaten so far, in kcal. */
  intake: number;
}

/** Builds today's row up to now, even if there is no health data. */
export function outputOfToday({ date, data, userId = '', profile, intake }: LiveDay): DailyOutputRow {
  const row = buildOutputFromHK({ data, userId, date, weight: profile?.weight });
  const energy = calcTDEEFields(profile, { ...row, intake, workouts: data.workouts });
  return withBMI({ ...row, ...energy }, profile);
}
