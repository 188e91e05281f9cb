import type { NutrientKey } from '@/constants/nutrition-metrics';
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { getLocalDateString } from '@/lib/dates/local-date';
import { callTable, failed } from '@/lib/http/table';
import type { MealRecordRow } from '@/lib/records/meals';
import type { SupplementIntakeLogRow } from '@/lib/records/supplement-doses';
import type { Result } from '@/lib/utils/result';

/** What the lists of a day say of a meal, and of a dose of a supplement. */
export type DayEntry = Pick<
  MealRecordRow,
  'id' | 'date' | 'created_at' | 'source' | 'meal_type' | 'food_name' | NutrientKey
>;

/** A dose that was taken. It counts in the day's sums and is no meal. */
export interface TakenDose extends DayEntry {
  supplement_id: string;
  time_slot: SupplementTimeSlot;
}

type Row = Omit<SupplementIntakeLogRow, 'time_slot'> &
  Pick<TakenDose, 'time_slot' | 'created_at'> & { user_supplements: { name: string } };

/**
 * The doses that count in today's sums, the latest first, also of supplements that were removed since. A repeated try
 * is `silent`: the user knows of the failure.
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
    // It has no share in that of the day.
    gi: null,
  }));
  return { success: true, data: doses };
}
