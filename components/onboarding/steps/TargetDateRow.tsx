import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { tokens } from '@/components/onboarding/kit';
import { type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { lossTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { DialogCard } from '@/components/ui/DialogCard';
import { Icon } from '@/components/ui/Icon';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { AppFonts, Colors } from '@/constants/theme';
import { addMonths, monthOf } from '@/lib/dates/month';
import { targetDateLimits } from '@/lib/onboarding/flex-loss';

interface Props extends StepProps {
  /** YYYY-MM-DD, or empty */
  date: string;
  onDate: (date: string) => void;
}

export function TargetDateRow({ zh, isDark, date, onDate }: Props) {
  const t = textsOf(zh, lossTexts);
  const c = tokens(isDark);
  const [choosing, setChoosing] = useState(false);
  const close = () => setChoosing(false);
  return (
    <>
      <Pressable
        role="button"
        onPress={() => setChoosing(true)}
        style={({ pressed }) => [
          styles.row,
          c.cardShadow,
          { backgroundColor: c.surface },
          pressed && styles.pressed,
        ]}
      >
        <AppText style={[styles.label, { color: c.text }]}>{t.completion}</AppText>
        <AppText style={{ color: date ? c.text : c.sub }}>{date || t.select}</AppText>
        <Icon name="calendar" size={15} color={c.sub} />
      </Pressable>
      <DialogCard
        visible={choosing}
        onClose={close}
        title={t.selectDate}
        actions={[{ label: t.cancel, kind: 'cancel', onPress: close }]}
      >
        <Calendar
          date={date}
          onDate={(day) => {
            onDate(day);
            close();
          }}
        />
      </DialogCard>
    </>
  );
}

/** Mounted with each opening, which decides on the days on offer. */
function Calendar({ date, onDate }: Pick<Props, 'date' | 'onDate'>) {
  const [limits] = useState(() => targetDateLimits(new Date()));
  const start = monthOf(date || limits.minDate);
  const [month, setMonth] = useState(start);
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

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 20,
  },
  pressed: { opacity: 0.78 },
  label: { flex: 1, fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
  calendar: { alignSelf: 'stretch' },
});
