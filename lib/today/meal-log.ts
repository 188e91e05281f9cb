import { getLocalDateString, getLocalTimeString } from '@/lib/dates/local-date';
import { getTodayMealRecords, type MealRecordRow } from '@/lib/records/meals';
import { createLatest } from '@/lib/utils/latest';
import { round } from '@/lib/utils/round';

type LoggedMeal = Pick<MealRecordRow, 'created_at' | 'source' | 'food_name' | 'water' | 'calories'>;

/** Today's meals for the AI, in the order in which they were eaten. */
export function formatMealLog(meals: readonly LoggedMeal[]): string {
  return [...meals]
    .sort((a, b) => Date.parse(a.created_at) - Date.parse(b.created_at))
    .map((meal) => {
      const time = getLocalTimeString(new Date(meal.created_at));
      if (meal.source === 'quick_water') return `- ${time} Water +${meal.water}ml`;
      const kcal = round(meal.calories ?? 0);
      return `- ${time} ${meal.food_name}${kcal > 0 ? ` (~${kcal}kcal)` : ''}`;
    })
    .join('\n');
}

/** The meal log of one user. It is read again by each `load`. */
export function createMealLog(userId: string) {
  const reads = createLatest();
  /** The date of `text`. It is compared at each use, because the app notices midnight up to a minute late. */
  let date = '';
  let text = '';
  let last: Promise<void> | null = null;
  const isToday = () => date === getLocalDateString();

  async function read(): Promise<void> {
    if (!userId) return;
    const run = reads.begin();
    if (!isToday()) text = '';
    date = getLocalDateString();
    const result = await getTodayMealRecords(userId);
    if (!run.isCurrent()) return;
    text = result.success ? formatMealLog(result.data) : '';
    if (!result.success) last = null;
  }

  const log = {
    text: () => (isToday() ? text : ''),
    load: () => (last = read()),
    /** Waits for the last read, or starts the first one. */
    ready: () => (isToday() && last) || log.load(),
    clear(): void {
      reads.cancel();
      text = '';
      last = null;
    },
  };
  return log;
}
