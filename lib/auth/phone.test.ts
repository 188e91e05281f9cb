/*
 * Checks tables of typed numbers against the digits and the E.164 form made from them, using the
 * real libphonenumber rules, not a mock.
 */
import { expect, it } from 'vitest';

import { buildE164, normalizePhoneLocal } from './phone';

it.each([
  ['+1 (415) 555-0100', '1', '4155550100'],
  ['+1 (415) 555-0100', '', '14155550100'],
  ['020 7946 0018', '44', '2079460018'],
  ['+44 20.7946.0018', '44', '2079460018'],
  ['+353 (0)85 555 0100', '353', '855550100'],
  // The prefix 00 for calls abroad is not recognised, so the calling code after it stays.
  ['0061 491 570 156', '61', '61491570156'],
  ['call me', '1', ''],
  [undefined, '1', ''],
])('takes the national digits out of %s (code %s): %s', (typed, dial, digits) => {
  expect(normalizePhoneLocal(typed, dial)).toBe(digits);
});

// The short US number is refused only if the rules load: without them, `buildE164` accepts
// whatever has a digit left. The row without a country skips the national parse and is judged by
// +353855550100 alone.
it.each([
  ['US', '1', '415 555 0100', true, '+14155550100'],
  ['AU', '+61', '0491 570 156', true, '+61491570156'],
  ['', '353', '855550100', true, '+353855550100'],
  ['IE', '353', '+353 (0)85 555 0100', true, '+353855550100'],
  ['US', '1', '415 555 010', false, '+1415555010'],
  ['GB', '44', '', false, '+44'],
])('builds the number of %s +%s %s: valid %s, %s', async (iso, dial, typed, valid, e164) => {
  // `toMatchObject` ignores `national`, which the result also holds.
  expect(await buildE164(iso, dial, typed)).toMatchObject({ valid, e164 });
});
