/*
 * Runs `fetchJson` against one HTTP server on this machine and `supaWrap` against ready-made
 * queries, and compares results, toasts and the requests that the server saw. The server looks up
 * `answer` for each request, so a test changes its behaviour by assigning that variable. Renewed
 * tokens are kept between calls, so the modules are loaded afresh before each test, and the tests
 * reach them through `api` instead of a static import.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

let server: Server;
let url: string;
let answer: (request: IncomingMessage, response: ServerResponse) => void;
let requests: string[];
let api: typeof import('@/lib/http/fetch-json');
let toasts: string[];

beforeAll(async () => {
  server = createServer((request, response) => {
    // Without a token the line is just the method, as `trim` removes the space after it. Some
    // expectations compare whole lines.
    requests.push(`${request.method} ${request.headers.authorization ?? ''}`.trim());
    answer(request, response);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

beforeEach(async () => {
  // The reset affects only imports that follow it, so it comes first. `kv` and `NetToast` are
  // imported after it too, to be the copies that `api` works with.
  vi.resetModules();
  requests = [];
  toasts = [];
  api = await import('@/lib/http/fetch-json');
  (await import('@/lib/kv')).kv.set('app_language', 'en');
  (await import('@/lib/net-toast')).NetToast._subscribe((toast) => toasts.push(toast.message));
});
afterEach(() => vi.unstubAllGlobals());

const send = (status: number, body = '') => {
  answer = (_, response) => response.writeHead(status).end(body);
};

/**
 * A token with a readable payload between two dummy parts. `sub` tells users apart, and `serial`
 * makes two tokens of the same user differ.
 */
const token = (sub: string, serial = 1) => `h.${btoa(JSON.stringify({ sub, serial })).replace(/=+$/, '')}.s`;
const as = (bearer: string) => ({ headers: { Authorization: `Bearer ${bearer}` } });

describe('answers', () => {
  // The last column lists the toasts. A 404 or 429 has a status and the type `parse`, so
  // `isAnswer` leaves it to the caller, whereas the unreadable 200 carries no status and is shown.
  // `auth` has no text to show. Among the failures only a 429 keeps its body, and only if that is
  // JSON.
  it.each([
    [204, '', { success: true, status: 204 }, []],
    [200, '', { success: true, status: 200 }, []],
    [201, '[1]', { success: true, status: 201, data: [1] }, []],
    [
      200,
      '<html>',
      { success: false, errorType: 'parse', error: 'JSON parse failed' },
      ['Data parse failed'],
    ],
    [404, '{"a":1}', { success: false, errorType: 'parse', error: 'HTTP 404', status: 404 }, []],
    [403, '', { success: false, errorType: 'auth', error: 'HTTP 403', status: 403 }, []],
    [
      429,
      '{"model_busy":true}',
      { success: false, errorType: 'parse', error: 'HTTP 429', status: 429, data: { model_busy: true } },
      [],
    ],
    [429, 'slow down', { success: false, errorType: 'parse', error: 'HTTP 429', status: 429 }, []],
    [
      503,
      '{}',
      { success: false, errorType: 'server', error: 'HTTP 503', status: 503 },
      ['Server error, please try later'],
    ],
  ])('%i with the body %j', async (status, body, result, shown) => {
    send(status, body);
    expect(await api.fetchJson(url, { method: 'POST', body: '{}' })).toEqual(result);
    expect(toasts).toEqual(shown);
    expect(requests).toHaveLength(1);
  });

  it('limits the wait for the answer to begin, not for its body', async () => {
    answer = (_, response) => {
      // The head arrives at once and stops the timer, so the body may take 150 ms under a limit of
      // 100.
      response.writeHead(200).write('[1,');
      setTimeout(() => response.end('2]'), 150);
    };
    expect(await api.fetchJson(url, {}, { timeout: 100 })).toMatchObject({ success: true, data: [1, 2] });
    answer = () => {};
    expect(await api.fetchJson(url, {}, { timeout: 50 })).toMatchObject({
      success: false,
      errorType: 'timeout',
    });
    expect(toasts).toEqual(['Request timed out']);
    // One request for each call: a GET is not repeated after a timeout.
    expect(requests).toHaveLength(2);
  });
});

describe('without network', () => {
  it('tries a GET once more and a POST not', async () => {
    answer = (request) => request.socket.destroy();
    expect(await api.fetchJson(url, { method: 'post' })).toMatchObject({
      success: false,
      errorType: 'network',
    });
    expect(requests).toEqual(['POST']);
    expect(await api.fetchJson(url)).toMatchObject({ success: false, errorType: 'network' });
    expect(requests).toEqual(['POST', 'GET', 'GET']);
    // Both failed calls ask for this toast, more than 700 ms apart, yet the subscriber is expected
    // to hear of it once.
    expect(toasts).toEqual(['Network connection failed']);
  });
});

it.each([
  ['en-GB', 'Server error, please try later', 'Network error'],
  ['zh-CN', '服务器错误，请稍后重试', '网络错误'],
])('speaks %s like the phone where nobody has chosen a language', async (device, toast, error) => {
  vi.stubGlobal('navigator', { languages: [device] });
  (await import('@/lib/kv')).kv.remove('app_language');
  send(500);
  await api.fetchJson(url);
  expect(toasts).toEqual([toast]);
  expect((await import('@/lib/http/table')).failed('')).toEqual({ success: false, error });
});

