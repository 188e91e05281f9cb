import type { NutrientField } from '@/constants/nutrition-metrics';
import { ensureAccessToken } from '@/lib/ai-service/session';
import { aiHeaders, callFunction, errorText, functionUrl } from '@/lib/ai-service/transport';
import { getLocalDateString, getLocalTimeString } from '@/lib/dates/local-date';
import { createEventReader, postStream, type EventFraming } from '@/lib/http/event-stream';
import { failed } from '@/lib/http/table';
import { notifyIfQuotaExceeded } from '@/lib/net-toast';
import { errorMessage } from '@/lib/utils/error-message';
import { isRecord, parseJson, type JsonRecord } from '@/lib/utils/json';
import { pickField } from '@/lib/utils/json-finder';
import { findLooseObject } from '@/lib/utils/loose-json';
import { withoutThoughts } from '@/lib/utils/thoughts';

const EVALUATION_MS = 90_000;
export const STATUS_LENGTH = 80;

/** Today's intake and targets. The average GI of the day stands under a name of its own. */
export type EvaluationNutrition = Record<
  Exclude<NutrientField, 'gi'> | 'avgGI',
  { current: number | null; target: number | null }
>;

/** Today's energy balance in kcal */
export interface EvaluationEnergy {
  bmr: number;
  exercise: number;
  neat: number;
  tef: number;
  total: number;
  deficit: number;
  projectedDeficit: number;
}

export interface EvaluationExercise {
  steps: number;
  activeCalories: number;
  durationMinutes: number;
  exerciseType: string | null;
}

/** Texts about the user for the AI; absent ones are not sent. */
export interface EvaluationContext {
  profileContext?: string;
  healthContext?: string;
  memories?: string[];
  nutritionTrend?: string;
  /** The active goal's daily deficit in kcal */
  goalGap?: number;
  mealLog?: string;
  systemPrompt?: string;
}

export interface DailyEvaluationRequest extends EvaluationContext {
  userId: string;
  nutrition: EvaluationNutrition;
  userName: string;
  /** A new evaluation, not the server's cached one */
  forceRefresh: boolean;
  /** Null while the profile is incomplete */
  tdee: EvaluationEnergy | null;
  exercise: EvaluationExercise | null;
  locale: string;
  stream?: true;
  /** YYYY-MM-DD HH:mm on the device */
  localTime: string;
}

/** The finished evaluation. A plain answer may lack any of it. */
export interface EvaluationMeta {
  status?: string;
  /** May itself be JSON text that holds the recommendation */
  recommendation?: string;
  evaluatedAt?: string;
  fromCache?: boolean;
}

/** What one event of the stream may carry, alone or together. */
export interface EvaluationStreamEvent {
  chunk?: string;
  meta?: EvaluationMeta;
  quota_exceeded?: boolean;
  error?: unknown;
}

export interface EvaluationHandlers {
  /** The next piece, not the text so far */
  onChunk?: (text: string) => void;
  onMeta?: (meta: EvaluationMeta) => void;
  /** "auth: …" means that the sign-in may have expired. */
  onError?: (error: string) => void;
  /** The allowance is used up until midnight, UTC. */
  onUsedUp?: () => void;
  /** Last of all; not after an abort */
  onDone?: () => void;
  signal?: AbortSignal;
}

const EVALUATION_EVENTS: EventFraming = {
  end: '\n',
  dataOf(line) {
    const event = line.trim();
    return event.startsWith('data:') ? event.slice('data:'.length) : null;
  },
};

/** The texts of `context` stand beside the day's figures. */
function buildRequest(
  figures: Omit<DailyEvaluationRequest, 'localTime' | keyof EvaluationContext>,
  context: EvaluationContext = {},
): DailyEvaluationRequest {
  const { profileContext, healthContext, memories, nutritionTrend, goalGap, mealLog, systemPrompt } = context;
  const now = new Date();
  return {
    ...figures,
    localTime: `${getLocalDateString(now)} ${getLocalTimeString(now)}`,
    profileContext,
    healthContext,
    memories,
    nutritionTrend,
    goalGap,
    mealLog,
    systemPrompt,
  };
}

const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

function toMeta(reply: JsonRecord): EvaluationMeta {
  const [status, recommendation] = [text(reply.status), text(reply.recommendation)];
  // The server has split the AI's text at its first blank line, which may stand in a thought.
  const whole = `${status ?? ''}\n\n${recommendation ?? ''}`;
  return {
    ...(withoutThoughts(whole) === whole ? { status, recommendation } : parseEvaluationText(whole)),
    fromCache: typeof reply.fromCache === 'boolean' ? reply.fromCache : undefined,
    evaluatedAt: text(reply.evaluatedAt),
  };
}

