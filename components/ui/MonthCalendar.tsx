import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';

import { AppText } from '@/components/ui/AppText';
import { IconButton } from '@/components/ui/IconButton';
import { texts } from '@/components/ui/texts';
import { fade, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { addMonths, dayTitle, monthOf, monthTitle, monthWeeks, type Month } from '@/lib/dates/month';
import { swallowClick } from '@/lib/platform/drag';

interface Props {
  /** The chosen day as YYYY-MM-DD. Empty or null if there is none. */
  selected?: string | null;
  onSelect: (date: string) => void;
  /** The first and the last day that can be chosen. */
  minDate?: string;
  maxDate?: string;
  /** Days that carry a green dot. */
  marked?: readonly string[];
  /**
   * The visible month as YYYY-MM, if the parent keeps it. Otherwise the calendar opens with the month of the chosen
   * day, or with the current month if no day is chosen.
   */
  month?: Month;
  onMonthChange?: (month: Month) => void;
  /**
   * The first and the last month that arrows and swipes reach. They default to the months of `minDate` and `maxDate`.
   */
  firstMonth?: Month;
  lastMonth?: Month;
  /** Colour of the chosen day, of today's number and of the arrows. */
  accent?: string;
}

const WEEKDAYS = {
  zh: ['日', '一', '二', '三', '四', '五', '六'],
  en: ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'],
};

/** One month at a time, turned by arrows or by swiping. */
export function MonthCalendar({
  selected,
  onSelect,
  minDate,
  maxDate,
  marked = [],
  month: givenMonth,
  onMonthChange,
  firstMonth = minDate && monthOf(minDate),
  lastMonth = maxDate && monthOf(maxDate),
  accent,
}: Props) {
  const colors = useColors();
  const t = useTexts(texts);
  const locale = useLanguage();
  const today = useToday();
  const [ownMonth, setOwnMonth] = useState(() => monthOf(selected || today));
  const month = givenMonth ?? ownMonth;

  const canTurn = (by: number) =>
    by < 0 ? !firstMonth || month > firstMonth : !lastMonth || month < lastMonth;
  const turn = (by: number) => {
    if (!canTurn(by)) return;
    const next = addMonths(month, by);
    setOwnMonth(next);
    onMonthChange?.(next);
  };

  const swipe = Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-20, 20])
    .failOffsetY([-14, 14])
    .onEnd(({ translationX }) => {
      swallowClick();
      if (Math.abs(translationX) > 30) turn(translationX < 0 ? 1 : -1);
    });

  const arrow = (by: number) => (
    <IconButton
      icon={by < 0 ? 'chevron-left' : 'chevron-right'}
      label={by < 0 ? t.previousMonth : t.nextMonth}
      size={15}
      color={accent ?? colors.tint}
      disabled={!canTurn(by)}
      onPress={() => turn(by)}
      style={styles.arrow}
    />
  );

  return (
    <GestureDetector gesture={swipe} touchAction="pan-y">
      <View>
        <View style={styles.header}>
          {arrow(-1)}
          <AppText role="heading" aria-live="polite" size="label" weight="bold">
            {monthTitle(month, locale)}
          </AppText>
          {arrow(1)}
        </View>
        <View aria-hidden style={styles.week}>
          {WEEKDAYS[locale].map((name) => (
            <AppText key={name} size="caption" tone="muted" style={styles.weekday}>
              {name}
            </AppText>
          ))}
        </View>
        {/* Always as high as the longest month, so that nothing below it jumps. */}
        <View role="radiogroup" aria-label={monthTitle(month, locale)} style={styles.weeks}>
          {monthWeeks(month).map((week, index) => (
            <View key={index} style={styles.week}>
              {week.map((date, place) =>
                date ? (
                  <Day
                    key={date}
                    date={date}
                    name={dayTitle(date, locale)}
                    selected={date === selected}
                    disabled={(!!minDate && date < minDate) || (!!maxDate && date > maxDate)}
                    dot={marked.includes(date)}
                    fill={accent ?? colors.accentFill}
                    color={date === today ? (accent ?? colors.accentText) : colors.text}
                    onPress={() => onSelect(date)}
                  />
                ) : (
                  <View key={place} style={styles.place} />
                ),
              )}
            </View>
          ))}
        </View>
      </View>
    </GestureDetector>
  );
}

interface DayProps {
  date: string;
  name: string;
  selected: boolean;
  disabled: boolean;
  dot: boolean;
  fill: string;
  color: string;
  onPress: () => void;
}

function Day({ date, name, selected, disabled, dot, fill, color, onPress }: DayProps) {
  const colors = useColors();
  const number = selected ? colors.onAccent : disabled ? colors.placeholder : color;
  return (
    <Pressable
      role="radio"
      aria-label={name}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={styles.place}
    >
      {({ pressed }) => (
        <View
          style={[
            styles.disc,
            (selected || pressed) && { backgroundColor: selected ? fill : fade(fill, 0.13) },
          ]}
        >
          <AppText weight={selected ? 'bold' : 'regular'} style={[styles.number, { color: number }]}>
            {Number(date.slice(8))}
          </AppText>
          {dot && <View style={styles.dot} />}
        </View>
      )}
    </Pressable>
  );
}

/** Row height in points, enough for a finger to hit a day safely. */
const ROW = 44;

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 4 },
  arrow: { width: 40, height: 40 },
  week: { flexDirection: 'row' },
  weekday: { flex: 1, textAlign: 'center', paddingVertical: 6 },
  weeks: { height: 6 * ROW },
  place: { flex: 1, height: ROW, alignItems: 'center', justifyContent: 'center' },
  disc: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  number: { fontSize: 15 },
  dot: {
    position: 'absolute',
    bottom: 3,
    width: 5,
    height: 5,
    borderRadius: 3,
    backgroundColor: Status.good,
  },
});
