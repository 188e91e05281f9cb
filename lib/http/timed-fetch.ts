/**
 * A request that gives up when no answer has begun after `ms`. It then fails with an "AbortError"
 * everywhere: the phone's own `fetch` names it otherwise, and the backend client, which repeats
 * failed reads but no aborted ones, would wait the whole time again and again.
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
