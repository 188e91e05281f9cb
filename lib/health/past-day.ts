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

/** Returns the row, null for a day without one, or undefined when the request failed. */
const rowOf = <T>(result: DayResult<T>): T | null | undefined =>
  result.success ? result.data : result.empty ? null : undefined;

/** The kcal eaten on a past day. Undefined when the request failed. */
export async function readIntake(userId: string, date: string): Promise<number | undefined> {
  const row = rowOf(await getHistoryNutrition(userId, date));
  return row === undefined ? undefined : (row?.intake_calories_current ?? 0);
}

/** The backend's data of a past day. Fields are undefined when their request failed. */
export async function readStoredDay(userId: string, date: string) {
  const [output, intake] = await Promise.all([getHistoryOutput(userId, date), readIntake(userId, date)]);
  return { stored: rowOf(output), intake };
}

/** Combines the stored row with the values measured by the phone. */
function merge(stored: DailyOutputRow | null, measured: DailyOutputRow | null, reading: DayReading | null) {
  if (!stored || !measured || !reading) return stored ?? measured;
  const values = Object.entries(measuredColumns(reading.known)).filter(([, value]) => value !== null);
  return withMoreMovement({ ...stored, ...Object.fromEntries(values) }, stored);
}

export interface PastDayQuery {
  userId: string | undefined;
  profile: ProfileRow | null | undefined;
  date: string;
  /** Whether the app may read the phone's health data. */
  authorized: boolean;
}

/**
 * Loads a past day's row from phone and backend. Null when neither has data for the day, undefined when the backend did
 * not answer. If the phone has more complete data, the row is also archived.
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
  // When the intake is unknown, the stored energy balance stays.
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
