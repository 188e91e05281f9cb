/*
 * Writes the server's answers, as JSON or with headers alone, and defines the error that carries a
 * status and a body to the place that answers. Answers are marked `no-store` unless the given
 * headers, which are spread last, replace that.
 */
import type { ServerResponse } from 'node:http';

export class HttpError extends Error {
  constructor(
    readonly status: number,
    readonly body: object,
    readonly headers: Record<string, string> = {},
  ) {
    super(`HTTP ${status}`);
  }
}

export function sendJson(
  res: ServerResponse,
  status: number,
  body: unknown,
  headers: Record<string, string> = {},
) {
  sendJsonText(res, status, JSON.stringify(body), headers);
}

/** Sends JSON text from Postgres unchanged. Parsing it here could change its numbers. */
export function sendJsonText(
  res: ServerResponse,
  status: number,
  json: string,
  headers: Record<string, string> = {},
) {
  // The length must count bytes: `é` is one character but two bytes in UTF-8.
  const bytes = Buffer.from(json);
  res.writeHead(status, {
    'Content-Type': 'application/json',
    'Cache-Control': 'no-store',
    'Content-Length': bytes.length,
    ...headers,
  });
  res.end(bytes);
}

export function sendNothing(res: ServerResponse, status = 204, headers: Record<string, string> = {}) {
  res.writeHead(status, { 'Cache-Control': 'no-store', ...headers });
  res.end();
}
