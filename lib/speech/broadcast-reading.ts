import type { AppLocale } from '@/constants/i18n/types';
import type { PlayEnd } from '@/lib/platform/audio-player';
import {
  getCachedVoices,
  getOnlineVoiceId,
  getOnlineVoices,
  isStreamVoice,
  syncOnlineVoices,
} from '@/lib/speech/online-voices';
import { activatePlaybackSession, deactivateAudioSession } from '@/lib/speech/session';
import { playNotificationRing } from '@/lib/speech/sounds';
import { speaker } from '@/lib/speech/speaker';
import { readAloud } from '@/lib/speech/speech';
import { withTimeout } from '@/lib/utils/wait';

/**
 * How long to wait for the list of voices. Without a network its request is repeated several times, which would delay
 * the phone's voice.
 */
const LIST_MS = 2_000;

const DEFAULT_VOICE: Record<AppLocale, string> = { zh: 'v_cosy_f', en: 'v_cosy_en_emma' };

/** The chosen voice if it can be streamed, else the first one that can. Only these begin at once. */
export async function pickBroadcastVoice(lang: AppLocale): Promise<string> {
  if (getCachedVoices().length === 0) await withTimeout(LIST_MS, syncOnlineVoices());
  const chosen = getOnlineVoiceId(lang);
  const streaming = getOnlineVoices(lang).filter(({ id }) => isStreamVoice(id));
  return (streaming.find(({ id }) => id === chosen) ?? streaming[0])?.id ?? DEFAULT_VOICE[lang];
}

interface Broadcast {
  text: string;
  lang: AppLocale;
  chime: boolean;
  signal: AbortSignal;
}

export async function readBroadcast({ text, lang, chime, signal }: Broadcast): Promise<PlayEnd> {
  // The speech is synthesised while the ring sounds.
  const gate = activatePlaybackSession().then(async () => {
    if (chime) await playNotificationRing(signal);
  });
  const end = await readAloud(
    text,
    {
      provider: 'edge',
      language: lang === 'en' ? 'en-US' : 'zh-CN',
      voice: await pickBroadcastVoice(lang),
      rate: 0.95,
      sentenceStream: true,
    },
    { signal, gate },
  );
  // If another speech has taken over, it has set an audio mode of its own.
  if (!signal.aborted || speaker.get() === null) await deactivateAudioSession();
  return end;
}
