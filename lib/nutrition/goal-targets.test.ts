/*
 * Checks how a person's data become daily targets for energy, nutrients and water. The table cases
 * each change a few fields of one base input and compare only the fields they list. The clock is
 * fixed because deadlines count in days from today. The later tests cover the steps around the
 * calculation: from profile and plan to its input, from its result to the columns of a day, and
 * the end of the eating window.
 */
import { describe, expect, it } from 'vitest';

import {
  calcEatingEnd,
  calculateGoalTargets,
  goalInputFromProfile,
  goalResultToDailyInputPatch,
  type GoalTargetsInput,
} from '@/lib/nutrition/goal-targets';

/**
 * Months count from 0, so this is 1 May 2024, local time. The target dates below are chosen
 * relative to it.
 */
const NOW = new Date(2024, 4, 1, 9, 0);
/**
 * Her basal rate is 600 + 1031.25 - 175 - 161, rounded to 1295 kcal. Times 1.55 this gives a need
 * of 2007 kcal.
 */
const woman: GoalTargetsInput = {
  mode: 'maintain',
  weight: 60,
  height: 165,
  age: 35,
  gender: 'female',
  activityLevel: 'moderate',
  reproductiveMode: 'none',
  bodyFatPct: null,
};
/**
 * Passing undefined for the rules selects the default ones, so a change to those changes the
 * numbers expected here.
 */
const targets = (change: Partial<GoalTargetsInput>) =>
  calculateGoalTargets({ ...woman, ...change }, undefined, NOW);

const to50kg = { mode: 'flexible_loss', targetWeight: 50, targetDate: '2024-05-31' } as const;
/**
 * The request is 10 kg in 30 days. At 7700 kcal per kg and 750 kcal a day it takes 102.7 days,
 * rounded up to 103, which ends on 12 August.
 */
const tooFast = {
  requestedMonthlyLossKg: 10,
  isCapped: true,
  isAggressivePace: true,
  safeTargetDate: '2024-08-12',
};

// The general limit gives 2007 - 750 = 1257 kcal. Pregnancy, an age of 14 and a past eating
// disorder lower the limit to 275. Where the floor of 1200 kcal exceeds the need of 1112, the
// deficit becomes -88.
it.each<[string, Partial<GoalTargetsInput>, object]>([
  [
    'keeping the weight',
    {},
    {
      calories: 2007,
      protein: 60,
      carbs: 251,
      fat: 67,
      fiber: 25,
      water: 2100,
      gi: 55,
      dailyDeficit: 0,
      warnings: [],
    },
  ],
  [
    'losing without a date',
    { mode: 'flexible_loss' },
    {
      ...{ calories: 1507, protein: 113, carbs: 151, fat: 50, fiber: 30, water: 2280, gi: 50 },
      ...{
        dailyDeficit: 500,
        weeklyLossKg: 0.45,
        monthlyLossKg: 1.9,
        requestedMonthlyLossKg: 1.9,
        isCapped: false,
      },
    },
  ],
  [
    'losing too fast',
    to50kg,
    {
      ...{ calories: 1257, protein: 96, carbs: 126, fat: 41, weeklyLossKg: 0.68, monthlyLossKg: 2.9 },
      ...{ ...tooFast, warnings: ['monthly_limit_exceeded'] },
    },
  ],
  [
    'losing too fast while pregnant',
    { ...to50kg, reproductiveMode: 'pregnant' },
    { calories: 1732, protein: 130, carbs: 173, fat: 58, weeklyLossKg: 0.25, monthlyLossKg: 1.1, ...tooFast },
  ],
  ['losing too fast at 14', { ...to50kg, age: 14 }, { dailyDeficit: 275, isCapped: true }],
  [
    'losing too fast after an eating disorder',
    { ...to50kg, conditions: ['gout', 'eating_disorder_history'] },
    { dailyDeficit: 275, isCapped: true },
  ],
  [
    'fasting, 16:8 when no protocol is known',
    { mode: 'cellular_repair' },
    { calories: 1706, protein: 119, carbs: 149, fat: 70, fiber: 28, water: 2280, gi: 45, dailyDeficit: 301 },
  ],
  [
    'keto',
    { mode: 'cellular_repair', fastingProtocol: 'keto' },
    {
      ...{ calories: 1806, carbs: 25, protein: 113, fat: 139, fiber: 25, water: 2500, gi: 20 },
      ...{ sodium: 2500, potassium: 3500, magnesium: 350 },
    },
  ],
  [
    'timed keto',
    { mode: 'cellular_repair', fastingProtocol: 'trf_keto_18_6' },
    { calories: 1606, protein: 108, fat: 119 },
  ],
  [
    'a body that uses less than the lowest safe intake',
    { mode: 'flexible_loss', weight: 45, height: 150, age: 60, activityLevel: 'sedentary' },
    { tdee: 1112, calories: 1200, dailyDeficit: -88, weeklyLossKg: -0.08, monthlyLossKg: -0.3 },
  ],
  [
    'a target above the weight',
    { mode: 'flexible_loss', targetWeight: 62, targetDate: '2024-07-10' },
    { calories: 2227, dailyDeficit: -220, isCapped: false, isAggressivePace: false },
  ],
])('%s', (_, change, expected) => {
  expect(targets(change)).toMatchObject(expected);
});

