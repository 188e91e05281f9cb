/*
 * Draws one column of the water timeline, built to stand next to others so that their line halves
 * join into one continuous line. The slot's status decides nearly everything: the colours of the
 * dot, the mark inside it, the amount below and whether it can be pressed. The component keeps no
 * state and leaves the reaction to a press to its parent.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { WATER_BLUE, WATER_FILL } from '@/components/water/colors';
import { texts } from '@/components/water/texts';
import { fmt } from '@/constants/i18n';
import { fade, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { formatClock, mlToOz, type WaterUnit } from '@/lib/settings/units';
import type { WaterSlotStatus, WaterTimelineSlot } from '@/lib/water/timeline';

/** Width of a column, in points. */
export const COLUMN = 68;

/**
 * Shared by both finished states and both schemes, so a finished dot looks the same everywhere.
 */
const DONE = { fill: Status.good, border: '#16a34a' };
const NOW = { fill: WATER_BLUE, border: WATER_BLUE };
/**
 * The `Record` types require an entry for each status in both schemes, so a new status does not
 * compile until it has its colours.
 */
const DOTS: Record<'light' | 'dark', Record<WaterSlotStatus, { fill: string; border: string }>> = {
  light: {
    'past-done': DONE,
    'now-done': DONE,
    now: NOW,
    'past-skip': { fill: '#cbd5e1', border: '#94a3b8' },
    future: { fill: '#bfdbfe', border: WATER_BLUE },
  },
  dark: {
    'past-done': DONE,
    'now-done': DONE,
    now: NOW,
    'past-skip': { fill: '#334155', border: '#475569' },
    future: { fill: '#1e3a5f', border: WATER_FILL },
  },
};

/** Not rounded to whole ounces, since in such small amounts tenths of an ounce matter. */
const amountText = (ml: number, unit: WaterUnit) => (unit === 'oz' ? `${mlToOz(ml)}oz` : `${ml}ml`);

/**
 * The amount under the dot. A finished slot with 250 ml drunk out of 300 planned reads "250ml"
 * with the unit ml.
 */
function labelOf({ status, actualMl, plannedMl }: WaterTimelineSlot, unit: WaterUnit): string {
  // A missed reminder gets a dash, not its planned amount, which could be taken for water that was
  // drunk.
  if (status === 'past-skip') return '—';
  // A plan of 0 gives an empty text, since "0ml" would look like an instruction.
  if (status === 'future') return plannedMl > 0 ? amountText(plannedMl, unit) : '';
  // An actual amount of 0 falls back to the planned one, as for a current reminder with nothing
  // drunk yet.
  return amountText(actualMl || plannedMl, unit);
}

interface Props {
  slot: WaterTimelineSlot;
  unit: WaterUnit;
  /**
   * The first and last columns hide their outer half of the line, so that it does not stick out
   * beyond the dots at the ends.
   */
  first: boolean;
  last: boolean;
  /** Called when a missed reminder is pressed. Others cannot be pressed. */
  onPress: () => void;
}

/** One reminder: its time, a dot for how it went, and the amount. */
export function SlotColumn({ slot, unit, first, last, onPress }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const scheme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const { status } = slot;
  const time = formatClock(slot.time);
  // `now-done` counts as both current and done. It therefore gets the glow and the badge of the
  // one, and the check mark and green text of the other.
  const isNow = status === 'now' || status === 'now-done';
  const isDone = status === 'past-done' || status === 'now-done';
  const { fill, border } = DOTS[scheme][status];

  // Colour of the line where the day has not been followed.
  const rest = scheme === 'dark' ? '#1e293b' : '#e2e8f0';
  // The end is transparent rather than left out, because the half must still take up its space.
  // Without it the dot would move off centre: the column is 68 wide and the dot 22, which leaves
  // 23 for either side.
  const line = (end: boolean, followed: boolean) => ({
    backgroundColor: end ? 'transparent' : followed ? fade(Status.good, 0.25) : rest,
  });
  // Shared by the pressable and the plain dot, so that both look alike. The glow takes the dot's
  // own fill, blue for a current reminder and green once it is done.
  const dot = [
    styles.dot,
    { backgroundColor: fill, borderColor: border },
    isNow && { boxShadow: `0 0 8px ${fade(fill, 0.7)}` },
  ];
  return (
    <View style={styles.column}>
      <AppText size="caption" tone={isNow ? 'accent' : 'muted'} weight={isNow ? 'bold' : 'regular'}>
        {time}
      </AppText>
      <View style={styles.row}>
        <View style={[styles.line, line(first, isDone || status === 'now')]} />
        {status === 'past-skip' ? (
          <Pressable
            role="button"
            aria-label={fmt(t.missed, { time })}
            onPress={onPress}
            hitSlop={11}
            style={({ pressed }) => [dot, pressed && styles.pressed]}
          >
            <Reach x={13} y={13} />
            <View style={[styles.dash, { backgroundColor: scheme === 'dark' ? '#94a3b8' : '#64748b' }]} />
          </Pressable>
        ) : (
          <View style={dot}>
            {isDone && <Icon name="check" size={11} color={colors.onAccent} />}
            {status === 'now' && <View style={[styles.core, { backgroundColor: colors.onAccent }]} />}
            {status === 'future' && <View style={[styles.seed, { backgroundColor: WATER_BLUE }]} />}
          </View>
        )}
        <View style={[styles.line, line(last, isDone)]} />
      </View>
      <AppText
        size="caption"
        tone={isDone ? 'success' : status === 'now' ? 'accent' : 'muted'}
        weight={isDone || isNow ? 'bold' : 'regular'}
      >
        {labelOf(slot, unit)}
      </AppText>
      {isNow && (
        <View style={styles.badge}>
          <AppText tone="onAccent" weight="semiBold" style={styles.badgeText}>
            {t.waterTimelineNow}
          </AppText>
        </View>
      )}
    </View>
  );
}

/**
 * The dot measures 22 points, and the `hitSlop` of 11 on all sides brings a missed one to 44 by
 * 44.
 */
const styles = StyleSheet.create({
  column: { width: COLUMN, alignItems: 'center', gap: 5, paddingVertical: 2 },
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch' },
  line: { flex: 1, height: 2 },
  dot: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dash: { width: 8, height: 2, borderRadius: 1 },
  core: { width: 7, height: 7, borderRadius: 3.5 },
  seed: { width: 6, height: 6, borderRadius: 3 },
  pressed: { opacity: 0.5 },
  badge: { paddingHorizontal: 6, borderRadius: 7, backgroundColor: WATER_FILL },
  badgeText: { fontSize: 10, lineHeight: 14 },
});
