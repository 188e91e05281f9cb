/*
 * Checks that the clean-up runs once and changes only the settings of the old engines. Each row
 * gives the whole store before and after, so a key left behind or removed by mistake fails the
 * test.
 */
import { beforeEach, expect, it } from 'vitest';

import { kv } from '@/lib/kv';
import type { LocalKey } from '@/lib/kv/keys';
import { cleanupLegacyLocalTTS } from '@/lib/speech/legacy-speech';

const DONE = { legacy_local_tts_cleaned: 'true' };

beforeEach(() => kv.keys().forEach((key) => kv.remove(key)));

// In the last row the old speaker stays, which shows that a marked phone is left untouched.
it.each<[string, Record<string, string>, Record<string, string>]>([
  ['a fresh phone', {}, DONE],
  [
    'the old engine',
    { tts_provider: 'neural', tts_neural_speaker: '3' },
    { ...DONE, tts_provider: 'system' },
  ],
  ['another voice', { tts_provider: 'edge', tts_kokoro_speaker_en: 'a' }, { ...DONE, tts_provider: 'edge' }],
  ['a cleaned phone', { ...DONE, tts_neural_speaker: '3' }, { ...DONE, tts_neural_speaker: '3' }],
])('cleans up after %s', (_, before, after) => {
  for (const [key, value] of Object.entries(before)) kv.set(key as LocalKey, value);
  cleanupLegacyLocalTTS();
  expect(Object.fromEntries(kv.keys().map((key) => [key, kv.get(key)]))).toEqual(after);
});
