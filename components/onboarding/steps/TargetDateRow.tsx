/*
 * Shows a date on a card and lets the user change it on a month calendar in a dialog. A press on
 * the card opens the dialog, and a press on a day hands that day to the parent and closes it,
 * while Cancel closes it without a change. The parent holds the date. The row only remembers
 * whether the dialog is open, and the calendar which month is in view.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { DateCard } from '@/components/onboarding/steps/DateCard';
import { lossTexts } from '@/components/onboarding/steps/texts';
import { DialogCard } from '@/components/ui/DialogCard';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { Colors } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { addMonths, monthOf } from '@/lib/dates/month';
import { targetDateLimits } from '@/lib/onboarding/flex-loss';

interface Props {
  /** YYYY-MM-DD, or empty */
  date: string;
  /** YYYY-MM-DD. Earlier days cannot be chosen, and neither can the next four weeks. */
  earliest: string;
  onDate: (date: string) => void;
}

export function TargetDateRow({ date, earliest, onDate }: Props) {
  const t = useTexts(lossTexts);
  const [choosing, setChoosing] = useState(false);
  const close = () => setChoosing(false);
  return (
    <>
      <DateCard
        label={t.completion}
        date={date}
        placeholder={t.select}
        icon="calendar"
        onPress={() => setChoosing(true)}
      />
      <DialogCard
        visible={choosing}
        onClose={close}
        title={t.selectDate}
        actions={[{ label: t.cancel, kind: 'cancel', onPress: close }]}
      >
        <Calendar
          {...{ date, earliest }}
          onDate={(day) => {
            onDate(day);
            close();
          }}
        />
      </DialogCard>
    </>
  );
}

/** Mounted at each opening, so that the selectable days depend on the current date. */
function Calendar({ date, earliest, onDate }: Props) {
  // The initializer runs once per mount, so the limits stay the same while the calendar is open,
  // even past midnight.
  const [limits] = useState(() => targetDateLimits(new Date(), earliest));
  // `||` is needed because a missing date is an empty string, which `??` would let through. The
  // calendar then starts at the month of the first selectable day.
  const start = monthOf(date || limits.minDate);
  const [month, setMonth] = useState(start);
  // The pages run from one month before `start` to 61 after it: for March 2025, from February 2025
  // to April 2030. Which days can be chosen depends on `limits` instead.
  return (
    <View style={styles.calendar}>
      <MonthCalendar
        {...limits}
        selected={date}
        onSelect={onDate}
        month={month}
        onMonthChange={setMonth}
        firstMonth={addMonths(start, -1)}
        lastMonth={addMonths(start, 61)}
        accent={Colors.light.tint}
      />
    </View>
  );
}

const styles = StyleSheet.create({ calendar: { alignSelf: 'stretch' } });
