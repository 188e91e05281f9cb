import {
  CORE_METRICS,
  type CoreNutrientField,
  type LaterNutrientField,
  NUTRITION_METRICS,
  type NutrientField,
} from '@/constants/nutrition-metrics';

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

/** How much of a nutrient the food has; what its record does not tell counts as 0, as does an amount below. */
export const nutrientOf = (food: FoodData, field: NutrientField): number => Math.max(0, food[field] ?? 0);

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
