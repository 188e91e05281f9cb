/*
 * Feeds hand-made text to the event reader, and lets `postStream` talk to a real HTTP server on
 * this machine, so that chunks, aborts and broken connections are genuine. The reader is tested
 * synchronously with two framings. Where `postStream` needs a server, the test starts one through
 * `serve`, which leaves a closer behind for `afterEach`, so that a failed expectation keeps no
 * server open.
 */
import { createServer, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, describe, expect, it, vi } from 'vitest';

import { createEventReader, postStream, type EventFraming } from '@/lib/http/event-stream';

const lines: EventFraming = {
  end: '\n',
  dataOf: (line) => (line.startsWith('data:') ? line.slice(5).trim() : null),
};
/**
 * Here `dataOf` gets a whole block, so a newline inside it stays in the data, as in `b\nc`.
 */
const blocks: EventFraming = { ...lines, end: '\n\n' };

describe('event reader', () => {
  it.each([
    [lines, 'data: 1\n: note\r\n\ndata:2\r\ndata: cut off', ['1', '2']],
    [blocks, 'data: a\n\n\n\nevent: x\n\ndata: b\nc\n\ndata: d\n', ['a', 'b\nc']],
  ])('finds the same events however the text is cut', (framing, text, expected) => {
    // Size 1 cuts through each blank line, and the full length pushes everything at once.
    for (let size = 1; size <= text.length; size++) {
      const found: string[] = [];
      const reader = createEventReader(framing, (data) => found.push(data));
      for (let at = 0; at < text.length; at += size) reader.push(text.slice(at, at + size));
      expect(found, `pieces of ${size}`).toEqual(expected);
    }
  });

  it('reads a long event in small pieces in a moment', () => {
    const found: number[] = [];
    const reader = createEventReader(blocks, (data) => found.push(data.length));
    const started = performance.now();
    reader.push('data:');
    // Searching all held text again at each push would visit about 200,000 × 1,000,000 characters,
    // far too many for the limit below.
    for (let i = 0; i < 200_000; i++) reader.push('0123456789');
    reader.push('\n\n');
    expect(found).toEqual([2_000_000]);
    expect(performance.now() - started).toBeLessThan(2_000);
  });
});

describe('postStream', () => {
  const closers: (() => void)[] = [];
  afterEach(() => closers.splice(0).forEach((close) => close()));

  async function serve(listener: RequestListener): Promise<string> {
    const server = createServer(listener);
    await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
    closers.push(() => {
      // `close` alone would wait for connections that are still open.
      server.closeAllConnections();
      server.close();
    });
    return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  }

  it('hands over the text as it comes, characters whole', async () => {
    // Three characters of 3 bytes and one of 4 make 13 bytes, sent one by one. A decoder without
    // memory would yield replacement characters.
    const bytes = Buffer.from('牛肉面🍜');
    const url = await serve(async (_, res) => {
      res.writeHead(200, { 'Content-Type': 'Text/Event-Stream' });
      for (const byte of bytes) {
        res.write(Buffer.of(byte));
        await new Promise((next) => setTimeout(next, 2));
      }
      res.end();
    });
    const pieces: string[] = [];
    const end = await postStream({ url, headers: {}, body: {}, onText: (piece) => pieces.push(piece) });
    expect(end).toEqual({ reason: 'complete', status: 200, contentType: 'text/event-stream' });
    expect(pieces.join('')).toBe('牛肉面🍜');
    expect(pieces.length).toBeGreaterThan(1);
  });

  it.each(['timeout', 'aborted', 'network'] as const)(
    'ends by %s and is silent from then on',
    async (reason) => {
      let stop = () => {};
      const url = await serve((_, res) => {
        res.write('first');
        const writing = setInterval(() => res.write('late'), 5);
        res.on('close', () => clearInterval(writing));
        stop = () => res.destroy();
      });
      const controller = new AbortController();
      const onText = vi.fn(() => {
        if (reason === 'aborted') controller.abort();
        if (reason === 'network') stop();
      });
      // The server never ends its answer by itself, so the given reason has to stop it. A second
      // leaves time for `first` to arrive before the timeout.
      const timeoutMs = reason === 'timeout' ? 1000 : undefined;
      const end = await postStream({
        url,
        headers: {},
        body: {},
        timeoutMs,
        signal: controller.signal,
        onText,
      });
      expect(end).toMatchObject({ reason, status: 200 });
      const heard = onText.mock.calls.length;
      expect(heard).toBeGreaterThan(0);
      // Ten intervals of the server's writing, in which a late callback would show.
      await new Promise((next) => setTimeout(next, 50));
      expect(onText).toHaveBeenCalledTimes(heard);
    },
  );

  it('tells of a server that is not there', async () => {
    const end = await postStream({ url: 'http://127.0.0.1:1', headers: {}, body: {}, onText: () => {} });
    expect(end).toEqual({ reason: 'network', status: 0, contentType: '' });
  });
});
