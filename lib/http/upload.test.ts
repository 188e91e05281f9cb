// @vitest-environment jsdom
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

import { afterAll, beforeAll, expect, it, vi } from 'vitest';

import { fetchJson } from '@/lib/http/fetch-json';

let server: Server;
let url: string;
let answer: (request: IncomingMessage, response: ServerResponse) => void;

beforeAll(async () => {
  server = createServer((request, response) => {
    // The page's origin differs from the server's, so jsdom, like a browser, demands these headers
    // and sends an OPTIONS request before the JSON.
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Allow-Headers', '*');
    // The preflight is answered here and never reaches `answer`. Other requests are answered once
    // their body has been read, and without `resume` the `end` event would not come.
    if (request.method === 'OPTIONS') response.end();
    else request.resume().on('end', () => answer(request, response));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

const post = { method: 'post', headers: { 'Content-Type': 'application/json' }, body: '{"image":"…"}' };

it('tells once that the body has left, whatever its listener makes of it', async () => {
  // Progress, load and state changes can each report the upload, hence the check for a single
  // call. The error must not reach the result.
  const onUploaded = vi.fn(() => {
    throw new Error('broken view');
  });
  answer = (request, response) => response.end(JSON.stringify(request.headers['content-type']));
  expect(await fetchJson(url, post, { onUploaded })).toEqual({
    success: true,
    status: 200,
    data: 'application/json',
  });
  expect(onUploaded).toHaveBeenCalledTimes(1);
});

it('limits the whole exchange, the body of the answer included', async () => {
  // The answer begins but never ends. Without `onUploaded` the limit would stop counting at the
  // head, and the call would wait on.
  answer = (_, response) => response.writeHead(200).write('[');
  expect(await fetchJson(url, post, { onUploaded: () => {}, timeout: 100 })).toEqual({
    success: false,
    errorType: 'timeout',
    error: 'timeout',
  });
});

it('does not claim an upload where nothing was reached', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {}); // the test page reports every broken connection
  const onUploaded = vi.fn();
  // `post` is no GET, so the lost connection leads to no second attempt.
  const result = await fetchJson('http://127.0.0.1:1/', post, { onUploaded });
  expect(result).toEqual({ success: false, errorType: 'network', error: 'network' });
  expect(onUploaded).not.toHaveBeenCalled();
});
