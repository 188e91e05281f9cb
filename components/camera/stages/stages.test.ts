/*
 * Checks the plain functions behind the stage views: reading the recognition text, fitting the
 * analysis panel into a height, and preparing the card's values. Nothing is rendered and no state
 * is shared, so the tests may run in any order. The lists of nutrients are compared with
 * NUTRITION_METRICS, so a change there can fail a test here.
 */
import { describe, expect, it, test } from 'vitest';

import {
  amountOf,
  CARD_GRIDS,
  cardNameSize,
  portionBesideWeight,
} from '@/components/camera/stages/card-values';
import { readFirstLook } from '@/components/camera/stages/first-look';
import { fitStream, NUTRITION_PARSE_ITEMS, streamHeight } from '@/components/camera/stages/parse-stream';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { foodWith } from '@/lib/nutrition/food-record';

describe('the first look at a photo', () => {
  // The comma in 1,250 stays because exactly three digits follow it, while the other two commas
  // split the portion. 碳水92g shows that 约 is optional before an amount.
  it('reads amounts as people print them', () => {
    expect(
      readFirstLook('牛肉面\n约1,250g，一大碗, 带汤\n蛋白质约38g 碳水92g 脂肪约1,021g\n约1,250千卡'),
    ).toEqual({
      names: '牛肉面',
      portion: '约1,250g · 一大碗 · 带汤',
      calories: 1250,
      macros: { protein: 38, carbs: 92, fat: 1021 },
    });
  });

  // The second text lacks the fat, and one missing macronutrient makes `macros` null as a whole.
  // The 0 kcal must stay 0 and not become null.
  it.each([
    ['Beef noodles', { portion: '', calories: null, macros: null }],
    [
      'Beef noodles\n1 bowl,2 eggs\n蛋白质约38g 碳水约92g\nabout 0 kcal',
      { portion: '1 bowl · 2 eggs', calories: 0, macros: null },
    ],
  ])('shows less of a shorter text: %j', (text, rest) => {
    expect(readFirstLook(text)).toEqual({ names: 'Beef noodles', ...rest });
  });
});

describe('the analysis in progress', () => {
  test('names all nutrients in both languages', () => {
    expect(NUTRITION_PARSE_ITEMS).toHaveLength(NUTRITION_METRICS.length);
    expect(NUTRITION_PARSE_ITEMS[14]).toEqual({ zh: '叶酸', en: 'Folate' });
    expect(NUTRITION_PARSE_ITEMS[44]).toEqual({ zh: '总糖', en: 'Total Sugars' });
  });

  test('never shows a part of a row or of the tip', () => {
    const wanted = { rows: 4, tipLines: 2 };
    const all = streamHeight(wanted, 12);
    // 71 is the panel's frame of 50 plus one row of 21. `fitStream` keeps at least one row, so its
    // result would not fit into less.
    for (let height = 71; height <= all; height++) {
      const fitting = fitStream(height, wanted, 12);
      expect(streamHeight(fitting, 12)).toBeLessThanOrEqual(height);
      expect([0, 2]).toContain(fitting.tipLines);
    }
    expect(fitStream(all, wanted, 12)).toEqual(wanted);
    // One pixel less costs a row: without rows the panel and tip take 161, and the remaining 83
    // hold three rows of 21.
    expect(fitStream(all - 1, wanted, 12)).toEqual({ rows: 3, tipLines: 2 });
    // Beside the tip not even two rows would fit, so the tip goes and all four rows return: 50 + 4
    // × 21 = 134.
    expect(fitStream(140, wanted, 12)).toEqual({ rows: 4, tipLines: 0 });
  });
});

describe('the card', () => {
  test('holds each of the 49 nutrients once', () => {
    const shown = ['calories', 'protein', 'carbs', 'fat', ...Object.values(CARD_GRIDS).flat()];
    // Sorting keeps duplicates, so a nutrient in two grids fails here just like a missing one.
    expect(shown.toSorted()).toEqual(NUTRITION_METRICS.map(({ field }) => field).toSorted());
  });

  test('shows amounts as they are held, and missing ones as 0', () => {
    const food = foodWith({ name: '', portion: '', vitaminC: 14.25, gi: 62 });
    expect([amountOf(food, 'vitaminC'), amountOf(food, 'gi'), amountOf(food, 'sodium')]).toEqual([
      '14.25mg',
      '62',
      '0mg',
    ]);
  });

  // Only a weight that fills its line is removed, so the rice keeps its 420g. Without a total
  // weight the card shows none above, and the portion stays whole.
  it.each([
    ['约 420g\n1 碗（米饭、鸡丁）', 420, '1 碗（米饭、鸡丁）'],
    ['~1,250 g', 1250, ''],
    ['420g rice with chicken', 420, '420g rice with chicken'],
    ['约420g\n1 碗', undefined, '约420g\n1 碗'],
  ])('does not repeat the weight: %j', (portion, totalWeightG, expected) => {
    expect(portionBesideWeight(foodWith({ name: '', portion, totalWeightG }))).toBe(expected);
  });

  // The 400 letters give 48 / 400 = 0.12, which is raised to 0.55, and 28 × 0.55 = 15.4 is rounded
  // to 15.
  it.each([
    ['Rice', 28],
    ['宫保鸡丁盖浇饭', 28],
    ['', 28],
    ['x'.repeat(400), 15],
  ])('gives a long name smaller letters, within limits: %j', (name, size) => {
    expect(cardNameSize(name).fontSize).toBe(size);
  });
});
