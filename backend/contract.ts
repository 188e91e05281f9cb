import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';

/** The types that the layers of the local backend share. Each layer is a file or folder that exports one `Layer`. */

export interface Claims {
  role: 'anon' | 'authenticated' | 'service_role';
  sub?: string;
  session_id?: string;
  email?: string;
  phone?: string;
  exp?: number;
  [claim: string]: unknown;
}

/** Who sends a request, according to its verified token. */
export interface Caller {
  role: Claims['role'];
  userId: string | null;
  claims: Claims;
}

export interface Call {
  method: string;
  /** The address below the layer's own prefix, decoded, without a leading slash. */
  path: string;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The role is `anon` without a valid bearer token. `tokenFault` then says why a given token is not valid. */
  caller: Caller;
  tokenFault: 'invalid' | 'expired' | null;
  /** The whole body; refuses more than 12 MB with 413. */
  body(): Promise<Buffer>;
  /** The body as a JSON object. An empty body gives `{}`; any other text is refused with 400. */
  json<T = Record<string, unknown>>(): Promise<T>;
  raw: IncomingMessage;
  res: ServerResponse;
}

/** Answers with `sendJson` (or writes to `call.res`), or throws an `HttpError`. */
export type Handler = (call: Call) => Promise<void>;

/** Called once for each server that starts, so its local variables belong to that server alone. */
export type Layer = (backend: Backend) => Handler;

/** Handlers by name: the functions, and the commands of the control path ("POST users"). */
export type Registry = (backend: Backend) => Record<string, Handler>;

export type Upgrade = (req: IncomingMessage, socket: Duplex, head: Buffer) => void;

export interface Sql {
  /**
   * Runs one statement and returns its rows. Values go in as parameters ($1, $2 …), never in the text.
   * Numbers come back as numbers, dates as YYYY-MM-DD, timestamps as ISO text, and JSON is parsed.
   */
  <Row = Record<string, unknown>>(text: string, params?: unknown[]): Promise<Row[]>;
}

/**
 * The database has one connection, so transactions wait for each other. Inside one, never wait for the network
 * or for another transaction.
 */
export interface Db {
  /** One transaction with the caller's role and claims, under row level security. */
  as<T>(caller: Caller, work: (sql: Sql) => Promise<T>): Promise<T>;
  /** One transaction as the owner, for the service's own tables. */
  admin<T>(work: (sql: Sql) => Promise<T>): Promise<T>;
  /** `onNotify` runs after the transaction that notified, so it may start one of its own. */
  listen(channel: string, onNotify: (payload: string) => void): Promise<() => void>;
  close(): Promise<void>;
}

export type Locale = 'zh' | 'en';

export interface OutboxEntry {
  id: string;
  at: string;
  channel: 'email' | 'sms' | 'call' | 'push';
  to: string;
  kind: string;
  code?: string;
  link?: string;
  text: string;
  locale: Locale;
}

/** Tests change these through the control path. */
export interface Settings {
  resendSeconds: number;
  codeSeconds: number | null;
  accessTokenSeconds: number;
  autoconfirm: boolean;
  lookupsPerMinute: number;
  /** Phone numbers that have opted out of text messages. */
  unsubscribed: string[];
}

/** A delay or a failure for the next matching calls. */
export interface Fault {
  method?: string;
  /** A part of the address, e.g. `rest/v1/meal_records`. */
  path?: string;
  user?: string;
  times: number;
  delayMs?: number;
  status?: number;
  body?: unknown;
  /** Ends the connection without an answer. */
  cut?: boolean;
  /** Does the work, then ends the connection without an answer. */
  lost?: boolean;
}

/** Handed to every layer when the server starts. */
export interface Backend {
  db: Db;
  /** Signs tokens and codes. It must never be logged or sent. */
  secret: string;
  anonKey: string;
  url: string;
  /** The folder with the data, or null when they are kept in memory. */
  dataDir: string | null;
  dev: boolean;
  settings: Settings;
  outbox: { send(entry: Omit<OutboxEntry, 'id' | 'at'>): void; entries: OutboxEntry[] };
  faults: Fault[];
  /** Registers what to do when the server stops, such as clearing a timer. */
  onClose(work: () => void | Promise<void>): void;
}
