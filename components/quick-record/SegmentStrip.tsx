import { useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';

import { QuickIcon } from '@/components/quick-record/QuickIcon';
import { type Segment, SEGMENTS } from '@/components/quick-record/segments';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { fade, Radius, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';

/** How much of the strip stays in view to the left of the selected segment, in points. */
const BEFORE = 100;

interface Props {
  selected: Segment;
  onSelect: (segment: Segment) => void;
}

/** The tabs for everything that can be logged, side by side. */
export function SegmentStrip({ selected, onSelect }: Props) {
  const t = useTexts();
  const colors = useColors();
  const scroller = useRef<ScrollView>(null);
  const places = useRef<Partial<Record<Segment, number>>>({});
  // A reminder may select a segment that is out of view.
  useEffect(() => {
    const x = places.current[selected];
    if (x !== undefined) scroller.current?.scrollTo({ x: x - BEFORE, animated: true });
  }, [selected]);
  return (
    <ScrollView
      ref={scroller}
      horizontal
      role="tablist"
      aria-label={t.quickRecordTitle}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.strip}
    >
      {SEGMENTS.map(({ key, label }) => {
        const chosen = key === selected;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-selected={chosen}
            hitSlop={{ top: 4, bottom: 4 }}
            onLayout={({ nativeEvent }) => {
              places.current[key] = nativeEvent.layout.x;
            }}
            onPress={() => {
              haptic('selection');
              onSelect(key);
            }}
            style={({ pressed }) => [
              styles.segment,
              chosen && { backgroundColor: fade(Status.good, 0.12) },
              pressed && styles.pressed,
            ]}
          >
            <Reach y={4} />
            <QuickIcon name={key} size={16} color={chosen ? colors.successText : colors.text} />
            <AppText size="small" weight={chosen ? 'bold' : 'medium'} tone={chosen ? 'success' : 'text'}>
              {t[label]}
            </AppText>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // The padding keeps the scroll view from cutting off the touch areas, which are higher than the segments.
  strip: { gap: Space.xs, paddingVertical: 4 },
  segment: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: Radius.row,
  },
  pressed: { opacity: 0.6 },
});
