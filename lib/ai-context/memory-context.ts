import type { AIMemory } from '@/lib/records/memories';

export const MEMORY_MAX_CONTEXT_CHARS = 500;
/** What "- " and the line's end take, with some room. */
const LINE_EXTRA = 4;

type Remembered = Pick<AIMemory, 'content' | 'source' | 'confidence' | 'is_active' | 'created_at'>;

const RANK: Record<AIMemory['source'], number> = { goal: 0, manual: 1, ai: 2 };

const byWeight = (a: Remembered, b: Remembered) =>
  RANK[a.source] - RANK[b.source] ||
  b.confidence - a.confidence ||
  Date.parse(b.created_at) - Date.parse(a.created_at);

/**
 * What the AI remembers of the user, the weightiest first, as far as the budget reaches. The summary of profile
 * and goal is always told.
 */
export function formatMemoryContext(
  memories: readonly Remembered[] | null | undefined,
  budget = MEMORY_MAX_CONTEXT_CHARS,
): string {
  const told: string[] = [];
  let used = 0;
  for (const { source, content } of (memories ?? []).filter((memory) => memory.is_active).sort(byWeight)) {
    if (source !== 'goal') {
      if (used + content.length > budget) break;
      used += content.length + LINE_EXTRA;
    }
    told.push(`- ${content}`);
  }
  return told.join('\n');
}
