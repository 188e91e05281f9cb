import { setTimeout as sleep } from 'node:timers/promises';
import type { Backend, Call } from '@/backend/contract';
import { sendJson } from '@/backend/http';
import { nextAnswer, type AiMode, type Quota, type Script } from './scripted-answers';

export type Event = Record<string, unknown>;

/** Pause between two events: long enough for them to arrive one by one, but hardly noticeable. */
const CHUNK_MS = 25;

/** Sends events as a stream. A blank line follows each, and [DONE] ends the stream. */
export async function sendEvents(
  { res }: Call,
  events: Iterable<Event> | AsyncIterable<Event>,
  { chunkMs = CHUNK_MS, breakAfter = Infinity }: Script = {},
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

const quotaReply = (endpoint: string, quota: Partial<Quota>) => ({
  success: false,
  quota_exceeded: true,
  endpoint,
  current: 10,
  limit: 10,
  message_zh: '今天的次数已用完，明天再来吧。',
  message_en: 'You have used up today’s allowance. Please come back tomorrow.',
  ...quota,
});

/** Applies the delays and refusals of a test's script. True when they have answered the call. */
export async function answeredByScript(call: Call, script: Script, endpoint: string): Promise<boolean> {
  if (script.delayMs) await sleep(script.delayMs);
  if (script.breakAfter === 0) {
    call.res.destroy();
    return true;
  }
  if (script.busyMs !== undefined)
    sendJson(call.res, 429, { model_busy: true, retry_after_ms: script.busyMs });
  else if (script.quota)
    sendJson(call.res, 200, quotaReply(endpoint, script.quota === true ? {} : script.quota));
  else if (script.status) {
    const error = typeof script.reply === 'string' ? script.reply : 'The AI service failed';
    const body = typeof script.reply === 'object' ? script.reply : { success: false, error };
    sendJson(call.res, script.status, body);
  } else if (typeof script.reply === 'object') sendJson(call.res, 200, script.reply);
  else return false;
  return true;
}

/** Splits a text for a stream: phrase by phrase, with the data block as one piece. */
export function piecesOf(text: string): string[] {
  const block = text.indexOf('\n\n```');
  const prose = block < 0 ? text : text.slice(0, block);
  const phrases = prose.match(/[\s\S]+?(?:[，。！？；]+|[,.!?;]+\s+|$)/g) ?? [];
  return block < 0 ? phrases : [...phrases, text.slice(block)];
}

/** Returns the script for a call. If the caller is signed out, answers the call with 401 and returns null. */
export function scriptFor(backend: Backend, call: Call, mode: AiMode): Script | null {
  if (call.caller.userId) return nextAnswer(backend, mode, call.caller.userId);
  sendJson(call.res, 401, { success: false, error: 'Please sign in first' });
  return null;
}
