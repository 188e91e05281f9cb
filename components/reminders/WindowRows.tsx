/*
 * Shows a time window and an interval as rows and lets the user change both. The window row
 * unfolds two pills, which only ask the owner to open the wheels; the interval is picked from a
 * dialog right here. Neither is stored by these rows: choices go out through `onEdit` and
 * `onInterval`, and new values come back in `settings`.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { texts } from '@/components/reminders/texts';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { ListRow } from '@/components/ui/ListRow';
import { Reach } from '@/components/ui/Reach';
import { fmt } from '@/constants/i18n';
import { fade, Space } from '@/constants/theme';
import { type Texts, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert } from '@/lib/platform/dialog';
import type { ReminderSettings } from '@/lib/reminders/settings';
import { type Bound, LEAST_HOURS, type WindowKind, windowOf } from '@/lib/reminders/window';

/**
 * The hours on offer, in the order of the dialog's buttons. `chooseInterval` finds the choice by
 * its position, so buttons and list must stay in step.
 */
const INTERVALS: Record<WindowKind, readonly number[]> = { water: [0.5, 1, 1.5, 2], exercise: [1, 2, 3, 4] };

/**
 * Half an hour has a text of its own, and above 1 the plural is used: 1 gives `everyHour`, 1.5
 * gives `everyHours` with n = 1.5.
 */
function intervalText(t: Texts<typeof texts>, hours: number): string {
  if (hours === 0.5) return t.everyHalfHour;
  return fmt(hours > 1 ? t.everyHours : t.everyHour, { n: hours });
}

interface Props {
  kind: WindowKind;
  settings: ReminderSettings;
  /** The end of the window that the wheels are setting, if any. */
  editing: Bound | null;
  /** `pill` is the control that was pressed. */
  onEdit: (bound: Bound, pill: View | null) => void;
  onInterval: (hours: number) => void;
}

/** Rows for the time window of the reminders and for their interval. */
export function WindowRows({ kind, settings, editing, onEdit, onInterval }: Props) {
  const t = useTexts(texts);
  const { startTime, endTime, intervalHours } = windowOf(settings, kind);
  // Independent of `editing`: folding the row hides the pills but doesn't close the wheels.
  const [open, setOpen] = useState(false);

  const chooseInterval = async () => {
    // The tick marks the interval in use. If the stored value is not among those offered, no
    // button has one.
    const choices = INTERVALS[kind].map((hours) => ({
      text: `${hours === intervalHours ? '✓  ' : ''}${intervalText(t, hours)}`,
    }));
    const pressed = await alert(t.intervalTitle, undefined, [
      ...choices,
      { text: t.cancel, style: 'cancel' },
    ]);
    // The answer is the position of the pressed button, or null. For water, 2 means 1.5 hours.
    // Cancel comes after the four choices, so its position 4 finds nothing and the interval stays
    // as it is.
    const hours = pressed === null ? undefined : INTERVALS[kind].at(pressed);
    if (hours) onInterval(hours);
  };

  return (
    <>
      <ListRow
        label={t.window}
        value={`${startTime} → ${endTime}`}
        valueTone="accent"
        expanded={open}
        onPress={() => setOpen(!open)}
      />
      <AnimatedCollapse expanded={open} estimatedHeight={120}>
        <View style={styles.box}>
          <View style={styles.pills}>
            <TimePill
              label={t[`${kind}StartTime`]}
              time={startTime}
              active={editing === 'startTime'}
              onPress={(pill) => onEdit('startTime', pill)}
            />
            <AppText tone="muted">→</AppText>
            <TimePill
              label={t[`${kind}EndTime`]}
              time={endTime}
              active={editing === 'endTime'}
              onPress={(pill) => onEdit('endTime', pill)}
            />
          </View>
          <AppText size="caption" tone="muted">
            {fmt(t.windowHint, { n: LEAST_HOURS[kind] })}
          </AppText>
        </View>
      </AnimatedCollapse>
      <ListRow
        label={t.interval}
        value={intervalText(t, intervalHours)}
        onPress={() => void chooseInterval()}
      />
    </>
  );
}

interface PillProps {
  label: string;
  time: string;
  /** Whether the wheels are setting this time. */
  active: boolean;
  /**
   * Gets the pill's own view, so that the owner can return the focus to it later.
   */
  onPress: (pill: View | null) => void;
}

/**
 * A button showing one end of the window. The label read aloud includes the time, and
 * `aria-expanded` tells whether the wheels are open for it.
 */
function TimePill({ label, time, active, onPress }: PillProps) {
  const colors = useColors();
  const own = useRef<View>(null);
  // `hitSlop` adds 5 above and below the least height of 36, which makes at least 46 to press.
  return (
    <Pressable
      ref={own}
      role="button"
      aria-label={`${label}, ${time}`}
      aria-expanded={active}
      onPress={() => onPress(own.current)}
      hitSlop={5}
      style={[
        styles.pill,
        active
          ? { backgroundColor: colors.accentFill, borderColor: colors.accentFill }
          : { backgroundColor: fade(colors.tint, 0.1), borderColor: fade(colors.tint, 0.25) },
      ]}
    >
      <Reach y={5} />
      <AppText weight="bold" tone={active ? 'onAccent' : 'accent'} style={styles.time}>
        {time}
      </AppText>
    </Pressable>
  );
}

/**
 * The radius of 18 is half of the least height, which gives the pill round ends.
 */
const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: Space.s, paddingHorizontal: Space.l, paddingBottom: Space.m },
  pills: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  pill: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: Space.l,
    borderRadius: 18,
    borderWidth: 1,
  },
  time: { fontSize: 14, fontVariant: ['tabular-nums'] },
});
