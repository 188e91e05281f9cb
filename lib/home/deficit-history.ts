import { getLocalDateString } from '@/lib/dates/local-date';
import {
  calculateAge,
  calculateBMR,
  calculateTDEE,
  estimateTEF,
  workoutDayMovement,
} from '@/lib/nutrition/energy';
import { getRecentOutputHistory } from '@/lib/records/activity';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import { inTurn } from '@/lib/records/ledger-queue';
import type { Body } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

const DAYS = 30;

/** A past day as it was recorded. */
export interface PastDay {
  date: string;
  /** kcal eaten */
  intake: number;
  /** Energy of all movement in kcal, as stored with the day. Null without workouts or without a stored energy. */
  movement: number | null;
  /** kcal */
  exercise: number;
  steps: number;
}

export interface DeficitHistoryPoint {
  date: string;
  /** Burned over the whole day minus eaten, in kcal */
  deficit: number;
}

/** The basal metabolic rate for past days, in kcal. 0 if the profile is incomplete. */
export function historyBMR({ gender, height, weight, birthday, body_fat_percentage: fat }: Body): number {
  if (!gender || !height || !weight || !birthday) return 0;
  return calculateBMR(gender, weight, height, calculateAge(birthday), fat) || 0;
}

/** Computes the deficit of each day anew: the stored one may date from the middle of the day. */
export function deficitPoints(days: readonly PastDay[], body: Body): DeficitHistoryPoint[] {
  const bmr = historyBMR(body);
  if (bmr <= 0) return [];
  return days.map(({ date, intake, movement, exercise, steps }) => {
    const total =
      movement === null
        ? calculateTDEE(bmr, exercise, intake, steps, date, 0, body.weight, body.height).totalFull
        : bmr + movement + estimateTEF(intake);
    return { date, deficit: round(total - intake) };
  });
}

interface PastDays {
  /** The days on which something was eaten, oldest first. */
  days: PastDay[];
  /** False if the activity of these days could not be loaded and counts as none. */
  complete: boolean;
}

/** Loads the days before today. */
export async function readPastDays(
  userId: string,
): Promise<{ success: true; data: PastDays } | { success: false }> {
  // After midnight, the first request of the new day moves the day before into the history. Wait for that.
  const replies = await inTurn(userId, () =>
    Promise.all([getRecentOutputHistory(userId, DAYS), getRecentNutritionHistory(userId, DAYS)]),
  );
  if (!Array.isArray(replies)) return replies;
  const [output, nutrition] = replies;
  const today = getLocalDateString();
  if (!nutrition.success) return { success: false };
  const activity = new Map(output.data.map((row) => [row.date, row]));
  const days = nutrition.data
    .map(({ date, intake_calories_current: intake }) => ({
      date,
      intake: intake ?? 0,
      movement: workoutDayMovement(activity.get(date)),
      exercise: activity.get(date)?.exercise_calories_burned ?? 0,
      steps: activity.get(date)?.steps_count ?? 0,
    }))
    // After a flight back across the date line, the history can contain today and tomorrow.
    .filter(({ date, intake }) => intake > 0 && date < today)
    .reverse();
  return { success: true, data: { days, complete: output.success } };
}
