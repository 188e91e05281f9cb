/*
 * Checks how a profile becomes a pregnancy or breastfeeding stage, and how that stage becomes
 * daily targets. The stage table walks along the limits between stages, and the target table
 * reuses a few fixed profiles, some with complications or twins added. Every call gets the same
 * fixed moment, so the results do not depend on the day of the run.
 */
import { describe, expect, it } from 'vitest';

import { addDays } from '@/lib/dates/local-date';
import {
  calculateAdjustedTargets,
  getNutritionStage,
  getStageDescription,
  type PregnancyProfile,
} from '@/lib/nutrition/pregnancy';

const TODAY = '2024-07-15';
/**
 * Late in the evening of TODAY in local time. Code that took the UTC date here would already get
 * July 16 in zones well behind UTC.
 */
const NOW = new Date(2024, 6, 15, 22, 0);
const due = (days: number): PregnancyProfile => ({
  reproductive_mode: 'pregnant',
  due_date: addDays(TODAY, days),
});
const baby = (born: string): PregnancyProfile => ({
  reproductive_mode: 'breastfeeding',
  baby_birth_date: born,
});
/**
 * Days 80, 180 and 270 of 280, so weeks 11, 25 and 38, well inside their trimesters.
 */
const [T1, T2, T3] = [due(200), due(100), due(10)];
/**
 * Born a month apart, on both sides of the limit: `monthsSince` has to give at most 6 for the
 * first and more for the second.
 */
const [EARLY, LATE] = [baby('2024-01-31'), baby('2023-12-31')];

// 183 days before the due date is day 97, still week 13, and 182 days before it is day 98, the
// start of week 14. The third trimester starts the same way at day 196, week 28.
describe('the stage', () => {
  it.each([
    [due(300), 't1'],
    [due(183), 't1'],
    [due(182), 't2'],
    [due(85), 't2'],
    [due(84), 't3'],
    [due(-5), 't3'],
    [{ reproductive_mode: 'pregnant' }, 't1'],
    [EARLY, 'bf_early'],
    [LATE, 'bf_late'],
    [{ reproductive_mode: 'breastfeeding' }, 'bf_early'],
    [{ reproductive_mode: 'none', due_date: TODAY }, 'none'],
    [{}, 'none'],
  ] as const)('of %j is %s', (profile, stage) => {
    expect(getNutritionStage(profile, NOW)).toBe(stage);
  });

  it('has a name in both languages', () => {
    expect(getStageDescription(T2, 'en', NOW)).toBe('2nd Trimester');
    expect(getStageDescription(T2, 'fr', NOW)).toBe('孕中期');
    expect(getStageDescription({}, 'en', NOW)).toBe('');
  });
});

// Each row lists only the targets it is about, named as in the column, so the `gi` of the rules is
// `avg_gi` here. With twins, the 2100 kcal of the second trimester become 2400, while 'infections'
// changes nothing.
it.each<[string, PregnancyProfile, Record<string, number>]>([
  [
    'first trimester',
    T1,
    {
      ...{ calories: 1800, protein: 55, water: 1700, folic_acid: 600, iron: 20, dha: 300, iodine: 230 },
      ...{ vitamin_a: 770, caffeine: 200, alcohol: 0, vitamin_b6: 1.9, zinc: 11, selenium: 60 },
      ...{ vitamin_d2: 15, vitamin_d3: 20, avg_gi: 55 },
    },
  ],
  [
    'second trimester',
    T2,
    {
      ...{ calories: 2100, protein: 70, water: 1900, calcium: 1000, iron: 24, magnesium: 360 },
      ...{ potassium: 2800, vitamin_c: 115, vitamin_b1: 1.6, vitamin_b2: 1.6 },
    },
  ],
  ['third trimester', T3, { calories: 2250, protein: 85, fiber: 28, iron: 29, water: 1900 }],
  [
    'breastfeeding',
    EARLY,
    {
      ...{ calories: 2300, protein: 80, water: 2300, folic_acid: 550, iron: 24, dha: 350, vitamin_c: 150 },
      ...{
        vitamin_a: 1300,
        iodine: 240,
        caffeine: 300,
        selenium: 70,
        zinc: 12,
        vitamin_b12: 2.8,
        vitamin_b6: 1.8,
      },
    },
  ],
  [
    'breastfeeding an older baby',
    LATE,
    {
      ...{ calories: 2200, protein: 75, water: 2100, folic_acid: 500, magnesium: 340, potassium: 2700 },
      ...{ vitamin_c: 130, vitamin_b1: 1.5, vitamin_b2: 1.5, vitamin_b6: 1.7 },
    },
  ],
  ['gdm', { ...T3, pregnancy_complications: ['gdm'] }, { avg_gi: 45, carbs: 200, fiber: 30 }],
  [
    'twins after the minimums of hypertension',
    { ...T2, fetus_count: 2, pregnancy_complications: ['hypertension', 'infections'] },
    { protein: 90, calcium: 1400, calories: 2400, iron: 29 },
  ],
  ['twins at the breast', { ...EARLY, fetus_count: 2 }, { calories: 2300, protein: 80 }],
  ['anemia', { ...T1, pregnancy_complications: ['anemia'] }, { iron: 30, vitamin_c: 150 }],
  ['hyperemesis', { ...T1, pregnancy_complications: ['hyperemesis'] }, { vitamin_b6: 2.5 }],
])('targets: %s', (_, profile, expected) => {
  const targets = calculateAdjustedTargets(profile, undefined, NOW)!;
  expect(Object.keys(targets)).toHaveLength(30);
  for (const [key, value] of Object.entries(expected)) {
    // The values must match exactly, because binary noise would be stored and shown.
    expect([key, targets[`intake_${key}_target` as keyof typeof targets]]).toEqual([key, value]);
  }
});

it('gives nobody else such targets', () => {
  expect(calculateAdjustedTargets({ reproductive_mode: null }, undefined, NOW)).toBeNull();
});
