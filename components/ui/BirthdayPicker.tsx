/*
 * Lets the user pick a birthday in a bottom sheet, in one of two modes, and hands the result to
 * the parent as a date string. `Choice` holds the state of both modes, while `HalfYearChoice` and
 * `DayChoice` only draw it and report changes, so switching modes loses nothing. Moving through
 * years or months changes just the month in view; a day counts as chosen once the calendar reports
 * it. Nothing reaches the parent before the confirm button is pressed.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Chip } from '@/components/ui/Chip';
import { Icon } from '@/components/ui/Icon';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { SheetBody } from '@/components/ui/SheetBody';
import { texts } from '@/components/ui/texts';
import { TextLink } from '@/components/ui/TextLink';
import { numberItems, WheelPicker, type WheelItem } from '@/components/ui/WheelPicker';
import { Space } from '@/constants/theme';
import { useLastShown } from '@/hooks/useLastShown';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { buildApproxDate, parseBirthday, type HalfYear } from '@/lib/dates/birthday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { addMonths, monthOf, type Month } from '@/lib/dates/month';

interface Props {
  visible: boolean;
  /** The stored birthday as YYYY-MM-DD; empty if there is none. */
  value: string;
  /**
   * Gets a date in both modes: a half-year arrives as the date that `buildApproxDate` makes of it.
   */
  onConfirm: (birthday: string) => void;
  /** The parent has to hide the sheet, both here and in `onConfirm`. */
  onClose: () => void;
}

/** First year on the wheel, unless the stored birthday is earlier. */
const FIRST_YEAR = 1930;

/** Asks for a birthday: roughly, by year and half-year, or to the day. */
export function BirthdayPicker(props: Props) {
  // `visible` and `onClose` are taken from the current props, so the sheet reacts at once when the
  // parent hides it. The other two pass through `useLastShown`.
  const { visible, onClose } = props;
  const { value, onConfirm } = useLastShown(visible, props);
  const t = useTexts();
  const colors = useColors();
  // The sheet's body may fill the window except for the safe areas: a height of 800 with insets of
  // 40 and 20 leaves 740.
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // With `enableDrag` off, a vertical drag on the wheel or the calendar cannot pull the sheet down
  // as well. A press on the backdrop still closes it.
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      label={t.selectBirthdayTitle}
      dimOpacity={0.4}
      enableDrag={false}
    >
      <SheetBody title={t.selectBirthdayTitle} style={{ maxHeight: height - top - bottom }}>
        <AppText balanced size="caption" tone="muted" style={styles.note}>
          <Icon name="lock" size={12} color={colors.icon} />
          {'  '}
          <AppText>{t.birthdayPrivacy}</AppText>
        </AppText>
        <Choice key={value} value={value} onConfirm={onConfirm} />
      </SheetBody>
    </BottomSheet>
  );
}

/** The half-year and the day are chosen separately; the one that is visible is confirmed. */
function Choice({ value, onConfirm }: Pick<Props, 'value' | 'onConfirm'>) {
  const t = useTexts();
  // Read once per mount. `BirthdayPicker` uses `value` as the key, so a different stored birthday
  // mounts this component anew and all the state below starts from it.
  const [stored] = useState(() => parseBirthday(value));
  const today = useToday();
  const [precise, setPrecise] = useState(stored.isPrecise);
  const [year, setYear] = useState(stored.year);
  const [half, setHalf] = useState(stored.half);
  // A half-year is stored as a date, too, but that date must not be shown as the chosen day.
  const [date, setDate] = useState(stored.isPrecise && parseLocalDate(value) ? value : '');
  // Null until the user moves the calendar, unless an exact day is stored. Until then the calendar
  // follows the wheel and the half-year, so it opens near the approximate date; afterwards the
  // viewed month takes precedence.
  const [viewed, setViewed] = useState<Month | null>(date ? monthOf(date) : null);
  const month = viewed ?? monthOf(buildApproxDate(year, half));
  // An earlier stored year must be on the wheel to be selectable: 1925 makes it start at 1925,
  // 1950 leaves it at 1930. The current year is the last one.
  const years = numberItems(Math.min(FIRST_YEAR, stored.year), Number(today.slice(0, 4)));
  // Confirming is blocked only in day mode without a chosen day. The half-year mode can be
  // confirmed at once, because year and half start with values from `parseBirthday`.
  return (
    <>
      {/* Scrolls because large letters on a small screen leave the choice too little room. */}
      <ScrollView style={styles.choice}>
        {precise ? (
          <DayChoice {...{ date, month, today }} onDate={setDate} onMonth={setViewed} />
        ) : (
          <HalfYearChoice {...{ years, year, half }} onYear={setYear} onHalf={setHalf} />
        )}
      </ScrollView>
      <TextLink label={precise ? t.useApprox : t.needPrecise} onPress={() => setPrecise(!precise)} />
      <Button
        label={t.confirm}
        disabled={precise && date === ''}
        onPress={() => onConfirm(precise ? date : buildApproxDate(year, half))}
        style={styles.confirm}
      />
    </>
  );
}

function HalfYearChoice(props: {
  years: WheelItem<number>[];
  year: number;
  half: HalfYear;
  onYear: (year: number) => void;
  onHalf: (half: HalfYear) => void;
}) {
  const { years, year, half, onYear, onHalf } = props;
  const t = useTexts(texts);
  return (
    <>
      <View style={styles.year}>
        <WheelPicker items={years} selectedValue={year} onValueChange={onYear} label={t.year} />
        {t.yearSuffix !== '' && (
          <AppText size="title" weight="regular" tone="muted">
            {t.yearSuffix}
          </AppText>
        )}
      </View>
      <View role="radiogroup" style={styles.halves}>
        <Chip label={t.firstHalf} selected={half === 'first'} onPress={() => onHalf('first')} />
        <Chip label={t.secondHalf} selected={half === 'second'} onPress={() => onHalf('second')} />
      </View>
    </>
  );
}

function DayChoice(props: {
  date: string;
  month: Month;
  today: string;
  onDate: (date: string) => void;
  onMonth: (month: Month) => void;
}) {
  const { date, month, today, onDate, onMonth } = props;
  const t = useTexts(texts);
  // Makes a chip that moves the viewed month by whole years and leaves the chosen day as it is.
  const jump = (years: number) => {
    // A jump of −10 goes back 120 months. Months compare as text with the year first, so if today
    // is in May 2031, +1 works from May 2030 but is disabled from June 2030.
    const next = addMonths(month, years * 12);
    return (
      <Chip
        label={years < 0 ? `−${-years}` : `+${years}`}
        disabled={next > monthOf(today)}
        onPress={() => onMonth(next)}
      />
    );
  };
  return (
    <>
      <View role="group" aria-label={t.year} style={styles.jumps}>
        {jump(-10)}
        {jump(-1)}
        <AppText size="title" style={styles.viewed}>
          {month.slice(0, 4)}
        </AppText>
        {jump(1)}
        {jump(10)}
      </View>
      <MonthCalendar
        selected={date}
        onSelect={onDate}
        maxDate={today}
        month={month}
        onMonthChange={onMonth}
      />
    </>
  );
}

/**
 * `choice` keeps its content's height while there is room and shrinks when there is not, so the
 * link and the button below it stay outside the scrolled part.
 */
const styles = StyleSheet.create({
  choice: { flexGrow: 0, flexShrink: 1 },
  note: { textAlign: 'center', marginTop: -6, marginBottom: Space.m },
  year: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  halves: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginVertical: Space.m },
  jumps: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  viewed: { minWidth: 64, textAlign: 'center' },
  confirm: { marginTop: Space.m },
});
