/*
 * Checks that pieces cut in the middle of a two-byte sample still join into the backend's WAV
 * bytes, without the odd last byte.
 */
import { expect, it } from 'vitest';

import { pcmOfWav, wav } from '@/backend/speech/audio';
import { pcmToWav } from '@/lib/speech/pcm-stream';

it('frames sound that arrived in pieces, and drops half a sample', () => {
  const pcm = Buffer.from(Array.from({ length: 4801 }, (_, i) => i % 256));
  const file = Buffer.from(pcmToWav([pcm.subarray(0, 1001), pcm.subarray(1001)]));
  expect(file).toEqual(wav(pcm.subarray(0, 4800)));
  expect(pcmOfWav(file)).toHaveLength(4800);
});
