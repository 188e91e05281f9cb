import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';

/** What the layers of the local backend share. Each layer is a file that exports one `Layer`. */

export interface Claims {
  role: 'anon' | 'authenticated' | 'service_role';
  sub?: string;
  session_id?: string;
  email?: string;
  phone?: string;
  exp?: number;
  [claim: string]: unknown;
}

/** Who asks, taken from a verified token only. */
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
  /** Nobody (`anon`) unless the bearer token held; `tokenFault` tells why it did not. */
  caller: Caller;
  tokenFault: 'invalid' | 'expired' | null;
  /** The whole body; refuses more than 12 MB with 413. */
  body(): Promise<Buffer>;
  /** The body read as a JSON object; an empty body reads as `{}`, anything unreadable is a 400. */
  json<T = Record<string, unknown>>(): Promise<T>;
  raw: IncomingMessage;
  res: ServerResponse;
}

/** Answers with `sendJson` (or writes to `call.res`), or throws an `HttpError`. */
export type Handler = (call: Call) => Promise<void>;

/** Called once when a server starts, so its closure holds what belongs to that server alone. */
export type Layer = (backend: Backend) => Handler;

/** Handlers by name: the functions, and the commands of the control path ("POST users"). */
export type Registry = (backend: Backend) => Record<string, Handler>;

export type Upgrade = (req: IncomingMessage, socket: Duplex, head: Buffer) => void;

export interface Sql {
  /**
   * Rows of one statement; values only as parameters ($1, $2 …).
   * Whole and decimal numbers arrive as numbers, dates as YYYY-MM-DD, timestamps as ISO text, json read.
   */
  <Row = Record<string, unknown>>(text: string, params?: unknown[]): Promise<Row[]>;
}

/** One connection: transactions wait for each other. Never wait for the network or another one inside. */
export interface Db {
  /** One transaction under the caller's role and claims: row level security decides. */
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
  /** Numbers that opted out of messages. */
  unsubscribed: string[];
}

/** What the next matching call meets instead of, or before, its answer. */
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
  /** The same, after the work was done. */
  lost?: boolean;
}

/** Handed to every layer when the server starts. */
export interface Backend {
  db: Db;
  /** Signs tokens and codes. Never logged, never in an answer. */
  secret: string;
  anonKey: string;
  url: string;
  /** Folder of the data, or null in memory. */
  dataDir: string | null;
  dev: boolean;
  settings: Settings;
  outbox: { send(entry: Omit<OutboxEntry, 'id' | 'at'>): void; entries: OutboxEntry[] };
  faults: Fault[];
  /** Work for the end of the server: timers, sockets. */
  onClose(work: () => void | Promise<void>): void;
}