it('counts a near or past date as 28 days', () => {
  const by = (targetDate: string) =>
    targets({ mode: 'flexible_loss', targetWeight: 59, targetDate }).dailyDeficit;
  // These dates are 28 days ahead, 2 days ahead and in the past. One kg over 28 days is 7700 / 28
  // = 275 kcal a day.
  expect([by('2024-05-29'), by('2024-05-03'), by('2023-01-01')]).toEqual([275, 275, 275]);
  // 56 days ask for 137.5 kcal. The calories are rounded first, to 1870, so the deficit left is
  // 2007 - 1870 = 137.
  expect(by('2024-06-26')).toBe(137);
});

it('writes the minerals of a keto plan into the day, and leaves them alone otherwise', () => {
  // The keys are counted because toMatchObject would not notice an extra mineral.
  expect(Object.keys(goalResultToDailyInputPatch(targets({})))).toHaveLength(7);
  expect(
    goalResultToDailyInputPatch(targets({ mode: 'cellular_repair', fastingProtocol: 'keto' })),
  ).toMatchObject({ intake_avg_gi_target: 20, intake_sodium_target: 2500, intake_magnesium_target: 350 });
});

// 20:30 plus 8 hours is minute 1710, which wraps past midnight to 270, or 04:30. An empty start
// counts as noon, and a missing protocol gives 8 hours.
it.each([
  ['20:30', '16:8', '04:30'],
  ['08:00', '18:6', '14:00'],
  ['9', '12:12', '21:00'],
  ['12:00', 'trf_keto_14_10', '22:00'],
  ['12:00', null, '20:00'],
  ['00:30', '16:8', '08:30'],
  ['', '16:8', '20:00'],
])('a window from %s with %s ends at %s', (start, protocol, end) => {
  expect(calcEatingEnd(start, protocol)).toBe(end);
});

describe('the input from a profile', () => {
  // She turns 35 on the very day of `NOW`, so the age matches `woman` only if the birthday itself
  // counts.
  const profile = {
    weight: 60,
    height: 165,
    birthday: '1989-05-01',
    gender: 'female',
    activity_level: 'moderate',
    health_goal: 'flexible_loss',
  } as const;

  it('takes from the plan only what the goal uses', () => {
    const plan = { target_weight: 55, target_date: null, fasting_protocol: 'keto' } as const;
    // toEqual treats undefined fields as absent, so an undefined `conditions` or `planGap` does
    // not matter, but a leftover `fastingProtocol` would fail.
    expect(goalInputFromProfile(profile, plan, NOW)).toEqual({
      ...woman,
      mode: 'flexible_loss',
      targetWeight: 55,
      targetDate: undefined,
    });
  });

  it('is absent while anything is missing or not understood', () => {
    // A weight of 0 counts as missing. The cast lets in an activity level that the type forbids.
    for (const change of [
      { weight: 0 },
      { birthday: 'soon' },
      { gender: null },
      { activity_level: 'extreme' as never },
    ]) {
      expect(goalInputFromProfile({ ...profile, ...change }, null, NOW)).toBeNull();
    }
  });
});