function handleEvent(data: string, { onChunk, onMeta, onError, onUsedUp }: EvaluationHandlers): void {
  const event = parseJson(data);
  if (!isRecord(event)) return;
  if (typeof event.chunk === 'string') onChunk?.(event.chunk);
  if (isRecord(event.meta)) onMeta?.(toMeta(event.meta));
  if (notifyIfQuotaExceeded(event)) onUsedUp?.();
  if (event.error) onError?.(errorText(event.error));
}

/** An answer in one piece: the cached evaluation, a used-up allowance or a refusal. */
function handlePlainAnswer(status: number, answer: string, handlers: EvaluationHandlers): void {
  const { onMeta, onError, onUsedUp } = handlers;
  if (status >= 400 && !answer.includes('quota_exceeded')) {
    onError?.(status === 401 ? 'auth: HTTP 401' : `http: HTTP ${status}`);
    return;
  }
  try {
    const reply: unknown = JSON.parse(answer);
    if (notifyIfQuotaExceeded(reply)) onUsedUp?.();
    onMeta?.(toMeta(isRecord(reply) ? reply : {}));
  } catch (error) {
    onError?.(`parse: ${errorMessage(error)} (head: ${answer.slice(0, 200)})`);
  }
}

/** Asks for today's evaluation and hands it over while it is written. Never rejects; failures go to `onError`. */
export async function getDailyEvaluationStream(
  userId: string,
  nutrition: EvaluationNutrition,
  userName: string,
  forceRefresh: boolean,
  tdee: EvaluationEnergy | null,
  exercise: EvaluationExercise | null,
  locale: string,
  context: EvaluationContext | undefined,
  handlers: EvaluationHandlers,
): Promise<void> {
  await ensureAccessToken();
  const events = createEventReader(EVALUATION_EVENTS, (data) => handleEvent(data, handlers));
  const plain: string[] = [];
  let isStream = false;

  const { reason, status } = await postStream({
    url: functionUrl('daily-evaluation'),
    headers: aiHeaders(),
    body: buildRequest(
      { userId, nutrition, userName, forceRefresh, tdee, exercise, locale, stream: true },
      context,
    ),
    timeoutMs: EVALUATION_MS,
    signal: handlers.signal,
    onHead: ({ contentType }) => {
      isStream = contentType.includes('event-stream');
    },
    onText: (piece) => (isStream ? events.push(piece) : plain.push(piece)),
  });

  if (reason === 'aborted') return;
  if (reason === 'timeout') handlers.onError?.('timeout');
  else if (reason === 'network') handlers.onError?.(`network: HTTP ${status}`);
  else if (!isStream) handlePlainAnswer(status, plain.join(''), handlers);
  handlers.onDone?.();
}

/** The same in one answer. */
export async function getDailyEvaluation(
  userId: string,
  nutrition: EvaluationNutrition,
  userName: string,
  forceRefresh: boolean,
  tdee: EvaluationEnergy | null,
  exercise: EvaluationExercise | null,
  locale = 'zh',
  context?: EvaluationContext,
): Promise<unknown> {
  await ensureAccessToken();
  const figures = { userId, nutrition, userName, forceRefresh, tdee, exercise, locale };
  const body = buildRequest(figures, context);
  const options = { label: 'getDailyEvaluation', timeout: EVALUATION_MS, silent: !forceRefresh };
  const result = await callFunction('daily-evaluation', body, options);
  notifyIfQuotaExceeded(result.data);
  return result.success ? result.data : failed(result.error);
}

/** Under which the AI gives its advice, when it answers with data. */
export const RECOMMENDATION_FIELDS = [
  'recommendation',
  'recommend',
  'advice',
  'body',
  'content',
  'suggestion',
];
const STATUS_FIELDS = ['status', 'title', 'summary'];

/** Splits a finished evaluation into its one-line verdict and the advice. */
export function parseEvaluationText(evaluation: string | null | undefined): {
  status: string;
  recommendation: string;
} {
  const whole = withoutThoughts(evaluation ?? '').trim();
  const data = findLooseObject(whole);
  const advice = pickField(data, RECOMMENDATION_FIELDS);
  if (advice)
    return { status: pickField(data, STATUS_FIELDS).slice(0, STATUS_LENGTH), recommendation: advice };

  const blankLine = whole.indexOf('\n\n');
  if (blankLine < 0) return { status: '', recommendation: whole };
  return {
    status: whole.slice(0, blankLine).trim().slice(0, STATUS_LENGTH),
    recommendation: whole.slice(blankLine).trim(),
  };
}
