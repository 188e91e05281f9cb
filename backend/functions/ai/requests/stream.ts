import { setTimeout as sleep } from 'node:timers/promises';
import type { Call } from '@/backend/contract';
import type { Script } from './scripted-answers';

export type Event = Record<string, unknown>;

/** Pause between two events: long enough for them to arrive one by one, but hardly noticeable. */
const CHUNK_MS = 25;

/** Sends events as a stream. A blank line follows each, and [DONE] ends the stream. */
export async function sendEvents(
  { res }: Call,
  events: Iterable<Event> | AsyncIterable<Event>,
  { chunkMs = CHUNK_MS, breakAfter = Infinity }: Pick<Script, 'chunkMs' | 'breakAfter'> = {},
  status = 200,
): Promise<void> {
  res.writeHead(status, { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' });
  let sent = 0;
  for await (const event of events) {
    if (res.destroyed || sent >= breakAfter) break;
    if (sent++) await sleep(chunkMs);
    // Waits until the event is written, so that `breakAfter` does not lose it.
    await new Promise((written) => res.write(`data: ${JSON.stringify(event)}\n\n`, written));
    if (event.error) break;
  }
  if (breakAfter === Infinity) res.end('data: [DONE]\n\n');
  else res.destroy();
}

/** Splits a text for a stream: phrase by phrase, with the data block as one piece. */
export function piecesOf(text: string): string[] {
  const block = text.indexOf('\n\n```');
  const prose = block < 0 ? text : text.slice(0, block);
  const phrases = prose.match(/[\s\S]+?(?:[，。！？；]+|[,.!?;]+\s+|$)/g) ?? [];
  return block < 0 ? phrases : [...phrases, text.slice(block)];
}

/** Makes events of texts, under the key where the app reads them. Whole events stay as they are. */
export const toEvents = (pieces: readonly (string | Event)[], key: string): Event[] =>
  pieces.map((piece) => (typeof piece === 'string' ? { [key]: piece } : piece));
