/*
 * Feeds plain values to three helpers, without starting a server: one gathers dialing codes and
 * senders from region rows, one picks a code out of a field's text, and one compares typed text
 * with an address or a word.
 */
import { expect, it } from 'vitest';

import { codeDigits } from './code-digits';
import { isDeletionConfirmed } from './deletion-request';
import { regionsOf } from './sms-regions';

it('takes codes, without repeats, and senders from the enabled regions', () => {
  const row = (country_iso: unknown, dialing_code: unknown, from_number: unknown = null) => ({
    country_iso,
    dialing_code,
    from_number,
  });
  // 61 as a number and "61" as text count as one code, null adds none, and the sender's country is
  // trimmed and put in capitals.
  expect(regionsOf([row(' ca ', '+1', ' +1613 '), row('AU', 61), row('XX', '61'), row('YY', null)])).toEqual({
    dials: ['1', '61'],
    senders: { CA: '+1613' },
  });
  expect(regionsOf([row('CA', '')]).dials).toEqual(['1']);
});

it.each([
  ['123-456', '123456'],
  ['Your code is 123456. It is valid for 10 minutes.', '123456'],
  ['12a', '12'],
  // The new text was typed or pasted at the end of the field's old text.
  ['0000001', '000000', '000000'],
  ['000000123-456', '123456', '000000'],
  ['12123456', '123456', '12'],
])('reads the code in "%s": %s', (text, code, before = '') => {
  // After "000000", the text "000000123-456" adds six digits, which replace the old ones.
  // "0000001" adds just one, so the first six digits stay.
  expect(codeDigits(text, before)).toBe(code);
});

it.each([
  [' Ann@Example.com ', 'ann@example.com', 'en', true],
  ['DELETE', 'ann@example.com', 'en', false],
  [' delete', '', 'en', true],
  ['delete', 'x1@PrivateRelay.appleid.com', 'en', true],
  ['DELETE', '', 'zh', false],
  ['删除', '', 'zh', true],
] as const)('"%s" confirms the deletion of "%s" (%s): %s', (typed, email, locale, confirmed) => {
  expect(isDeletionConfirmed(typed, email, locale)).toBe(confirmed);
});
