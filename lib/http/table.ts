import type { AppLocale } from '@/constants/i18n/types';
import { apiHeaders } from '@/lib/http/access-token';
import { fetchJson, type FetchJsonOptions, type FetchResult, triggerToast } from '@/lib/http/fetch-json';
import { type RestQuery, restUrl } from '@/lib/http/rest-url';
import { getQuickLocale } from '@/lib/settings/locale';

/** A service's own error message, for failed requests that give no reason. */
export type Message = Readonly<Record<AppLocale, string>>;

const NETWORK_ERROR: Message = { zh: '网络错误', en: 'Network error' };

/** Headers for tables and procedures. Call this for each request, so that the headers contain the current token. */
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

/** Sends one request to a table or procedure. */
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
  // `fetchJson` shows no toast for a 429, because the callers of the AI explain it themselves. For a table it only
  // means that the server is busy.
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

/** The first row of an answer that lists rows, or null when there is none. */
export const firstRow = <T>(result: { data?: T[] }): T | null => result.data?.[0] ?? null;
