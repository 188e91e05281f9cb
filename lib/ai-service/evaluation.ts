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

/** Today's intake and targets. The day's average GI has its own name, `avgGI`. */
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

/** Texts about the user for the AI. Missing ones are not sent. */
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
  /** Whether to make a new evaluation instead of returning the server's cached one */
  forceRefresh: boolean;
  /** Null while the profile is incomplete */
  tdee: EvaluationEnergy | null;
  exercise: EvaluationExercise | null;
  locale: string;
  stream?: true;
  /** YYYY-MM-DD HH:mm on the device */
  localTime: string;
}

/** The finished evaluation. Any field may be missing if the answer was not streamed. */
export interface EvaluationMeta {
  status?: string;
  /** This may be JSON text that contains the recommendation. */
  recommendation?: string;
  evaluatedAt?: string;
  fromCache?: boolean;
}

/** The fields of a stream event, which may have one or several of them */
export interface EvaluationStreamEvent {
  chunk?: string;
  meta?: EvaluationMeta;
  quota_exceeded?: boolean;
  error?: unknown;
}

export interface EvaluationHandlers {
  /** Called with the next piece of the text, not with the text so far. */
  onChunk?: (text: string) => void;
  onMeta?: (meta: EvaluationMeta) => void;
  /** An error that begins with "auth:" means that the sign-in may have expired. */
  onError?: (error: string) => void;
  /** Called when the allowance is used up until midnight UTC. */
  onUsedUp?: () => void;
  /** Always called last, except after an abort. */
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

/** Combines the day's figures and the texts about the user. */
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
  // The server splits the AI's text at its first blank line, which may be within the model's thoughts.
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

/** Handles an answer that is not a stream: the cached evaluation, a used-up allowance or a refusal. */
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

/**
 * Requests today's evaluation and passes it on while it is being written. Resolves even after a failure, which goes to
 * `onError`.
 */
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

/** Requests today's evaluation as a single answer. */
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

/** Names that the AI uses for its advice when it answers with JSON */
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
