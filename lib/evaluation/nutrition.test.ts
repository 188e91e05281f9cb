/*
 * Checks how a sparse row becomes the evaluation's nutrients: stored values win, and missing
 * columns get a default or null.
 */
import { expect, it } from 'vitest';

import { NUTRITION_METRIC_COUNT } from '@/constants/nutrition-metrics';
import { buildEvaluationNutrition } from '@/lib/evaluation/nutrition';
import type { DailyInputRow } from '@/lib/tables/daily-row';

it('names every nutrient and fills only empty columns', () => {
  // The stored sodium target of 0 has to survive: it is a value, not an empty column, so the
  // default of 2000 must not replace it.
  const row = { intake_avg_gi_current: 52, intake_avg_gi_target: 55, intake_sodium_target: 0 };
  const nutrition = buildEvaluationNutrition(row as DailyInputRow);
  expect(Object.keys(nutrition)).toHaveLength(NUTRITION_METRIC_COUNT);
  expect(nutrition).toMatchObject({
    avgGI: { current: 52, target: 55 },
    sodium: { current: 0, target: 0 },
    iron: { current: null, target: null },
    purine: { current: null, target: 400 },
    // Copper is kept in micrograms.
    copper: { current: 0, target: 900 },
  });
});
