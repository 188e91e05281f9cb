import { minuteOfDay, toMinutes } from '@/lib/dates/clock-time';
import type { MealRecordRow } from '@/lib/records/meals';
import { loadReminderSettingsLocal, type ReminderSettings } from '@/lib/reminders/settings';
import { getWaterUnit, mlToOz, type WaterUnit } from '@/lib/settings/units';
import { clamp } from '@/lib/utils/clamp';
import { fromHsl, toHsl } from '@/lib/utils/hsl';
import { groupedNumber } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

export { getNextWaterReminderTime } from '@/lib/reminders/water-slots';

/** A day counts as too much water above this share of the target. */
export const HYDRATION_OVER_RATIO = 1.05;
/** Suggested and chosen amounts are multiples of this many ml. */
export const WATER_STEP_ML = 5;
/** The target for a day whose row holds none. */
export const WATER_DEFAULT_TARGET_ML = 2000;

/** All amounts are in ml. */
export interface HydrationStatus {
  current: number;
  target: number;
  remaining: number;
  /** Whole percent of the target; 150 at one and a half times it. */
  pct: number;
  /** The share of the target that was reached, from 0 to 1. */
  fill: number;
  /** Whether the target is the most that the user may drink (`limitsWater`), and not a goal to reach. */
  isLimit: boolean;
  /** False when `overHydrated` is true. */
  goalReached: boolean;
  overHydrated: boolean;
}

const amountOf = (value: unknown): number => Math.max(0, Number(value) || 0);

/** Compares what was drunk with the target. Anything but a positive number counts as 0. */
export function getHydrationStatus(currentMl: unknown, targetMl: unknown, isLimit = false): HydrationStatus {
  const [current, target] = [amountOf(currentMl), amountOf(targetMl)];
  // Food adds tenths of a millilitre, and 2000 - 1370.4 would be 629.5999999999999.
  const remaining = Math.max(0, round(target - current, 4));
  const share = target > 0 ? current / target : 0;
  const overHydrated = target > 0 && current > round(target * HYDRATION_OVER_RATIO, 6);
  return {
    current,
    target,
    remaining,
    pct: round(share * 100),
    fill: Math.min(1, share),
    isLimit,
    goalReached: !isLimit && target > 0 && remaining === 0 && !overHydrated,
    overHydrated,
  };
}

const LEAST_DRINK_ML = 150;
/** The body does not take in more at once. */
const LARGEST_DRINK_ML = 295;

/** The suggested next drink in ml: the rest, spread over the hours until the day's last reminder. */
export function recommendedWaterMl(
  remainingMl: number,
  now: Date = new Date(),
  water: Partial<ReminderSettings['water']> | undefined = loadReminderSettingsLocal()?.water,
): number {
  if (!(remainingMl > 0)) return 0;
  const minutesLeft = toMinutes(water?.endTime ?? '22:00') - minuteOfDay(now);
  const hoursLeft = Math.max(1, round(minutesLeft / 60));
  const drink = clamp(remainingMl / hoursLeft, LEAST_DRINK_ML, LARGEST_DRINK_ML);
  return round(drink / WATER_STEP_ML) * WATER_STEP_ML;
}

// Texts

export const waterUnitLabel = (unit: WaterUnit = getWaterUnit()): WaterUnit => (unit === 'oz' ? 'oz' : 'ml');

/** Whole ounces. 250 ml are shown as 9 oz, because `mlToOz` gives 8.5, which is rounded again. */
export const formatWaterNum = (ml: number, unit: WaterUnit = getWaterUnit()): string =>
  String(unit === 'oz' ? round(mlToOz(ml)) : ml);

export const formatWater = (ml: number, unit: WaterUnit = getWaterUnit()): string =>
  `${formatWaterNum(ml, unit)} ${waterUnitLabel(unit)}`;

/** The amount with commas between the thousands of millilitres: 1,250 ml. */
export function formatWaterBig(ml: number, unit: WaterUnit = getWaterUnit()): string {
  if (unit === 'oz') return formatWater(ml, unit);
  const [whole, decimals] = String(round(ml, 3)).split('.');
  return `${groupedNumber(Number(whole))}${decimals ? `.${decimals}` : ''} ml`;
}

// What the water came from

/** Legends and bars show the kinds in this order. */
export const HYDRATION_KINDS = ['plain', 'coffee', 'drinks', 'food'] as const;
export type HydrationKind = (typeof HYDRATION_KINDS)[number];

/** Whole ml of each kind. `active` is what was drunk, `total` adds the water in food. */
export type HydrationComposition = Record<HydrationKind | 'active' | 'total', number>;

export function hydrationKindOf(source: string | null | undefined): HydrationKind {
  switch (source) {
    case 'quick_water':
      return 'plain';
    case 'quick_coffee':
      return 'coffee';
    case 'quick_beverage':
    case 'quick_juice':
      return 'drinks';
    default:
      return 'food';
  }
}

export function hydrationComposition(
  rows: readonly Pick<MealRecordRow, 'source' | 'water'>[],
): HydrationComposition {
  const sums: Record<HydrationKind, number> = { plain: 0, coffee: 0, drinks: 0, food: 0 };
  for (const { source, water } of rows) sums[hydrationKindOf(source)] += amountOf(water);
  const [plain, coffee, drinks, food] = HYDRATION_KINDS.map((kind) => round(sums[kind]));
  const active = plain + coffee + drinks;
  return { plain, coffee, drinks, food, active, total: active + food };
}

// Colours, the same in both themes

export const HYDRATION_COLORS: Record<HydrationKind, string> = {
  plain: '#0ea5e9',
  coffee: '#d9a441',
  drinks: '#f472b6',
  food: '#4ade80',
};

/** The gradient of each kind, from light to dark. */
export const HYDRATION_GRADIENTS: Record<HydrationKind, readonly [string, string]> = {
  plain: ['#38bdf8', '#0284c7'],
  coffee: ['#f2c266', '#b7841f'],
  drinks: ['#f9a8d4', '#db2777'],
  food: ['#86efac', '#16a34a'],
};
export const WATER_TILE_GRADIENT = HYDRATION_GRADIENTS.plain;

/** The colour at another lightness, 0 to 1. */
export const withLightness = (color: string, lightness: number): string =>
  fromHsl({ ...toHsl(color), lightness: clamp(lightness, 0, 1) });

/**
 * The colour halfway between two others on the shorter way round the colour wheel, so that it does not turn
 * grey.
 */
export function blendHueMid(first: string, second: string): string {
  const [a, b] = [toHsl(first), toHsl(second)];
  const way = ((b.hue - a.hue + 540) % 360) - 180;
  return fromHsl({
    hue: a.hue + way / 2,
    saturation: Math.max(a.saturation, b.saturation) * 0.95,
    lightness: (a.lightness + b.lightness) / 2,
  });
}
