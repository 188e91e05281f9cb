/*
 * Builds the HTTP server and takes each request from its address to a handler. A request is
 * matched to a route by prefix, gets its CORS headers, has its key and token read, and becomes a
 * `Call` whose body is received only when a handler asks for it. Whatever is thrown on the way
 * ends in `fail`, which turns it into an answer. Upgrades go past all this, straight to the
 * function for their exact path.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import { isRecord, parseJson } from '@/lib/utils/json';
import type { Backend, Call, Caller, Handler, Upgrade } from './contract';
import { meetFault } from './control/faults';
import { HttpError, sendJson } from './http';
import { callerOf, NOBODY, readToken, type TokenFault } from './tokens';

const BODY_LIMIT = 12 * 1024 * 1024;

export interface Route {
  /**
   * The first route whose prefix fits wins, so a longer prefix must stand before a shorter one
   * that it begins with.
   */
  prefix: string;
  handle: Handler;
  /** Whether a call without a valid `apikey` is refused. */
  needsKey?: (method: string, path: string) => boolean;
  /** False for the control path, which no web page may read. */
  cors?: false;
}

export function makeServer(backend: Backend, routes: Route[], upgrades: Record<string, Upgrade>): Server {
  const server = createServer((req, res) => {
    answer(backend, routes, req, res).catch((error: unknown) => fail(res, error));
  });
  server.on('upgrade', (req, socket, head) => {
    socket.on('error', () => socket.destroy());
    // The path is not parsed: any web page may connect, and an error from parsing a bad address would end the server.
    const [path] = (req.url ?? '').split('?');
    const upgrade = Object.hasOwn(upgrades, path) ? upgrades[path] : undefined;
    if (upgrade) upgrade(req, socket, head);
    else socket.end('HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\n');
  });
  return server;
}

async function answer(backend: Backend, routes: Route[], req: IncomingMessage, res: ServerResponse) {
  const url = readUrl(req.url ?? '/');
  const route = routes.find(({ prefix }) => url.pathname.startsWith(prefix));
  // An unknown address gets the headers too, so that a page can read the 404. A preflight is
  // answered before the key check, because browsers send it without the `apikey` itself.
  if (route?.cors !== false) {
    allowPages(req, res);
    if (req.method === 'OPTIONS') return void res.writeHead(204).end();
  }
  if (!route) throw new HttpError(404, { message: 'no such address' });

  const method = req.method ?? 'GET';
  const path = decodePath(url.pathname.slice(route.prefix.length));
  if (route.needsKey?.(method, path)) demandKey(req.headers.apikey, backend.secret);
  // A bad token does not end the call, unlike a bad key: the caller becomes `NOBODY`, and the
  // handler can judge by `tokenFault`.
  const { caller, tokenFault } = identify(req.headers.authorization, backend.secret);
  // A request stream can be read only once, so `body` and `json` share one reading.
  const body = once(() => readBody(req));
  const call: Call = {
    method,
    path,
    query: url.searchParams,
    headers: req.headers,
    caller,
    tokenFault,
    body,
    json: async <T>() => readJson(await body()) as T,
    raw: req,
    res,
  };
  // A true result ends the call without running the handler.
  if (route.cors !== false && (await meetFault(backend, call, url.pathname + url.search))) return;
  await route.handle(call);
}

function readUrl(address: string) {
  try {
    return new URL(address, 'http://local');
  } catch {
    throw new HttpError(400, { message: 'unreadable address' });
  }
}

function decodePath(path: string) {
  try {
    // A stray percent sign, as in `/a%zz`, throws here and would otherwise be answered with 500.
    return decodeURIComponent(path);
  } catch {
    throw new HttpError(400, { message: 'unreadable address' });
  }
}

function allowPages(req: IncomingMessage, res: ServerResponse) {
  res.setHeader('Access-Control-Allow-Origin', '*');
  res.setHeader('Access-Control-Expose-Headers', 'Content-Range, X-Supabase-Api-Version, Retry-After');
  if (req.method !== 'OPTIONS') return;
  res.setHeader('Access-Control-Allow-Methods', 'GET, HEAD, POST, PATCH, PUT, DELETE');
  // Repeats the headers that were asked for, since `*` does not cover `Authorization`.
  res.setHeader('Access-Control-Allow-Headers', req.headers['access-control-request-headers'] ?? '*');
  res.setHeader('Access-Control-Max-Age', '600');
}

