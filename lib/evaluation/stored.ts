import type { AppLocale } from '@/constants/i18n/locale';
import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import { readableReply } from '@/lib/nutrition-parser';
import { evaluationKey } from '@/lib/records/evaluation-cache';
import { isRecord } from '@/lib/utils/json';

/**
 * Has to be raised whenever evaluations judge other nutrients. Stored evaluations with another version are not shown.
 */
const INDICATOR_VERSION = 'v49';

export interface Evaluation {
  status: string;
  recommendation: string;
  evaluatedAt: Date;
  /** The kcal eaten by then; undefined if unknown */
  calories?: number | null;
}

/** Today's evaluation as it is stored on the phone, one for each user. */
export interface DailyEvaluationCacheEntry {
  status: string;
  recommendation: string;
  /** Milliseconds since 1970 */
  evaluatedAt: number;
  /** The local date as YYYY-MM-DD */
  date: string;
  locale: string;
  indicatorVersion: string;
  calories?: number | null;
}

const isEntry = (value: unknown): value is DailyEvaluationCacheEntry =>
  isRecord(value) &&
  typeof value.status === 'string' &&
  typeof value.recommendation === 'string' &&
  typeof value.evaluatedAt === 'number';

export function loadEvaluation(userId: string, locale: AppLocale): Evaluation | null {
  const entry = kv.getJson(evaluationKey(userId));
  if (!isEntry(entry) || entry.date !== getLocalDateString()) return null;
  if (entry.locale && entry.locale !== locale) return null;
  if (entry.indicatorVersion && entry.indicatorVersion !== INDICATOR_VERSION) return null;
  const { evaluatedAt, calories } = entry;
  // Earlier versions kept the texts as the AI wrote them.
  const [status, recommendation] = [entry.status, entry.recommendation].map(readableReply);
  return { status, recommendation, evaluatedAt: new Date(evaluatedAt), calories };
}

export function storeEvaluation(
  userId: string,
  locale: AppLocale,
  { evaluatedAt, ...evaluation }: Evaluation,
): void {
  const entry: DailyEvaluationCacheEntry = {
    ...evaluation,
    evaluatedAt: evaluatedAt.getTime(),
    date: getLocalDateString(evaluatedAt),
    locale,
    indicatorVersion: INDICATOR_VERSION,
  };
  kv.setJson(evaluationKey(userId), entry);
}
