/*
 * Checks that a past day's energy balance adds up from rest, movement and food, and that its basal
 * rate agrees with today's.
 */
import { expect, it } from 'vitest';

import { deficitPoints, historyBMR } from '@/lib/home/deficit-history';
import { calculateAge, calculateBMR } from '@/lib/nutrition/energy';

const body = {
  gender: 'male',
  height: 170,
  weight: 70,
  birthday: '1990-01-01',
  body_fat_percentage: null,
} as const;

it.each([
  // A day of cycling: beside so few steps, the measured energy alone would be taken for a measuring error.
  ['with the stored movement', { movement: 600, exercise: 600, steps: 1000 }, 600],
  ['from steps where the day has no energy', { movement: null, exercise: 200, steps: 8000 }, 324],
])('a past day is worked out %s', (_, moved, expected) => {
  const day = { date: '2026-03-01', intake: 1800, ...moved };
  // The 180 is a tenth of the intake, spent on digesting it. With 600 kcal of movement, the
  // deficit is the basal rate + 600 + 180 - 1800, so 1020 below the basal rate.
  expect(deficitPoints([day], body)).toEqual([
    { date: day.date, deficit: historyBMR(body) + expected + 180 - 1800 },
  ]);
});

it('takes the same basal rate as the card of today', () => {
  const { height, weight, birthday } = body;
  const today = calculateBMR('other', weight, height, calculateAge(birthday));
  expect(historyBMR({ ...body, gender: 'other' })).toBe(today);
});
