/*
 * Runs variations of one healthy man through the derivation of key targets and compares the result
 * in a short sign notation. A change to the profile passes through `derive`, which picks nutrients
 * by pregnancy, conditions or goal, and `signs` shows their direction and order. The later groups
 * send the same profiles through `targetDirections` and the scoring, so that the key targets and
 * the list of all nutrients can't contradict each other. No test changes shared data, so they can
 * run in any order.
 */
import { describe, expect, it } from 'vitest';

import { getDefaultNutritionData, type NutrientKey } from '@/constants/nutrition-metrics';
import type { GoalPlan } from '@/lib/nutrition/goal-targets';
import {
  buildPersonalTargetRows,
  derivePersonalTargets,
  groupPersonalTargetRows,
  targetDirections,
} from '@/lib/nutrition/personal-targets';
import { buildNutritionMetrics, type NutritionRow, type TargetDirection } from '@/lib/nutrition/scoring';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * At 175 cm a BMI of 18.5 is 56.7 kg, so 70 kg leaves room to lose weight. Tests that need a thin
 * body lower the weight below that.
 */
const man: Partial<ProfileRow> = {
  weight: 70,
  height: 175,
  birthday: '1990-01-01',
  gender: 'male',
  activity_level: 'moderate',
  health_goal: 'maintain',
};
/**
 * The date is fixed at 1 May 2024 (months count from 0), which keeps age and stage of pregnancy
 * stable. Passing undefined selects the default rules. The result is only non-null while the
 * change leaves a health goal in place.
 */
const derive = (change: Partial<ProfileRow>, plan: GoalPlan | null = null) =>
  derivePersonalTargets({ ...man, ...change }, plan, undefined, new Date(2024, 4, 1))!;
/** Lists the targets in short: "-sodium" is a cap, "+iron" a floor. */
const signs = (targets: ReturnType<typeof derive>) =>
  targets.specs.map(({ key, direction }) => (direction === 'cap' ? '-' : '+') + key).join(' ');

const FALLBACK = {
  specs: [
    { key: 'protein', direction: 'floor' },
    { key: 'fiber', direction: 'floor' },
    { key: 'gi', direction: 'cap' },
  ],
  sources: [{ kind: 'goal', mode: 'maintain', keto: false }],
  isFallback: true,
};

describe('key targets', () => {
  it('need a goal', () => {
    expect(derivePersonalTargets({ ...man, health_goal: null }, null)).toBeNull();
    expect(derivePersonalTargets(null, null)).toBeNull();
  });

  it('fall back where nothing singles out a nutrient', () => {
    // Maintaining is compared with itself here, so no target differs and nothing is selected.
    expect(derive({})).toEqual(FALLBACK);
    expect(derive({ weight: null })).toEqual(FALLBACK);
    // This condition is not among the known ones, so it may not appear as a source either.
    expect(derive({ health_conditions: ['eating_disorder_history'] })).toEqual(FALLBACK);
  });

  it('of a pregnancy leave goal and conditions aside', () => {
    const targets = derive({ reproductive_mode: 'pregnant', health_conditions: ['gout'] });
    // The first line follows the priority list of a pregnancy, and the second has the remaining
    // nutrients in the order of the calculated targets. Calcium and protein have a priority but
    // are missing, because only targets that differ from the ordinary ones are selected.
    expect(signs(targets)).toBe(
      '+folic_acid +iron +dha +iodine -caffeine -alcohol ' +
        '+vitamin_b6 +vitamin_d2 +vitamin_b12 +vitamin_d3 +zinc +selenium +vitamin_a',
    );
    // Without a due date the stage is the first one.
    expect(targets.sources).toEqual([{ kind: 'pregnancy', stage: 't1' }]);
  });

  it('of conditions are the targets that they moved', () => {
    const targets = derive({ health_conditions: ['hypertension'] });
    expect(signs(targets)).toBe('-sodium +potassium +magnesium +calcium');
    expect(targets.sources).toEqual([{ kind: 'condition', key: 'hypertension' }]);
  });

  it('of the kidneys are ceilings, whatever the ordinary target', () => {
    const kidneys = { health_conditions: ['kidney_disease'], ckd_egfr: 40 };
    // Protein comes last because it is checked after the loop over the condition targets.
    expect(signs(derive(kidneys))).toBe('-sodium -phosphorus -potassium -protein');
    // Without a weight there is no protein target to compare with, so the stage of the kidneys decides.
    expect(signs(derive({ ...kidneys, weight: null }))).toContain('-protein');
    expect(signs(derive({ ...kidneys, weight: null, ckd_egfr: 80 }))).not.toContain('protein');
    // An unknown eGFR skips the protein check here, while `targetDirections` still caps protein,
    // potassium and water for the same kidneys.
    expect(signs(derive({ ...kidneys, ckd_egfr: null }))).toBe('-sodium -phosphorus');
  });

  it('of a goal are what it asks beyond keeping the weight', () => {
    const targets = derive({ health_goal: 'flexible_loss' });
    // Calories fall as well, but the selection drops them because they have a card of their own.
    expect(signs(targets)).toBe('+protein -carbs -fat +fiber -gi');
    expect(targets.sources).toEqual([{ kind: 'goal', mode: 'flexible_loss', keto: false }]);
  });

  it('of a fast are those of everybody else where somebody must not fast any more', () => {
    const keto = { fasting_protocol: 'trf_keto_16_8' } as const;
    expect(derive({ health_goal: 'cellular_repair' }, keto).isFallback).toBe(false);
    // 55 kg is below the 56.7 kg for this height, so the goal in force becomes maintaining. That
    // also removes the keto minerals, which are tied to the fasting goal.
    expect(derive({ health_goal: 'cellular_repair', weight: 55 }, keto)).toEqual(FALLBACK);
  });

  it('of keto add minerals, unless a condition already limits them', () => {
    const plan = { fasting_protocol: 'trf_keto_16_8' } as const;
    expect(signs(derive({ health_goal: 'cellular_repair' }, plan))).toMatch(
      /\+sodium \+potassium \+magnesium$/,
    );
    const limited = derive({ health_goal: 'cellular_repair', health_conditions: ['hypertension'] }, plan);
    // Conditions are selected before the goal and the first direction is kept, so the later keto
    // floor can't replace the sodium cap.
    expect(signs(limited)).toMatch(/^-sodium /);
    expect(limited.sources.at(-1)).toEqual({ kind: 'goal', mode: 'cellular_repair', keto: true });
  });
});

