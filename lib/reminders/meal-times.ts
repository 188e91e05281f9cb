import { minuteOfDay, toTime } from '@/lib/dates/clock-time';
import { callTable } from '@/lib/http/table';
import { MEALS } from '@/lib/reminders/settings';
import { round } from '@/lib/utils/round';

type Meal = (typeof MEALS)[number];
interface MealRow {
  meal_type: string;
  created_at: string;
}

const DAYS = 30;
/** In minutes. The reminder comes this long before the usual time of the meal, rounded to `ROUND_TO`. */
const EARLIER = 15;
const ROUND_TO = 5;

/** A reminder time for each meal, from the times at which it was logged. Meals without records are left out. */
export function typicalMealTimes(records: readonly MealRow[]): Partial<Record<Meal, string>> {
  const times: Partial<Record<Meal, string>> = {};
  for (const meal of MEALS) {
    const minutes = records
      .filter(({ meal_type }) => meal_type === meal)
      .map(({ created_at }) => minuteOfDay(new Date(created_at)))
      .sort((a, b) => a - b);
    if (minutes.length === 0) continue;
    const usual = minutes[Math.floor(minutes.length / 2)];
    times[meal] = toTime(round(Math.max(0, usual - EARLIER) / ROUND_TO) * ROUND_TO);
  }
  return times;
}

/** Reminder times from the user's records of the last thirty days. Empty when they cannot be read. */
export async function analyzeTypicalMealTimes(userId: string): Promise<Partial<Record<Meal, string>>> {
  const since = new Date();
  since.setDate(since.getDate() - DAYS);
  const result = await callTable<MealRow[]>('GET', 'meal_records', {
    query: {
      select: 'meal_type,created_at',
      user_id: `eq.${userId}`,
      date: `gte.${since.toISOString().slice(0, 10)}`,
      meal_type: `in.(${MEALS.join(',')})`,
      order: 'created_at.desc',
    },
    silent: true,
    label: 'analyzeTypicalMealTimes',
  });
  return result.success ? typicalMealTimes(result.data ?? []) : {};
}
