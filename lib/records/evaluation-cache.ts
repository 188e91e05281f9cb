import { callTable, failed } from '@/lib/http/table';
import type { Done } from '@/lib/utils/result';

const STALE_MS = 3_600_000;

/** After a change of the day's intake: the server's cached evaluation no longer fits. */
export async function invalidateEvaluationCache(userId: string): Promise<Done> {
  const result = await callTable('PATCH', 'daily_evaluation_cache', {
    query: { user_id: `eq.${userId}` },
    // The server judges the copy by its age.
    body: { updated_at: new Date(Date.now() - STALE_MS).toISOString() },
    label: 'invalidateEvaluationCache',
    silent: true,
  });
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '缓存失效操作失败', en: 'The cached evaluation could not be renewed' });
}