describe('what is capped', () => {
  const kidneys = (ckd_egfr: number | null, ckd_acr: number | null = null) => ({
    health_conditions: ['kidney_disease'],
    ckd_egfr,
    ckd_acr,
  });
  // Expected caps are in alphabetical order, as the test sorts them. Water can appear here, unlike
  // in the key targets, because the kidney limits enter the map directly. A missing goal doesn't
  // matter to `targetDirections`.
  it.each<[string, Partial<ProfileRow>, string]>([
    ['a healthy person who loses weight', { health_goal: 'flexible_loss' }, 'carbs fat gi'],
    ['failing kidneys', kidneys(20), 'phosphorus potassium protein sodium water'],
    ['weak kidneys', kidneys(50), 'phosphorus protein sodium'],
    ['leaking kidneys', kidneys(80, 400), 'protein sodium'],
    ['kidneys that nobody measured', kidneys(null), 'phosphorus potassium protein sodium water'],
    [
      'failing kidneys before a goal',
      { ...kidneys(20), health_goal: null },
      'phosphorus potassium protein sodium water',
    ],
    ['an irritable bowel', { health_conditions: ['ibs'] }, 'caffeine'],
    [
      'a pregnancy with diabetes',
      { reproductive_mode: 'pregnant', pregnancy_complications: ['gdm'] },
      'alcohol caffeine carbs gi',
    ],
  ])('%s', (_, change, expected) => {
    const directions = targetDirections({ ...man, ...change }, null, undefined, new Date(2024, 4, 1));
    const caps = [...directions].filter(([, direction]) => direction === 'cap').map(([key]) => key);
    // Sugar alcohols are capped for everybody.
    expect(caps).toContain('sugar_alcohols');
    const others = caps.filter((key) => key !== 'sugar_alcohols');
    expect(others.sort().join(' ')).toBe(expected);
  });

  it('nobody is urged to reach, whatever else asks for it', () => {
    const unmeasured = { health_conditions: ['hypertension', 'kidney_disease'] };
    // Hypertension would raise potassium and the weight loss would raise protein. Both are missing
    // because the selection refuses a floor for a nutrient that the kidneys limit.
    expect(signs(derive({ ...unmeasured, health_goal: 'flexible_loss' }))).toBe(
      '-sodium +magnesium +calcium -phosphorus -carbs -fat +fiber -gi',
    );
    // A pregnancy skips the conditions but not the kidney limits, so its higher targets for these
    // two must be dropped as well.
    expect(
      signs(derive({ ...kidneys(20), reproductive_mode: 'pregnant', due_date: '2024-06-01' })),
    ).not.toMatch(/potassium|protein/);
  });

  it.each<[string, Partial<ProfileRow>, GoalPlan?]>([
    ['no goal but to keep the weight', {}],
    ['a weight to lose', { health_goal: 'flexible_loss' }],
    ['keto', { health_goal: 'cellular_repair' }, { fasting_protocol: 'trf_keto_16_8' }],
    ['failing kidneys', kidneys(20)],
    ['a pregnancy', { reproductive_mode: 'pregnant' }],
  ])('and what is to be reached reads the same among all nutrients: %s', (_, change, plan = {}) => {
    const profile = { ...man, ...change };
    // The intake is half of a target, nearly all of it, and too much.
    for (const share of [0.5, 0.98, 1.3]) {
      // Turns each default target into an intake column, so a share of 0.5 gives half of every
      // target. The targets themselves are not personal, since only the directions are under test.
      const day = Object.entries(getDefaultNutritionData()).map(([column, value]) => [
        column.replace('_target', '_current'),
        value * share,
      ]);
      const row = { ...getDefaultNutritionData(), ...Object.fromEntries(day) };
      const list = buildNutritionMetrics(row, 'en', { directions: targetDirections(profile, plan) });
      // `direction` is taken off because the metrics in the full list lack it. The rest, including
      // status and text, has to be identical.
      for (const { direction, ...metric } of buildPersonalTargetRows(row, derive(change, plan), 'en')) {
        expect(list.find(({ key }) => key === metric.key)).toEqual(metric);
        expect(metric.type).toBe(direction === 'cap' ? 'limit' : 'benefit');
      }
    }
  });
});

