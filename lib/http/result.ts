/**
 * What went wrong: no answer, no answer in time, a fault of the server (5xx), a refusal (401, 403),
 * or an answer that is of no use (any other status, no JSON).
 */
export type FetchErrorType = 'network' | 'timeout' | 'server' | 'auth' | 'parse';

export interface FetchSuccess<T> {
  success: true;
  /** Absent when the body was empty. */
  data?: T;
  status?: number;
}

export interface FetchFailure {
  success: false;
  errorType: FetchErrorType;
  error: string;
  /** Absent when there was no usable answer at all. */
  status?: number;
  /** The body of a 429 answer, which says how long to wait or whose allowance is used up. */
  data?: unknown;
}

export type FetchResult<T = unknown> = FetchSuccess<T> | FetchFailure;

/**
 * Whether the server has given an answer that only the caller can interpret. All other failures are reported to the
 * user.
 */
export const isAnswer = (result: FetchResult): boolean =>
  result.success || (result.errorType === 'parse' && result.status !== undefined);

export const failure = (errorType: FetchErrorType, error: string): FetchFailure => ({
  success: false,
  errorType,
  error,
});

function httpFailure(status: number, text: string): FetchFailure {
  const errorType = status >= 500 ? 'server' : status === 401 || status === 403 ? 'auth' : 'parse';
  const result: FetchFailure = { ...failure(errorType, `HTTP ${status}`), status };
  if (status !== 429 || !text) return result;
  try {
    return { ...result, data: JSON.parse(text) };
  } catch {
    return result;
  }
}

export function resultFromResponse<T>(status: number, text: string): FetchResult<T> {
  if (status < 200 || status > 299) return httpFailure(status, text);
  if (status === 204 || !text) return { success: true, status };
  try {
    return { success: true, data: JSON.parse(text), status };
  } catch {
    return failure('parse', 'JSON parse failed');
  }
}
