/*
 * Checks each conversion against an exact result, rounding included: 68 inches are 172.72 cm and
 * must give 173.
 */
import { expect, it } from 'vitest';

import { inchesToCm, kgToLb, lbToKg, lbToKgPrecise, minBMI185Weight } from '@/lib/onboarding/units';

it.each([
  [kgToLb, 65, 143.3],
  [lbToKg, 160, 72.6],
  [lbToKgPrecise, 160, 72.58],
  [inchesToCm, 68, 173],
  [minBMI185Weight, 170, 54],
  [minBMI185Weight, 200, 74],
  [minBMI185Weight, 0, 0],
])('%o converts %d to %d', (convert, from, to) => expect(convert(from)).toBe(to));
