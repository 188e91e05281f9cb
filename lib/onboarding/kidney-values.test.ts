import { expect, it } from 'vitest';

import { typedAcr, typedEgfr } from '@/lib/onboarding/kidney-values';

it.each([
  ['89', 89],
  // If the comma were dropped, 455 would be limited to 200 and lift the protein limit.
  ['45,5', 45.5],
  ['45，5', 45.5],
  ['1,200', 1.2],
  ['1.2.3', 1.2],
  ['> 60 mL', 60],
  ['0', 1],
  ['250', 200],
  ['', null],
  ['.', null],
])('an eGFR typed as "%s" is %s', (text, egfr) => expect(typedEgfr(text)).toBe(egfr));

it.each([
  ['61', 61],
  ['2,5', 2.5],
  ['12,50', 12.5],
  ['1,200', 1200],
  ['> 1,200.5', 1200.5],
  ['1,2000', 1.2],
  // A comma after a leading zero does not separate thousands.
  ['0,125', 1],
  ['20,000', 10_000],
  ['?', null],
])('an ACR typed as "%s" is %s', (text, acr) => expect(typedAcr(text)).toBe(acr));
