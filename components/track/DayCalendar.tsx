/*
 * Lays a month calendar in a card over a dimmed screen. A picked day goes straight to `onSelect`,
 * and a press on the backdrop calls `onClose`. Nothing is stored here, so the parent has to
 * unmount it to close it.
 */
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/track/texts';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { FLOATING_SHADOW, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { addMonths, monthOf } from '@/lib/dates/month';

export interface DayCalendarProps {
  selected: string;
  /** The days with a record */
  marked: readonly string[];
  onSelect: (date: string) => void;
  onClose: () => void;
}

/**
 * In months: with a day in March 2026 selected, the first month is March 2023.
 */
const MONTHS_BACK = 36;

/** A calendar that opens on the month of the chosen day and reaches three years back from there. */
export function DayCalendar({ selected, marked, onSelect, onClose }: DayCalendarProps) {
  const t = useTexts(texts);
  const { background } = useColors();
  // `visible` is constant because being mounted means being open. `maxDate` is today, whichever
  // day is selected.
  return (
    <Overlay visible fade onClose={onClose} label={t.calendar}>
      <Backdrop color="rgba(0,0,0,0.4)" onPress={onClose} />
      <View style={styles.place}>
        <View style={[styles.card, { backgroundColor: background }]}>
          <MonthCalendar
            selected={selected}
            marked={marked}
            maxDate={useToday()}
            firstMonth={addMonths(monthOf(selected), -MONTHS_BACK)}
            onSelect={onSelect}
          />
        </View>
      </View>
    </Overlay>
  );
}

/**
 * `place` fills the screen above the backdrop. `box-none` lets presses beside the card through to
 * it, so they still close the calendar.
 */
const styles = StyleSheet.create({
  place: { flex: 1, justifyContent: 'center', paddingHorizontal: 20, pointerEvents: 'box-none' },
  card: { padding: Space.m, borderRadius: Radius.card, boxShadow: FLOATING_SHADOW },
});
