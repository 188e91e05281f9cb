/*
 * Builds the tables that let one `DrinkPanel` serve tea, beverages, milk and juice. At load time
 * the presets are sorted into their groups for display. When a drink is recorded,
 * `QuickRecordBody` looks up the same entry for the converter, the source and the text of the
 * notice.
 */
import type { Segment } from '@/components/quick-record/segments';
import type { Vessel } from '@/components/quick-record/amounts';
import { BEVERAGE_BRANDS, BEVERAGE_PRESETS } from '@/constants/drinks/beverages';
import type { DrinkGroup, DrinkPreset } from '@/constants/drinks/drink';
import { JUICE_CATEGORIES, JUICE_PRESETS } from '@/constants/drinks/juices';
import { MILK_CATEGORIES, MILK_PRESETS } from '@/constants/drinks/milk';
import { TEA_CATEGORIES, TEA_PRESETS } from '@/constants/drinks/tea';
import type { I18nTable } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/locale';
import { beverageToFoodData, juiceToFoodData, milkToFoodData, teaToFoodData } from '@/lib/nutrition/drinks';
import type { FoodData } from '@/lib/nutrition/food-record';
import type { MealRecordSource } from '@/lib/records/meals';

/**
 * `Extract` keeps only keys that are also segments, so renaming a segment shows up as a type error
 * in `CATALOGUES`.
 */
export type CatalogueKey = Extract<Segment, 'tea' | 'beverage' | 'milk' | 'juice'>;

export interface Catalogue {
  groups: readonly (DrinkGroup & { drinks: readonly DrinkPreset[] })[];
  /** Converts one serving into a food. */
  toFood: (drink: DrinkPreset, locale: AppLocale) => FoodData;
  /**
   * Stored with the record. Tea, beverages and milk share one source, while juice has its own.
   */
  source: MealRecordSource;
  /**
   * Decides the word on the share chips and the top of the slider: 750 ml for a cup, 1000 ml for a
   * can.
   */
  vessel: Vessel;
  /** Text keys of the record button and of the notice after logging. */
  button: keyof I18nTable & `record${string}Btn`;
  /**
   * The template type accepts only existing text keys with this ending, so a button key cannot be
   * put here by mistake.
   */
  added: keyof I18nTable & `${string}Added`;
}

function grouped<Drink extends DrinkPreset>(
  groups: readonly DrinkGroup[],
  drinks: readonly Drink[],
  groupOf: (drink: Drink) => string,
): Catalogue['groups'] {
  // Groups and drinks keep the order of their source lists. A group without drinks stays, with an
  // empty list; a drink whose id matches no group appears nowhere, so new presets need a listed
  // group.
  return groups.map((group) => ({ ...group, drinks: drinks.filter((drink) => groupOf(drink) === group.id) }));
}

/**
 * Asks only for the field it reads, so the tea, milk and juice presets can all use it.
 */
const categoryOf = (drink: { categoryId: string }) => drink.categoryId;

/** The segments with a catalogue share one view, which differs only by these tables. */
export const CATALOGUES: Record<CatalogueKey, Catalogue> = {
  tea: {
    groups: grouped(TEA_CATEGORIES, TEA_PRESETS, categoryOf),
    toFood: teaToFoodData,
    source: 'quick_beverage',
    vessel: 'cup',
    button: 'recordTeaBtn',
    added: 'teaAdded',
  },
  beverage: {
    groups: grouped(BEVERAGE_BRANDS, BEVERAGE_PRESETS, ({ brandId }) => brandId),
    toFood: beverageToFoodData,
    source: 'quick_beverage',
    vessel: 'can',
    button: 'recordBeverageBtn',
    added: 'beverageAdded',
  },
  milk: {
    groups: grouped(MILK_CATEGORIES, MILK_PRESETS, categoryOf),
    toFood: milkToFoodData,
    source: 'quick_beverage',
    vessel: 'cup',
    button: 'recordMilkBtn',
    added: 'milkAdded',
  },
  juice: {
    groups: grouped(JUICE_CATEGORIES, JUICE_PRESETS, categoryOf),
    toFood: juiceToFoodData,
    source: 'quick_juice',
    vessel: 'cup',
    button: 'recordJuiceBtn',
    added: 'juiceAdded',
  },
};
