import type { AppLocale } from '@/constants/i18n/types';
import { startSpeech, stop } from '@/lib/speech/speaker';
import { cleanForTTS } from '@/lib/speech/text';

export interface BroadcastOptions {
  /** Whether a ring sounds first */
  chime?: boolean;
  /** Spoken right before the text. */
  prefix?: string;
}

/**
 * Reads advice aloud and silences any other speech. Resolves when the text was read or silenced, or has failed. The
 * home screen loads this file, so the code that makes the speech is imported only when needed.
 */
export async function speakBroadcast(
  text: string,
  lang: AppLocale,
  { chime = false, prefix = '' }: BroadcastOptions = {},
): Promise<void> {
  if (!cleanForTTS(text)) return stop();
  const { ended } = startSpeech(async (signal) => {
    const { readBroadcast } = await import('@/lib/speech/broadcast-reading');
    return readBroadcast({ text: cleanForTTS(prefix + text), lang, chime, signal });
  });
  await ended;
}

/** Ends all speech of the app, not only a broadcast. */
export const stopBroadcast = stop;
