import { useEffect, useState } from 'react';

import { createMemories, type MemoriesState } from '@/lib/memory/memories';
import { useStore } from '@/lib/utils/store';

type Operations = Omit<ReturnType<typeof createMemories>, 'store'>;

/** What the AI remembers about the user. Each screen has its own list and reads it when it opens. */
export function useMemory(userId: string | null | undefined): MemoriesState & Operations {
  const [held, setHeld] = useState(() => ({ userId, list: createMemories(userId) }));
  // A new user gets a new list, so that the AI never gets the previous user's memories.
  if (held.userId !== userId) setHeld({ userId, list: createMemories(userId) });

  const { store, ...operations } = held.list;
  const { loadMemories } = operations;
  useEffect(() => void loadMemories(), [loadMemories]);
  return { ...useStore(store), ...operations };
}
