import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet } from '@/components/ui/BottomSheet';
import { GradientButton } from '@/components/ui/Button';
import { Chip } from '@/components/ui/Chip';
import { Icon } from '@/components/ui/Icon';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { SheetBody } from '@/components/ui/SheetBody';
import { texts } from '@/components/ui/texts';
import { TextLink } from '@/components/ui/TextLink';
import { WheelPicker } from '@/components/ui/WheelPicker';
import { Radius, Space } from '@/constants/theme';
import { useLastShown } from '@/hooks/useLastShown';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { buildApproxDate, parseBirthday, type HalfYear } from '@/lib/dates/birthday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { addMonths, monthOf, type Month } from '@/lib/dates/month';

interface Props {
  visible: boolean;
  /** YYYY-MM-DD as it is stored; empty when not given. */
  value: string;
  onConfirm: (birthday: string) => void;
  /** The sheet never hides itself: its owner does, here and in `onConfirm`. */
  onClose: () => void;
}

const FIRST_YEAR = 1930;

/** Asks for a birthday: roughly, by year and half-year, or to the day. */
export function BirthdayPicker(props: Props) {
  const { visible, onClose } = props;
  const { value, onConfirm } = useLastShown(visible, props);
  const t = useTexts();
  const colors = useColors();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      label={t.selectBirthdayTitle}
      dimOpacity={0.4}
      enableDrag={false}
    >
      <SheetBody title={t.selectBirthdayTitle}>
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

/** Each way of asking keeps its own answer; the one on show counts. */
function Choice({ value, onConfirm }: Pick<Props, 'value' | 'onConfirm'>) {
  const t = useTexts();
  const [stored] = useState(() => parseBirthday(value));
  const today = useToday();
  const [precise, setPrecise] = useState(stored.isPrecise);
  const [year, setYear] = useState(stored.year);
  const [half, setHalf] = useState(stored.half);
  const [date, setDate] = useState(parseLocalDate(value) ? value : '');
  const [viewed, setViewed] = useState<Month | null>(date ? monthOf(date) : null);
  const month = viewed ?? monthOf(buildApproxDate(year, half));
  return (
    <>
      {precise ? (
        <DayChoice {...{ date, month, today }} onDate={setDate} onMonth={setViewed} />
      ) : (
        <HalfYearChoice {...{ year, half, today }} onYear={setYear} onHalf={setHalf} />
      )}
      <TextLink label={precise ? t.useApprox : t.needPrecise} onPress={() => setPrecise(!precise)} />
      <GradientButton
        label={t.confirm}
        disabled={precise && date === ''}
        onPress={() => onConfirm(precise ? date : buildApproxDate(year, half))}
        style={styles.confirm}
      />
    </>
  );
}

function HalfYearChoice(props: {
  year: number;
  half: HalfYear;
  today: string;
  onYear: (year: number) => void;
  onHalf: (half: HalfYear) => void;
}) {
  const { year, half, today, onYear, onHalf } = props;
  const t = useTexts(texts);
  const count = Number(today.slice(0, 4)) - FIRST_YEAR + 1;
  const years = Array.from({ length: count }, (_, index) => {
    const choice = FIRST_YEAR + index;
    return { value: choice, label: String(choice) };
  });
  return (
    <>
      <View style={styles.year}>
        <WheelPicker items={years} selectedValue={year} onValueChange={onYear} width={120} label={t.year} />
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
  const colors = useColors();
  const jump = (years: number) => {
    const next = addMonths(month, years * 12);
    const possible = next <= monthOf(today);
    return (
      <Pressable
        role="button"
        aria-disabled={!possible}
        disabled={!possible}
        onPress={() => onMonth(next)}
        hitSlop={2}
        style={({ pressed }) => [
          styles.jump,
          { backgroundColor: colors.inputBackground, borderColor: colors.border },
          (pressed || !possible) && styles.dim,
        ]}
      >
        <AppText weight="medium">{years < 0 ? `−${-years}` : `+${years}`}</AppText>
      </Pressable>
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

const styles = StyleSheet.create({
  note: { textAlign: 'center', marginTop: -6, marginBottom: Space.m },
  year: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  halves: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginVertical: Space.m },
  jumps: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  jump: {
    minWidth: 48,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: Radius.row,
  },
  viewed: { minWidth: 64, textAlign: 'center' },
  dim: { opacity: 0.45 },
  confirm: { marginTop: Space.m },
});
