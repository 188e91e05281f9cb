/*
 * Describes a coffee as it is being put together and turns it into a food. A choice starts from
 * `newCoffee`, and `coffeeMl` settles its amount for `coffeeFood`.
 */
import type { CoffeePreset } from '@/constants/drinks/coffee';
import type { AppLocale } from '@/constants/i18n/locale';
import { computeCoffeeNutrition, sizeOf } from '@/lib/nutrition/drinks';
import { type FoodData, scaleFoodData } from '@/lib/nutrition/food-record';

export interface CoffeeChoice {
  preset: CoffeePreset;
  sizeId: string;
  milkId: string;
  decaf: boolean;
  /** An amount that replaces that of the size. Null while the size decides. */
  customMl: number | null;
}

export const newCoffee = (preset: CoffeePreset): CoffeeChoice => ({
  preset,
  sizeId: 'medium',
  milkId: '2_percent',
  decaf: false,
  customMl: null,
});

/**
 * `??` falls back to the size only when there is no custom amount; a 0 would count as an amount.
 */
export const coffeeMl = ({ sizeId, customMl }: CoffeeChoice): number => customMl ?? sizeOf(sizeId).ml;

/** The coffee as it is logged. */
export function coffeeFood(coffee: CoffeeChoice, locale: AppLocale): FoodData {
  const { preset, sizeId, milkId, decaf } = coffee;
  const size = sizeOf(sizeId);
  const food = {
    ...computeCoffeeNutrition(preset, sizeId, milkId, decaf),
    name: preset.name[locale],
    portion: `${size.name[locale]} (${size.oz}oz)`,
  };
  // The nutrition was computed for the whole size, so it is scaled from there. Without a custom
  // amount both figures are equal.
  return scaleFoodData(food, size.ml, coffeeMl(coffee));
}
