import { callTable } from '@/lib/http/table';
import { openQueries, type QueryFailure, rangesOf, settle } from '@/lib/health/queries';
import { minutesOf, sleepOf } from '@/lib/health/sessions';
import type { HealthGroup, HealthRecord, HealthTotalType } from '@/lib/platform/health-store';
import { errorMessage } from '@/lib/utils/error-message';
import { round } from '@/lib/utils/round';
import { wait } from '@/lib/utils/wait';

/** A single reading, the activity of a quarter of an hour, or a sleep stage. */
export interface HealthSampleRow {
  user_id: string;
  metric: string;
  /** The start as an ISO time. */
  ts: string;
  /** The local day that the sample belongs to. */
  date: string;
  val: number;
  val2?: number | null;
}
type Sample = Pick<HealthSampleRow, 'metric' | 'ts' | 'val' | 'val2'>;

const GROUP_MINUTES = 15;
const ROWS_A_REQUEST = 500;

/** Health Connect's sleep stages, and our codes: 1 deep, 2 REM, 3 light, 4 awake. */
const STAGES = new Map([
  [5, 1],
  [6, 2],
  [4, 3],
  [2, 3],
  [1, 4],
  [7, 4],
]);

type Value = number | null | undefined;
const isKnown = (value: Value): value is number => Number.isFinite(value);

function groups<T extends HealthTotalType>(
  metric: string,
  found: HealthGroup<T>[],
  valueOf: (result: HealthGroup<T>['result']) => Value,
): Sample[] {
  return found.flatMap(({ startTime, result }) => {
    const value = valueOf(result);
    return isKnown(value) && value > 0 ? [{ metric, ts: startTime, val: round(value, 2) }] : [];
  });
}

function readings<R extends { time: string }>(
  metric: string,
  found: R[],
  valueOf: (record: R) => Value,
): Sample[] {
  return found.flatMap((record) => {
    const value = valueOf(record);
    return isKnown(value) ? [{ metric, ts: record.time, val: round(value, 2) }] : [];
  });
}

const pressures = (found: HealthRecord<'BloodPressure'>[]): Sample[] =>
  found.flatMap(({ time, systolic, diastolic }) => {
    const [high, low] = [systolic?.inMillimetersOfMercury, diastolic?.inMillimetersOfMercury];
    if (!isKnown(high) && !isKnown(low)) return [];
    return [
      {
        metric: 'blood_pressure',
        ts: time,
        val: isKnown(high) ? round(high) : 0,
        val2: isKnown(low) ? round(low) : null,
      },
    ];
  });

const sleepStages = (sessions: HealthRecord<'SleepSession'>[]): Sample[] =>
  sessions.flatMap(({ stages = [] }) =>
    stages.flatMap((stage) => {
      const [code, minutes] = [STAGES.get(stage.stage), minutesOf(stage)];
      return code && minutes > 0
        ? [{ metric: 'sleep_stage', ts: stage.startTime, val: code, val2: round(minutes) }]
        : [];
    }),
  );

/**
 * Removes duplicates. The table has one row for each metric and time, and rejects a request that contains the same one
 * twice.
 */
function oncePerInstant(samples: Sample[]): Sample[] {
  const byKey = new Map<string, Sample>();
  for (const sample of samples) {
    const key = `${sample.metric} ${Date.parse(sample.ts)}`;
    if (!byKey.has(key)) byKey.set(key, sample);
  }
  return [...byKey.values()];
}

interface Collected {
  rows: HealthSampleRow[];
  failure: QueryFailure | null;
}

export async function collectDaySamplesAndroid(userId: string, date: string): Promise<Collected> {
  const queries = await openQueries();
  if (!queries) return { rows: [], failure: 'failed' };
  const { records, totalsEvery } = queries;
  const { day, night } = rangesOf(date);
  const { answers, failure } = await settle<Sample[]>([
    totalsEvery(GROUP_MINUTES, 'Steps', day).then((found) =>
      groups('steps', found, ({ COUNT_TOTAL }) => COUNT_TOTAL),
    ),
    totalsEvery(GROUP_MINUTES, 'ActiveCaloriesBurned', day).then((found) =>
      groups('active_energy', found, (all) => all.ACTIVE_CALORIES_TOTAL?.inKilocalories),
    ),
    totalsEvery(GROUP_MINUTES, 'HeartRate', day).then((found) =>
      groups('heart_rate', found, ({ BPM_AVG }) => BPM_AVG),
    ),
    records('BloodGlucose', day).then((found) =>
      readings('blood_glucose', found, ({ level }) => level?.inMilligramsPerDeciliter),
    ),
    records('BloodPressure', day).then(pressures),
    records('OxygenSaturation', day).then((found) => readings('spo2', found, ({ percentage }) => percentage)),
    records('HeartRateVariabilityRmssd', day).then((found) =>
      readings('hrv', found, (record) => record.heartRateVariabilityMillis),
    ),
    records('Weight', day).then((found) =>
      readings('body_weight', found, ({ weight }) => weight?.inKilograms),
    ),
    records('BodyTemperature', day).then((found) =>
      readings('body_temperature', found, ({ temperature }) => temperature?.inCelsius),
    ),
    records('RespiratoryRate', day).then((found) => readings('respiratory_rate', found, ({ rate }) => rate)),
    records('SleepSession', night).then((sessions) => sleepStages(sleepOf(night, sessions))),
  ]);
  const rows = oncePerInstant(answers.flat()).map((sample) => ({ user_id: userId, date, ...sample }));
  return { rows, failure };
}

/**
 * Uploads the rows in several requests. Returns true if all of them succeeded. A failed request does not stop the
 * others.
 */
export async function uploadSamples(rows: readonly HealthSampleRow[]): Promise<boolean> {
  let complete = true;
  for (let first = 0; first < rows.length; first += ROWS_A_REQUEST) {
    const result = await callTable('POST', 'health_samples', {
      query: { on_conflict: 'user_id,metric,ts' },
      prefer: 'resolution=merge-duplicates',
      // All rows of a request need the same columns.
      body: rows.slice(first, first + ROWS_A_REQUEST).map((row) => ({ val2: null, ...row })),
      silent: true,
      label: 'uploadSamples',
    });
    if (result.success) continue;
    console.warn('[health-samples] upload failed:', result.error);
    complete = false;
  }
  return complete;
}

export interface SampleSync {
  /** The number of samples of the day. -1 when some could not be read. */
  count: number;
  failure: QueryFailure | null;
  /** Whether the backend has all samples of the day. */
  complete: boolean;
}

/**
 * Uploads a day's samples, but only if all of them could be read. A day with some samples in the backend counts as
 * done, so the missing ones would never follow.
 */
export async function syncDaySamples(userId: string, date: string): Promise<SampleSync> {
  try {
    const { rows, failure } = await collectDaySamplesAndroid(userId, date);
    if (failure) return { count: -1, failure, complete: false };
    // The upload starts in a separate task, because the user may be scrolling.
    await wait(0);
    return { count: rows.length, failure, complete: await uploadSamples(rows) };
  } catch (error) {
    console.warn('[health-samples] sync error:', errorMessage(error));
    return { count: -1, failure: 'failed', complete: false };
  }
}
