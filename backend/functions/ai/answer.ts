import { setTimeout as sleep } from 'node:timers/promises';
import type { Backend, Call } from '../../contract';
import { sendJson } from '../../http';
import { nextAnswer, type AiMode, type Quota, type Script } from './script';

export type Event = Record<string, unknown>;

/** Long enough that pieces arrive one by one, short enough that nobody waits. */
const CHUNK_MS = 25;

/** Sends events as they come: line feeds only, a blank line after each, [DONE] at the end. */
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
    // Written out before it goes on, so that a cut connection loses nothing that was sent.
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

/**
 * Deals with what a test has ordered for this call. True when the call is answered;
 * otherwise the script holds what is left to heed.
 */
export async function refused(call: Call, script: Script, endpoint: string): Promise<boolean> {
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

/** The pieces in which a text streams: phrase by phrase, its data block whole. */
export function piecesOf(text: string): string[] {
  const block = text.indexOf('\n\n```');
  const prose = block < 0 ? text : text.slice(0, block);
  const phrases = prose.match(/[\s\S]+?(?:[，。！？；]+|[,.!?;]+\s+|$)/g) ?? [];
  return block < 0 ? phrases : [...phrases, text.slice(block)];
}

/** Takes the call's script and refuses callers without an account, which no AI function serves. */
export function begin(backend: Backend, call: Call, mode: AiMode): Script | null {
  if (call.caller.userId) return nextAnswer(backend, mode, call.caller.userId);
  sendJson(call.res, 401, { success: false, error: 'Please sign in first' });
  return null;
}
