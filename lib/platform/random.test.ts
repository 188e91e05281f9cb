/*
 * Checks one generated id for lowercase hex, version digit and variant digit.
 */
import { expect, it } from 'vitest';

import { uuid } from '@/lib/platform/random';

it('uuid gives version 4 ids', () => {
  expect(uuid()).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
});
