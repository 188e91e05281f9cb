import type { AppLocale } from '@/constants/i18n/types';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import type { PlayEnd } from '@/lib/platform/audio-player';
import { systemTts, type SystemVoice } from '@/lib/platform/system-tts';
import { getEdgeVoices, isGatewayConfigured, synthesize } from '@/lib/speech/gateway';
import { getOnlineVoiceId, isStreamVoice } from '@/lib/speech/online-voices';
import { speakOnlineSentences, speakOnlineStream } from '@/lib/speech/pcm-stream';
import { type Clip, playInOrder, type Reading } from '@/lib/speech/playlist';
import { activatePlaybackSession } from '@/lib/speech/session';
import { startSpeech } from '@/lib/speech/speaker';
import { cleanForTTS, splitSentences } from '@/lib/speech/text';
import type { Result } from '@/lib/utils/result';

/** The online voices ("edge") or the phone's own. */
export type TtsProvider = 'edge' | 'system';

export interface VoiceOptions {
  provider?: TtsProvider;
  /** A language tag such as "zh-CN"; English by default */
  language?: string;
  /** The id of an online voice or of one of the phone's voices */
  voice?: string;
  /** The speaking rate. Only the phone's voices use it. */
  rate?: number;
  /** Whether an online voice begins with the first sentence while the next ones are still being synthesised */
  sentenceStream?: boolean;
}

/** Each speech ends with exactly one of these calls. */
export interface SpeechCallbacks {
  onDone?: () => void;
  /** Called when the user or another speech has silenced this one. */
  onStopped?: () => void;
  onError?: () => void;
}

export interface SpeakOptions extends VoiceOptions, SpeechCallbacks {
  /** Playing waits until this settles. */
  startGate?: Promise<unknown>;
}

export const getTtsProvider = (): TtsProvider => (kv.get('tts_provider') === 'system' ? 'system' : 'edge');

const familyOf = (language = ''): AppLocale => (language.toLowerCase().startsWith('zh') ? 'zh' : 'en');

// Former versions stored online voices under the keys that now hold the phone's voices.
for (const key of ['tts_voice_zh', 'tts_voice_en'] as const) {
  if (kv.get(key)?.includes('Neural')) kv.remove(key);
}

export const getAvailableVoices = (): Promise<Result<SystemVoice[]>> => systemTts.getVoices();

/** Whether the phone has a voice for a language, by the first two letters of the language tag */
const phoneSpeaks = new Map<string, boolean>();
const warned = new Set<string>();

/** Call this when the user may have installed voices. */
export function resetSystemVoiceCache(): void {
  phoneSpeaks.clear();
  warned.clear();
}

const codeOf = (language = 'en'): string => language.slice(0, 2).toLowerCase();

async function hasSystemVoiceFor(language?: string): Promise<boolean> {
  const code = codeOf(language);
  const known = phoneSpeaks.get(code);
  if (known !== undefined) return known;
  const voices = await getAvailableVoices();
  // Some engines list no voices and still read.
  if (!voices.success || voices.data.length === 0) return true;
  const found = voices.data.some((voice) => codeOf(voice.language) === code);
  phoneSpeaks.set(code, found);
  return found;
}

/** Warns once for each language. The message is in Chinese for Chinese speech, whatever the app's language is. */
function warnOfMissingVoice(language?: string): void {
  const code = codeOf(language);
  if (warned.has(code)) return;
  warned.add(code);
  NetToast.warning(
    code === 'zh'
      ? '本机没有该语言的系统语音，已改用在线语音播报'
      : 'No system voice for this language — switched to the online voice',
  );
}

const isOnlineVoice = (voice: string): boolean => voice.startsWith('v_') || voice.includes('Neural');

/** The online voice to use: the given one, else the user's choice for the language. */
export function resolveEdgeVoice(language?: string, voice = ''): string {
  const family = familyOf(language);
  if (isGatewayConfigured()) return voice.startsWith('v_') ? voice : getOnlineVoiceId(family);
  return voice.includes('Neural') ? voice : kv.get(`tts_edge_voice_${family}`) || getEdgeVoices(family)[0].id;
}

async function readWithPhone(
  text: string,
  { language, voice, rate }: VoiceOptions,
  { signal, gate }: Reading,
): Promise<PlayEnd> {
  await gate?.catch(() => {});
  if (signal.aborted) return { success: true, data: 'stopped' };
  signal.addEventListener('abort', systemTts.stop);
  const chosen = kv.get(`tts_voice_${familyOf(language)}`) ?? undefined;
  return systemTts.speak(text, { language, voice: voice && !isOnlineVoice(voice) ? voice : chosen, rate });
}

/** Reads a text from sound files: the first sentence, and then the rest, which is synthesised while the first plays. */
async function readFiles(text: string, voice: string, reading: Reading): Promise<PlayEnd> {
  const [first = text, ...others] = splitSentences(text);
  const parts = others.length > 0 ? [first, others.join('')] : [first];
  async function next(): Promise<Clip | null> {
    const part = parts.shift();
    if (part === undefined) return null;
    const clip = await synthesize(part, voice, reading.signal);
    if (!clip.success) parts.length = 0;
    return clip;
  }
  const { error } = await playInOrder({ ...reading, next });
  return error === null ? { success: true, data: 'ended' } : { success: false, error };
}

/** Reads with an online voice: streamed if possible, else from sound files. */
export async function readOnline(text: string, options: VoiceOptions, reading: Reading): Promise<PlayEnd> {
  const voice = resolveEdgeVoice(options.language, options.voice);
  if (isGatewayConfigured() && (options.sentenceStream || isStreamVoice(voice))) {
    const stream = options.sentenceStream ? speakOnlineSentences : speakOnlineStream;
    const end = await stream(text, voice, reading);
    if (end.success || reading.signal.aborted) return end;
  }
  const end = await readFiles(text, voice, reading);
  if (!end.success && !reading.signal.aborted) console.warn('[TTS] speakEdge error:', end.error);
  return end;
}

/**
 * Reads a text within a speech that has already started. If the chosen kind of voice is not available, the other kind
 * reads.
 */
export async function readAloud(text: string, options: VoiceOptions, reading: Reading): Promise<PlayEnd> {
  if ((options.provider ?? getTtsProvider()) === 'system') {
    if (await hasSystemVoiceFor(options.language)) return readWithPhone(text, options, reading);
    warnOfMissingVoice(options.language);
    return readOnline(text, options, reading);
  }
  const end = await readOnline(text, options, reading);
  if (end.success || reading.signal.aborted) return end;
  console.warn('[TTS] edge failed → fallback to system');
  return readWithPhone(text, options, reading);
}

export function reportEnd(end: PlayEnd, { onDone, onStopped, onError }: SpeechCallbacks): void {
  if (!end.success) onError?.();
  else if (end.data === 'stopped') onStopped?.();
  else onDone?.();
}

/**
 * Reads a text aloud, silences any other speech, and resolves at the end. If `cleanForTTS` leaves nothing of the text,
 * nothing happens and no callback is called.
 */
export async function speak(text: string, options: SpeakOptions = {}): Promise<void> {
  const words = cleanForTTS(text);
  if (!words) return;
  const { ended } = startSpeech((signal) => {
    const gate = Promise.all([activatePlaybackSession(), options.startGate?.catch(() => {})]);
    return readAloud(words, options, { signal, gate });
  });
  reportEnd(await ended, options);
}