describe('a refused token', () => {
  const onlyFor = (accepted: string) => (request: IncomingMessage, response: ServerResponse) => {
    response.writeHead(request.headers.authorization === `Bearer ${accepted}` ? 200 : 401).end();
  };

  it('is renewed once for all requests that were refused together, and for those just after', async () => {
    const [old, fresh] = [token('anna', 1), token('anna', 2)];
    const refresher = vi.fn(async () => fresh);
    api.registerAuthRefresher(refresher);
    answer = onlyFor(fresh);
    const together = await Promise.all([1, 2, 3].map(() => api.fetchJson(url, as(old))));
    const later = await api.fetchJson(url, { headers: { authorization: `Bearer ${old}` } });
    expect([...together, later].every((result) => result.success)).toBe(true);
    expect(refresher.mock.calls).toEqual([[old]]);
    // Three refused and three repeated, then one refused and one repeated, make 8. The later call
    // causes no second renewal, although it still sends the old token.
    expect(requests).toHaveLength(8);
  });

  // The number counts calls of the refresher. Without a token `fetchJson` does not ask for a new
  // one, and in the other rows it gets nothing new to send, so the server sees a single request.
  it.each<[string, { headers?: HeadersInit }, () => Promise<string | null>, number]>([
    ['no token was sent', {}, async () => 'new', 0],
    ['the same token comes back', as('old'), async () => 'old', 1],
    ['nothing comes back', as('old'), async () => null, 1],
    ['the renewal fails', as('old'), () => Promise.reject(new Error('offline')), 1],
  ])('stays refused, quietly, when %s', async (_, request, refresh, calls) => {
    const refresher = vi.fn(refresh);
    api.registerAuthRefresher(refresher);
    send(401);
    expect(await api.fetchJson(url, request)).toMatchObject({
      success: false,
      errorType: 'auth',
      status: 401,
    });
    expect(refresher).toHaveBeenCalledTimes(calls);
    expect(requests).toHaveLength(1);
    expect(toasts).toEqual([]);
  });

  it('never repeats a request as another user', async () => {
    const ben = token('ben', 2);
    api.registerAuthRefresher(async () => ben);
    answer = onlyFor(ben);
    // The first request could use Ben's token from the refresher, the second one also the copy kept from that renewal.
    expect((await api.fetchJson(url, as(token('anna')))).success).toBe(false);
    expect((await api.fetchJson(url, as(token('anna')))).success).toBe(false);
    expect(requests.filter((line) => line.includes(ben))).toEqual([]);
    // Here the renewed token belongs to the same user and is used, so the failures above come from
    // the change of user and not from the refresher.
    expect((await api.fetchJson(url, as(token('ben', 1)))).success).toBe(true);
  });

  it('forgets at sign-out what was renewed or is being renewed', async () => {
    let finish = (_: string) => {};
    const refresher = vi.fn(() => new Promise<string>((resolve) => (finish = resolve)));
    api.registerAuthRefresher(refresher);
    answer = onlyFor('next');
    const pending = api.fetchJson(url, as('old'));
    // Until the refresher has been called, `finish` is still the empty function and would resolve
    // nothing.
    await vi.waitFor(() => expect(refresher).toHaveBeenCalledTimes(1));
    api.forgetRefreshedToken();
    finish('next');
    expect((await pending).success).toBe(false);

    const after = api.fetchJson(url, as('old'));
    await vi.waitFor(() => expect(refresher).toHaveBeenCalledTimes(2));
    finish('next');
    expect((await after).success).toBe(true);
  });
});

describe('supaWrap', () => {
  const failing = (message: string, code?: string) => async () => ({ data: null, error: { message, code } });

  // The order of the checks decides mixed messages: `fetch failed: timeout` also contains
  // `timeout`, but is tested for the network first. An error without a message shows its code. The
  // last number counts toasts, and the `parse` rows expect none.
  it.each([
    ['a row', async () => ({ data: { id: 1 }, error: null }), { success: true, data: { id: 1 } }, 0],
    ['no row', async () => ({ data: null, error: null }), { errorType: 'parse', error: 'no data' }, 0],
    ['a browser without network', failing('TypeError: Failed to Fetch'), { errorType: 'network' }, 1],
    ['a phone without network', failing('Error: fetch failed: timeout'), { errorType: 'network' }, 1],
    ['a cut request', failing('AbortError: aborted after 30000 ms'), { errorType: 'timeout' }, 1],
    ['a missing row', failing('no rows', 'PGRST116'), { errorType: 'server', error: 'no rows' }, 1],
    ['a broken rule', failing('', '23505'), { errorType: 'parse', error: '23505' }, 0],
    ['an exception', () => Promise.reject(new Error('x')), { errorType: 'network', error: 'x' }, 1],
  ])('%s', async (_, query, result, shown) => {
    // The query starts only here, so that a rejected promise is awaited as soon as it exists.
    expect(await api.supaWrap(query())).toMatchObject(result);
    expect(toasts).toHaveLength(shown);
  });
});
