import type { AppLocale } from '@/constants/i18n/locale';
import type { NutrientField } from '@/constants/nutrition-metrics';

/** What a glass or a cup holds where nobody says more. */
export const GLASS_ML = 250;

type Name = Readonly<Record<AppLocale, string>>;
type Nutrients = Partial<Record<NutrientField, number>>;

export interface DrinkGroup {
  id: string;
  name: Name;
}

/**
 * A drink with the nutrients of one serving. Potassium, phosphorus and sodium are rounded from food tables: people
 * with weak kidneys rely on their sum.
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
