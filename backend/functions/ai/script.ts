import type { Backend } from '../../contract';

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

/** An answer that a test has ordered. What it leaves out stays as the composer would answer. */
export interface Script {
  /** Only for this user; such answers go before those for everybody. */
  user?: string;
  mode?: AiMode;
  /** How many answers it stands for. */
  times?: number;
  /** The reply's text, or an object that replaces the whole JSON body. */
  reply?: string | Record<string, unknown>;
  /** The pieces of a stream: texts, or whole events such as {"error": "…"}. */
  chunks?: (string | Record<string, unknown>)[];
  /** Pause between two events of a stream. */
  chunkMs?: number;
  /** Pause before the answer begins. */
  delayMs?: number;
  /** Busy, with this suggested wait. */
  busyMs?: number;
  quota?: true | Partial<Quota>;
  notFood?: boolean;
  step1Disabled?: boolean;
  /** The speech gateway declines the turn for this reason. */
  fallback?: boolean | string;
  /** Fails with this HTTP status. */
  status?: number;
  /** Cuts the connection after so many events; 0 before anything is said. */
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

/** What is wrong with an order, or null: a misspelt field would otherwise leave a test green for no reason. */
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

/** Queues the next AI answer; returns what is wrong with the order, or null. */
export function scriptAnswer(backend: Backend, order: Record<string, unknown>): string | null {
  const wrong = complaint(order);
  if (!wrong) queues.set(backend, [...(queues.get(backend) ?? []), { ...order }]);
  return wrong;
}

export const clearAnswers = (backend: Backend) => void queues.delete(backend);

/** Takes the ordered answer for this call, if there is one. */
export function nextAnswer(backend: Backend, mode: AiMode, userId: string | null): Script {
  const queue = queues.get(backend) ?? [];
  // Screens look for pictures by themselves, so those answers must be asked for by name.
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

/** Leaves an ordered answer to the next call. */
export const putBack = (backend: Backend, script: Script) =>
  void queues.set(backend, [{ ...script, times: 1 }, ...(queues.get(backend) ?? [])]);
