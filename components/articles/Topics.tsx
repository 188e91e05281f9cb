/*
 * Offers the article topics in two forms: a grid of featured cards and a scrolling row of chips.
 * Neither keeps a selection. Both report the tapped id through `onPick`, and the chips get the
 * current choice back as `picked`. Only the chips can report null, which removes the topic filter.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { texts } from '@/components/articles/texts';
import type { Topic } from '@/components/articles/useUniversity';
import { AppText } from '@/components/ui/AppText';
import { Chip } from '@/components/ui/Chip';
import { RowButton } from '@/components/ui/RowButton';
import { Colors, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';

const FEATURED = 4;

/** The first four topics, each with a short description. */
export function FeaturedTopics({ topics, onPick }: { topics: Topic[]; onPick: (id: number) => void }) {
  const t = useTexts();
  const colors = useColors();
  // The wider type allows a lookup by any slug that comes with the data. A topic without an entry
  // shows its name again in place of a description.
  const about: Record<string, string | undefined> = t.featuredTopicDescs;
  if (topics.length === 0) return null;
  // Six topics give four cards in the order received, and two topics give two. Tapping a card
  // selects its topic but does not unselect it on a second tap.
  return (
    <View style={styles.grid}>
      {topics.slice(0, FEATURED).map(({ id, name, slug, icon, color }) => (
        <View
          key={id}
          style={[
            styles.topic,
            { backgroundColor: colors.card, borderLeftColor: color ?? Colors.light.tint },
          ]}
        >
          <RowButton label={name} onPress={() => onPick(id)} style={styles.line}>
            <AppText size="title">{icon || '📚'}</AppText>
            <View style={styles.words}>
              <TextLimit>
                <AppText size="small" weight="semiBold">
                  {name}
                </AppText>
                <AppText size="caption" tone="muted">
                  {about[slug ?? ''] ?? name}
                </AppText>
              </TextLimit>
            </View>
          </RowButton>
        </View>
      ))}
    </View>
  );
}

interface ChipsProps {
  topics: Topic[];
  /** The id of the selected topic. Null when "All" is selected. */
  picked: number | null;
  onPick: (id: number | null) => void;
}

export function TopicChips({ topics, picked, onPick }: ChipsProps) {
  const t = useTexts(texts);
  // Exactly one chip is selected: "All" for null, otherwise the topic whose id equals `picked`.
  // Tapping a selected topic reports the same id again, so the way back to all articles is the
  // first chip.
  return (
    <ScrollView
      horizontal
      role="radiogroup"
      aria-label={t.topics}
      showsHorizontalScrollIndicator={false}
      style={styles.chips}
      contentContainerStyle={styles.chipRow}
    >
      <Chip label={t.allCategory} selected={picked === null} onPress={() => onPick(null)} />
      {topics.map(({ id, name }) => (
        <Chip key={id} label={name} selected={picked === id} onPress={() => onPick(id)} />
      ))}
    </ScrollView>
  );
}

/**
 * A basis of 45% fits two cards in a row with the gap between them, and growing fills what is
 * left, so a third card alone in its row takes the full width. For the chips, the margin of -20
 * cancels the header's side padding and the content padding of 20 restores it inside the scroll
 * area. These values have to change together.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  topic: {
    flexGrow: 1,
    flexBasis: '45%',
    borderLeftWidth: 4,
    borderRadius: Radius.row,
    overflow: 'hidden',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s, padding: 10 },
  words: { flex: 1 },
  // The row reaches the screen's edges and leaves room for touch areas that are larger than their chips.
  chips: { marginHorizontal: -20, marginVertical: -4 },
  chipRow: { paddingHorizontal: 20, paddingVertical: 4, gap: Space.s },
});
