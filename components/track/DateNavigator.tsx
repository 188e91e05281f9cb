/*
 * Shows which day is on screen and reports the user's wish to change it. The chosen day belongs to
 * the parent: presses go out through callbacks, and the new day comes back as props. The one state
 * kept here is whether the calendar is open.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { texts } from '@/components/track/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { lazyView } from '@/components/ui/lazyView';
import { Reach } from '@/components/ui/Reach';
import { fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { moveFocus } from '@/lib/platform/focus';
import type { DayCalendarProps } from '@/components/track/DayCalendar';

/**
 * The dynamic import keeps the calendar's code out of the initial load of this module. The import
 * of its props is a type import, which leaves nothing at run time.
 */
const DayCalendar = lazyView<DayCalendarProps>(
  async () => (await import('@/components/track/DayCalendar')).DayCalendar,
);

interface Props {
  /**
   * Text ready for display. `selectedDate` is the form that the calendar works with.
   */
  displayDate: string;
  isToday: boolean;
  /**
   * When false, the button for the previous day is greyed and disabled but keeps its place.
   */
  hasPrevious: boolean;
  /** The days with a record, YYYY-MM-DD */
  availableDates: readonly string[];
  selectedDate: string;
  onPrevious: () => void;
  /**
   * Receives the day picked in the calendar, after the calendar was told to close.
   */
  onCalendarSelect: (date: string) => void;
  onToday: () => void;
}

/** Shows the name of the chosen day, with buttons for an earlier day, any other day and today. */
export function DateNavigator({
  displayDate,
  isToday,
  hasPrevious,
  availableDates,
  selectedDate,
  onPrevious,
  onCalendarSelect,
  onToday,
}: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  // The calendar is mounted only while this is true, so each opening starts afresh from the
  // selected day.
  const [choosing, setChoosing] = useState(false);
  const middle = useRef<View>(null);
  // Once the parent shows today, the button that was pressed is gone, and keyboard or screen
  // reader focus would be lost with it. The wrapper outlives the change and can take the focus.
  const returnToToday = () => {
    onToday();
    // The name of today is no button, so the focus moves to the view around it.
    moveFocus(middle.current);
  };
  // Shared by the arrow and the text of the previous-day button, so that both grey out together.
  const shade = hasPrevious ? colors.accentText : colors.placeholder;
  // The middle is laid over the whole bar, which centres the day's name whatever the widths of the
  // two side buttons. It comes first, so the buttons are drawn above it and take their own
  // presses. `aria-live` has a new day read out without moving the focus.
  return (
    <View style={[styles.bar, { borderColor: colors.border }]}>
      {/* This view holds the ref, because the `Pressable` inside it is replaced when today is chosen. */}
      <View ref={middle} aria-live="polite" style={styles.middle}>
        <Pressable
          // In the browser another role makes another element. The key mounts a new `Pressable`, because a
          // reused one would keep its former attributes.
          key={isToday ? 'text' : 'button'}
          role={isToday ? undefined : 'button'}
          disabled={isToday}
          onPress={returnToToday}
          style={({ pressed }) => [styles.day, pressed && styles.pressed]}
        >
          <AppText role="heading" aria-level={1} size="label">
            {displayDate}
          </AppText>
          {!isToday && (
            <TextLimit>
              <AppText size="caption" tone="accent">
                {t.todayHint}
              </AppText>
            </TextLimit>
          )}
        </Pressable>
      </View>
      <Pressable
        role="button"
        aria-disabled={!hasPrevious}
        disabled={!hasPrevious}
        hitSlop={8}
        onPress={onPrevious}
        style={({ pressed }) => [
          styles.previous,
          { borderColor: hasPrevious ? colors.tint : colors.border },
          hasPrevious && { backgroundColor: fade(colors.tint, 0.07) },
          pressed && styles.pressed,
        ]}
      >
        <Reach x={8} y={8} />
        <Icon name="chevron-left" size={11} color={shade} />
        <AppText size="caption" style={{ color: shade }}>
          {t.prevDay}
        </AppText>
      </Pressable>
      <IconButton
        icon="calendar"
        label={t.calendar}
        color={colors.tint}
        onPress={() => setChoosing(true)}
        style={styles.calendar}
      />
      {choosing && (
        <DayCalendar
          selected={selectedDate}
          marked={availableDates}
          onClose={() => setChoosing(false)}
          onSelect={(date) => {
            // Picking a day also closes the calendar. Closing it by `onClose` leaves the day as it
            // was.
            setChoosing(false);
            onCalendarSelect(date);
          }}
        />
      )}
    </View>
  );
}

/**
 * `box-none` lets touches beside the day's name fall through the view that covers the bar, while
 * the name itself can still be pressed.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 56,
    paddingHorizontal: Space.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  previous: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 28,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  day: { alignItems: 'center', justifyContent: 'center', minHeight: 48 },
  calendar: { width: 40, height: 40 },
  pressed: { opacity: 0.6 },
});
