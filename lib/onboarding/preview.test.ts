/*
 * Checks how previewTargets splits the targets of a day into tailored and standard cells, and
 * which standards referenceTopics names for a set of answers. The `preview` helper first
 * calculates the goal, then passes it on with the same answers and the same fixed day, because the
 * two have to agree. The tests compare names, values and order of the cells. The last test adopts
 * other nutrition rules, which calls made after it would use as well.
 */
import { expect, it } from 'vitest';

import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';
import { calculateGoalTargets } from '@/lib/nutrition/goal-targets';
import { adoptNutritionRules } from '@/lib/nutrition/rules';
import { type PlanAnswers, previewTargets, referenceTopics, type TargetCell } from '@/lib/onboarding/preview';

/**
 * Months count from zero, so this is 1 June 2026. With the birthday 1990-04-01 that makes the age
 * of 36 that `preview` hands over.
 */
const NOW = new Date(2026, 5, 1);
const woman: PlanAnswers = {
  goalMode: 'maintain',
  conditions: [],
  fastingProtocol: null,
  reproductiveMode: 'none',
  dueDate: '',
  prePregnancyWeight: null,
  fetusCount: 1,
  babyBirthDate: '',
  feedingType: 'exclusive',
  pregnancyComplications: [],
  ckdEgfr: null,
  ckdAcr: null,
  weight: 65,
  gender: 'female',
  height: 168,
  birthday: '1990-04-01',
  activityLevel: 'moderate',
  targetWeight: null,
  targetDate: '',
};

function preview(changes: Partial<PlanAnswers> = {}) {
  const answers = { ...woman, ...changes };
  const calc = calculateGoalTargets(
    {
      mode: answers.goalMode,
      weight: answers.weight,
      height: answers.height,
      age: 36,
      gender: answers.gender,
      activityLevel: answers.activityLevel,
      reproductiveMode: answers.reproductiveMode,
      bodyFatPct: null,
      fastingProtocol: answers.fastingProtocol ?? undefined,
    },
    DEFAULT_NUTRITION_RULES,
    NOW,
  );
  return previewTargets(answers, calc, NOW);
}
/**
 * The `g` flag is needed to cut both ends: `intake_sodium_target` with 1500 becomes `sodium 1500`.
 */
const named = (cells: TargetCell[]) =>
  cells.map(({ column, value }) => `${column.replace(/^intake_|_target$/g, '')} ${value}`);

it('for a healthy woman all but the goal is general', () => {
  const { tailored, standard } = preview();
  // Prefix `intake_` and suffix `_target` have seven characters each.
  expect(tailored.map(({ column }) => column.slice(7, -7))).toEqual([
    ...['calories', 'protein', 'carbs', 'fat', 'fiber', 'water', 'avg_gi'],
  ]);
  expect(named(standard)).toEqual([
    ...['vitamin_b6 1.3', 'vitamin_c 75', 'vitamin_d2 15', 'vitamin_d3 15', 'calcium 1000', 'folic_acid 400'],
    ...['dha 250', 'magnesium 310', 'zinc 8', 'selenium 55', 'iodine 150', 'phosphorus 700', 'copper 900'],
    ...['vitamin_e 15', 'vitamin_b12 2.4', 'vitamin_k2 90', 'vitamin_b1 1.1', 'vitamin_b2 1.1', 'iron 18'],
    ...['potassium 2600', 'vitamin_a 700'],
  ]);
});

it('a condition tailors its minerals', () => {
  const { tailored, standard } = preview({ conditions: ['hypertension'] });
  expect(named(tailored).slice(7)).toEqual([
    'calcium 1200',
    'magnesium 420',
    'potassium 4700',
    'sodium 1500',
  ]);
  // Calcium, magnesium and potassium have left the 21 standard cells of the healthy woman. Sodium
  // was not among them, so 18 remain.
  expect(standard).toHaveLength(18);
});

it('shows the sodium that is stored, not the one keto alone would allow', () => {
  const keto = { goalMode: 'cellular_repair', fastingProtocol: 'keto' } as const;
  expect(named(preview(keto).tailored).slice(7, 8)).toEqual(['sodium 2500']);
  const ill = preview({ ...keto, conditions: ['hypertension'] }).tailored;
  // The keto goal sets these three itself, and the goal's columns come before the baseline ones.
  // Hence potassium stands ahead of magnesium here, unlike in the test above.
  expect(named(ill).slice(7, 10)).toEqual(['sodium 1500', 'potassium 4700', 'magnesium 420']);
});

it('while breastfeeding the targets are those of the stage, without binary noise', () => {
  const { tailored, standard } = preview({ reproductiveMode: 'breastfeeding', babyBirthDate: '2026-05-01' });
  const cells = named([...tailored, ...standard]);
  expect(cells).toContain('vitamin_b6 1.8');
  // A rounding error shows in the length: `vitamin_b6 1.7999999999999998` would have 29
  // characters.
  expect(cells.filter((cell) => cell.length > 25)).toEqual([]);
});

it('names each standard once, in the order of the answers', () => {
  expect(referenceTopics(woman)).toEqual(['bmr', 'macros', 'dri']);
  // Type 2 diabetes and PCOS share one topic, the eating disorder has none, and an unknown id is
  // passed over.
  expect(
    referenceTopics({
      goalMode: 'flexible_loss',
      conditions: ['type2_diabetes', 'gout', 'pcos', 'eating_disorder_history', 'from_elsewhere'],
      reproductiveMode: 'breastfeeding',
    }),
  ).toEqual(['bmr', 'macros', 'dri', 'flexible_loss', 'diabetes', 'gout', 'pregnancy']);
});

it('keeps the order of the cells when the database has sorted the rules', () => {
  const before = preview().standard.map(({ column }) => column);
  const { baseline } = DEFAULT_NUTRITION_RULES;
  const sorted = Object.fromEntries(Object.entries(baseline.micros).sort());
  adoptNutritionRules('sorted', {
    ...DEFAULT_NUTRITION_RULES,
    version: 'sorted',
    baseline: { ...baseline, micros: { ...sorted, intake_chromium_target: 35 } },
  });
  // Chromium is not in the built-in baseline, so it can only come after the columns whose order is
  // known.
  expect(preview().standard.map(({ column }) => column)).toEqual([...before, 'intake_chromium_target']);
});
