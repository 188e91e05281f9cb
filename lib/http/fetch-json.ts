import { NetToast } from '@/lib/net-toast';
import { getQuickLocale } from '@/lib/settings/locale';
import { wait } from '@/lib/utils/wait';

import { refreshOnce } from './auth-refresh';
import { failure, type FetchErrorType, type FetchResult, isAnswer, resultFromResponse } from './result';
import { isAbortError, timedFetch } from './timed-fetch';
import { type JsonRequest, uploadJson } from './upload';

export { forgetRefreshedToken, registerAuthRefresher } from './auth-refresh';
export type { FetchResult } from './result';

interface WrapOptions {
  /** Whether to show no toast after a failure. */
  silent?: boolean;
  /** A name for the call, for readers of the code and the debugger. */
  label?: string;
}

export interface FetchJsonOptions extends WrapOptions {
  /** Time limit in milliseconds: for the start of the answer, or for the complete answer if `onUploaded` is given. */
  timeout?: number;
  /** Called once for each attempt, when the request's body has left the phone. */
  onUploaded?: () => void;
}

const TIMEOUT_MS = 30_000;
const RETRY_MS = 700;

const FAILURE_TEXTS = {
  network: { zh: '网络连接失败，请重试', en: 'Network connection failed' },
  timeout: { zh: '请求超时，请重试', en: 'Request timed out' },
  server: { zh: '服务器错误，请稍后重试', en: 'Server error, please try later' },
  parse: { zh: '数据解析失败', en: 'Data parse failed' },
  auth: null,
} satisfies Record<FetchErrorType, { zh: string; en: string } | null>;

/** Shows a toast for a failed call. Refusals (401, 403) are explained by the auth provider instead. */
export function triggerToast(type: FetchErrorType): void {
  const text = FAILURE_TEXTS[type];
  if (text) NetToast.error(text[getQuickLocale()]);
}

const messageOf = (error: unknown, type: FetchErrorType): string =>
  (error instanceof Error && error.message) || type;

function thrownFailure(error: unknown) {
  const type = isAbortError(error) ? 'timeout' : 'network';
  return failure(type, messageOf(error, type));
}

async function fetchJsonOnce<T>(url: string, request: JsonRequest, ms: number): Promise<FetchResult<T>> {
  try {
    const response = await timedFetch(url, request, ms);
    const text = response.ok ? await response.text() : await response.text().catch(() => '');
    return resultFromResponse(response.status, text);
  } catch (error) {
    return thrownFailure(error);
  }
}

const bearerOf = (request: JsonRequest): string | null =>
  /^Bearer (.+)$/.exec(new Headers(request.headers).get('authorization') ?? '')?.[1] ?? null;

function withBearer(request: JsonRequest, token: string): JsonRequest {
  const headers = new Headers(request.headers);
  headers.set('Authorization', `Bearer ${token}`);
  return { ...request, headers };
}

/**
 * Sends a request to the backend without using its client. Returns failures instead of throwing. If the server refuses
 * the token, the request is repeated with a new one. A GET that found no network is also repeated once. So there are at
 * most two attempts and one toast.
 */
export async function fetchJson<T = unknown>(
  url: string,
  request: JsonRequest = {},
  options: FetchJsonOptions = {},
): Promise<FetchResult<T>> {
  const { timeout = TIMEOUT_MS, onUploaded, silent } = options;
  const attempt = (now: JsonRequest): Promise<FetchResult<T>> =>
    onUploaded ? uploadJson(url, now, timeout, onUploaded) : fetchJsonOnce(url, now, timeout);

  let result = await attempt(request);
  if (!result.success && result.status === 401) {
    const sent = bearerOf(request);
    const renewed = sent && (await refreshOnce(sent));
    if (renewed) result = await attempt(withBearer(request, renewed));
  } else if (
    !result.success &&
    result.errorType === 'network' &&
    (request.method ?? 'GET').toUpperCase() === 'GET'
  ) {
    await wait(RETRY_MS);
    result = await attempt(request);
  }

  if (!result.success && !silent && !isAnswer(result)) triggerToast(result.errorType);
  return result;
}

interface QueryError {
  message?: string;
  code?: string;
}

function queryErrorType({ message = '', code = '' }: QueryError): FetchErrorType {
  const text = message.toLowerCase();
  // The phone's `fetch` says "fetch failed" where browsers say "failed to fetch".
  if (/failed to fetch|fetch failed|network/.test(text)) return 'network';
  if (/timeout|abort/.test(text)) return 'timeout';
  return code.startsWith('PGRST') || text.includes('server') ? 'server' : 'parse';
}

/**
 * Waits for a query of the backend client and returns failures instead of throwing. A query without data, such as a
 * write without read-back or an optional row that does not exist, becomes the failure "no data".
 */
export async function supaWrap<T>(
  query: PromiseLike<{ data: T | null; error: QueryError | null }>,
  { silent }: WrapOptions = {},
): Promise<FetchResult<T>> {
  try {
    const { data, error } = await query;
    if (error) {
      const type = queryErrorType(error);
      if (!silent && type !== 'parse') triggerToast(type);
      return failure(type, error.message || error.code || type);
    }
    return data === null || data === undefined ? failure('parse', 'no data') : { success: true, data };
  } catch (error) {
    const result = thrownFailure(error);
    if (!silent) triggerToast(result.errorType);
    return result;
  }
}
