/*
 * Turns the stored listening settings into milliseconds and flags, with usual values for entries
 * that are absent or unknown.
 */
import { kv } from '@/lib/kv';
import type { RavoOptions } from '@/lib/ravo/types';

const SILENCE_MS = new Map<string | null, number>([
  ['low', 3000],
  ['high', 500],
]);
const USUAL_SILENCE_MS = 1500;
const USUAL_END_SECONDS = 15;

/** Reads the user's settings for how Ravo listens. */
export function readVoiceSettings(): Required<
  Pick<RavoOptions, 'autoListen' | 'silenceTimeout' | 'autoEndTimeout'>
> {
  const end = kv.get('ravo_auto_end') ?? '';
  const seconds = parseInt(end, 10);
  // For the automatic end, "20" gives 20000, "off" gives 0, and "0" or a word gives 15000.
  return {
    autoListen: kv.get('ravo_auto_listen') === 'true',
    silenceTimeout: SILENCE_MS.get(kv.get('ravo_silence_sensitivity')) ?? USUAL_SILENCE_MS,
    autoEndTimeout:
      end === 'off' || end === 'forever' ? 0 : (seconds > 0 ? seconds : USUAL_END_SECONDS) * 1000,
  };
}
