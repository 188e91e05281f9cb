/*
 * Checks how a food, a drink or a dose changes the totals of a day. The functions under test just
 * compute a patch from a row, so neither a server nor a clock is needed. The tests look at the
 * values in the patch and also at the columns that must stay out of it.
 */
import { describe, expect, it } from 'vitest';

import { type FoodData, foodWith } from '@/lib/nutrition/food-record';
import { addDose, addFood, removeDose } from '@/lib/records/ledger-math';
import type { DailyInputRow } from '@/lib/tables/daily-row';

/**
 * The cast lets a test name just the columns it needs. The others are undefined and count as 0.
 */
const day = (columns: Partial<DailyInputRow>) => columns as DailyInputRow;
const food = (values: Partial<FoodData>) => foodWith({ name: 'Rice', portion: '', ...values });

describe('a food more', () => {
  it('raises each total, rounding the calories only', () => {
    const row = day({
      intake_calories_current: 100,
      intake_vitamin_b1_current: 0.25,
      intake_sodium_current: null,
    });
    // 100 + 0.4 is rounded to 100, while protein keeps its decimals. Sodium starts from null and
    // alcohol from a column that is absent, and both count as 0.
    expect(addFood(row, food({ calories: 0.4, protein: 2.35, vitaminB1: 0.5, sodium: 3 }))).toMatchObject({
      intake_calories_current: 100,
      intake_protein_current: 2.35,
      intake_vitamin_b1_current: 0.75,
      intake_sodium_current: 3,
      intake_alcohol_current: 0,
    });
  });

  // In the second case (50 * 2 + 80) / 3 = 60. In the first there is no earlier food, so the mean
  // is the new value itself.
  it.each([
    [0, 0, 70, { intake_avg_gi_current: 70, gi_count: 1 }],
    [50, 2, 80, { intake_avg_gi_current: 60, gi_count: 3 }],
  ])('moves an average GI of %d over %d foods by %d', (mean, count, gi, expected) => {
    const row = day({ intake_avg_gi_current: mean, gi_count: count });
    expect(addFood(row, food({ gi }))).toMatchObject(expected);
  });

  it('leaves the GI alone when it has none, and everything but the water when it is water', () => {
    const row = day({ intake_avg_gi_current: 50, gi_count: 2, intake_water_current: 500 });
    expect(addFood(row, food({ calories: 10 }))).not.toHaveProperty('gi_count');
    // The exact comparison also proves that the 10 other kinds of values stay out: a drink's patch
    // has the water column and nothing else.
    expect(addFood(row, food({ water: 250, isWaterOnly: true }))).toEqual({ intake_water_current: 750 });
  });
});

it('a dose of a supplement has no share in the GI', () => {
  const row = day({ intake_zinc_current: 2, intake_avg_gi_current: 50, gi_count: 1 });
  expect(addDose(row, { zinc: 10, gi: 30 })).toMatchObject({ intake_zinc_current: 12 });
  // 2 - 10 stops at 0 and does not become -8.
  expect(removeDose(row, { zinc: 10, gi: 30 })).toMatchObject({ intake_zinc_current: 0 });
  for (const patch of [addDose(row, { gi: 30 }), removeDose(row, { gi: 30 })]) {
    expect(patch).not.toHaveProperty('gi_count');
    expect(patch).not.toHaveProperty('intake_avg_gi_current');
  }
});
