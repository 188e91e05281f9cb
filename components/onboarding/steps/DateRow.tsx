import { useState } from 'react';

import { useTokens } from '@/components/onboarding/kit';
import { DateCard } from '@/components/onboarding/steps/DateCard';
import { pregnancyTexts } from '@/components/onboarding/steps/health-texts';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { SheetBody } from '@/components/ui/SheetBody';
import { useTexts } from '@/hooks/useTexts';
import { addMonths, monthOf } from '@/lib/dates/month';
import { leaveField } from '@/lib/platform/keyboard';

interface Props {
  label: string;
  /** YYYY-MM-DD, or empty. */
  date: string;
  onDate: (date: string) => void;
  today: string;
  minDate: string;
  maxDate: string;
  /** Number of months by which the calendar can turn from the month on which it opens */
  months: { back: number; ahead: number };
}

/** A row with a date. A tap opens a calendar to choose it. */
export function DateRow({ label, date, onDate, today, months, ...limits }: Props) {
  const { selectDate } = useTexts(pregnancyTexts);
  const { selBorder } = useTokens();
  const [open, setOpen] = useState(false);
  const month = monthOf(date || today);
  return (
    <>
      <DateCard
        label={label}
        date={date}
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
            accent={selBorder}
          />
        </SheetBody>
      </BottomSheet>
    </>
  );
}
