import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { tokens } from '@/components/onboarding/kit';
import { pregnancyTexts } from '@/components/onboarding/steps/health-texts';
import { type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { SheetBody } from '@/components/ui/SheetBody';
import { AppFonts, Colors } from '@/constants/theme';
import { addMonths, monthOf } from '@/lib/dates/month';
import { leaveField } from '@/lib/platform/keyboard';

interface Props extends StepProps {
  label: string;
  /** YYYY-MM-DD, or empty. */
  date: string;
  onDate: (date: string) => void;
  today: string;
  minDate: string;
  maxDate: string;
  /** How far the calendar turns from the month on which it opens. */
  months: { back: number; ahead: number };
}

/** A date that a press on its row opens for a choice. */
export function DateRow({ zh, isDark, label, date, onDate, today, months, ...limits }: Props) {
  const { selectDate } = textsOf(zh, pregnancyTexts);
  const c = tokens(isDark);
  const [open, setOpen] = useState(false);
  const month = monthOf(date || today);
  return (
    <>
      <Pressable
        role="button"
        onPress={async () => {
          // A keyboard that is still open would cover the calendar.
          await leaveField();
          setOpen(true);
        }}
        style={({ pressed }) => [
          styles.row,
          c.cardShadow,
          { backgroundColor: c.surface },
          pressed && styles.pressed,
        ]}
      >
        <AppText style={[styles.label, { color: c.text }]}>{label}</AppText>
        <AppText style={[styles.date, { color: date ? Colors.light.tint : c.sub }]}>
          {date || selectDate}
        </AppText>
      </Pressable>
      <BottomSheet
        visible={open}
        onClose={() => setOpen(false)}
        label={label}
        dimOpacity={0.5}
        enableDrag={false}
      >
        <SheetBody>
          <MonthCalendar
            {...limits}
            selected={date}
            onSelect={(day) => {
              onDate(day);
              setOpen(false);
            }}
            firstMonth={addMonths(month, -months.back)}
            lastMonth={addMonths(month, months.ahead)}
            accent={c.selBorder}
          />
        </SheetBody>
      </BottomSheet>
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 56,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 20,
  },
  pressed: { opacity: 0.78 },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontFamily: AppFonts.bold },
  date: { fontSize: 15, lineHeight: 21 },
});
