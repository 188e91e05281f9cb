/*
 * Keeps the list of online voices on the phone, along with the voice chosen for each language. The
 * versioned list fetches and caches the rows, and the functions below read only that cache, so
 * they answer at once but know no voices before the first sync.
 */
import type { AppLocale } from '@/constants/i18n/types';
import { kv } from '@/lib/kv';
import { supabase } from '@/lib/supabase';
import { createVersionedList } from '@/lib/supabase/versioned-list';
import { syncPrefToServer } from '@/lib/user-prefs';

export interface OnlineVoice {
  /** The speech gateway's id, such as "v_cosy_f" */
  id: string;
  name: string;
  lang: AppLocale;
  gender: string | null;
  supports_emotion: boolean;
  /** Whether the gateway can send this voice in pieces while it is still speaking */
  stream: boolean;
}

/**
 * Used only when nothing is chosen and the cache has no voice for the language.
 */
const DEFAULT_VOICE: Record<AppLocale, string> = { zh: 'v_cosy_f', en: 'v_edge_en_f' };

const voices = createVersionedList<OnlineVoice>({
  name: 'online-voices',
  items: 'voices',
  cacheKey: 'online_voices_cache',
  versionKey: 'online_voices_version',
  version: { table: 'tts_meta', column: 'voices_version' },
  // The order matters beyond display: the first voice of a language is the one used until the user
  // chooses.
  fetch: () =>
    supabase
      .from('tts_voices')
      .select('id, name, lang, gender, supports_emotion, stream')
      .eq('enabled', true)
      .order('sort', { ascending: true }),
  // Any language but "en" counts as Chinese, and a missing flag as false.
  toItem: (row) => ({
    id: String(row.id),
    name: String(row.name),
    lang: row.lang === 'en' ? 'en' : 'zh',
    gender: typeof row.gender === 'string' ? row.gender : null,
    supports_emotion: row.supports_emotion === true,
    stream: row.stream === true,
  }),
});

export const getCachedVoices = voices.getCached;
export const syncOnlineVoices = voices.sync;
export const getLocalVoicesInfo = voices.getLocalInfo;
export const fetchServerVoicesVersion = voices.fetchServerVersion;

export const getOnlineVoices = (lang: AppLocale): OnlineVoice[] =>
  getCachedVoices().filter((voice) => voice.lang === lang);

/** The voice that the user chose, else the first one for the language. */
export const getOnlineVoiceId = (lang: AppLocale): string =>
  kv.get(`tts_online_voice_${lang}`) || getOnlineVoices(lang)[0]?.id || DEFAULT_VOICE[lang];

/**
 * The id isn't compared with the list, so a voice that has left it stays chosen. An empty id works
 * like no choice.
 */
export function setOnlineVoiceId(lang: AppLocale, id: string): void {
  kv.set(`tts_online_voice_${lang}`, id);
  syncPrefToServer(`tts_online_voice_${lang}`, id);
}

/**
 * False for an unknown id too, and for every id while the cache is empty.
 */
export const isStreamVoice = (id: string): boolean =>
  getCachedVoices().some((voice) => voice.id === id && voice.stream);
