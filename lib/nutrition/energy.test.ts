/*
 * Checks the energy calculations, from age and basal rate through steps and workouts to the total
 * of a day. The expected values are exact results, so changes to a coefficient or to the order of
 * rounding show up here. Dates are passed in wherever the result depends on the current time.
 */
import { describe, expect, it } from 'vitest';

import {
  calculateAge,
  calculateBMI,
  calculateBMR,
  calculateTDEE,
  calcTDEEFromActivity,
  estimateNEAT,
  estimateWorkoutSteps,
  getBMIStatus,
  type Workout,
} from '@/lib/nutrition/energy';

// Someone born on 29 February turns a year older on 1 March in a common year. An empty birthday
// gives NaN, which `toBe` accepts as equal to itself.
it.each([
  ['1990-06-15', new Date(2024, 5, 14, 23, 59), 33],
  ['1990-06-15', new Date(2024, 5, 15), 34],
  ['2000-02-29', new Date(2023, 1, 28), 22],
  ['2000-02-29', new Date(2023, 2, 1), 23],
  ['', new Date(2024, 0, 1), NaN],
])('born on %s, at %s: %d years', (birthday, now, age) => {
  expect(calculateAge(birthday, now)).toBe(age);
});

// Without body fat, the man's rate is 700 + 1093.75 - 150 + 5, rounded to 1649, and 'other' lies
// midway between the sexes. With 25% fat, the lean mass of 52.5 kg gives 370 + 21.6 * 52.5 = 1504.
// For men, 0.02 and 0.8 are ignored as implausible, while 0.03 and 0.75 still count for women.
it.each([
  ['male', undefined, 1649],
  ['female', undefined, 1483],
  ['other', undefined, 1566],
  ['male', 0.25, 1504],
  ['male', 0.02, 1649],
  ['male', 0.8, 1649],
  ['female', 0.03, 1837],
  ['female', 0.75, 748],
])('basal rate of 70 kg, 175 cm, 30 years, %s, body fat %s: %d', (gender, bodyFat, bmr) => {
  expect(calculateBMR(gender, 70, 175, 30, bodyFat)).toBe(bmr);
});

// The second case depends on the order of rounding: 1295 * 1.55 gives 2007, but the unrounded
// 1295.25 would give 2008.
it('multiplies the rounded basal rate by the activity', () => {
  expect(calcTDEEFromActivity(70, 175, 30, 'male', 'moderate')).toBe(2556);
  expect(calcTDEEFromActivity(60, 165, 35, 'female', 'moderate')).toBe(2007);
});

it('gives the body-mass index with one decimal', () => {
  expect(calculateBMI(70, 175)).toBe(22.9);
});

// Each cut-off belongs to the higher class, so 24 is already overweight.
it('judges the index by the Chinese cut-offs', () => {
  const label = (bmi: number) => getBMIStatus(bmi, 'en').label;
  expect([18.4, 18.5, 23.99, 24, 27.99, 28].map(label)).toEqual([
    'Underweight',
    'Normal',
    'Normal',
    'Overweight',
    'Overweight',
    'Obese',
  ]);
});

describe('steps', () => {
  const run: Workout = { type: 'running', indoor: false, distance: 5, duration: 30, calories: 350 };

  it('cost more for the tall and heavy, and a mean where the body is unknown', () => {
    expect(estimateNEAT(10000)).toBe(400);
    expect(estimateNEAT(10000, 70, 170)).toBe(405);
  });

  // At 170 cm a step is 0.7055 m, so 5 km make 7087 steps. Without a height or a distance, 30
  // minutes at 160 steps count as 4800. Indoor runs and cycling add none.
  it('of a workout come from its distance, else from its minutes', () => {
    expect(estimateWorkoutSteps([run], 170)).toBe(7087);
    expect(estimateWorkoutSteps([run])).toBe(4800);
    expect(estimateWorkoutSteps([{ ...run, distance: null, indoor: null }], 170)).toBe(4800);
    expect(
      estimateWorkoutSteps(
        [
          { ...run, indoor: true },
          { ...run, type: 'cycling' },
        ],
        170,
      ),
    ).toBe(0);
  });

  // Of 12000 steps, 7087 belong to the run and 4913 remain. With 6000 steps the subtraction would
  // go below zero, so all of them count.
  it('of a workout are not counted twice, unless the estimate exceeds the day', () => {
    const neat = (steps: number) => calculateTDEE(1600, 0, 0, steps, null, 0, 70, 170, [run]).neat;
    expect(neat(12000)).toBe(estimateNEAT(4913, 70, 170));
    expect(neat(6000)).toBe(estimateNEAT(6000, 70, 170));
  });
});

// A measured value is used if it is plausible beside the estimate from steps: 300 is taken, but
// 150 and 500 give way to the estimated 200. Without steps there is nothing to compare, and 500
// stands. In the row with a workout, its 100 is added to the 200 from steps.
describe('the energy of a day', () => {
  // Without weight and height, 5000 steps count as 200 kcal.
  it.each([
    { active: 300, steps: 5000, workout: 0, exercise: 300, useAEB: true, useNeatFallback: false },
    { active: 200, steps: 5000, workout: 0, exercise: 200, useAEB: true, useNeatFallback: false },
    { active: 150, steps: 5000, workout: 0, exercise: 200, useAEB: false, useNeatFallback: true },
    { active: 500, steps: 5000, workout: 0, exercise: 200, useAEB: false, useNeatFallback: true },
    { active: 900, steps: 5000, workout: 100, exercise: 300, useAEB: false, useNeatFallback: false },
    { active: 500, steps: 0, workout: 0, exercise: 500, useAEB: true, useNeatFallback: false },
    { active: 0, steps: 0, workout: 0, exercise: 0, useAEB: false, useNeatFallback: true },
  ])(
    'measured $active, $steps steps, workout $workout: $exercise',
    ({ active, steps, workout, ...expected }) => {
      expect(calculateTDEE(1600, active, 0, steps, null, workout)).toMatchObject(expected);
    },
  );

  // At noon half of the basal 1600 has been used. The 2000 kcal eaten add 200, which makes 1000 so
  // far and 1800 for the full day. A past day, or no date, counts in full.
  it('counts only the hours that have passed today', () => {
    const noon = new Date(2024, 4, 10, 12, 0);
    const day = (date?: string) => calculateTDEE(1600, 0, 2000, 0, date, 0, null, null, null, noon);
    expect(day('2024-05-10')).toMatchObject({ bmrElapsed: 800, tef: 200, total: 1000, totalFull: 1800 });
    expect(day('2024-05-09')).toMatchObject({ bmrElapsed: 1600, total: 1800 });
    expect(day().bmrElapsed).toBe(1600);
  });
});
