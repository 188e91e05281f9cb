/*
 * Checks the drink catalogues together with the functions that turn their entries into food
 * records. Teas, milks, juices and canned drinks are converted as one serving, whereas a coffee is
 * computed from its preset, size, milk and decaf flag. The expected numbers come from the real
 * catalogues, so a changed entry can fail a test without any change to the code. Most comparisons
 * use `toMatchObject`, which ignores fields that are not listed.
 */
import { expect, it } from 'vitest';

import { BEVERAGE_BRANDS, BEVERAGE_PRESETS } from '@/constants/drinks/beverages';
import { COFFEE_PRESETS, MILK_OPTIONS } from '@/constants/drinks/coffee';
import { JUICE_CATEGORIES, JUICE_PRESETS } from '@/constants/drinks/juices';
import { MILK_CATEGORIES, MILK_PRESETS } from '@/constants/drinks/milk';
import { TEA_CATEGORIES, TEA_PRESETS } from '@/constants/drinks/tea';
import {
  beverageToFoodData,
  computeCoffeeNutrition,
  juiceToFoodData,
  milkToFoodData,
  teaToFoodData,
} from '@/lib/nutrition/drinks';
import { scaleFoodData } from '@/lib/nutrition/food-record';

/**
 * The `!` hides a missing id from the type checker. The converters would then throw on undefined.
 */
const byId = <Drink extends { id: string }>(drinks: readonly Drink[], id: string): Drink =>
  drinks.find((drink) => drink.id === id)!;

/**
 * These helpers also run inside the `it.each` table, while the tests are being collected. An id
 * that has left the catalogue therefore stops the whole file and not just one case.
 */
const tea = (id: string) => teaToFoodData(byId(TEA_PRESETS, id), 'en');
const milk = (id: string) => milkToFoodData(byId(MILK_PRESETS, id), 'en');
const can = (id: string) => beverageToFoodData(byId(BEVERAGE_PRESETS, id), 'en');
const juice = (id: string) => juiceToFoodData(byId(JUICE_PRESETS, id), 'en');

it('each group of a catalogue has drinks, and each drink is in a group and has its own id', () => {
  const catalogues = [
    [TEA_CATEGORIES, TEA_PRESETS.map(({ id, categoryId }) => [id, categoryId])],
    [MILK_CATEGORIES, MILK_PRESETS.map(({ id, categoryId }) => [id, categoryId])],
    [JUICE_CATEGORIES, JUICE_PRESETS.map(({ id, categoryId }) => [id, categoryId])],
    [BEVERAGE_BRANDS, BEVERAGE_PRESETS.map(({ id, brandId }) => [id, brandId])],
  ] as const;
  for (const [groups, drinks] of catalogues) {
    expect(new Set(drinks.map(([id]) => id)).size).toBe(drinks.length);
    // A set keeps the order of first appearance. This comparison thus finds empty and unknown
    // groups, and also requires the drinks to introduce their groups in the catalogue's order.
    expect([...new Set(drinks.map(([, group]) => group))]).toEqual(groups.map(({ id }) => id));
  }
});

// Water is the volume minus the solids: a 330 ml coke with 35 g of carbohydrates has 295. Its
// caffeine is 0 and not absent, because canned drinks default to 0 where the other converters
// leave the field out.
it.each([
  [tea('longjing'), { name: 'Longjing', portion: '240ml', calories: 2, water: 240, caffeine: 30 }],
  [tea('matcha'), { water: 238, iron: 0.3, vitaminC: 2 }],
  [tea('uni_ice_tea'), { carbs: 22, water: 218, gi: 65 }],
  [milk('milk_1pct'), { water: 218, sugars: 12, vitaminB2: 0.4, vitaminD2: 2.5, calcium: 305 }],
  [milk('almond'), { water: 236 }],
  [milk('oat'), { fiber: 2, sugars: 14, water: 214 }],
  [can('coke'), { portion: '330ml', water: 295, sugars: 35, addedSugars: 35, caffeine: 0, gi: 63 }],
  [can('mengniu_milk'), { water: 220, calcium: 250, sugars: 12 }],
  [can('redbull'), { portion: '250ml', water: 223, caffeine: 80, gi: 70 }],
  [juice('orange'), { portion: '250ml', water: 222, sugars: 26, vitaminC: 62, potassium: 500 }],
  [juice('beetroot'), { water: 228, iron: 0.8, folicAcid: 80, sugars: 20 }],
])('one serving of $name', (food, expected) => {
  expect(food).toMatchObject(expected);
  // Fields that only the catalogue needs are not copied into a record.
  expect(food).not.toHaveProperty('servingMl');
});

