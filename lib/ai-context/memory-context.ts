import type { AIMemory } from '@/lib/records/memories';

export const MEMORY_MAX_CONTEXT_CHARS = 500;
/** Characters for "- " and the line break, with some room to spare */
const LINE_EXTRA = 4;

type Remembered = Pick<AIMemory, 'content' | 'source' | 'confidence' | 'is_active' | 'created_at'>;

const RANK: Record<AIMemory['source'], number> = { goal: 0, manual: 1, ai: 2 };

const byWeight = (a: Remembered, b: Remembered) =>
  RANK[a.source] - RANK[b.source] ||
  b.confidence - a.confidence ||
  Date.parse(b.created_at) - Date.parse(a.created_at);

/**
 * The active memories as a list for the AI, the most important first, up to `budget` characters. The summary of profile
 * and goal is always included.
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
