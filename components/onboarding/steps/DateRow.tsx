import { useState } from 'react';

import { tokens } from '@/components/onboarding/kit';
import { DateCard } from '@/components/onboarding/steps/DateCard';
import { pregnancyTexts } from '@/components/onboarding/steps/health-texts';
import { type StepProps, textsOf } from '@/components/onboarding/steps/page';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { SheetBody } from '@/components/ui/SheetBody';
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
  const [open, setOpen] = useState(false);
  const month = monthOf(date || today);
  return (
    <>
      <DateCard
        {...{ isDark, label, date }}
        placeholder={selectDate}
        tone="accent"
        // A keyboard that is still open would cover the calendar.
        onPress={() => void leaveField().then(() => setOpen(true))}
      />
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
            accent={tokens(isDark).selBorder}
          />
        </SheetBody>
      </BottomSheet>
    </>
  );
}
