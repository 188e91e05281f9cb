/*
 * Pins the millilitres that findFoods reads from a phrase in either language, with water kept out
 * of the list of foods.
 */
import { expect, it } from 'vitest';

import { findFoods } from './find-foods';

// A bare 250 is above MOST_GLASSES and stays 250 ml, while a bare 3 counts as glasses: 3 × 250 =
// 750.
it.each([
  ['我喝了250水', 250],
  ['我喝了1500水', 1500],
  ['I drank 500 water', 500],
  ['300 of water', 300],
  ['喝了3水', 750],
  ['喝了250毫升水', 250],
  ['喝了3杯水', 750],
  ['喝了一大杯水', 250],
  ['I had a big glass of water', 250],
  ['喝了一瓶水', 500],
  ['I finished two bottles of water', 1000],
  ['喝了一瓶500毫升的矿泉水', 500],
  ['我喝了点水', 250],
  ['喝了一口水', 20],
  ['I drank 1,200 ml of water', 1200],
  ['喝了4升水', 4000],
  ['喝了两杯温开水', 500],
  ['a bottle of mineral water', 500],
])('reads the water of "%s"', (words, ml) => {
  expect(findFoods(words)).toMatchObject({ foods: [], waterMl: ml });
});
