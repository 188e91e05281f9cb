/*
 * Checks the weight range, the preselected target, the pound conversion and the date range of a
 * weight-loss plan against fixed numbers.
 */
import { expect, it } from 'vitest';

import {
  clampTargetWeight,
  defaultTargetWeight,
  kgOfLoss,
  lossIn,
  targetDateLimits,
  targetWeightLimits,
} from '@/lib/onboarding/flex-loss';

it.each([
  ['a common weight', 70, 170, { bmiFloor: 54, lowest: 64, highest: 69.5 }, 66],
  ['near the lowest healthy weight', 58, 175, { bmiFloor: 57, lowest: 57, highest: 57.5 }, 57],
  ['below the lowest healthy weight', 55, 175, { bmiFloor: 57, lowest: 57, highest: 57.1 }, 57],
])('keeps a target for %s within small, healthy steps', (_, weight, height, limits, start) => {
  expect(targetWeightLimits(weight, height)).toEqual(limits);
  expect(defaultTargetWeight(weight, height)).toBe(start);
});

it('brings a target back that an older weight or height allowed', () => {
  expect(clampTargetWeight(74, 70, 170)).toBe(69.5);
  expect(clampTargetWeight(60, 72.58, 170)).toBe(66.58);
  expect(clampTargetWeight(66.123, 70, 170)).toBe(66.12);
  // At 190 cm the floor of 67 is above 70 - 6 = 64, so the height decides.
  expect(clampTargetWeight(64, 70, 190)).toBe(67);
});

it('stores the lowest mark of a scale in pounds as a healthy weight', () => {
  expect(lossIn('lb', 57).toFixed(1)).toBe('125.7');
  // 125.7 / 2.20462 is about 57.017, just above the floor of 57, so the clamp only rounds it.
  expect(clampTargetWeight(kgOfLoss('lb', 125.7), 58, 175)).toBe(57.02);
});

it('offers days from four weeks to five years ahead', () => {
  expect(targetDateLimits(new Date('2026-02-10T12:00:00Z'))).toEqual({
    minDate: '2026-03-10',
    maxDate: '2031-02-10',
  });
  // 28 days lead to 10 March, so an `earliest` of 9 March changes nothing.
  expect(targetDateLimits(new Date('2026-02-10T12:00:00Z'), '2026-03-09').minDate).toBe('2026-03-10');
  expect(targetDateLimits(new Date('2026-02-10T12:00:00Z'), '2026-04-28').minDate).toBe('2026-04-28');
});