function demandKey(key: string | string[] | undefined, secret: string) {
  // `readToken` returns a string for a bad token, so a missing key is turned into one as well.
  const claims = typeof key === 'string' ? readToken(key, secret) : 'invalid';
  if (typeof claims === 'string') throw new HttpError(401, { message: 'Invalid API key' });
}

/** While signed out the app's speech requests have an empty `Bearer `. That counts as no token. */
function identify(
  authorization: string | undefined,
  secret: string,
): { caller: Caller; tokenFault: TokenFault | null } {
  const token = authorization?.replace(/^Bearer\s*/i, '').trim();
  if (!token) return { caller: NOBODY, tokenFault: null };
  const claims = readToken(token, secret);
  if (typeof claims === 'string') return { caller: NOBODY, tokenFault: claims };
  const caller = callerOf(claims);
  return caller ? { caller, tokenFault: null } : { caller: NOBODY, tokenFault: 'invalid' };
}

async function readBody(req: IncomingMessage): Promise<Buffer> {
  const tooLarge = () => new HttpError(413, { message: 'The body is larger than 12 MB' });
  // Refuses by the announced length before reading anything. A chunked body announces none and is
  // caught by the count below.
  if (Number(req.headers['content-length'] ?? 0) > BODY_LIMIT) throw tooLarge();
  const chunks: Buffer[] = [];
  let size = 0;
  return new Promise((resolve, reject) => {
    req.on('data', (chunk: Buffer) => {
      size += chunk.length;
      // The rest is received and dropped, since the caller reads the answer only after sending everything.
      if (size <= BODY_LIMIT) chunks.push(chunk);
      else reject(tooLarge());
    });
    req.on('end', () => resolve(Buffer.concat(chunks)));
    req.on('error', reject);
    // Matters only if the connection ends before the body is complete; after `end` the promise is
    // settled and this changes nothing.
    req.on('close', () => reject(new Error('the caller left')));
  });
}

function readJson(body: Buffer): unknown {
  if (!body.length) return {};
  const value = parseJson(body.toString());
  if (!isRecord(value)) {
    throw new HttpError(400, { message: 'The body is not a JSON object', error: 'bad_json' });
  }
  return value;
}

function once<T>(work: () => Promise<T>) {
  let result: Promise<T> | undefined;
  // Keeps the promise, not its value, so calls made while the work is still running share it, and
  // a failure reaches them all.
  return () => (result ??= work());
}

function fail(res: ServerResponse, error: unknown) {
  // After the headers are sent the status cannot change, so the connection is cut and the caller
  // does not take a partial answer for a whole one.
  if (res.headersSent || res.destroyed) return void res.destroy();
  if (error instanceof HttpError) return sendJson(res, error.status, error.body, error.headers);
  // Postgres errors carry a five-character code. A date such as 30 February gives 22008, which
  // matches the pattern below and becomes a 400.
  const code = (error as { code?: unknown } | null)?.code;
  // A value that the column cannot hold, such as a day that does not exist or a number out of range.
  if (typeof code === 'string' && /^22\w{3}$/.test(code)) {
    return sendJson(res, 400, { message: 'A value cannot be read', error: 'bad_value' });
  }
  // Logs the place but not the message, in which Postgres quotes values: these may be health data.
  const places = (error instanceof Error ? (error.stack ?? '') : '')
    .split('\n')
    .filter((line) => /^\s+at /.test(line));
  // Prefers the first place outside the libraries, and falls back to the top of the stack.
  const place = places.find((line) => !line.includes('node_modules')) ?? places[0] ?? '';
  console.error(`backend: a request failed (${code ?? (error as Error)?.name})${place}`);
  sendJson(res, 500, { message: 'Internal error', error: 'Internal error' });
}
