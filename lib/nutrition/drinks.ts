import {
  COFFEE_GI,
  COFFEE_SIZES,
  type CoffeePreset,
  type CoffeeSize,
  MILK_OPTIONS,
} from '@/constants/drinks/coffee';
import type { DrinkPreset } from '@/constants/drinks/drink';
import type { AppLocale } from '@/constants/i18n/locale';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { type FoodData, foodWith } from '@/lib/nutrition/food-record';
import { round } from '@/lib/utils/round';

/** Converts one serving to a food. Its water is the volume minus the solids, counting one millilitre per gram. */
function drinkToFoodData(drink: DrinkPreset, locale: AppLocale): FoodData {
  const { protein = 0, carbs = 0, fat = 0, fiber = 0, servingMl } = drink;
  const known = NUTRITION_METRICS.filter(({ field }) => drink[field] !== undefined);
  return foodWith({
    ...Object.fromEntries(known.map(({ field }) => [field, drink[field]])),
    name: drink.name[locale],
    portion: `${servingMl}ml`,
    water: round(servingMl - protein - carbs - fat - fiber),
  });
}

export const teaToFoodData = drinkToFoodData;

/** In milk and juice, all carbohydrates except fibre are sugars. */
export function milkToFoodData(drink: DrinkPreset, locale: AppLocale): FoodData {
  const { carbs = 0, fiber = 0 } = drink;
  return { ...drinkToFoodData(drink, locale), sugars: Math.max(0, carbs - fiber) };
}
export const juiceToFoodData = milkToFoodData;

export function beverageToFoodData(drink: DrinkPreset, locale: AppLocale): FoodData {
  const { carbs = 0, caffeine = 0 } = drink;
  return { ...drinkToFoodData(drink, locale), caffeine, sugars: carbs, addedSugars: carbs };
}

export const sizeOf = (sizeId: string): CoffeeSize =>
  COFFEE_SIZES.find(({ id }) => id === sizeId) ?? COFFEE_SIZES[1];

/** Caffeine in a cup of decaf, in mg. */
const DECAF_CAFFEINE = 5;

/** Rounds to tenths, halves away from zero, so that positive and negative differences between milks match. */
const tenth = (value: number) => Math.sign(value) * round(Math.abs(value), 1);

/**
 * Estimates the cups of milk in a medium drink from its calcium. Nearly all of that comes from the 2% milk that the
 * catalogue's values assume.
 */
const cupsOfMilk = ({ hasMilk, nutrition }: CoffeePreset): number =>
  hasMilk ? nutrition.calcium / (MILK_OPTIONS[0].cup?.calcium ?? NaN) : 0;

/** The nutrients of a coffee of this size with this milk. The caller sets `name` and `portion`. */
export function computeCoffeeNutrition(
  preset: CoffeePreset,
  sizeId: string,
  milkId: string,
  decaf: boolean,
): FoodData {
  const { nutrition, withoutMilk, category, hasMilk } = preset;
  const factor = preset.sizeMultipliers[sizeOf(sizeId).id];
  const milk = (hasMilk && MILK_OPTIONS.find(({ id }) => id === milkId)) || MILK_OPTIONS[0];
  const whole = (key: 'calories' | 'calcium') =>
    Math.max(0, round(nutrition[key] * factor) + round(milk[key] * factor));
  const mineral = (key: 'potassium' | 'phosphorus' | 'sodium') =>
    round((withoutMilk[key] + cupsOfMilk(preset) * (milk.cup?.[key] ?? 0)) * factor);
  const tenths = (key: 'protein' | 'carbs' | 'fat' | 'sugar') =>
    Math.max(0, round(tenth(nutrition[key] * factor) + tenth(milk[key] * factor), 1));
  return foodWith({
    name: '',
    portion: '',
    calories: whole('calories'),
    protein: tenths('protein'),
    carbs: tenths('carbs'),
    fat: tenths('fat'),
    sugars: tenths('sugar'),
    calcium: whole('calcium'),
    potassium: mineral('potassium'),
    phosphorus: mineral('phosphorus'),
    sodium: mineral('sodium'),
    water: round(nutrition.water * factor),
    caffeine: decaf ? DECAF_CAFFEINE : round(nutrition.caffeine * factor),
    gi: COFFEE_GI[category],
  });
}
