import { buildStaticMemoryContent, buildStaticMemoryDisplay } from '@/lib/ai-context/goal-memory-text';
import { outdateMemories } from '@/lib/ai-context/section-cache';
import { takeActiveGoal } from '@/lib/records/goal';
import { deleteAIMemory, getAIMemories, insertAIMemory } from '@/lib/records/memories';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * Updates the memory that the app itself keeps, a summary of profile and goal. If a request fails, the next call
 * repeats it.
 */
export async function syncStaticMemory(
  userId: string | null | undefined,
  profile: ProfileRow | null | undefined,
  locale = 'zh',
): Promise<void> {
  if (!userId || !profile) return;
  const goal = await takeActiveGoal(userId);
  if (!goal.success) return;

  const content = buildStaticMemoryContent(profile, goal.data);
  if (!content) return;
  const display = buildStaticMemoryDisplay(profile, goal.data, locale) || content;

  const memories = await getAIMemories(userId);
  if (!memories.success) return;
  const stored = memories.data.filter((memory) => memory.source === 'goal');
  const current = stored.find((memory) => memory.content === content && memory.content_display === display);
  if (!current) {
    const memory = { content, content_display: display, category: 'profile_goal', source: 'goal' } as const;
    const inserted = await insertAIMemory(userId, { ...memory, confidence: 1 });
    if (!inserted.success) return;
  }
  // The old memories are deleted last, so that the AI always has one.
  for (const memory of stored) {
    if (memory !== current) await deleteAIMemory(userId, memory.id);
  }
  if (!current) outdateMemories();
}
