import { markExplained } from '@/lib/ai-service/explained';
import { ensureAccessToken, readSessionToken } from '@/lib/ai-service/session';
import {
  callFunction,
  getModelBusyMessage,
  isModelBusy,
  withModelBusyRetry,
} from '@/lib/ai-service/transport';
import type { FetchResult } from '@/lib/http/fetch-json';
import { isAnswer } from '@/lib/http/result';
import { failed, type Message } from '@/lib/http/table';
import { notifyIfQuotaExceeded, type QuotaExceededReply } from '@/lib/net-toast';
import { isRecord } from '@/lib/utils/json';
import { withoutThoughts } from '@/lib/utils/thoughts';

export interface ChatMessage {
  role: 'user' | 'assistant';
  content: string;
}

/** The AI's answer, or why there is none. The calls below always resolve to one and do not throw. */
export interface ChatReply extends Partial<QuotaExceededReply> {
  success: boolean;
  /** Text for the user. An analysis also has its data in a fenced block. */
  message?: string;
  error?: string;
  /** Whether there is no food in the photo or text */
  not_food?: boolean;
  /** Whether the server has switched the quick recognition off */
  step1_disabled?: boolean;
  foodNames?: string;
  foodSummary?: string;
  /** The model that answered, shown without changes */
  inference?: unknown;
  /** Whether the AI was still busy after all attempts */
  model_busy?: boolean;
  timed_out?: boolean;
}

const RECOGNITION_MS = 30_000;

function toReply(result: FetchResult<ChatReply>, locale?: string, failureText?: Message): ChatReply {
  if (isModelBusy(result)) return { success: false, error: getModelBusyMessage(locale), model_busy: true };
  // A used-up allowance may also come with an error status.
  notifyIfQuotaExceeded(result.data);
  if (!result.success) {
    return { ...failed(result.error, failureText), timed_out: result.errorType === 'timeout' };
  }
  if (!isRecord(result.data)) return { success: false, error: 'empty response' };
  const parts = Object.entries(result.data).map(([name, value]) => [
    name,
    typeof value === 'string' ? withoutThoughts(value) : value,
  ]);
  return Object.fromEntries(parts);
}

/** Whether the server could not read the stored photo. The same call with the photo itself may then work. */
const needsInlinePhoto = (result: FetchResult, imagePath: string | undefined): boolean =>
  Boolean(imagePath) && !result.success && result.status === 400;

export async function sendChatMessage(
  messages: ChatMessage[],
  system: string | undefined,
  userId: string,
  userName: string | undefined,
  locale: string,
  foodAnalysis?: boolean,
  memoryExtraction?: boolean,
): Promise<ChatReply> {
  const body = {
    messages,
    system,
    userId,
    userName,
    locale,
    food_analysis: foodAnalysis ? true : undefined,
    memory_extraction: memoryExtraction ? true : undefined,
  };
  await ensureAccessToken();
  const result = await withModelBusyRetry(() =>
    callFunction<ChatReply>('chat', body, { label: 'sendChatMessage', silent: Boolean(memoryExtraction) }),
  );
  return toReply(result, locale);
}

/** The full analysis of a photo, which is sent as its path in the storage or else as base64. */
export async function sendChatWithImage(
  messages: ChatMessage[],
  imageBase64: string,
  mediaType = 'image/jpeg',
  userId?: string,
  userName?: string,
  system?: string,
  recognitionData?: string,
  lookupSummary?: string,
  modelNutritionSummary?: string,
  locale?: string,
  nutritionContext?: string,
  healthContext?: string,
  onUploaded?: () => void,
  imagePath?: string,
  /** Whether the server waits for the quick recognition of the same photo */
  awaitStep1?: boolean,
  onRetry?: () => void,
): Promise<ChatReply> {
  const analyse = async (path: string | undefined): Promise<FetchResult<ChatReply>> => {
    const photo = path
      ? { image_path: path, await_step1: awaitStep1 ? true : undefined }
      : { image: imageBase64 };
    const body = {
      messages,
      ...photo,
      mediaType,
      system,
      userId,
      userName,
      recognitionData,
      lookupSummary,
      modelNutritionSummary,
      locale,
      nutritionContext,
      healthContext,
      skip_meal_review: true,
    };
    await ensureAccessToken();
    return withModelBusyRetry(
      () => callFunction<ChatReply>('chat', body, { label: 'sendChatWithImage', onUploaded }),
      3,
      onRetry,
    );
  };
  const result = await analyse(imagePath);
  return toReply(needsInlinePhoto(result, imagePath) ? await analyse(undefined) : result, locale);
}

