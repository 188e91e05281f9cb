import { SUPABASE_URL } from '@/lib/config';
import { authBearer } from '@/lib/http/access-token';
import { fetchJson, type FetchJsonOptions, type FetchResult } from '@/lib/http/fetch-json';
import { getQuickLocale } from '@/lib/settings/locale';
import { isRecord } from '@/lib/utils/json';
import { wait } from '@/lib/utils/wait';

/** Headers for the AI functions, which check the bearer token only. */
export const aiHeaders = (bearer: string = authBearer()): Record<string, string> => ({
  'Content-Type': 'application/json',
  Authorization: `Bearer ${bearer}`,
});

type AiFunction = 'chat' | 'daily-evaluation' | 'supplement-recommendation' | 'ravo-summary-email';

export const functionUrl = (name: AiFunction): string => `${SUPABASE_URL}/functions/v1/${name}`;

/** The model may need two minutes for an analysis. */
const ANSWER_MS = 130_000;

export const callFunction = <T>(
  name: AiFunction,
  body: object,
  { bearer, ...options }: FetchJsonOptions & { bearer?: string },
): Promise<FetchResult<T>> =>
  fetchJson<T>(
    functionUrl(name),
    { method: 'POST', headers: aiHeaders(bearer), body: JSON.stringify(body) },
    { timeout: ANSWER_MS, ...options },
  );

/** Turns an `error` field into text, since it may have any type. */
export const errorText = (error: unknown): string =>
  typeof error === 'string' ? error : JSON.stringify(error);

/** Whether the server has answered that its AI is too busy at the moment. */
export const isModelBusy = (result: FetchResult): boolean =>
  result.status === 429 && isRecord(result.data) && result.data.model_busy === true;

export const getModelBusyMessage = (locale?: string): string =>
  locale === 'en' || getQuickLocale() === 'en'
    ? 'AI is busy right now, please try again shortly.'
    : 'AI 正在忙，请稍候重试。';

const BUSY_WAIT_MS = 3_000;
const LONGEST_BUSY_WAIT_MS = 6_000;

function busyWait(result: FetchResult): number {
  const hint = isRecord(result.data) ? Number(result.data.retry_after_ms) : 0;
  // The random part spreads the retries of phones that were refused at the same moment.
  return Math.min(LONGEST_BUSY_WAIT_MS, hint > 0 ? hint : BUSY_WAIT_MS) + Math.floor(Math.random() * 800);
}

/** Repeats a call while the AI is busy. Returns the last result, even if the AI is still busy. */
export async function withModelBusyRetry<T>(
  attempt: () => Promise<FetchResult<T>>,
  maxAttempts = 3,
  onRetry?: () => void,
): Promise<FetchResult<T>> {
  let result = await attempt();
  for (let made = 1; made < maxAttempts && isModelBusy(result); made++) {
    try {
      onRetry?.();
    } catch {
      // A failing listener must not stop the call.
    }
    await wait(busyWait(result));
    result = await attempt();
  }
  return result;
}
