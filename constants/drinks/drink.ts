import type { AppLocale } from '@/constants/i18n/locale';
import { NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import { type FoodData, foodWith } from '@/lib/nutrition/food-record';
import { round } from '@/lib/utils/round';

type Name = Readonly<Record<AppLocale, string>>;
type Nutrients = Partial<Record<NutrientField, number>>;

export interface DrinkGroup {
  id: string;
  name: Name;
}

/** A drink with the nutrients of one serving. */
export interface DrinkPreset extends Readonly<Nutrients> {
  id: string;
  name: Name;
  servingMl: number;
  calories: number;
  gi: number;
}

type Serving = Nutrients & { calories: number; servingMl?: number };
type Line = readonly [id: string, zh: string, en: string, serving: Serving];

/** A catalogue written as one table for each group. The serving is as large as its line says, else `servingMl`. */
export const listDrinks = (servingMl: number, groups: Readonly<Record<string, readonly Line[]>>) =>
  Object.entries(groups).flatMap(([categoryId, lines]) =>
    lines.map(([id, zh, en, serving]) => ({
      id,
      name: { zh, en },
      categoryId,
      servingMl,
      gi: 0,
      ...serving,
    })),
  );

/** One serving as a food. Its water is the volume less the solids, a millilitre for each gram. */
export function drinkToFoodData(drink: DrinkPreset, locale: AppLocale): FoodData {
  const { protein = 0, carbs = 0, fat = 0, fiber = 0, servingMl } = drink;
  const known = NUTRITION_METRICS.filter(({ field }) => drink[field] !== undefined);
  return foodWith({
    ...Object.fromEntries(known.map(({ field }) => [field, drink[field]])),
    name: drink.name[locale],
    portion: `${servingMl}ml`,
    water: round(servingMl - protein - carbs - fat - fiber),
  });
}

/** Of drinks whose carbohydrates are all sugars but the fibre. */
export const sugarsOf = ({ carbs = 0, fiber = 0 }: DrinkPreset): number => Math.max(0, carbs - fiber);