// The filter catches a potassium of 0 as well as a missing one. Coffees are tried with each milk,
// since the milk contributes its own share, but decaf does not enter into the minerals.
it('every juice, milk, tea and coffee counts its potassium: some people have to limit it', () => {
  const coffees = COFFEE_PRESETS.flatMap((preset) =>
    MILK_OPTIONS.map(({ id }) => ({
      id: `${preset.id} with ${id}`,
      ...computeCoffeeNutrition(preset, 'small', id, false),
    })),
  );
  const drinks = [...JUICE_PRESETS, ...MILK_PRESETS, ...TEA_PRESETS, ...coffees];
  expect(drinks.filter(({ potassium }) => !potassium).map(({ id }) => id)).toEqual([]);
});

// Black coffee contains no milk, so the choice of whole milk must add nothing. For a latte, the
// cups of milk are estimated from the preset's calcium, multiplied by the chosen milk's minerals
// and scaled to the size together with the coffee's own.
it.each([
  // The minerals of the coffee alone, then with a third of a liter of each milk
  ['black_coffee', 'medium', 'whole', { potassium: 228, phosphorus: 14, sodium: 9 }],
  ['latte', 'medium', '2_percent', { potassium: 532, phosphorus: 310, sodium: 165 }],
  ['latte', 'medium', 'almond', { potassium: 283, phosphorus: 34, sodium: 240 }],
  ['latte', 'large', 'coconut', { potassium: 147, phosphorus: 5, sodium: 81 }],
])('the minerals of %s, %s, with milk %s', (id, size, milkId, minerals) => {
  for (const decaf of [true, false])
    expect(computeCoffeeNutrition(byId(COFFEE_PRESETS, id), size, milkId, decaf)).toMatchObject(minerals);
});

// An absent value means unknown, which a 0 would hide. Sugars are derived for milk, juice and
// canned drinks, but not for tea.
it('a record leaves out what its table does not tell', () => {
  expect(tea('longjing').sugars).toBeUndefined();
  expect(milk('oat').caffeine).toBeUndefined();
  expect(juice('orange')).not.toHaveProperty('addedSugars');
});

// A milk's values are differences that are added to the preset's, and a sum below zero becomes 0.
// The americano takes no milk, so choosing oat changes nothing. The last row has an unknown size
// and milk, which fall back to the second size and the first milk.
it.each([
  ['latte', 'large', 'whole', { calories: 255, protein: 15.1, carbs: 20.9, fat: 12.7, sugars: 19.7, gi: 40 }],
  ['latte', 'large', 'whole', { calcium: 444, water: 394, caffeine: 174 }],
  ['caramel_frappuccino', 'small', 'almond', { calories: 225, protein: 0, carbs: 40.2, fat: 8.2 }],
  ['caramel_frappuccino', 'small', 'almond', { sugars: 32.6, calcium: 170, water: 163, caffeine: 68 }],
  ['matcha_latte', 'medium', 'nonfat', { calories: 180, protein: 8, carbs: 36, fat: 0, calcium: 306 }],
  ['americano', 'medium', 'oat', { calories: 15, protein: 1, carbs: 2, calcium: 0 }],
  ['nitro_cold_brew', 'large', '2_percent', { calories: 5, caffeine: 280, water: 370 }],
  ['latte', 'enormous', 'goat', { calories: 190, protein: 12 }],
])('%s, %s, with milk %s', (id, size, milkId, expected) => {
  expect(computeCoffeeNutrition(byId(COFFEE_PRESETS, id), size, milkId, false)).toMatchObject(expected);
});

// The 5 mg is a constant that is not multiplied by the size, so even a large cup has no more.
it('a decaf keeps 5 mg of caffeine', () => {
  expect(computeCoffeeNutrition(COFFEE_PRESETS[3], 'large', '2_percent', true).caffeine).toBe(5);
});

// From 250 to 130 ml the factor is 0.52: 26 g of carbohydrates become 13.52 and 222 of water
// become 115. An unchanged amount must return the very same object, which `toBe` checks.
it('another amount changes everything but the glycaemic index, and adds nothing', () => {
  const glass = juice('orange');
  expect(scaleFoodData(glass, 250, 250)).toBe(glass);
  const small = scaleFoodData(glass, 250, 130);
  expect(small).toMatchObject({ portion: '130ml', calories: 58, water: 115, carbs: 13.52, gi: 50 });
  expect(small).not.toHaveProperty('caffeine');
});
