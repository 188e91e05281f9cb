import type { AppLocale } from '@/constants/i18n/types';
import { apiHeaders } from '@/lib/http/access-token';
import { fetchJson, type FetchJsonOptions, type FetchResult, triggerToast } from '@/lib/http/fetch-json';
import { type RestQuery, restUrl } from '@/lib/http/rest-url';
import { getQuickLocale } from '@/lib/settings/locale';

/** A service's own words, for failed calls that give no reason. */
export type Message = Readonly<Record<AppLocale, string>>;

const NETWORK_ERROR: Message = { zh: '网络错误', en: 'Network error' };

/** Headers for tables and procedures. Made for each request, so that it carries the current token. */
export const getHeaders = (): Record<string, string> => ({
  'Content-Type': 'application/json',
  ...apiHeaders(),
});

interface TableCall extends FetchJsonOptions {
  query?: RestQuery;
  prefer?: string;
  body?: unknown;
}

let timeouts = 0;
/** How many calls have timed out so far. */
export const timeoutCount = (): number => timeouts;

/** One call to a table or procedure. The call's label is also its name in the log. */
export async function callTable<T = unknown>(
  method: 'GET' | 'POST' | 'PATCH' | 'DELETE',
  path: string,
  { query, prefer, body, ...options }: TableCall,
): Promise<FetchResult<T>> {
  const headers = { ...getHeaders(), ...(prefer && { Prefer: prefer }) };
  const result = await fetchJson<T>(
    restUrl(path, query),
    { method, headers, body: body === undefined ? undefined : JSON.stringify(body) },
    options,
  );
  if (!result.success && result.errorType === 'timeout') timeouts++;
  // Callers of the AI tell what its 429 means. That of a table says only that the server is busy.
  if (!result.success && result.status === 429 && !options.silent) triggerToast('server');
  return result;
}

export function failed(reason: string | Message | undefined, fallback = NETWORK_ERROR) {
  const message = reason || fallback;
  return {
    success: false as const,
    error: typeof message === 'string' ? message : message[getQuickLocale()],
  };
}

/** The first row of an answer that lists rows, null where it has none. */
export const firstRow = <T>(result: { data?: T[] }): T | null => result.data?.[0] ?? null;