/** A quick recognition of a photo, which returns only names and a short summary. */
export async function recognizeFoodImage(
  imageBase64: string,
  mediaType = 'image/jpeg',
  locale = 'zh',
  step1Prompt?: string,
  onUploaded?: () => void,
  imagePath?: string,
): Promise<ChatReply> {
  const recognise = (path: string | undefined): Promise<FetchResult<ChatReply>> => {
    const photo = path ? { image_path: path } : { image: imageBase64 };
    const body = {
      recognizeOnly: true,
      ...photo,
      mediaType,
      locale,
      step1Prompt: step1Prompt || undefined,
    };
    const options = { label: 'recognizeFoodImage', timeout: RECOGNITION_MS, onUploaded };
    return withModelBusyRetry(() => callFunction<ChatReply>('chat', body, options));
  };
  const result = await recognise(imagePath);
  const last = needsInlinePhoto(result, imagePath) ? await recognise(undefined) : result;
  return toReply(last, locale, { zh: '识别失败', en: 'Recognition failed' });
}

export interface LabelPhoto {
  base64: string;
  mediaType?: string;
}

/** Reads a nutrition label from one or two photos. */
export async function sendLabelImage(
  images: LabelPhoto[],
  userId: string,
  locale: string,
): Promise<ChatReply> {
  const body = {
    messages: [],
    images,
    image: images[0]?.base64,
    mediaType: images[0]?.mediaType ?? 'image/jpeg',
    userId,
    locale,
    labelScan: true,
  };
  await ensureAccessToken();
  const result = await withModelBusyRetry(() =>
    callFunction<ChatReply>('chat', body, { label: 'sendLabelImage' }),
  );
  return toReply(result, locale);
}

export interface SupplementReviewRequest {
  userId: string;
  suppList: string;
  profileCtx?: string;
  healthCtx?: string;
  memoryCtx?: string;
  nutritionCtx?: string;
  nutritionTrendCtx?: string;
  mealLog?: string;
  goalGap?: number;
  locale: string;
  systemPrompt?: string;
}

export async function getSupplementRecommendation(request: SupplementReviewRequest): Promise<ChatReply> {
  await ensureAccessToken();
  const result = await callFunction<ChatReply>('supplement-recommendation', request, {
    label: 'getSupplementRecommendation',
  });
  const { timed_out, ...reply } = toReply(result, request.locale);
  if (!isAnswer(result) || (isRecord(result.data) && result.data.quota_exceeded)) markExplained(reply);
  return reply;
}

/** Emails the transcript of a conversation to the signed-in user. */
export async function sendRavoSummaryEmail(
  summary: string,
  date: string,
  locale: string,
): Promise<{ ok: true } | { ok: false; error: string }> {
  // This needs the user's own token instead of the public key, since the mail goes to the user whom the token names.
  const bearer = await readSessionToken();
  if (!bearer) return { ok: false, error: 'no access token' };
  const body = { summary, date, locale };
  const options = { label: 'sendRavoSummaryEmail', silent: true, bearer };
  const result = await callFunction<{ ok?: boolean; error?: string }>('ravo-summary-email', body, options);
  if (!result.success) return { ok: false, error: failed(result.error).error };
  return result.data?.ok === false ? { ok: false, error: result.data.error || 'send failed' } : { ok: true };
}
