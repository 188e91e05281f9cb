/*
 * Collects outgoing messages in memory, where tests can read and clear them. The list belongs to
 * the outbox object, so sender and commands share it.
 */
import { randomUUID } from 'node:crypto';
import type { Backend, Registry } from '../contract';
import { sendJson } from '../http';

const KEPT = 1000;

/** Keeps the latest mails, text messages, calls and pushes. None of them is really sent. */
export function makeOutbox(print: boolean): Backend['outbox'] {
  const entries: Backend['outbox']['entries'] = [];
  return {
    entries,
    send(entry) {
      entries.push({ id: randomUUID(), at: new Date().toISOString(), ...entry });
      if (entries.length > KEPT) entries.shift();
      if (print) console.log(`[${entry.channel} to ${entry.to}] ${entry.text}`);
    },
  };
}

export const outboxCommands: Registry = ({ outbox }) => ({
  'GET outbox': async ({ query, res }) => {
    const [to, kind, after] = ['to', 'kind', 'after'].map((name) => query.get(name));
    // Times are ISO text in UTC, so comparing them as strings compares the moments. `after` itself
    // is excluded.
    const found = outbox.entries.filter(
      (entry) => (!to || entry.to === to) && (!kind || entry.kind === kind) && (!after || entry.at > after),
    );
    // `filter` has made a new array, so reversing it to put the newest first leaves the stored
    // order alone.
    sendJson(res, 200, found.reverse());
  },
  'DELETE outbox': async ({ res }) => {
    outbox.entries.length = 0;
    sendJson(res, 200, { ok: true });
  },
});
