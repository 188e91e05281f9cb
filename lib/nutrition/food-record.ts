import {
  CORE_METRICS,
  type CoreNutrientField,
  isWholeNumber,
  type LaterNutrientField,
  NUTRITION_METRICS,
  type NutrientField,
  type NutrientKey,
} from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';

/** One component of a dish. */
export interface FoodItem {
  /** 1 to 60 characters */
  name: string;
  /** 1 to 99 */
  count: number;
  /** Whole grams, 1 to 9000 */
  weightG?: number;
}

/**
 * One food or drink with its nutrients, in the units of the metrics table.
 * `carbs` is net carbohydrate; a `gi` of 0 means that there is none.
 */
export type FoodData = {
  name: string;
  /** Free text such as "约 350g"; may be empty */
  portion: string;
  /** Plain water: the day then takes only its `water` */
  isWaterOnly?: boolean;
  /** At most 6 */
  items?: FoodItem[];
  /** The whole serving in whole grams, 30 to 8000 */
  totalWeightG?: number;
  ingredients?: string[];
  /** Other names the food might have */
  alternatives?: string[];
} & Record<CoreNutrientField, number> &
  Partial<Record<LaterNutrientField, number>>;

type Nutrients = Readonly<Partial<Record<NutrientField, number>>>;

/** How much of a nutrient the food has; what its record does not tell counts as 0, as does an amount below. */
export const nutrientOf = (food: Nutrients, field: NutrientField): number => Math.max(0, food[field] ?? 0);

/** The 49 nutrients under the names of the tables' columns. */
export const nutritionToDbPayload = (food: Nutrients): Record<NutrientKey, number> =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key, field }) => {
      const amount = nutrientOf(food, field);
      return [key, isWholeNumber(key) ? round(amount) : amount];
    }),
  ) as Record<NutrientKey, number>;

/** More than any meal or dose can have, by unit. The GI has none. */
const MOST: Record<string, number> = { kcal: 50_000, g: 10_000, ml: 10_000, mg: 1e6, μg: 1e6, '': 1000 };

/** False for an amount that must be a mistake. A day would not get over it. */
export const isPossible = (amount: number, unit: string): boolean => amount <= MOST[unit];

export const isPossibleFood = (food: FoodData): boolean =>
  NUTRITION_METRICS.every(({ field, unit }) => isPossible(nutrientOf(food, field), unit));

const NOTHING = Object.fromEntries(CORE_METRICS.map(({ field }) => [field, 0])) as Record<
  CoreNutrientField,
  number
>;

/** A food that has these nutrients and none besides. */
export const foodWith = (values: Partial<FoodData> & Pick<FoodData, 'name' | 'portion'>): FoodData => ({
  ...NOTHING,
  ...values,
});

/** Plain water. `portion` is the amount as the user entered it. */
export const waterFood = (name: string, portion: string, ml: number): FoodData =>
  foodWith({ name, portion, water: ml, isWaterOnly: true });

/** A drink of `baseMl` in another amount. */
export function scaleFoodData(food: FoodData, baseMl: number, targetMl: number): FoodData {
  if (baseMl === targetMl) return food;
  const scaled: FoodData = { ...food, portion: `${targetMl}ml` };
  for (const { key, field } of NUTRITION_METRICS) {
    const amount = food[field];
    if (amount === undefined || key === 'gi') continue;
    scaled[field] = round((amount * targetMl) / baseMl, isWholeNumber(key) ? 0 : 2);
  }
  return scaled;
}
