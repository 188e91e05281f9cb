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
  /** A tag such as "zh-CN". English without one. */
  language?: string;
  /** Of an online voice or of one of the phone's. */
  voice?: string;
  /** For the phone's voice only. */
  rate?: number;
  /** Online, the first sentence sounds while the next are still being made. */
  sentenceStream?: boolean;
}

/** Each speech ends with exactly one of the three calls. */
export interface SpeechCallbacks {
  onDone?: () => void;
  /** Silenced, by the user or by the next speech. */
  onStopped?: () => void;
  onError?: () => void;
}

export interface SpeakOptions extends VoiceOptions, SpeechCallbacks {
  /** Nothing sounds before it settles. */
  startGate?: Promise<unknown>;
}

export const getTtsProvider = (): TtsProvider => (kv.get('tts_provider') === 'system' ? 'system' : 'edge');

const familyOf = (language = ''): AppLocale => (language.toLowerCase().startsWith('zh') ? 'zh' : 'en');

// Former versions stored online voices here.
for (const key of ['tts_voice_zh', 'tts_voice_en'] as const) {
  if (kv.get(key)?.includes('Neural')) kv.remove(key);
}

/** The phone's voices. */
export const getAvailableVoices = (): Promise<Result<SystemVoice[]>> => systemTts.getVoices();

/** By "zh" or the first two letters of a language: whether the phone has a voice for it. */
const phoneSpeaks = new Map<string, boolean>();
const warned = new Set<string>();

/** Call it when the user may have installed voices. */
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

/** In the language of the speech, since it concerns that language. */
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

/** The online voice that reads: the given one, else the user's choice for the language. */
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

/** Reads by whole files: the first sentence, and the rest while it plays. */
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

/** Reads with an online voice, by the quickest way that it has. */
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

/** Reads a text within a speech that has begun. When one way fails, the next one takes over. */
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
 * Reads a text aloud, in place of what is read now, and resolves at the end. Nothing happens, and nothing is
 * reported, when `cleanForTTS` leaves nothing of the text.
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
