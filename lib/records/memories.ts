import { callTable, failed } from '@/lib/http/table';
import type { Done, Result } from '@/lib/utils/result';

const TABLE = 'ai_memories';

/** One long-term fact about the user. */
export interface AIMemory {
  id: number;
  user_id: string;
  /** In English, for the AI */
  content: string;
  /** In the user's language */
  content_display: string | null;
  /** "profile_goal" is the summary that the app itself keeps of profile and goal. */
  category: 'health_condition' | 'dietary' | 'lifestyle' | 'goal' | 'general' | 'profile_goal';
  /** Heard in a conversation, typed by the user, or the app's own summary */
  source: 'ai' | 'manual' | 'goal';
  /** 0 to 1 */
  confidence: number;
  is_active: boolean;
  created_at: string;
  updated_at: string;
}

export type NewAIMemory = Pick<
  AIMemory,
  'content' | 'content_display' | 'category' | 'source' | 'confidence'
>;

/** The user's active memories, newest first. `silent` is for callers that report a failure themselves. */
export async function getAIMemories(
  userId: string,
  silent = false,
): Promise<{ success: true; data: AIMemory[] } | { success: false; data: []; error: string }> {
  const result = await callTable<AIMemory[]>('GET', TABLE, {
    query: { user_id: `eq.${userId}`, is_active: 'eq.true', select: '*', order: 'created_at.desc' },
    silent,
    label: 'getAIMemories',
  });
  return result.success ? { success: true, data: result.data ?? [] } : { ...failed(result.error), data: [] };
}

export async function insertAIMemory(
  userId: string,
  memory: NewAIMemory,
  silent = false,
): Promise<Result<AIMemory>> {
  const result = await callTable<AIMemory[] | AIMemory>('POST', TABLE, {
    prefer: 'return=representation',
    body: { user_id: userId, ...memory },
    silent,
    label: 'insertAIMemory',
  });
  const stored = result.success ? [result.data].flat()[0] : null;
  return stored
    ? { success: true, data: stored }
    : failed(result.success ? '' : result.error, { zh: '插入失败', en: 'Could not be saved' });
}

const one = (userId: string, id: AIMemory['id']) => ({ id: `eq.${id}`, user_id: `eq.${userId}` });

export async function deleteAIMemory(userId: string, id: AIMemory['id']): Promise<Done> {
  const result = await callTable('DELETE', TABLE, { query: one(userId, id), label: 'deleteAIMemory' });
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '删除失败', en: 'Could not be deleted' });
}

export async function toggleAIMemory(userId: string, id: AIMemory['id'], isActive: boolean): Promise<Done> {
  const result = await callTable('PATCH', TABLE, {
    query: one(userId, id),
    prefer: 'return=representation',
    body: { is_active: isActive, updated_at: new Date().toISOString() },
    label: 'toggleAIMemory',
  });
  return result.success
    ? { success: true }
    : failed(result.error, { zh: '更新失败', en: 'Could not be updated' });
}
