/*
 * Checks the layering of a day's targets: baseline at the bottom, then the goal, then the
 * conditions, with a pregnancy stage replacing the last two. One healthy woman serves as the
 * common case, and each test overrides only what it examines. Full comparisons with `toEqual` also
 * fail if an unexpected target appears.
 */
import { describe, expect, it } from 'vitest';

import {
  buildBaselineTargets,
  buildFinalDailyTargets,
  type FinalTargetsInput,
} from '@/lib/nutrition/daily-targets';
import { calculateGoalTargets, type GoalTargetsInput } from '@/lib/nutrition/goal-targets';

const body: GoalTargetsInput = {
  mode: 'maintain',
  weight: 60,
  height: 165,
  age: 35,
  gender: 'female',
  activityLevel: 'moderate',
  reproductiveMode: 'none',
  bodyFatPct: null,
};
const keto = calculateGoalTargets({ ...body, mode: 'cellular_repair', fastingProtocol: 'keto' });

/**
 * The fixed day, 1 May 2024 (months count from 0), keeps the result independent of the clock and
 * leaves 111 days until the due date used below. `change` is spread last, so it wins over the
 * defaults.
 */
function final(change: Partial<FinalTargetsInput>) {
  return buildFinalDailyTargets(
    {
      calc: calculateGoalTargets(body),
      conditions: [],
      ckdEgfr: null,
      ckdAcr: null,
      weight: 60,
      gender: 'female',
      pregnancyProfile: null,
      ...change,
    },
    new Date(2024, 4, 1),
  );
}

describe('the baseline', () => {
  // A mean of 10 or more is rounded to a whole number and a smaller one to a tenth, which is why
  // zinc can be 9.5.
  it('lies midway between the sexes for everybody else', () => {
    expect(buildBaselineTargets('other')).toMatchObject({
      intake_vitamin_b1_target: 1.2,
      intake_vitamin_b2_target: 1.2,
      intake_vitamin_c_target: 83,
      intake_vitamin_a_target: 800,
      intake_vitamin_k2_target: 105,
      intake_magnesium_target: 355,
      intake_zinc_target: 9.5,
      intake_iron_target: 13,
      intake_potassium_target: 3000,
    });
  });

  it('holds 21 nutrients for each', () => {
    for (const gender of ['female', 'male', 'other']) {
      expect(Object.keys(buildBaselineTargets(gender))).toHaveLength(21);
    }
  });
});

describe('the targets of a day', () => {
  // The low eGFR must have no effect here, because it is read only when the conditions include
  // kidney disease.
  it('are the baseline and the goal where nothing else applies', () => {
    expect(final({ ckdEgfr: 20 })).toEqual({
      ...buildBaselineTargets('female'),
      intake_calories_target: 2007,
      intake_protein_target: 60,
      intake_carbs_target: 251,
      intake_fat_target: 67,
      intake_fiber_target: 25,
      intake_water_target: 2100,
      intake_avg_gi_target: 55,
    });
  });

  // The kidneys cut the goal's water from 2100 to 1890 and its protein from 60 to 45. No condition
  // listed here sets either, so both survive, while fibre rises from the goal's 25 to the diabetes
  // group's 30.
  it('follow the kidneys first, then the conditions', () => {
    const conditions = ['type2_diabetes', 'hypertension', 'kidney_disease'];
    expect(final({ conditions, ckdEgfr: 40 })).toEqual({
      ...buildBaselineTargets('female'),
      intake_calories_target: 2007,
      intake_protein_target: 45,
      intake_carbs_target: 251,
      intake_fat_target: 67,
      intake_water_target: 1890,
      intake_fiber_target: 30,
      intake_sugars_target: 25,
      intake_added_sugars_target: 15,
      intake_sodium_target: 1500,
      intake_potassium_target: 3000,
      intake_magnesium_target: 420,
      intake_calcium_target: 1200,
      intake_phosphorus_target: 600,
      intake_avg_gi_target: 45,
    });
  });

  // Spreading the conditions over the goal would give 45 in both cases. The explicit minimum keeps
  // keto's 20.
  it('keep the lower GI of goal and conditions', () => {
    expect(final({ conditions: ['prediabetes'] }).intake_avg_gi_target).toBe(45);
    expect(final({ calc: keto, conditions: ['type2_diabetes'] })).toMatchObject({
      intake_avg_gi_target: 20,
      intake_fiber_target: 30,
    });
  });

  // Gout's 2500 replaces the kidneys' 1000 because conditions are spread over the goal. The limit
  // on water comes later, in `buildSafeDailyTargets`, which is not called here.
  it('let gout ask for more water than the kidneys would', () => {
    expect(final({ conditions: ['kidney_disease'], ckdEgfr: 10 }).intake_water_target).toBe(1000);
    expect(final({ conditions: ['kidney_disease', 'gout'], ckdEgfr: 10 }).intake_water_target).toBe(2500);
  });

  it('leave goal and conditions aside during a pregnancy', () => {
    const conditions = ['hypertension', 'kidney_disease'];
    const pregnancyProfile = { reproductive_mode: 'pregnant', due_date: '2024-08-20' } as const;
    const targets = final({ conditions, ckdEgfr: 20, pregnancyProfile });
    expect(targets).toMatchObject({ intake_calories_target: 2100, intake_protein_target: 70 });
    expect(targets).not.toHaveProperty('intake_sodium_target');
    // A profile without a pregnancy yields no stage, so the goal's calories apply again.
    expect(final({ pregnancyProfile: { reproductive_mode: 'none' } }).intake_calories_target).toBe(2007);
  });
});
