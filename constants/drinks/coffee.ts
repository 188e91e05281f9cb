/*
 * Provides coffee-shop drinks and the tables needed to adapt one to another size or milk. A preset
 * describes a medium drink, with 2% milk if it has any; a size factor scales it and a milk option
 * shifts it. Positional tuples are turned into named objects once, when the module loads.
 * Potassium, phosphorus and sodium are listed without the milk, whose own minerals are found in
 * the option's `cup`, a preset of milk.ts. That list must be ready first, so milk.ts must not
 * import from here.
 */
import type { AppLocale } from '@/constants/i18n/locale';

import { MILK_PRESETS } from './milk';

type Name = Readonly<Record<AppLocale, string>>;

/**
 * `as const` keeps the ids as literal types. `sizeMultipliers` is keyed by them, so a new size
 * does not compile until it has a factor there. The ml are rounded US fluid ounces: 16 × 29.57 =
 * 473.
 */
export const COFFEE_SIZES = [
  { id: 'small', name: { zh: '小杯', en: 'Small' }, oz: 12, ml: 355 },
  { id: 'medium', name: { zh: '中杯', en: 'Medium' }, oz: 16, ml: 473 },
  { id: 'large', name: { zh: '大杯', en: 'Large' }, oz: 20, ml: 591 },
] as const;

export type CoffeeSize = (typeof COFFEE_SIZES)[number];

/**
 * The labels only help the reader. Two swapped numbers in `change` still compile, so their order
 * has to be kept by hand.
 */
type MilkLine = readonly [
  id: string,
  zh: string,
  en: string,
  change: readonly [
    calories: number,
    protein: number,
    carbs: number,
    fat: number,
    sugar: number,
    calcium: number,
  ],
  cupId: string,
];

/**
 * These are differences, not amounts, so the row for 2% milk is all zeros. A medium latte with 190
 * calories becomes 220 with whole milk. A sum can fall below zero: `coffee_frappuccino` has 5
 * protein and coconut takes away 10.
 */
const MILKS: readonly MilkLine[] = [
  ['2_percent', '2%牛奶', '2% Milk', [0, 0, 0, 0, 0, 0], 'milk_2pct'],
  ['whole', '全脂', 'Whole', [30, 1, 0, 4, 0, -17], 'whole_325'],
  ['nonfat', '脱脂', 'Nonfat', [-60, 1, 2, -7, 1, 6], 'skim'],
  ['oat', '燕麦奶', 'Oat', [3, -8, 5, 1, -5, -50], 'oat'],
  ['almond', '杏仁奶', 'Almond', [-90, -9, -8, -3, -11, 50], 'almond'],
  ['soy', '豆奶', 'Soy', [0, -2, 4, 0, 2, -100], 'soy_sweet'],
  ['coconut', '椰奶', 'Coconut', [-70, -10, -4, -1, -5, -270], 'coconut_milk'],
];

/**
 * What each milk changes in the nutrients of a medium drink, which are listed for 2% milk. `cup` is a cup of the milk
 * by itself.
 */
export const MILK_OPTIONS = MILKS.map(([id, zh, en, change, cupId]) => {
  const [calories, protein, carbs, fat, sugar, calcium] = change;
  // The preset id can differ from the option's own id: `nonfat` points to `skim`. An unknown id
  // raises no error but leaves `cup` undefined, so an id renamed in milk.ts must be renamed in
  // MILKS too.
  const cup = MILK_PRESETS.find((milk) => milk.id === cupId);
  return { id, name: { zh, en }, calories, protein, carbs, fat, sugar, calcium, cup };
});

/** The glycaemic index of each category. */
export const COFFEE_GI = { black: 0, espresso: 0, milk_based: 40, flavored: 65, tea_based: 65, frozen: 70 };

/**
 * The calcium in `medium` includes the milk, but the minerals in `withoutMilk` do not: the latte
 * has the same 65, 4 and 8 there as the double espresso, yet 400 calcium against 0.
 */
type CoffeeLine = readonly [
  id: string,
  zh: string,
  en: string,
  category: keyof typeof COFFEE_GI,
  hasDecafOption: boolean,
  hasMilk: boolean,
  medium: readonly [
    calories: number,
    protein: number,
    carbs: number,
    fat: number,
    sugar: number,
    caffeine: number,
    water: number,
    calcium: number,
  ],
  withoutMilk: readonly [potassium: number, phosphorus: number, sodium: number],
  factors: readonly [small: number, medium: number, large: number],
];

