/*
 * Loads the user's memories through `useMemory` and shows them as a goal card and one group per
 * category. Additions and deletions go through the same hook, and the lists here are worked out
 * again from its `memories` at each render. Until something is known, `LoadState` takes the place
 * of the lists. A list that is known to be empty shows both the empty groups and the hint.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { CATEGORIES } from '@/components/memory/categories';
import { GoalCard } from '@/components/memory/GoalCard';
import { MemoryGroup } from '@/components/memory/MemoryGroup';
import { MemoryModal } from '@/components/memory/MemoryModal';
import { texts } from '@/components/memory/texts';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { HeaderButton } from '@/components/ui/IconButton';
import { LoadState } from '@/components/ui/LoadState';
import { Screen } from '@/components/ui/Screen';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useMemory } from '@/hooks/useMemory';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { MemoryCategory } from '@/lib/memory/extraction';
import { MAX_MEMORIES } from '@/lib/memory/memories';
import { alert, confirm } from '@/lib/platform/dialog';
import type { AIMemory } from '@/lib/records/memories';

/** What the AI remembers about the user, to read, extend and delete. */
export function MemoryScreen() {
  const t = useTexts(texts);
  const chinese = useLanguage() === 'zh';
  const { memories, loading, failed, loadMemories, addMemory, removeMemory } = useMemory(
    useAuthContext().user?.id,
  );
  /** A new object for each opening of the sheet, null while it is closed */
  const [sheet, setSheet] = useState<object | null>(null);

  // The display text is used only in Chinese and only if it is not empty. All other cases fall
  // back to `content`.
  const textOf = ({ content, content_display }: AIMemory) => (chinese && content_display) || content;
  const goal = memories.find(({ source }) => source === 'goal');
  /** False while the list is empty only because it is loading or could not be loaded. */
  const isKnown = memories.length > 0 || !(loading || failed);
  // Leaves out the goal entry, which the app maintains itself, so the number covers the other
  // memories only.
  const count = memories.filter(({ source }) => source !== 'goal').length;

  // The sheet closes only after a successful save. On failure it stays open beneath the alert, so
  // the user can try again without typing the text again.
  const add = async (text: string, category: MemoryCategory) => {
    // The typed words are passed for both texts, as there is no separate display version of them.
    const saved = await addMemory(text, text, category);
    // On a slow network, the user may have closed this sheet and opened the next one meanwhile.
    if (saved) return setSheet((shown) => (shown === sheet ? null : shown));
    // The limit includes the goal entry, unlike `count`. With a goal in a full list, the number on
    // the screen is therefore one below the limit, which is why the message mentions the goal.
    const isFull = memories.length >= MAX_MEMORIES;
    void alert(t.notSaved, isFull ? fmt(t.full, { most: MAX_MEMORIES }) : t.tryAgain);
  };
  // Quotes the memory in the question, so that the user sees which one is about to go. Any answer
  // but yes leaves the list unchanged.
  const remove = async (id: number, text: string) => {
    const sure = await confirm(t.aiMemoryDeleteConfirm, text, {
      yes: t.delete,
      no: t.cancel,
      destructive: true,
    });
    if (sure) await removeMemory(id);
  };

  // The translation holds two lines in one string: the first is the text, the second the hint.
  // Without a newline, the hint is undefined.
  const [emptyText, emptyHint] = t.aiMemoryEmpty.split('\n');
  return (
    <Screen
      title={t.aiMemory}
      actions={<HeaderButton icon="plus" label={t.aiMemoryAddTitle} onPress={() => setSheet({})} />}
      style={styles.page}
    >
      {isKnown && (
        <>
          <AppText size="small" tone="muted" style={styles.count}>
            {fmt(t.count, { n: count, most: MAX_MEMORIES })}
          </AppText>
          {goal && <GoalCard text={goal.content_display || textOf(goal)} />}
          <Card flush>
            {CATEGORIES.map(({ key, icon, label }) => (
              <MemoryGroup
                key={key}
                icon={icon}
                label={t[label]}
                memories={memories
                  .filter(({ category }) => category === key)
                  .map((memory) => ({ id: memory.id, text: textOf(memory) }))}
                onDelete={remove}
              />
            ))}
          </Card>
        </>
      )}
      {memories.length === 0 && (
        <LoadState
          state={loading ? 'loading' : failed ? 'failed' : 'empty'}
          icon="lightbulb-o"
          text={emptyText}
          hint={emptyHint}
          onRetry={loadMemories}
        />
      )}
      <MemoryModal visible={sheet !== null} onConfirm={add} onClose={() => setSheet(null)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { padding: Space.l, gap: Space.m },
  count: { textAlign: 'right' },
});
