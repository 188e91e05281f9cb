/*
 * Fills the key-value store with keys of both kinds, runs `clearUserCaches` and compares
 * everything that is left.
 */
import { expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import type { LocalKey } from '@/lib/kv/keys';
import { setLocaleOverride } from '@/lib/settings/locale';

import { clearUserCaches, onUserCachesCleared } from './user-cache';

it('leaves the phone clean for its next user, and the phone’s own choices alone', () => {
  const ofUser = [
    'theme_mode',
    'photo_ai_consent_v1',
    'water_unit',
    'reminder_settings_v1',
    'legal_limited_mode',
    'onboarding_draft_v2',
    'onboarding_draft_v2::anna',
    'onboarding_draft_v2::guest',
    'daily_evaluation_cache::anna',
    'weight_carry_v1::anna',
    'siri_key_issued_for_v1',
  ];
  // A user's suffix does not decide alone: this tour key stays, while `weight_carry_v1::anna`
  // goes.
  const ofPhone = ['onboarding_seen', 'time_format', 'ravo_whisper_model', 'home_tour_seen_v3::anna'];
  for (const key of [...ofUser, ...ofPhone]) kv.set(key as LocalKey, '1');
  setLocaleOverride('en');
  const broken = vi.fn(() => {
    throw new Error('broken');
  });
  const cache = vi.fn();
  // Owners run in the order of their registration, so `cache` is reached only if the error of
  // `broken` is caught.
  onUserCachesCleared(broken);
  onUserCachesCleared(cache);

  clearUserCaches();
  expect(kv.keys().sort()).toEqual(ofPhone.sort());
  expect(cache).toHaveBeenCalledTimes(1);
});
