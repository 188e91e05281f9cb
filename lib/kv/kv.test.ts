/*
 * Checks that `kv` reports a failed write by its result, and that `removeUserKeys` deletes the
 * user's keys but leaves others. The tests share one store, which is emptied before each.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import { kvStore } from '@/lib/platform/kv-store';

beforeEach(() => kv.keys().forEach(kv.remove));

it('answers for a broken store instead of throwing', () => {
  const broken = vi.spyOn(kvStore, 'set').mockImplementation(() => {
    throw new Error('full');
  });
  expect(kv.set('water_unit', 'oz')).toBe(false);
  broken.mockRestore();
  kv.set('water_unit', '{');
  expect(kv.getJson('water_unit')).toBeNull();
});

it('knows whose each key is', () => {
  kv.set('water_unit', 'oz');
  kv.set('stage_targets_v1::anna', '{}');
  kv.set('home_tour_seen_v3::anna', 'done');
  kv.set('time_format', '24h');
  // @ts-expect-error: a key that nobody has declared would stay for the next user
  kv.set('my_new_cache', '1');
  // @ts-expect-error
  kv.set('stage_targets_v2::anna', '{}');

  // `stage_targets_v1::anna` goes because it matches a starred prefix. The v2 key matches no
  // entry, so it stays.
  kv.removeUserKeys();
  expect(kv.keys().sort()).toEqual([
    'home_tour_seen_v3::anna',
    'my_new_cache',
    'stage_targets_v2::anna',
    'time_format',
  ]);
});
