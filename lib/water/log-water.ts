import { waterFood } from '@/lib/nutrition/food-record';
import type { WaterUnit } from '@/lib/settings/units';
import { logMeal } from '@/lib/today/log-meal';
import { formatWater } from '@/lib/water/hydration';

interface Drink {
  userId: string;
  ml: number;
  unit: WaterUnit;
  /** When it was drunk, if not now. Only a time of today can be stored. */
  at?: Date;
}

/** Logs a drink of plain water. The error is a text for the user. */
export function logWater({ userId, ml, unit, at }: Drink) {
  const foodPortion = formatWater(ml, unit);
  const foodData = waterFood('水', foodPortion, ml);
  return logMeal(userId, { source: 'quick_water', foodName: '水', foodPortion, foodData }, at);
}
