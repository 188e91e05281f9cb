/*
 * Checks the food tables through `nutritionOf`: each entry has to be consistent in energy and
 * weight, some foods have fixed mineral values, and drinks without sugar must have none. The later
 * cases look foods up by name with `findFoods`, so they also depend on its matching.
 */
import { describe, expect, it } from 'vitest';
import { findFoods } from '../reading/find-foods';
import { KINDS } from './food-kinds';
import { FOODS, HOME_MEAL } from './foods';
import { nutritionOf } from './nutrition';

describe('foods', () => {
  it.each([...FOODS, ...KINDS, HOME_MEAL].map((food) => [food.names[0][1], food] as const))(
    '%s adds up',
    (_, food) => {
      const [grams, calories, protein, carbs, fat, fiber] = food.portion;
      // Fibre counts 2 kcal per gram beside the carbohydrates, so `carbs` must not include it.
      const energy = 4 * protein + 4 * carbs + 9 * fat + 2 * fiber;
      // Up to 100 kcal the tolerance is a flat 6 kcal, above that 6 percent: 30 for a food of 500.
      expect(Math.abs(energy - calories)).toBeLessThanOrEqual(Math.max(6, calories * 0.06));

      // Asking for exactly one portion makes the scale 1, so the results compare directly with the
      // portion's figures.
      const all = nutritionOf(food, grams);
      expect(all.water + protein + carbs + fat + fiber).toBeLessThanOrEqual(grams);
      expect(all.sugars).toBeLessThanOrEqual(carbs + 0.5);
      expect(all.added_sugars).toBeLessThanOrEqual(all.sugars);
      const fats = all.saturated_fat + all.monounsaturated_fat + all.polyunsaturated_fat + all.trans_fat;
      expect(fats).toBeLessThanOrEqual(fat + 0.001);
      expect(all.sodium).toBeGreaterThan(0);
      expect(Object.values(all).every((value) => Number.isFinite(value) && value >= 0)).toBe(true);
    },
  );
});

it.each([
  ['a steamed bun', 138, 107],
  ['oatmeal', 70, 75],
  ['fries', 580, 125],
  ['banana', 358, 22],
  ['cod', 244, 138],
  ['sea bass', 380, 255],
  ['pizza', 172, 162],
  ['walnuts', 441, 430],
  ['coffee', 49, 3],
])('100 g of %s: %d mg potassium, %d mg phosphorus', (name, potassium, phosphorus) => {
  const [{ food }] = findFoods(name).foods;
  const { potassium: k, phosphorus: p } = nutritionOf(food, 100);
  expect([k, p].map(Math.round)).toEqual([potassium, phosphorus]);
});

it('a drink without sugar has none', () => {
  const [cola, tea] = findFoods('a diet cola and a sugar-free milk tea').foods;
  expect(nutritionOf(cola.food, 330)).toMatchObject({ sugars: 0, added_sugars: 0, gi: 0 });
  expect(nutritionOf(cola.food, 330).calories).toBeLessThan(2);
  expect(nutritionOf(tea.food, 500)).toMatchObject({ added_sugars: 0, protein: 5 });
});
