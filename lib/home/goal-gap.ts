import { calcTDEEFromActivity } from '@/lib/nutrition/energy';
import { readPerson } from '@/lib/nutrition/target-person';
import type { ActiveGoal } from '@/lib/records/goal';
import type { DailyInputRow } from '@/lib/tables/daily-row';

/**
 * The deficit to reach on this day, in kcal. It is the plan's deficit, but no more than the day's calorie target
 * leaves: the targets stop asking for a deficit at the target weight. Undefined while the plan loads.
 */
export function gapOfDay(
  row: DailyInputRow | null,
  plan: ActiveGoal | null | undefined,
): number | null | undefined {
  const person = readPerson(row?.targets_for);
  const planned = plan && plan.daily_deficit;
  if (!row || !person || !planned) return planned;
  const { weight, height, age, gender, activity_level, body_fat_percentage: bodyFat } = person;
  const need = calcTDEEFromActivity(weight, height, age, gender, activity_level, bodyFat);
  return Math.min(planned, Math.max(0, need - (row.intake_calories_target ?? 0)));
}
