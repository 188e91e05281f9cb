/*
 * Runs a local HTTP server that plays the backend in tests. Tests queue answers, and each request
 * is read to its end, recorded, and then served with the oldest queued answer. The address and key
 * go into environment variables, from which the app's modules take them.
 */
import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

export interface SeenRequest {
  method: string;
  path: string;
  headers: IncomingHttpHeaders;
  body: Buffer;
}

export type Answer = (res: ServerResponse, request: SeenRequest) => void;

/**
 * A server that gives prepared answers in order and records the requests. Start it before the app's modules
 * are imported, since they read its address when they load.
 */
export async function startTestServer() {
  const seen: SeenRequest[] = [];
  const answers: Answer[] = [];
  const server = createServer(async (req, res) => {
    const pieces: Buffer[] = [];
    for await (const piece of req) pieces.push(piece as Buffer);
    const request = {
      method: req.method ?? '',
      path: req.url ?? '',
      headers: req.headers,
      body: Buffer.concat(pieces),
    };
    seen.push(request);
    // Each answer serves one request. An empty queue gives a 500, so a forgotten answer shows up
    // as a failed call instead of a hanging one.
    const answer = answers.shift();
    if (answer) answer(res, request);
    else res.writeHead(500).end('{"error":"no answer prepared"}');
  });
  // Port 0 lets the system pick a free port, which is known only once the server is listening.
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  process.env.EXPO_PUBLIC_SUPABASE_URL = url;
  process.env.EXPO_PUBLIC_SUPABASE_ANON_KEY = 'public-key';
  return {
    url,
    seen,
    answers,
    json: (value: unknown, status = 200) =>
      answers.push((res) => {
        res.writeHead(status, { 'Content-Type': 'application/json' }).end(JSON.stringify(value));
      }),
    /** Answers with an event stream and sends each piece separately. */
    stream: (...pieces: string[]) =>
      answers.push(async (res) => {
        res.writeHead(200, { 'Content-Type': 'text/event-stream' });
        for (const piece of pieces) {
          res.write(piece);
          await new Promise((next) => setTimeout(next, 5));
        }
        res.end();
      }),
    // Throws if any recorded request had no JSON body.
    bodies: (): Record<string, unknown>[] => seen.map(({ body }) => JSON.parse(body.toString())),
    // Empties the arrays in place, because the request handler and the tests share them.
    reset() {
      seen.length = 0;
      answers.length = 0;
    },
    close() {
      server.closeAllConnections();
      server.close();
    },
  };
}
