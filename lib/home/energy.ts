import { getLocalDateString } from '@/lib/dates/local-date';
import {
  calculateAge,
  calculateBMR,
  calculateTDEE,
  type TDEEBreakdown,
  type Workout,
} from '@/lib/nutrition/energy';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { Body } from '@/lib/tables/profile-row';

export type Output = Pick<
  DailyOutputRow,
  'steps_count' | 'exercise_calories_burned' | 'exercise_duration_minutes' | 'exercise_type'
>;

/** What the phone has measured today. */
export interface Activity {
  /** Null without access to the health data, and until they are loaded. */
  output: Output | null;
  workouts: readonly Workout[];
}
export const NO_ACTIVITY: Activity = { output: null, workouts: [] };

interface Day {
  profile: Body | null;
  /** kcal eaten */
  consumed: number;
  activity: Activity;
  now: Date;
  /** Today by default. Any other day counts in full, and not only up to `now`. */
  date?: string;
}

/** The energy burned today up to now. Null while the profile lacks gender, height, weight or birthday. */
export function energyOfToday({
  profile,
  consumed,
  activity,
  now,
  date = getLocalDateString(now),
}: Day): TDEEBreakdown | null {
  const { gender, height, weight, birthday, body_fat_percentage: bodyFat } = profile ?? {};
  if (!gender || !height || !weight || !birthday) return null;
  const { output, workouts } = activity;
  return calculateTDEE(
    calculateBMR(gender, weight, height, calculateAge(birthday, now), bodyFat),
    output?.exercise_calories_burned ?? 0,
    consumed,
    output?.steps_count ?? 0,
    date,
    workouts.reduce((sum, { calories }) => sum + calories, 0),
    weight,
    height,
    workouts,
    now,
  );
}
