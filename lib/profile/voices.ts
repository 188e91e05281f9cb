/*
 * Turns the ids and language tags of the phone's voices into a sorted list with readable names,
 * and keeps the online voices in a store. `listSystemVoices` gets region and offline state from
 * `parseAndroidVoiceId`, then looks the region up in one table for both its rank and its name, so
 * the parser has to produce the lower-case form of the keys, such as 'en-gb'.
 */
import type { AppLocale } from '@/constants/i18n/types';
import type { SystemVoice } from '@/lib/platform/system-tts';
import { getCachedVoices, type OnlineVoice, syncOnlineVoices } from '@/lib/speech/online-voices';
import { createStore } from '@/lib/utils/store';

export interface VoiceOption {
  id: string;
  name: string;
  /** "female" or another word. */
  gender?: string;
  badge?: string;
}

/** The online voices that this phone loaded last. */
export const onlineVoices = createStore<readonly OnlineVoice[]>(getCachedVoices());

export const refreshOnlineVoices = async (): Promise<void> => onlineVoices.set(await syncOnlineVoices());

/**
 * A region may have a rank but no name. 'eng-usa' sorts with US English at 0 and is shown as
 * 'ENG-USA'.
 */
interface Region {
  rank: number;
  zh?: string;
  en?: string;
}

const MANDARIN = { rank: 0, zh: '普通话', en: 'Mandarin (Mainland)' };
const TAIWAN = { rank: 1, zh: '中文（台湾）', en: 'Mandarin (Taiwan)' };
const HONG_KONG = { rank: 2, zh: '中文（香港）', en: 'Chinese (Hong Kong)' };

/** The order of the regions of one language, and what they are called. */
const REGIONS: Record<string, Region | undefined> = {
  'cmn-cn': MANDARIN,
  'zh-cn': MANDARIN,
  'zho-chn': { rank: 0 },
  'cmn-tw': TAIWAN,
  'zh-tw': TAIWAN,
  'cmn-hk': HONG_KONG,
  'zh-hk': HONG_KONG,
  'yue-hk': { rank: 3, zh: '粤语（香港）', en: 'Cantonese (Hong Kong)' },
  'en-us': { rank: 0, zh: '美式英语', en: 'US English' },
  'eng-usa': { rank: 0 },
  'en-gb': { rank: 1, zh: '英式英语', en: 'UK English' },
  'en-ca': { rank: 2, zh: '加拿大英语', en: 'Canadian English' },
  'en-au': { rank: 3, zh: '澳洲英语', en: 'Australian English' },
  'en-ie': { rank: 4, zh: '爱尔兰英语', en: 'Irish English' },
  'en-nz': { rank: 5, zh: '新西兰英语', en: 'NZ English' },
  'en-in': { rank: 6, zh: '印度英语', en: 'Indian English' },
  'en-za': { rank: 7, zh: '南非英语', en: 'South African English' },
};
/**
 * Greater than the ranks in the table, which end at 7, so unknown regions come after the known
 * ones.
 */
const LAST = 999;

const OFFLINE = { zh: '离线', en: 'Offline' };
const ONLINE = { zh: '在线', en: 'Online' };

/** The region of a voice, and whether it works without a connection. `offline` is null if the id does not say so. */
export function parseAndroidVoiceId(identifier: string, language: string) {
  const id = identifier.toLowerCase();
  const offline = id.includes('-local') ? true : id.includes('-network') ? false : null;
  const [code, ...parts] = language.toLowerCase().split(/[-_]/).filter(Boolean);
  // Only parts of two or three letters count, from the end: 'zh-Hans-CN' gives 'cn' and so
  // 'zh-cn', since 'hans' is too long. A tag without a country, such as 'en', leaves the region to
  // the start of the id.
  const country = parts.findLast((part) => /^[a-z]{2,3}$/.test(part));
  if (country) return { region: `${code}-${country}`, offline };
  const start = /^([a-z]{2,3})[-_]([a-z]{2,3})/.exec(id);
  return { region: start ? `${start[1]}-${start[2]}` : id.slice(0, 5), offline };
}

/** The phone's voices for a language, with readable names. Voices that work without a connection come first. */
export function listSystemVoices(voices: readonly SystemVoice[], language: AppLocale): VoiceOption[] {
  const found = voices
    .filter((voice) => voice.language.toLowerCase().startsWith(language))
    .map(({ identifier: id, language: tag }) => ({ id, ...parseAndroidVoiceId(id, tag) }))
    .sort(
      (a, b) =>
        Number(b.offline === true) - Number(a.offline === true) ||
        (REGIONS[a.region]?.rank ?? LAST) - (REGIONS[b.region]?.rank ?? LAST) ||
        a.id.localeCompare(b.id),
    );
  const counts = new Map<string, number>();
  return found.map(({ id, region, offline }) => {
    const label = REGIONS[region]?.[language] ?? region.toUpperCase();
    const mark = offline === null ? null : (offline ? OFFLINE : ONLINE)[language];
    const name = mark ? `${label} · ${mark}` : label;
    // Numbers follow the sorted order and count per finished name: two offline US voices become
    // 'US English · Offline 1' and 'US English · Offline 2'. Sorting must therefore come first.
    const number = (counts.get(name) ?? 0) + 1;
    counts.set(name, number);
    return { id, name: `${name} ${number}`, ...(offline && { badge: '★' }) };
  });
}
