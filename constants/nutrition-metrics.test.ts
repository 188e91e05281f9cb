/*
 * Pins down what other code relies on in the metric table: its size and order, the derived names,
 * the lookups in both directions and the default day.
 */
import { expect, it } from 'vitest';

import {
  CORE_METRICS,
  getDefaultNutritionData,
  getMealRecordColumn,
  getMetricFields,
  LATER_METRICS,
  metricKeyForTargetField,
  NUTRITION_METRICS,
} from '@/constants/nutrition-metrics';

it('names 49 nutrients, once each, in both spellings and with their columns', () => {
  // 26 core nutrients and 23 later ones.
  expect(NUTRITION_METRICS).toHaveLength(49);
  // Two keys that turn into the same camel-case name would make the set smaller.
  expect(new Set(NUTRITION_METRICS.map((metric) => metric.field)).size).toBe(49);
  // Checks the seam where the table is cut into its two parts.
  expect([CORE_METRICS.at(-1)!.key, LATER_METRICS[0].key]).toEqual(['coq10', 'sodium']);
  expect(NUTRITION_METRICS.find((metric) => metric.key === 'vitamin_b12')).toMatchObject({
    field: 'vitaminB12',
    currentField: 'intake_vitamin_b12_current',
    targetField: 'intake_vitamin_b12_target',
    tier: 2,
  });
});

it('keeps the average GI under its own column names', () => {
  expect(getMetricFields('gi')).toEqual({
    currentField: 'intake_avg_gi_current',
    targetField: 'intake_avg_gi_target',
  });
  // The way back must undo the special name as well.
  expect(metricKeyForTargetField('intake_avg_gi_target')).toBe('gi');
  // Meal records hold the GI of a single food, so the column has no "avg".
  expect(getMealRecordColumn('gi')).toBe('gi');
});

it('answers null for what is no nutrient', () => {
  expect(metricKeyForTargetField('gi_count')).toBeNull();
  // `net_carbs` is a key of the explanations; the nutrient itself is called `carbs`.
  expect(getMealRecordColumn('net_carbs')).toBeNull();
  // A lookup in a plain object would find the inherited `constructor`; the map does not.
  expect(getMetricFields('constructor')).toBeNull();
});

it('gives each caller a default day of its own', () => {
  const day = getDefaultNutritionData();
  // A current value and a target for each nutrient, 98 columns in all.
  expect(Object.keys(day)).toHaveLength(2 * NUTRITION_METRICS.length);
  expect(day).toMatchObject({
    intake_calories_target: 2000,
    intake_avg_gi_target: 55,
    intake_alcohol_target: 0,
  });
  // With a shared object, this change would show up in the next call.
  day.intake_calories_target = 1;
  expect(getDefaultNutritionData().intake_calories_target).toBe(2000);
});
