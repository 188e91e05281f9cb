import { type HealthData, type HealthWorkout, NO_HEALTH_DATA } from '@/lib/health/health-data';
import {
  logged,
  openQueries,
  type Queries,
  type QueryFailure,
  rangesOf,
  settle,
  unlessPrivate,
} from '@/lib/health/queries';
import { minutesOf, sleepOf, withoutTwins } from '@/lib/health/sessions';
import type { HealthRange, HealthRecord } from '@/lib/platform/health-store';
import { errorMessage } from '@/lib/utils/error-message';
import { joinCalls } from '@/lib/utils/join-calls';
import { round } from '@/lib/utils/round';
import { sum } from '@/lib/utils/sum';

export interface DayReading {
  /** The local day as YYYY-MM-DD. */
  date: string;
  /** All values of the day. Those that could not be read are 0 or null. */
  data: HealthData;
  /** Only the values that could be read. For the others the stored value should stay. */
  known: Partial<HealthData>;
  failure: QueryFailure | null;
}

/** Health Connect's codes of exercise types. */
const WORKOUT_TYPES: Record<string, readonly number[]> = {
  running: [56, 57],
  walking: [79],
  cycling: [8, 9],
  swimming: [73, 74],
  hiking: [37],
  yoga: [83],
  pilates: [48],
  elliptical: [25],
  rowing: [53, 54],
  functional: [70, 81, 13, 36],
  tennis: [76],
  badminton: [2],
  basketball: [5],
  soccer: [64],
  volleyball: [78],
  hockey: [38, 52],
};
const workoutType = (code: number) =>
  Object.keys(WORKOUT_TYPES).find((type) => WORKOUT_TYPES[type].includes(code)) ?? 'other';

// Health Connect's codes of sleep stages
const LIGHT = [2, 4];
const DEEP = [5];
const REM = [6];

type Value = number | null | undefined;

const known = (values: Value[]): number[] => values.filter((value) => Number.isFinite(value)) as number[];
const mean = (values: number[]) => (values.length > 0 ? sum(values) / values.length : null);
const lowest = (values: number[]) => (values.length > 0 ? values.reduce((a, b) => Math.min(a, b)) : null);
const highest = (values: number[]) => (values.length > 0 ? values.reduce((a, b) => Math.max(a, b)) : null);
const rounded = (value: number | null, decimals = 0) => (value === null ? null : round(value, decimals));
/** Rounds a value that is 0 only if it was not measured. Returns null for 0 and invalid values. */
const positive = (value: Value, decimals = 0) =>
  value && Number.isFinite(value) && value > 0 ? round(value, decimals) : null;

interface Timed {
  time: string;
}
const timeOf = ({ time }: Timed) => Date.parse(time) || -Infinity;
/**
 * The latest record by time, because the store does not return records in order. Of several records at the same time
 * the first one is returned.
 */
function latest<T extends Timed>(records: T[]): T | undefined {
  let last = records[0];
  let lastTime = last && timeOf(last);
  for (const record of records) {
    const time = timeOf(record);
    if (time > lastTime) [last, lastTime] = [record, time];
  }
  return last;
}

async function readWorkouts(queries: Queries, day: HealthRange): Promise<Partial<HealthData>> {
  const read = async (session: HealthRecord<'ExerciseSession'>): Promise<HealthWorkout> => {
    const { exerciseType, startTime, endTime } = session;
    const [energy, distance] = await Promise.all([
      unlessPrivate(queries.total('ActiveCaloriesBurned', { startTime, endTime })),
      unlessPrivate(queries.total('Distance', { startTime, endTime })),
    ]);
    return {
      type: workoutType(exerciseType),
      duration: round(minutesOf(session)),
      calories: round(energy?.ACTIVE_CALORIES_TOTAL.inKilocalories ?? 0),
      distance: positive(distance?.DISTANCE.inKilometers, 2),
      indoor: null,
      startDate: startTime,
      endDate: endTime,
    };
  };
  const sessions = withoutTwins(await queries.records('ExerciseSession', day));
  const workouts = await Promise.all(sessions.map(read));
  const longest = workouts.reduce<HealthWorkout | null>(
    (long, workout) => (long && long.duration >= workout.duration ? long : workout),
    null,
  );
  return {
    workouts,
    totalDuration: sum(workouts.map(({ duration }) => duration)),
    primaryWorkoutType: longest?.type ?? null,
  };
}

function glucose(records: HealthRecord<'BloodGlucose'>[]): Partial<HealthData> {
  const levels = known(records.map(({ level }) => level?.inMilligramsPerDeciliter));
  return {
    bloodGlucoseAvg: positive(mean(levels)),
    bloodGlucoseMin: rounded(lowest(levels)),
    bloodGlucoseMax: rounded(highest(levels)),
    bloodGlucoseLatest: positive(latest(records)?.level?.inMilligramsPerDeciliter),
    bloodGlucoseReadingsCount: records.length,
  };
}

