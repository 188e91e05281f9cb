import {
  calcTDEEFields,
  hasAnyData,
  measuredColumns,
  buildOutputFromHK,
  withBMI,
  withMoreMovement,
} from '@/lib/health/day-output';
import type { HealthWorkout } from '@/lib/health/health-data';
import { type DayReading, readHealthDay } from '@/lib/health/read-day';
import { archiveDailyOutput, type DailyOutputRow, getHistoryOutput } from '@/lib/records/activity';
import { getHistoryNutrition } from '@/lib/records/ledger-history';
import type { ProfileRow } from '@/lib/tables/profile-row';
import type { DayResult } from '@/lib/utils/result';

/** The row, null for a day without one, undefined when that could not be read. */
const rowOf = <T>(result: DayResult<T>): T | null | undefined =>
  result.success ? result.data : result.empty ? null : undefined;

/** kcal eaten on a past day; undefined when that could not be read. */
export async function readIntake(userId: string, date: string): Promise<number | undefined> {
  const row = rowOf(await getHistoryNutrition(userId, date));
  return row === undefined ? undefined : (row?.intake_calories_current ?? 0);
}

/** What the backend has of a past day; undefined where it did not answer. */
export async function readStoredDay(userId: string, date: string) {
  const [output, intake] = await Promise.all([getHistoryOutput(userId, date), readIntake(userId, date)]);
  return { stored: rowOf(output), intake };
}

/** The day as the phone and the backend know it together. */
function merge(stored: DailyOutputRow | null, measured: DailyOutputRow | null, reading: DayReading | null) {
  if (!stored || !measured || !reading) return stored ?? measured;
  const values = Object.entries(measuredColumns(reading.known)).filter(([, value]) => value !== null);
  return withMoreMovement({ ...stored, ...Object.fromEntries(values) }, stored);
}

export interface PastDayQuery {
  userId: string | undefined;
  profile: ProfileRow | null | undefined;
  date: string;
  /** Whether the phone's health data may be read. */
  authorized: boolean;
}

/**
 * A past day's row, null when nobody knows the day, undefined when the backend did not say. What the phone knows better
 * is archived.
 */
export async function loadPastDay({
  userId,
  profile,
  date,
  authorized,
}: PastDayQuery): Promise<DailyOutputRow | null | undefined> {
  const [reading, { stored, intake }] = await Promise.all([
    authorized ? readHealthDay(date) : null,
    userId ? readStoredDay(userId, date) : { stored: null, intake: 0 },
  ]);
  const measured =
    reading && hasAnyData(reading.data)
      ? buildOutputFromHK({ data: reading.known, userId: userId ?? '', date })
      : null;
  const row = merge(stored ?? null, measured, reading);
  if (!row) return stored;

  const workouts: HealthWorkout[] = measured && reading ? reading.data.workouts : [];
  // Without knowing what was eaten the stored balance stays.
  const energy = intake === undefined ? null : calcTDEEFields(profile, { ...row, intake, workouts, stored });
  const shown = withBMI({ ...row, ...energy }, profile);

  const better = (column: 'steps_count' | 'exercise_calories_burned') =>
    (measured?.[column] ?? 0) > (stored?.[column] ?? 0);
  const isNews =
    !stored || better('steps_count') || better('exercise_calories_burned') || (energy && !stored.tdee_total);
  const isSure = stored !== undefined && intake !== undefined && !reading?.failure;
  if (userId && measured && isNews && isSure) void archiveDailyOutput(shown);
  return shown;
}