it.each<[string, Partial<ProfileRow>, string]>([
  ['a healthy adult', {}, 'red: Over by 400 kcal'],
  ['with child', { reproductive_mode: 'pregnant' }, 'orange: Achieved'],
  ['very thin', { weight: 50 }, 'orange: Achieved'],
])('a day above its calories, %s', (_, change, expected) => {
  // 2400 of 2000 kcal is a warning only for people who may eat less. For the others calories count
  // as a floor, which turns the excess into an achievement.
  const directions = targetDirections({ ...man, ...change }, null, undefined, new Date(2024, 4, 1));
  const day = { intake_calories_current: 2400, intake_calories_target: 2000 };
  // Relies on calories being the first metric in the list.
  const [{ status, remaining }] = buildNutritionMetrics(day, 'en', { directions });
  expect(`${status}: ${remaining}`).toBe(expected);
});

describe('scores', () => {
  // Gives undefined if the row was dropped, which happens to a floor without a target above 0.
  const score = (key: NutrientKey, direction: TargetDirection, row: NutritionRow) =>
    buildPersonalTargetRows(row, { specs: [{ key, direction }], sources: [], isFallback: false }, 'en')[0];

  it('treat a ceiling of nothing as a ceiling', () => {
    // A target of 0 allows no division, yet any intake above it must count as full and exceeded.
    expect(
      score('alcohol', 'cap', { intake_alcohol_current: 12.34, intake_alcohol_target: 0 }),
    ).toMatchObject({
      percent: 100,
      status: 'red',
      remaining: 'Over by 12.3 g',
      type: 'limit',
    });
    expect(score('alcohol', 'cap', {})).toMatchObject({
      percent: 0,
      status: 'green',
      remaining: '0 g remaining',
    });
    expect(score('iron', 'floor', {})).toBeUndefined();
  });

  it('judge the GI by its own target', () => {
    // 50 / 45 is 111 %. Even this small excess is red, as the row's own target decides.
    expect(score('gi', 'cap', { intake_avg_gi_current: 50, intake_avg_gi_target: 45 })).toMatchObject({
      percent: 111,
      status: 'red',
      remaining: 'Over by 5',
    });
    // An average GI of 0 means that nothing was measured, so the text must not promise 45
    // remaining.
    expect(score('gi', 'cap', { intake_avg_gi_current: 0, intake_avg_gi_target: 45 })).toMatchObject({
      status: 'green',
      remaining: 'No data',
    });
  });

  it('come in two groups', () => {
    const rows = buildPersonalTargetRows(
      { intake_fiber_target: 25, intake_avg_gi_target: 45 },
      derive({}),
      'en',
    );
    const { caps, floors } = groupPersonalTargetRows(rows);
    // Protein is one of the fallback targets too, but this row has no target for it, so only fiber
    // is left as a floor.
    expect([caps.map(({ key }) => key), floors.map(({ key }) => key)]).toEqual([['gi'], ['fiber']]);
  });
});
