import type { AppLocale } from '@/constants/i18n/types';
import { SUPABASE_ANON_KEY } from '@/lib/config';
import { apiHeaders } from '@/lib/http/access-token';
import { fetchJson } from '@/lib/http/fetch-json';
import { inList, type RestQuery, restUrl } from '@/lib/http/rest-url';
import { kv } from '@/lib/kv';

/** A system prompt for the AI. Prompts are maintained on the server, each with a version, and cached on this device. */
interface PromptRow {
  key: string;
  version: number | string | null;
  content: string | null;
}

const contentKey = (key: string, locale: string) => `system_prompt_c_${key}_${locale}` as const;
const versionKey = (key: string, locale: string) => `system_prompt_v_${key}_${locale}` as const;

/** Returns the rows of a query, or none when it fails. The prompts are public, so no user's token is sent. */
async function readRows<Column extends keyof PromptRow>(
  query: RestQuery,
): Promise<Pick<PromptRow, Column>[]> {
  const result = await fetchJson<Pick<PromptRow, Column>[]>(
    restUrl('system_prompts', query),
    { headers: apiHeaders(SUPABASE_ANON_KEY) },
    { silent: true, label: 'system-prompts' },
  );
  return result.success && Array.isArray(result.data) ? result.data : [];
}

/** Stores a prompt in the cache. An empty one does not replace one that works. */
function store(
  key: string,
  locale: string,
  { content, version }: Pick<PromptRow, 'content' | 'version'>,
): void {
  if (content && kv.set(contentKey(key, locale), content)) kv.set(versionKey(key, locale), String(version));
}

async function refreshLocale(locale: AppLocale): Promise<void> {
  const listed = await readRows<'key' | 'version'>({ locale: `eq.${locale}`, select: 'key,version' });
  const stale = listed.filter(({ key, version }) => kv.get(versionKey(key, locale)) !== String(version));
  if (stale.length === 0) return;
  const rows = await readRows<keyof PromptRow>({
    locale: `eq.${locale}`,
    key: inList(stale.map(({ key }) => key)),
    select: 'key,version,content',
  });
  for (const row of rows) store(row.key, locale, row);
}

/** Fetches the prompts that have changed. */
export async function initPromptCache(): Promise<void> {
  await refreshLocale('zh');
  await refreshLocale('en');
}

export const getSystemPrompt = (key: string, locale: string): string | null =>
  kv.get(contentKey(key, locale));

/** Fetches a prompt that is needed now and is not in the cache yet. */
export async function fetchPromptDirectly(key: string, locale: string): Promise<string | null> {
  const [row] = await readRows<'content' | 'version'>({
    key: `eq.${key}`,
    locale: `eq.${locale}`,
    select: 'content,version',
  });
  if (!row) return null;
  store(key, locale, row);
  return row.content;
}
