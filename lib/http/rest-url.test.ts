/*
 * Checks that a value can neither end its filter nor start another.
 */
import { expect, it } from 'vitest';

import { inList, restUrl } from '@/lib/http/rest-url';

it('filters keep ordinary values as they are and close the others in', () => {
  const filter = (value: string) => restUrl('meals', { id: value }).split('/meals?id=')[1];
  expect(filter('eq.2026-01-31')).toBe('eq.2026-01-31');
  expect(filter('eq.a&user_id=neq.0')).toBe('eq.a%26user_id%3Dneq.0');
  // `inList` quotes and escapes first, then `restUrl` encodes the result.
  expect(filter(inList(['evaluation', 'a,b)"']))).toBe('in.(evaluation%2C%22a%2Cb)%5C%22%22)');
});
