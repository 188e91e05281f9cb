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
  /** Null without access to the health data, and until they were read. */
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
  /** Another day than today counts whole. */
  date?: string;
}

/** What was burned today up to now; null until the profile says who burns it. */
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
