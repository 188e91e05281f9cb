import type { AppLocale } from '@/constants/i18n/types';
import { startSpeech, stop } from '@/lib/speech/speaker';
import { cleanForTTS } from '@/lib/speech/text';

export interface BroadcastOptions {
  /** A ring comes first. */
  chime?: boolean;
  /** Spoken right before the text. */
  prefix?: string;
}

/**
 * Reads advice aloud, in place of what is read now. Resolves when it is over: read, silenced or failed. Home uses
 * this file, so what makes the speech is loaded only now.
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

/** Ends all speech of the app, not only this one. */
export const stopBroadcast = stop;
