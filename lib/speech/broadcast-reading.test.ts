/*
 * Checks which voice reads advice, and that picking it leaves the user's own choice alone. The
 * voice list is put straight into the cache, and as it is never empty, no test waits for a sync.
 */
import { beforeEach, expect, it } from 'vitest';

import { kv } from '@/lib/kv';
import { pickBroadcastVoice } from '@/lib/speech/broadcast-reading';
import { getOnlineVoiceId, setOnlineVoiceId } from '@/lib/speech/online-voices';

beforeEach(() => {
  for (const key of kv.keys()) kv.remove(key);
  const voice = (id: string, stream: boolean) => ({ id, lang: 'en', stream });
  // "whole" stands first but can't be streamed, so the first voice and the first streaming voice
  // differ.
  kv.setJson('online_voices_cache', [voice('whole', false), voice('first', true), voice('second', true)]);
});

it.each([
  ['the chosen voice', 'second', 'second'],
  ['a voice that begins at once, whatever was chosen', 'whole', 'first'],
  ['the first voice that begins at once', '', 'first'],
])('advice is read by %s', async (_case, chosen, expected) => {
  setOnlineVoiceId('en', chosen);
  expect(await pickBroadcastVoice('en')).toBe(expected);
  // An empty choice counts as none and leads to the first voice of the list.
  expect(getOnlineVoiceId('en')).toBe(chosen || 'whole');
});

it('a language without voices has a default, one for advice and one for the rest', async () => {
  expect([await pickBroadcastVoice('zh'), getOnlineVoiceId('zh')]).toEqual(['v_cosy_f', 'v_cosy_f']);
  kv.setJson('online_voices_cache', [{ id: 'v_zh', lang: 'zh', stream: true }]);
  expect([await pickBroadcastVoice('en'), getOnlineVoiceId('en')]).toEqual(['v_cosy_en_emma', 'v_edge_en_f']);
});
