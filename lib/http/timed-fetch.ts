/**
 * Like `fetch`, but gives up when no answer has begun after `ms`. It then always rejects with an "AbortError", to which
 * the phone's own `fetch` gives another name. After any other error the backend client repeats a failed read, and would
 * wait the whole time again.
 */
export async function timedFetch(
  input: RequestInfo | URL,
  init: RequestInit | undefined,
  ms: number,
): Promise<Response> {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), ms);
  try {
    return await fetch(input, { ...init, signal: controller.signal });
  } catch (error) {
    if (!controller.signal.aborted) throw error;
    throw Object.assign(new Error(`aborted after ${ms} ms`), { name: 'AbortError' });
  } finally {
    clearTimeout(timer);
  }
}

export const isAbortError = (error: unknown): boolean =>
  error instanceof Error && error.name === 'AbortError';
