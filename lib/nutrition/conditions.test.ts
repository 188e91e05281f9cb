/*
 * Pins down how health conditions and kidney values change the daily targets and the advice for
 * the AI. The cases start with the staging of the kidneys, since the limits depend on the eGFR, go
 * on to the adjusted targets, and end with the texts. Many values sit on or next to a bound, so
 * moving a threshold should make a test fail.
 */
import { expect, it } from 'vitest';

import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import { buildCKDContext, CONDITION_MEMORY_EN } from '@/lib/nutrition/condition-advice';
import { applyCKDAdjustments, applyConditionAdjustments } from '@/lib/nutrition/conditions';
import { getCKDAStage, getCKDGStage } from '@/lib/nutrition/kidneys';
import type { GoalTargets } from '@/lib/nutrition/goal-targets';

it('stages the kidneys by inclusive bounds', () => {
  // 89.9 must be G2, which shows that the eGFR is not rounded before it is staged.
  expect([90, 89.9, 60, 45, 30, 15, 14.9].map(getCKDGStage)).toEqual([
    'G1',
    'G2',
    'G2',
    'G3a',
    'G3b',
    'G4',
    'G5',
  ]);
  // Both 30 and 300 belong to A2, so A3 starts only above 300.
  expect([29, 30, 300, 301].map(getCKDAStage)).toEqual(['A1', 'A2', 'A2', 'A3']);
});

// All rows use 70 kg and start from 70 g of protein and 2450 ml of water. An eGFR of 35 gives 70 ×
// 0.75 = 52.5, rounded to 53 g, and 2205 ml, which is 90% of the water. An ACR of 400 lowers the
// protein even at an eGFR of 75, but leaves the water alone.
it.each([
  [null, null, 70, 2450],
  [75, null, 70, 2450],
  [75, 400, 56, 2450],
  [50, null, 56, 2450],
  [35, null, 53, 2205],
  [20, null, 42, 1500],
  [10, null, 42, 1000],
])('eGFR %s, ACR %s: protein %d g, water %d ml', (egfr, acr, protein, water) => {
  const goal = { protein: 70, water: 2450, calories: 2000 } as GoalTargets;
  // Spreading the goal into the expected value also checks that the calories stay untouched.
  expect(applyCKDAdjustments(goal, egfr, acr, 70)).toEqual({ ...goal, protein, water });
});

it('raises a low water target where the kidneys can bear it', () => {
  // 2000 is a floor and not a fixed target: the table above keeps 2450 at an eGFR of 75.
  expect(applyCKDAdjustments({ protein: 70, water: 1800 } as GoalTargets, 70, null, 70).water).toBe(2000);
});

/**
 * Tested together because the two pull potassium in opposite directions. The kidneys win at an
 * eGFR of 25 and 40, with 2000 and 3000, while 50 and 65 keep 4700.
 */
const KIDNEYS = ['hypertension', 'kidney_disease'];
it.each<[string[], number | null, Record<string, number>]>([
  [[], null, {}],
  [['eating_disorder_history'], null, {}],
  [KIDNEYS, 25, { sodium: 1500, potassium: 2000, magnesium: 420, calcium: 1200, phosphorus: 500 }],
  [KIDNEYS, 40, { sodium: 1500, potassium: 3000, magnesium: 420, calcium: 1200, phosphorus: 600 }],
  [KIDNEYS, 50, { sodium: 1500, potassium: 4700, magnesium: 420, calcium: 1200, phosphorus: 700 }],
  [KIDNEYS, 65, { sodium: 1500, potassium: 4700, magnesium: 420, calcium: 1200 }],
  [['kidney_disease'], null, { sodium: 1500, phosphorus: 700 }],
  [['kidney_disease'], 40, { sodium: 1500, phosphorus: 600, potassium: 3000 }],
  [
    ['dyslipidemia', 'heart_disease'],
    null,
    {
      ...{ sodium: 1500, potassium: 4700, saturated_fat: 13, trans_fat: 1, cholesterol: 200 },
      ...{ dha: 1000, polyunsaturated_fat: 17, fiber: 35, added_sugars: 15 },
    },
  ],
  [
    ['fatty_liver', 'type2_diabetes'],
    null,
    {
      ...{ avg_gi: 45, fiber: 30, sugars: 25, added_sugars: 10 },
      ...{ saturated_fat: 15, cholesterol: 250, alcohol: 0 },
    },
  ],
  [
    ['gout', 'kidney_stones'],
    null,
    { purine: 300, water: 2500, added_sugars: 15, alcohol: 0, sodium: 1500, calcium: 1200 },
  ],
  [['anemia'], null, { iron: 25, vitamin_c: 120, folic_acid: 600 }],
  [
    ['osteoporosis', 'hypothyroidism'],
    null,
    { calcium: 1200, vitamin_d2: 20, vitamin_d3: 20, vitamin_k2: 180, selenium: 70, iodine: 150 },
  ],
])('%j at eGFR %s', (conditions, egfr, expected) => {
  // The table uses short keys: `sodium` stands for the column `intake_sodium_target`.
  const columns = Object.entries(expected).map(([key, value]) => [`intake_${key}_target`, value]);
  // The comparison covers the whole result, so a target that no listed condition should set also
  // fails the test.
  expect(applyConditionAdjustments(conditions, egfr)).toEqual(Object.fromEntries(columns));
});

it('tells the AI what the lab values mean', () => {
  // Anchored at both ends to fix the order of the sentences. Only the long middle part on
  // phosphorus is skipped.
  expect(buildCKDContext(50, 100, 70)).toMatch(
    /^CKD G3aA2 \(eGFR 50 mL\/min\/1\.73m², ACR 100 mg\/g\)\. Protein: target ≤0\.8 g\/kg\/day \(≤56g for this user\)\. Fluid: normal intake, no restriction\. Limit high-phosphorus .* at all times\.$/,
  );
  expect(buildCKDContext(75, null, 70)).toMatch(
    /^CKD G2 \(eGFR 75 mL\/min\/1\.73m²\)\. Protein: no restriction/,
  );
  expect(buildCKDContext(52.5, 400, 70)).toContain('G3aA3 (eGFR 52.5 ');
  // An ACR alone is not enough for a stage.
  expect(buildCKDContext(null, 100, 70)).toContain('eGFR/ACR unknown');
});

it('has advice for the AI about every condition that can be chosen but one', () => {
  // Fails as soon as a condition can be chosen without having a text, so a new option needs either
  // advice or a deliberate exception here.
  const silent = HEALTH_CONDITION_OPTIONS.filter(({ key }) => !CONDITION_MEMORY_EN[key]);
  expect(silent.map(({ key }) => key)).toEqual(['eating_disorder_history']);
});
