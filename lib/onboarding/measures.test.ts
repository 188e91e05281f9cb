/*
 * Checks how typed weights and heights become metric values: the number is read from the text,
 * limited in the unit in which it was typed and only then converted.
 */
import { expect, it } from 'vitest';

import {
  feetAndInches,
  onlyDecimals,
  typedCm,
  typedFeetAndInches,
  typedWeight,
  weightIn,
} from '@/lib/onboarding/measures';

it.each([
  ['70.55', 'kg', 70.55],
  // If the comma were dropped, 70,5 would be 705 and limited to 250.
  ['70,5', 'kg', 70.5],
  ['300', 'kg', 250],
  ['12', 'kg', 30],
  ['.', 'kg', null],
  ['', 'lb', null],
  ['160', 'lb', 72.58],
  ['160,4', 'lb', 72.76],
  ['600', 'lb', 249.48],
  ['50', 'lb', 29.94],
] as const)('"%s" typed in %s is %s kg', (typed, unit, kg) => {
  expect(typedWeight(onlyDecimals(typed), unit)).toBe(kg);
});

// This needs kilograms with two decimals: 0.1 lb is about 0.045 kg, so a single decimal would
// merge neighbouring values.
it('a typed weight reads the same when it is shown again', () => {
  for (let lb = 66; lb <= 550; lb += 0.1) {
    // Rounding removes the error that builds up when 0.1 is added repeatedly.
    const typed = String(Math.round(lb * 10) / 10);
    expect(String(weightIn('lb', typedWeight(typed, 'lb')!))).toBe(typed);
  }
});

it.each([
  ['260', 250],
  ['0', 100],
  ['172', 172],
  ['', null],
])('"%s" typed in cm is %s', (typed, cm) => expect(typedCm(typed)).toBe(cm));

// 9 ft 15 in is limited to 8 ft 11 in, which is 107 in. Empty feet become the 5 of 175 cm.
it.each([
  ['9', '15', 272],
  ['2', '0', 91],
  ['5', '', 152],
  ['', '5', 165],
  ['', '', null],
])('%s ft %s in typed over 175 cm is %s cm', (feet, inches, cm) => {
  expect(typedFeetAndInches({ feet, inches }, 175)).toBe(cm);
});

it('gives a height in whole inches', () => {
  expect(feetAndInches(175)).toEqual({ feet: 5, inches: 9 });
  // 182 cm is about 71.65 in. Rounding to 72 before the division avoids 5 ft 12 in.
  expect(feetAndInches(182)).toEqual({ feet: 6, inches: 0 });
});
