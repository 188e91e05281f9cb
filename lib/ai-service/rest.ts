import { getHeaders, NETWORK_ERROR } from '@/lib/ai-service/transport';
import { fetchJson, type FetchJsonOptions, type FetchResult } from '@/lib/fetch-json';
import { type RestQuery, restUrl } from '@/lib/rest-url';

/** How the ledger's services answer. `error` is for the log; what users see is said elsewhere. */
export type Outcome<T> = { success: true; data: T } | { success: false; error: string };
export type Done = { success: true } | { success: false; error: string };

interface TableCall extends FetchJsonOptions {
  query?: RestQuery;
  prefer?: string;
  body?: unknown;
}

/** One call to a table or procedure. The call's label is also its name in the log. */
export function callTable<T = unknown>(
  method: 'GET' | 'POST' | 'PATCH' | 'DELETE',
  path: string,
  { query, prefer, body, ...options }: TableCall,
): Promise<FetchResult<T>> {
  const headers = { ...getHeaders(), ...(prefer && { Prefer: prefer }) };
  return fetchJson<T>(
    restUrl(path, query),
    { method, headers, body: body === undefined ? undefined : JSON.stringify(body) },
    options,
  );
}

export const failed = (error: string | undefined, fallback = NETWORK_ERROR) => ({
  success: false as const,
  error: error || fallback,
});

/** The first row of an answer that lists rows, null where it has none. */
export const firstRow = <T>(result: { data?: T[] }): T | null => result.data?.[0] ?? null;
