import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';

import { CardTitle } from '@/components/profile/CardTitle';
import { texts } from '@/components/profile/texts';
import { Card } from '@/components/ui/Card';
import { ListRow } from '@/components/ui/ListRow';
import { useAuthContext } from '@/hooks/useAuth';
import { useFocused } from '@/hooks/useFocused';
import { useMemory } from '@/hooks/useMemory';
import { useTexts } from '@/hooks/useTexts';
import { MAX_MEMORIES } from '@/lib/memory/memories';

/** Leads to the page with the AI's memories. */
export function MemoryCard() {
  const t = useTexts(texts);
  const router = useRouter();
  const { memories, loading, loadMemories } = useMemory(useAuthContext().user?.id);
  const focused = useFocused();
  const left = useRef(false);
  // `useMemory` reads the list once. It is read again on each return, because the user may have changed it on
  // its own page.
  useEffect(() => {
    if (focused && left.current) void loadMemories();
    left.current = !focused;
  }, [focused, loadMemories]);
  return (
    <>
      <CardTitle title={t.aiMemory} about={t.aiMemoryNote} />
      <Card flush>
        <ListRow
          label={t.manageMemory}
          value={loading && memories.length === 0 ? undefined : `${memories.length}/${MAX_MEMORIES}`}
          onPress={() => router.push('/memory')}
        />
      </Card>
    </>
  );
}
