import { getLocalDateString } from '@/lib/dates/local-date';
import { failed } from '@/lib/http/table';
import { waterFood } from '@/lib/nutrition/food-record';
import { syncDailyInputFromMeals } from '@/lib/records/ledger';
import { insertMealRecord } from '@/lib/records/meals';
import type { WaterUnit } from '@/lib/settings/units';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { Done } from '@/lib/utils/result';
import { formatWater } from '@/lib/water/hydration';

interface Drink {
  userId: string;
  ml: number;
  unit: WaterUnit;
  /** When it was drunk, if not now. Only a time of today can be stored. */
  at?: Date;
  /** Raises the day's total; from `useNutrition`, so that the screen shows it at once. */
  addWater: (ml: number) => Promise<boolean>;
}

const TRY_LATER = { zh: '请稍后重试', en: 'Please try again later' };
const PAST_DAY = { zh: '这一天已经结束', en: 'That day is over' };

/** Adds a drink of plain water to the day and to its records. The error is a text for the user. */
export async function logWater({ userId, ml, unit, at, addWater }: Drink): Promise<Done> {
  const date = getLocalDateString(at);
  const isPast = () => at !== undefined && date !== getLocalDateString();
  if (isPast()) return failed(PAST_DAY);
  if (!(await addWater(ml))) return failed(TRY_LATER);
  if (isPast()) {
    // Midnight came in between.
    void syncDailyInputFromMeals(userId, date);
    return failed(PAST_DAY);
  }

  const portion = formatWater(ml, unit);
  const foodData = waterFood('水', portion, ml);
  const meal = { source: 'quick_water', foodName: '水', foodPortion: portion, foodData } as const;
  const result = await insertMealRecord(userId, meal, at?.toISOString());
  // Also after a failure: the day then gives the water back.
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  return result.success ? { success: true } : failed(result.error, TRY_LATER);
}
