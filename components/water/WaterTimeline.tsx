/*
 * Draws a card with the day's slots in a sideways strip and brings the slot of the present moment
 * to the middle of it. The first render does not know the strip's width: layout reports it, the
 * state change starts the effect, and the effect scrolls after a short delay. A press on a slot
 * goes back to the parent through `onSlotPress`, while the link shown with reminders off opens the
 * settings through the router. That link stands outside the view that is dimmed and given
 * `inertProps`, so neither applies to it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Card, CardHeader } from '@/components/ui/Card';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { COLUMN, SlotColumn } from '@/components/water/SlotColumn';
import { texts } from '@/components/water/texts';
import { fade, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { inertProps } from '@/lib/platform/inert';
import type { WaterUnit } from '@/lib/settings/units';
import type { WaterTimelineSlot } from '@/lib/water/timeline';

/**
 * Space before the first and after the last column. The scroll offset counts on the same value as
 * the strip's padding, so both read it from here.
 */
const EDGE = 24;

interface Props {
  /**
   * Each `time` serves as a React key, so no two slots may share one. An empty list makes the
   * whole card disappear, link included.
   */
  slots: readonly WaterTimelineSlot[];
  unit: WaterUnit;
  /** Whether the water reminders are off. The slots are only an example then. */
  remindersOff: boolean;
  /** Called when a missed slot is pressed. */
  onSlotPress: (slot: WaterTimelineSlot) => void;
}

/** The day's water reminders in a row, and whether each was followed. */
export function WaterTimeline({ slots, unit, remindersOff, onSlotPress }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const router = useRouter();
  const strip = useRef<ScrollView>(null);
  // The visible width of the strip, not that of its content. 0 means not measured yet.
  const [width, setWidth] = useState(0);

  // -1 when no slot is current; the strip then stays where it is.
  const current = slots.findIndex(({ status }) => status === 'now' || status === 'now-done');
  // Depends on the index and not on `slots`, so a new array with the same current slot does not
  // pull the strip away from where the user has scrolled it.
  useEffect(() => {
    if (current < 0 || width === 0) return;
    // The column's left edge, less half the room that the column leaves free. With a `COLUMN` of
    // 60, a width of 360 and index 5 this is 24 + 300 - 150 = 174. For index 0 it would be -126,
    // which becomes 0.
    const x = Math.max(0, EDGE + current * COLUMN - (width - COLUMN) / 2);
    // Android scrolls only as far as its content is laid out already.
    const timer = setTimeout(() => strip.current?.scrollTo({ x, animated: false }), 80);
    // Drops a scroll still waiting when the index or width changes or the card goes away, so that
    // no outdated offset is applied.
    return () => clearTimeout(timer);
  }, [current, width]);

  // Has to stay below the hooks: React needs the same hooks in the same order on each render, also
  // when the list turns from empty to filled.
  if (slots.length === 0) return null;
  const legend = [
    { color: Status.good, text: t.waterTimelineDone },
    { color: Status.none, text: t.waterTimelineSkip },
    { color: '#3b82f6', text: t.waterTimelineUpcoming },
  ];
  return (
    <Card flush style={styles.card}>
      <CardHeader
        icon="clock-o"
        title={t.waterTimelineTitle}
        info={{ title: t.waterTimelineTitle, body: t.waterDisclaimer, ctaLabel: t.understood }}
        style={styles.header}
      />
      {remindersOff && (
        <Pressable
          role="link"
          onPress={() => router.push('/reminder-settings?highlight=water')}
          hitSlop={{ top: 10, bottom: 10 }}
          style={({ pressed }) => [styles.link, pressed && styles.pressed]}
        >
          <Reach y={10} />
          <Icon name="bell-slash-o" size={13} color={colors.accentText} />
          <FitText size="small" tone="accent" weight="medium" style={styles.linkText}>
            {t.waterRemindersOffPrompt}
          </FitText>
          <Icon name="angle-right" size={15} color={colors.accentText} />
        </Pressable>
      )}
      <View
        {...(remindersOff && inertProps)}
        style={remindersOff && styles.example}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      >
        <ScrollView
          ref={strip}
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.strip}
        >
          {slots.map((slot, index) => (
            <SlotColumn
              key={slot.time}
              slot={slot}
              unit={unit}
              first={index === 0}
              last={index === slots.length - 1}
              onPress={() => onSlotPress(slot)}
            />
          ))}
        </ScrollView>
        <Fade color={colors.card} side="left" />
        <Fade color={colors.card} side="right" />
      </View>
      <View style={[styles.legend, { borderColor: colors.border }]}>
        {legend.map(({ color, text }) => (
          <View key={text} style={styles.entry}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <AppText size="caption" tone="muted">
              {text}
            </AppText>
          </View>
        ))}
      </View>
    </Card>
  );
}

/**
 * Lets the columns fade out at one end of the strip. It lies over the scroll view, so it must let
 * touches through to the slots below.
 */
function Fade({ color, side }: { color: string; side: 'left' | 'right' }) {
  const colors = [color, fade(color, 0)] as const;
  return (
    <LinearGradient
      pointerEvents="none"
      colors={colors}
      start={{ x: side === 'left' ? 0 : 1, y: 0 }}
      end={{ x: side === 'left' ? 1 : 0, y: 0 }}
      style={[styles.fade, { [side]: 0 }]}
    />
  );
}

const styles = StyleSheet.create({
  card: { marginTop: Space.m },
  header: { paddingHorizontal: Space.l, paddingTop: Space.l, paddingBottom: Space.s },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 6,
    marginHorizontal: Space.l,
    marginBottom: Space.s,
  },
  linkText: { flexShrink: 1 },
  pressed: { opacity: 0.6 },
  example: { opacity: 0.4 },
  strip: { paddingHorizontal: EDGE, paddingVertical: Space.s },
  fade: { position: 'absolute', top: 0, bottom: 0, width: 28 },
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: Space.l,
    paddingVertical: 10,
    marginHorizontal: Space.l,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
