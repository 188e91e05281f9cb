import type { NutrientKey } from '@/constants/nutrition-metrics';
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed } from '@/lib/http/table';
import type { MealRecordRow } from '@/lib/records/meals';
import type { SupplementIntakeLogRow } from '@/lib/records/supplement-doses';
import type { Result } from '@/lib/utils/result';

/** The fields that the lists of a day show for a meal or a dose of a supplement */
export type DayEntry = Pick<
  MealRecordRow,
  'id' | 'date' | 'created_at' | 'source' | 'meal_type' | 'food_name' | NutrientKey
>;

/** A dose that was taken. It counts in the day's totals, but is not a meal. */
export interface TakenDose extends DayEntry {
  supplement_id: string;
  time_slot: SupplementTimeSlot;
}

type Row = Omit<SupplementIntakeLogRow, 'time_slot'> &
  Pick<TakenDose, 'time_slot' | 'created_at'> & { user_supplements: { name: string } };

/**
 * The doses that count in today's totals, the latest first, including those of supplements that were removed since.
 * Pass `silent` for a repeated attempt, since the user already knows about the failure.
 */
export async function getTodayDoses(userId: string, silent = false): Promise<Result<TakenDose[]>> {
  const result = await callTable<Row[]>('GET', 'supplement_intake_log', {
    query: {
      user_id: `eq.${userId}`,
      date: `eq.${getLocalDateString()}`,
      select: '*,user_supplements(name)',
      order: 'id.desc',
    },
    silent,
    label: 'getTodayDoses',
  });
  if (!result.success) return failed(result.error);
  const doses = (result.data ?? []).map(({ user_supplements, ...row }): TakenDose => ({
    ...row,
    source: 'quick_supplement',
    meal_type: null,
    food_name: user_supplements.name,
    // A dose does not count in the day's GI.
    gi: null,
  }));
  return { success: true, data: doses };
}
