/*
 * Offers a few conversation starters as chips. `useTopics` first draws from the cached topics, so
 * that there can be something to show at once, and draws again when the sync delivers. The voice
 * page calls the hook itself and passes the result to `Topics`: the chips are unmounted as soon as
 * a conversation begins, but the drawn topics survive in the page.
 */
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { RavoColors } from '@/components/ravo/look';
import { texts } from '@/components/ravo/texts';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { fade, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { getCachedTopics, pickRandom, syncRavoTopics } from '@/lib/ravo/topics';

const SHOWN = 5;

/** Five random topics to start a conversation with. They change each time the page opens. */
export function useTopics() {
  // The function form draws only on the first render. Otherwise each render would shuffle for
  // nothing.
  const [topics, setTopics] = useState(() => pickRandom(getCachedTopics(), SHOWN));
  useEffect(() => {
    // Cleared on unmount, so that a sync that finishes late does not set state for a page that has
    // gone.
    let mounted = true;
    void syncRavoTopics().then((all) => {
      // An empty result leaves the topics from the cache in place.
      if (mounted && all.length > 0) setTopics(pickRandom(all, SHOWN));
    });
    return () => {
      mounted = false;
    };
  }, []);
  return topics;
}

interface Props {
  topics: ReturnType<typeof useTopics>;
  onPick: (text: string) => void;
}

export function Topics({ topics, onPick }: Props) {
  const t = useTexts(texts);
  const language = useLanguage();
  // Without topics the hint is left out too, as it would stand above an empty row.
  if (topics.length === 0) return null;
  return (
    <ScrollView contentContainerStyle={styles.area}>
      <AppText size="small" style={styles.hint}>
        {t.topicsHint}
      </AppText>
      <View style={styles.row}>
        {topics.map((topic) => (
          <Pressable
            key={topic.en}
            role="button"
            onPress={() => onPick(topic[language])}
            style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
          >
            <Reach y={5} />
            <AppText size="small">{topic[language]}</AppText>
          </Pressable>
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  area: { paddingHorizontal: 20, paddingBottom: Space.s, gap: Space.s },
  hint: { color: RavoColors.muted },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: Space.s },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: fade(RavoColors.accent, 0.35),
    backgroundColor: fade(RavoColors.accent, 0.12),
  },
  pressed: { opacity: 0.6 },
});
