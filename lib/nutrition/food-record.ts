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
 * `carbs` is net carbohydrate. A `gi` of 0 means that the food has no glycaemic index.
 */
export type FoodData = {
  name: string;
  /** Free text such as "约 350g"; may be empty */
  portion: string;
  /** Whether this is plain water. Only its `water` is then added to the day. */
  isWaterOnly?: boolean;
  /** At most 6 components */
  items?: FoodItem[];
  /** The whole serving in whole grams, 30 to 8000 */
  totalWeightG?: number;
  ingredients?: string[];
  /** Names of other foods that it might be */
  alternatives?: string[];
} & Record<CoreNutrientField, number> &
  Partial<Record<LaterNutrientField, number>>;

type Nutrients = Readonly<Partial<Record<NutrientField, number>>>;

/** The amount of a nutrient in the food. Missing and negative values count as 0. */
export const nutrientOf = (food: Nutrients, field: NutrientField): number => Math.max(0, food[field] ?? 0);

/** The 49 nutrients under the names of the tables' columns. */
export const nutritionToDbPayload = (food: Nutrients): Record<NutrientKey, number> =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key, field }) => {
      const amount = nutrientOf(food, field);
      return [key, isWholeNumber(key) ? round(amount) : amount];
    }),
  ) as Record<NutrientKey, number>;

/** Upper limits for the nutrients of any meal or dose, by unit. The GI has no unit. */
const MOST: Record<string, number> = { kcal: 50_000, g: 10_000, ml: 10_000, mg: 1e6, μg: 1e6, '': 1000 };

/** Whether an amount is possible. A single mistaken one would spoil the totals of the whole day. */
export const isPossible = (amount: number, unit: string): boolean => amount <= MOST[unit];

export const isPossibleFood = (food: FoodData): boolean =>
  NUTRITION_METRICS.every(({ field, unit }) => isPossible(nutrientOf(food, field), unit));

const NOTHING = Object.fromEntries(CORE_METRICS.map(({ field }) => [field, 0])) as Record<
  CoreNutrientField,
  number
>;

/** Creates a food with these nutrients. All others are 0 or absent. */
export const foodWith = (values: Partial<FoodData> & Pick<FoodData, 'name' | 'portion'>): FoodData => ({
  ...NOTHING,
  ...values,
});

/** Plain water. `portion` is the amount as the user entered it. */
export const waterFood = (name: string, portion: string, ml: number): FoodData =>
  foodWith({ name, portion, water: ml, isWaterOnly: true });

/** Scales the nutrients of a drink from `baseMl` to `targetMl`. */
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