// prettier-ignore
const COFFEES: readonly CoffeeLine[] = [
  ['black_coffee', '黑咖啡', 'Black Coffee', 'black', true, false, [5, 0, 0, 0, 0, 310, 465, 0], [228, 14, 9], [0.75, 1, 1.25]],
  ['espresso_double', '浓缩双份', 'Double Espresso', 'espresso', true, false, [10, 1, 1, 0, 0, 150, 56, 0], [65, 4, 8], [0.5, 1, 1.5]],
  ['americano', '美式', 'Americano', 'black', true, false, [15, 1, 2, 0, 0, 225, 450, 0], [220, 14, 9], [0.75, 1, 1.25]],
  ['iced_coffee', '冰咖啡', 'Iced Coffee', 'black', false, false, [5, 0, 0, 0, 0, 165, 350, 0], [172, 11, 7], [0.75, 1, 1.25]],
  ['cold_brew', '冷萃', 'Cold Brew', 'black', false, false, [5, 0, 0, 0, 0, 205, 370, 0], [181, 11, 7], [0.75, 1, 1.5]],
  ['nitro_cold_brew', '氮气冷萃', 'Nitro Cold Brew', 'black', false, false, [5, 0, 0, 0, 0, 280, 370, 0], [181, 11, 7], [0.77, 1, 1]],
  ['latte', '拿铁', 'Latte', 'milk_based', true, true, [190, 12, 18, 7, 17, 150, 340, 400], [65, 4, 8], [0.63, 1, 1.16]],
  ['cappuccino', '卡布奇诺', 'Cappuccino', 'milk_based', true, true, [120, 8, 12, 4, 10, 150, 360, 250], [65, 4, 8], [0.75, 1, 1.25]],
  ['flat_white', '馥芮白', 'Flat White', 'milk_based', true, true, [180, 12, 18, 7, 17, 195, 320, 400], [85, 5, 10], [0.72, 1, 1.08]],
  ['iced_latte', '冰拿铁', 'Iced Latte', 'milk_based', true, true, [130, 8, 13, 4.5, 11, 150, 350, 250], [65, 4, 8], [0.75, 1, 1.25]],
  ['macchiato', '玛奇朵', 'Macchiato', 'milk_based', true, true, [120, 8, 12, 4, 10, 150, 360, 250], [65, 4, 8], [0.75, 1, 1.25]],
  ['mocha', '摩卡', 'Mocha', 'flavored', true, true, [290, 13, 38, 8, 34, 175, 300, 350], [65, 4, 8], [0.66, 1, 1.21]],
  ['caramel_macchiato', '焦糖玛奇朵', 'Caramel Macchiato', 'flavored', true, true, [250, 10, 35, 7, 33, 150, 310, 300], [65, 4, 8], [0.6, 1, 1.2]],
  ['vanilla_latte', '香草拿铁', 'Vanilla Latte', 'flavored', true, true, [250, 12, 37, 6, 35, 150, 310, 400], [65, 4, 8], [0.6, 1, 1.2]],
  ['pumpkin_spice_latte', '南瓜拿铁', 'Pumpkin Spice Latte', 'flavored', true, true, [390, 14, 52, 14, 50, 150, 280, 400], [65, 4, 8], [0.56, 1, 1.18]],
  ['coffee_frappuccino', '咖啡星冰乐', 'Coffee Frappuccino', 'frozen', true, true, [370, 5, 60, 13, 54, 95, 250, 200], [41, 3, 5], [0.68, 1, 1.3]],
  ['mocha_frappuccino', '摩卡星冰乐', 'Mocha Frappuccino', 'frozen', true, true, [410, 5, 64, 15, 59, 100, 240, 200], [43, 3, 5], [0.68, 1, 1.3]],
  ['caramel_frappuccino', '焦糖星冰乐', 'Caramel Frappuccino', 'frozen', true, true, [420, 5, 67, 15, 59, 100, 240, 200], [43, 3, 5], [0.68, 1, 1.3]],
  ['chai_latte', '印度奶茶', 'Chai Latte', 'tea_based', false, true, [240, 8, 45, 5, 42, 50, 300, 250], [90, 2, 7], [0.63, 1, 1.25]],
  ['matcha_latte', '抹茶拿铁', 'Matcha Latte', 'tea_based', false, true, [240, 7, 34, 6, 32, 80, 310, 300], [63, 8, 0], [0.63, 1, 1.25]],
];

export interface CoffeePreset {
  id: string;
  name: Name;
  category: keyof typeof COFFEE_GI;
  hasDecafOption: boolean;
  hasMilk: boolean;
  /** The nutrients of a medium drink */
  nutrition: Record<
    'calories' | 'protein' | 'carbs' | 'fat' | 'sugar' | 'caffeine' | 'water' | 'calcium',
    number
  >;
  /** The minerals in the coffee or tea of a medium drink, without its milk */
  withoutMilk: Record<'potassium' | 'phosphorus' | 'sodium', number>;
  /**
   * Factors on the medium values, so `medium` is 1 in each row. They need not follow the volume: a
   * small latte holds 355 / 473 = 0.75 of a medium one, but its factor 0.63 gives 190 × 0.63 ≈ 120
   * calories.
   */
  sizeMultipliers: Record<CoffeeSize['id'], number>;
}

export const COFFEE_PRESETS: readonly CoffeePreset[] = COFFEES.map(
  ([id, zh, en, category, hasDecafOption, hasMilk, medium, withoutMilk, factors]) => {
    // Unpacked by position, so the names must stay in the order that CoffeeLine sets.
    const [calories, protein, carbs, fat, sugar, caffeine, water, calcium] = medium;
    const [potassium, phosphorus, sodium] = withoutMilk;
    return {
      id,
      name: { zh, en },
      category,
      hasDecafOption,
      hasMilk,
      nutrition: { calories, protein, carbs, fat, sugar, caffeine, water, calcium },
      withoutMilk: { potassium, phosphorus, sodium },
      sizeMultipliers: { small: factors[0], medium: factors[1], large: factors[2] },
    };
  },
);
