import { expect, it } from 'vitest';

import { clampTargetWeight, defaultTargetWeight, targetWeightLimits } from '@/lib/onboarding/flex-loss';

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
  expect(clampTargetWeight(64, 70, 190)).toBe(67);
});
