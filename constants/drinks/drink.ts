import type { AppLocale } from '@/constants/i18n/locale';
import type { NutrientField } from '@/constants/nutrition-metrics';

/** Size of a glass or a cup if none is given. */
export const GLASS_ML = 250;

type Name = Readonly<Record<AppLocale, string>>;
type Nutrients = Partial<Record<NutrientField, number>>;

export interface DrinkGroup {
  id: string;
  name: Name;
}

/**
 * A drink with the nutrients of one serving. Potassium, phosphorus and sodium are rounded values from food tables.
 * People with weak kidneys rely on their sum over the day.
 */
export interface DrinkPreset extends Readonly<Nutrients> {
  id: string;
  name: Name;
  servingMl: number;
  calories: number;
  gi: number;
}

type Serving = Nutrients & { calories: number; servingMl?: number };
type Line = readonly [id: string, zh: string, en: string, serving: Serving];

/**
 * Builds a list of drinks from one table for each group. A serving has `servingMl` unless its line gives another size.
 */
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
