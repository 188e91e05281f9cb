import { setTimeout as sleep } from 'node:timers/promises';
import type { Backend, Call } from '@/backend/contract';
import { sendJson } from '@/backend/http';

const AI_MODES = [
  'picture_search',
  'first_step',
  'meal_review',
  'label_scan',
  'supplement_scan',
  'memory_extraction',
  'text_analysis',
  'photo_analysis',
  'voice',
  'evaluation',
  'supplement_review',
] as const;
export type AiMode = (typeof AI_MODES)[number];

export interface Quota {
  current: number;
  limit: number;
  silent?: boolean;
  message_zh?: string;
  message_en?: string;
}

/** An answer that a test has set. Fields that it leaves out are composed as usual. */
export interface Script {
  /** The user who gets this answer. It comes before those for everybody. */
  user?: string;
  mode?: AiMode;
  /** How many calls get this answer; 1 by default. */
  times?: number;
  /** The reply's text, or an object that replaces the whole JSON body. */
  reply?: string | Record<string, unknown>;
  /** The pieces of a stream: texts, or whole events such as {"error": "…"}. */
  chunks?: (string | Record<string, unknown>)[];
  /** Pause between two events of a stream. */
  chunkMs?: number;
  /** Pause before the answer begins. */
  delayMs?: number;
  /** Answers that the AI is busy, and suggests to wait for this time. */
  busyMs?: number;
  quota?: true | Partial<Quota>;
  notFood?: boolean;
  step1Disabled?: boolean;
  /** The speech gateway refuses the turn, for this reason. */
  fallback?: boolean | string;
  /** Fails with this HTTP status. */
  status?: number;
  /** Cuts the connection after this many events; 0 cuts it before the answer begins. */
  breakAfter?: number;
}

const KINDS: Record<keyof Script, readonly string[]> = {
  user: ['string'],
  mode: ['string'],
  times: ['number'],
  reply: ['string', 'object'],
  chunks: ['object'],
  chunkMs: ['number'],
  delayMs: ['number'],
  busyMs: ['number'],
  quota: ['boolean', 'object'],
  notFood: ['boolean'],
  step1Disabled: ['boolean'],
  fallback: ['boolean', 'string'],
  status: ['number'],
  breakAfter: ['number'],
};

/** What is wrong with a test's script, or null. With a misspelt field a test could pass for no reason. */
function complaint(order: Record<string, unknown>): string | null {
  for (const [key, value] of Object.entries(order)) {
    if (!(key in KINDS)) return `unknown field "${key}"`;
    if (value === null || !KINDS[key as keyof Script].includes(typeof value))
      return `"${key}" has the wrong type`;
  }
  if (order.mode && !AI_MODES.includes(order.mode as AiMode))
    return `"mode" is one of ${AI_MODES.join(', ')}`;
  if (order.chunks && !Array.isArray(order.chunks)) return '"chunks" is a list';
  return null;
}

const queues = new WeakMap<Backend, Script[]>();

/** Queues an answer of the AI. Returns what is wrong with it, or null. */
export function scriptAnswer(backend: Backend, order: Record<string, unknown>): string | null {
  const wrong = complaint(order);
  if (!wrong) queues.set(backend, [...(queues.get(backend) ?? []), { ...order }]);
  return wrong;
}

export const clearAnswers = (backend: Backend) => void queues.delete(backend);

/** Takes the queued answer for this call; an empty script when there is none. */
export function nextAnswer(backend: Backend, mode: AiMode, userId: string | null): Script {
  const queue = queues.get(backend) ?? [];
  // The app searches for pictures by itself, so only a script for that mode applies to these calls.
  const fits = (script: Script) => (script.mode ? script.mode === mode : mode !== 'picture_search');
  const script =
    queue.find((entry) => entry.user && entry.user === userId && fits(entry)) ??
    queue.find((entry) => !entry.user && fits(entry));
  if (!script) return {};
  const left = (script.times ?? 1) - 1;
  if (left > 0) script.times = left;
  else queue.splice(queue.indexOf(script), 1);
  return { ...script };
}

/** Puts an answer back, for the next call. */
export const putBack = (backend: Backend, script: Script) =>
  void queues.set(backend, [{ ...script, times: 1 }, ...(queues.get(backend) ?? [])]);

/** Returns the script for a call. If the caller is signed out, answers the call with 401 and returns null. */
export function scriptFor(backend: Backend, call: Call, mode: AiMode): Script | null {
  if (call.caller.userId) return nextAnswer(backend, mode, call.caller.userId);
  sendJson(call.res, 401, { success: false, error: 'Please sign in first' });
  return null;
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
