import type { AppLocale } from '@/constants/i18n/types';
import { readSessionToken } from '@/lib/ai-service/session';
import { ONLINE_TTS_GATEWAY_URL } from '@/lib/config';
import type { EventFraming } from '@/lib/http/event-stream';
import { files } from '@/lib/platform/files';
import type { Clip } from '@/lib/speech/playlist';
import { errorMessage } from '@/lib/utils/error-message';
import { randomLetters } from '@/lib/utils/random-letters';

export interface EdgeVoice {
  id: string;
  name: string;
  lang: AppLocale;
  gender: 'female' | 'male';
}

/** The voices to choose from in a build without a speech gateway. The first of a language is its default. */
const EDGE_VOICES: readonly EdgeVoice[] = [
  { id: 'zh-CN-XiaoxiaoNeural', name: '晓晓', lang: 'zh', gender: 'female' },
  { id: 'zh-CN-YunxiNeural', name: '云希', lang: 'zh', gender: 'male' },
  { id: 'zh-CN-XiaoyiNeural', name: '晓怡', lang: 'zh', gender: 'female' },
  { id: 'zh-CN-YunjianNeural', name: '云健', lang: 'zh', gender: 'male' },
  { id: 'zh-CN-YunyangNeural', name: '云扬', lang: 'zh', gender: 'male' },
  { id: 'zh-CN-YunxiaNeural', name: '云夏', lang: 'zh', gender: 'male' },
  { id: 'en-US-JennyNeural', name: 'Jenny', lang: 'en', gender: 'female' },
  { id: 'en-US-GuyNeural', name: 'Guy', lang: 'en', gender: 'male' },
  { id: 'en-US-AriaNeural', name: 'Aria', lang: 'en', gender: 'female' },
  { id: 'en-US-AndrewNeural', name: 'Andrew', lang: 'en', gender: 'male' },
  { id: 'en-US-AvaNeural', name: 'Ava', lang: 'en', gender: 'female' },
  { id: 'en-US-BrianNeural', name: 'Brian', lang: 'en', gender: 'male' },
];

export const getEdgeVoices = (lang: AppLocale): EdgeVoice[] =>
  EDGE_VOICES.filter((voice) => voice.lang === lang);

export const isGatewayConfigured = (): boolean => ONLINE_TTS_GATEWAY_URL !== '';

export const gatewayUrl = (path: string): string => `${ONLINE_TTS_GATEWAY_URL.replace(/\/$/, '')}${path}`;

/**
 * The user's access token. Empty when nobody is signed in, since the gateway also reads to people who are signed out.
 */
export const getAccessToken = async (): Promise<string> => (await readSessionToken()) ?? '';

export const gatewayHeaders = (token: string): Record<string, string> => ({
  'Content-Type': 'application/json',
  Authorization: `Bearer ${token}`,
});

/** The format of the gateway's events */
export const GATEWAY_EVENTS: EventFraming = {
  end: '\n\n',
  dataOf: (event) => (event.startsWith('data:') ? event.slice(5).trimStart() : null),
};

/** Stores a sound in the cache. The caller releases it after playing; an abort does so, too. */
export function writeSound(name: string, bytes: Uint8Array<ArrayBuffer>, signal: AbortSignal): Clip {
  const address = signal.aborted ? null : files.writeCache(name, bytes);
  if (!address) return { success: false, error: 'The sound was not stored.' };
  signal.addEventListener('abort', () => files.releaseCache(address));
  return { success: true, data: address };
}

/** Has the gateway synthesise a text. Resolves to the address of the stored sound. */
export async function synthesize(text: string, voice: string, signal: AbortSignal): Promise<Clip> {
  if (!isGatewayConfigured()) return { success: false, error: 'There is no speech gateway.' };
  try {
    const headers = gatewayHeaders(await getAccessToken());
    const body = JSON.stringify({ text, voice, format: 'wav' });
    const answer = await fetch(gatewayUrl('/tts'), { method: 'POST', headers, body, signal });
    if (!answer.ok) {
      return { success: false, error: `Gateway TTS error ${answer.status}: ${await answer.text()}` };
    }
    const bytes = new Uint8Array(await answer.arrayBuffer());
    if (bytes.length === 0) return { success: false, error: 'TTS: empty audio' };
    const isMp3 = /mpeg|mp3/i.test(answer.headers.get('content-type') ?? '');
    return writeSound(`online_tts_${randomLetters(8)}.${isMp3 ? 'mp3' : 'wav'}`, bytes, signal);
  } catch (error) {
    return { success: false, error: errorMessage(error) };
  }
}
