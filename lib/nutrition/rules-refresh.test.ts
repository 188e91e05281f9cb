/*
 * Runs the loading of published rules against a started test server, first with the record it was
 * seeded with, then with a changed one.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';

let bench: Bench;
beforeAll(async () => {
  bench = await startBench();
});
afterAll(() => bench.close());

it('finds the built-in record on a new server, and takes over a newer one', async () => {
  const [seeded] = await bench.sql('select version, rules from public.app_nutrition_rules');
  expect(seeded).toEqual({ version: DEFAULT_NUTRITION_RULES.version, rules: DEFAULT_NUTRITION_RULES });

  const { loadNutritionRules } = await import('@/lib/nutrition/rules-refresh');
  const { getNutritionRules } = await import('@/lib/nutrition/rules');
  await loadNutritionRules();
  // The versions are equal, so the very same object stays in force.
  expect(getNutritionRules()).toBe(DEFAULT_NUTRITION_RULES);

  // The version changes in the column, which is compared, and in the record, which is then the one
  // in force.
  await bench.sql(`update public.app_nutrition_rules set version = 'newer',
    rules = jsonb_set(jsonb_set(rules, '{version}', '"newer"'), '{goal,maintainGi}', '50')`);
  await loadNutritionRules();
  expect(getNutritionRules()).toMatchObject({ version: 'newer', goal: { maintainGi: 50 } });
});
