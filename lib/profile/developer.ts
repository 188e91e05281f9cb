import { SUPABASE_ANON_KEY } from '@/lib/config';
import { apiHeaders } from '@/lib/http/access-token';
import { fetchJson } from '@/lib/http/fetch-json';
import { restUrl } from '@/lib/http/rest-url';
import { kv } from '@/lib/kv';
import { savePreference } from '@/lib/profile/preferences';

const WINDOW_MS = 60_000;
const TAPS = 5;

/** Creates a function that returns true for the fifth tap within a minute of the first. */
export function createTapCounter() {
  let count = 0;
  let first = 0;
  return (now: number): boolean => {
    if (now - first > WINDOW_MS) {
      count = 0;
      first = now;
    }
    count++;
    if (count < TAPS) return false;
    count = 0;
    return true;
  };
}

export const isDeveloperMode = (): boolean => kv.get('dev_mode') === 'true';
export const setDeveloperMode = (on: boolean): void => void kv.set('dev_mode', String(on));

export function setDeveloperUnlocked(on: boolean): void {
  if (!on) setDeveloperMode(false);
  savePreference('dev_unlocked', String(on));
}

export interface PromptVersion {
  key: string;
  locale: string;
  version: number | string;
  updated_at: string;
}

/**
 * Resolves to null if the versions cannot be loaded. The request has no user's token, since everybody may read prompts.
 */
export async function fetchPromptVersions(): Promise<PromptVersion[] | null> {
  const result = await fetchJson<PromptVersion[]>(
    restUrl('system_prompts', {
      select: 'key,locale,version,updated_at',
      order: 'key.asc,locale.asc',
    }),
    { headers: apiHeaders(SUPABASE_ANON_KEY) },
    { silent: true, label: 'prompt-versions' },
  );
  return result.success && Array.isArray(result.data) ? result.data : null;
}