type Pressure = HealthRecord<'BloodPressure'>['systolic'];

async function readPressure({ records, total }: Queries, day: HealthRange): Promise<Partial<HealthData>> {
  const [readings, average] = await Promise.all([records('BloodPressure', day), total('BloodPressure', day)]);
  const last = latest(readings);
  const side = (reading?: Pressure, usual?: Pressure) =>
    positive(reading?.inMillimetersOfMercury ?? usual?.inMillimetersOfMercury);
  return {
    bloodPressureSystolic: side(last?.systolic, average?.SYSTOLIC_AVG),
    bloodPressureDiastolic: side(last?.diastolic, average?.DIASTOLIC_AVG),
  };
}

function oxygen(records: HealthRecord<'OxygenSaturation'>[]): Partial<HealthData> {
  const percentages = known(records.map(({ percentage }) => percentage));
  return {
    bloodOxygenAvg: positive(mean(percentages), 1),
    bloodOxygenMin: rounded(lowest(percentages), 1),
  };
}

function sleep(sessions: HealthRecord<'SleepSession'>[]): Partial<HealthData> {
  const stages = sessions.flatMap((session) => session.stages ?? []);
  const asleep = (codes: number[]) => sum(stages.filter(({ stage }) => codes.includes(stage)).map(minutesOf));
  const [deep, rem, light] = [DEEP, REM, LIGHT].map(asleep);
  // If the stages are known, the time awake does not count as sleep.
  const total = deep + rem + light || sum(sessions.map(minutesOf));
  return {
    sleepTotalMinutes: round(total) || null,
    sleepDeepMinutes: round(deep) || null,
    sleepRemMinutes: round(rem) || null,
    sleepCoreMinutes: round(light) || null,
  };
}

/** Reads each part of the day with a separate query, so that a failed one does not affect the others. */
function askAll(queries: Queries, date: string): Promise<Partial<HealthData>>[] {
  const { records, total } = queries;
  const { day, night } = rangesOf(date);
  return [
    total('Steps', day).then((all) => ({ steps: round(all?.COUNT_TOTAL ?? 0) })),
    total('ActiveCaloriesBurned', day).then((all) => ({
      activeCalories: round(all?.ACTIVE_CALORIES_TOTAL.inKilocalories ?? 0),
    })),
    readWorkouts(queries, day),
    total('HeartRate', day).then((rate) => ({
      heartRateAvg: positive(rate?.BPM_AVG),
      heartRateMin: positive(rate?.BPM_MIN),
      heartRateMax: positive(rate?.BPM_MAX),
    })),
    records('HeartRate', day).then((found) => ({
      heartRateLatest: positive(latest(found.flatMap(({ samples }) => samples))?.beatsPerMinute),
    })),
    total('RestingHeartRate', day).then((rate) => ({ restingHeartRate: positive(rate?.BPM_AVG) })),
    records('HeartRateVariabilityRmssd', day).then((found) => ({
      hrvAvg: positive(mean(known(found.map((record) => record.heartRateVariabilityMillis)))),
    })),
    records('BloodGlucose', day).then(glucose),
    readPressure(queries, day),
    records('OxygenSaturation', day).then(oxygen),
    records('SleepSession', night).then((sessions) => sleep(sleepOf(night, sessions))),
    records('Weight', day).then((found) => ({ bodyWeight: positive(latest(found)?.weight?.inKilograms, 1) })),
    records('BodyFat', day).then((found) => ({ bodyFatPercent: positive(latest(found)?.percentage, 1) })),
    records('BodyTemperature', day).then((found) => ({
      bodyTemperature: positive(latest(found)?.temperature?.inCelsius, 1),
    })),
    records('RespiratoryRate', day).then((found) => ({
      respiratoryRate: positive(mean(known(found.map(({ rate }) => rate)))),
    })),
  ];
}

/**
 * Reads a local day. Null when there is no health store or it did not answer at all. A day takes about thirty queries
 * and the store limits their number, so simultaneous calls for the same day share one answer.
 */
export const readHealthDay = joinCalls(async (date: string): Promise<DayReading | null> => {
  try {
    const queries = await openQueries();
    if (!queries) return null;
    const { answers, failure } = await settle(askAll(logged(queries), date));
    const all: Partial<HealthData> = Object.assign({}, ...answers);
    return { date, data: { ...NO_HEALTH_DATA, ...all }, known: all, failure };
  } catch (error) {
    console.warn('[HealthConnect] 查询失败:', errorMessage(error));
    return null;
  }
});
