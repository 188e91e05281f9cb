/*
 * Checks that `kv` answers a throwing store with false, and text that is not valid JSON with null.
 */
import { expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import { kvStore } from '@/lib/platform/kv-store';

it('answers for a broken store instead of throwing', () => {
  const broken = vi.spyOn(kvStore, 'set').mockImplementation(() => {
    throw new Error('full');
  });
  expect(kv.set('a', '1')).toBe(false);
  broken.mockRestore();
  kv.set('a', '{');
  expect(kv.getJson('a')).toBeNull();
});
