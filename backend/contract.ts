import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from 'node:http';

/** What the layers of the local backend share. Each layer is a file that exports one `Handler` factory. */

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
  caller: Caller;
  /** The whole body; refuses more than 12 MB with 413. */
  body(): Promise<Buffer>;
  json<T = Record<string, unknown>>(): Promise<T>;
  raw: IncomingMessage;
  res: ServerResponse;
}

/** Answers with `sendJson` (or writes to `call.res`), or throws an `HttpError`. */
export type Handler = (call: Call) => Promise<void>;

export interface Sql {
  /** Rows of one statement; values only as parameters ($1, $2 …). */
  <Row = Record<string, unknown>>(text: string, params?: unknown[]): Promise<Row[]>;
}

export interface Db {
  /** One transaction under the caller's role and claims: row level security decides. */
  as<T>(caller: Caller, work: (sql: Sql) => Promise<T>): Promise<T>;
  /** One transaction as the owner, for the service's own tables. */
  admin<T>(work: (sql: Sql) => Promise<T>): Promise<T>;
  listen(channel: string, onNotify: (payload: string) => void): Promise<() => void>;
  close(): Promise<void>;
}

export interface OutboxEntry {
  id: string;
  at: string;
  channel: 'email' | 'sms' | 'call' | 'push';
  to: string;
  kind: string;
  code?: string;
  link?: string;
  text: string;
  locale: 'zh' | 'en';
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
}
