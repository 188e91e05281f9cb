import { callTable, failed } from '@/lib/http/table';
import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';
import type { Done } from '@/lib/utils/result';

const STALE_MS = 3_600_000;

/** Call this after a change of the day's intake, since the server's cached evaluation no longer fits. */
export async function invalidateEvaluationCache(userId: string): Promise<Done> {
  const result = await callTable('PATCH', 'daily_evaluation_cache', {
    query: { user_id: `eq.${userId}` },
    // The server makes a new evaluation when its copy is this old.
    body: { updated_at: new Date(Date.now() - STALE_MS).toISOString() },
    label: 'invalidateEvaluationCache',
    silent: true,
  });
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '缓存失效操作失败', en: 'The cached evaluation could not be renewed' });
}

/** The key under which the phone stores the day's evaluation. */
export const evaluationKey = (userId: string) => `daily_evaluation_cache::${userId}` as const;

/** When this phone discarded the user's evaluation, in epoch milliseconds. Null once there is a new one. */
export function givenUpAt(userId: string): number | null {
  const stored = kv.getJson(evaluationKey(userId));
  return isRecord(stored) && typeof stored.givenUpAt === 'number' ? stored.givenUpAt : null;
}

/**
 * Discards the evaluation. Call this before new targets are stored: an evaluation by the old ones must not come back
 * from the phone or the server, even if no new one can be made. Resolves to false when the request to the server has
 * failed.
 */
export async function giveUpEvaluation(userId: string): Promise<boolean> {
  kv.setJson(evaluationKey(userId), { givenUpAt: Date.now() });
  return (await invalidateEvaluationCache(userId)).success;
}
