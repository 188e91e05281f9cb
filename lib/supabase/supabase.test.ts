/*
 * Tests the shared Supabase client over a stubbed `fetch`: how long its requests may hang, and
 * what becomes of the session's token at the start and at sign-out. The client is imported inside
 * each test, once the fake clock or the stored session is in place. The last test resets the
 * modules first, so that a new client finds the session it has just stored.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

describe('the time limit', () => {
  // Settles only through the abort signal, so a query that ends proves that the client gave up by
  // itself.
  const hang = vi.fn(
    (_: RequestInfo | URL, init?: RequestInit) =>
      new Promise<Response>((_resolve, reject) => {
        // The phone's own `fetch` throws this error when it is aborted.
        init?.signal?.addEventListener('abort', () => reject(new Error('fetch failed: cancelled')));
      }),
  );

  beforeEach(() => {
    vi.useFakeTimers();
    vi.stubGlobal('fetch', hang);
    // Both tests share this mock, so their calls would add up.
    hang.mockClear();
  });

  it('ends a query after half a minute and does not repeat the wait', async () => {
    const { supabase } = await import('@/lib/supabase');
    // A query is sent only when `then` is called. Without it, the clock would advance before there
    // is a request.
    const query = supabase.from('profiles').select().then();
    await vi.advanceTimersByTimeAsync(30_000);
    expect((await query).error?.message).toContain('AbortError');
    expect(hang).toHaveBeenCalledTimes(1);
  });

  it('lets a token call take its time', async () => {
    const { supabase } = await import('@/lib/supabase');
    const settled = vi.fn();
    void supabase.auth.signInWithPassword({ email: 'anna@example.org', password: 'x' }).then(settled);
    await vi.advanceTimersByTimeAsync(120_000);
    expect(hang).toHaveBeenCalledTimes(1);
    expect(settled).not.toHaveBeenCalled();
  });
});

it('hands over the stored session’s token at the start and forgets renewed ones at sign-out', async () => {
  vi.resetModules();
  const { sessionStore } = await import('@/lib/platform/session-store');
  // Only the middle part holds real JSON. `exp` counts seconds and lies far ahead, so the token is
  // not due for renewal.
  const access_token = `h.${btoa(JSON.stringify({ sub: 'anna', exp: 4e9 }))}.s`;
  const session = {
    access_token,
    refresh_token: 'r',
    token_type: 'bearer',
    expires_at: 4e9,
    user: { id: 'anna' },
  };
  sessionStore.setItem('auth_session', JSON.stringify(session));

  const { supabase } = await import('@/lib/supabase');
  const { getUserAccessToken } = await import('@/lib/http/access-token');
  await vi.waitFor(() => expect(getUserAccessToken()).toBe(access_token));

  const { fetchJson, registerAuthRefresher } = await import('@/lib/http/fetch-json');
  const refresher = vi.fn(async () => 'new');
  registerAuthRefresher(refresher);
  vi.stubGlobal(
    'fetch',
    async (url: string) => new Response(null, { status: url.endsWith('/rows') ? 401 : 204 }),
  );
  const request = { headers: { Authorization: 'Bearer old' } };
  await fetchJson('http://127.0.0.1/rows', request);
  // The header is still the old one, but the token renewed by the first call is known by now, so
  // the refresher rests.
  await fetchJson('http://127.0.0.1/rows', request);
  expect(refresher).toHaveBeenCalledTimes(1);
  await supabase.auth.signOut();
  expect(sessionStore.getItem('auth_session')).toBeNull();
  await fetchJson('http://127.0.0.1/rows', request);
  expect(refresher).toHaveBeenCalledTimes(2);
});
