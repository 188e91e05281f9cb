/*
 * Renders text, collapse, calendar, photo, bar, ring and wave components with fixed content, so
 * that their behaviour can be tried by hand. The samples don't depend on each other: the
 * interactive ones keep their own local state. The bars and rings draw the same table of amounts,
 * and labels come from one bilingual table read through useTexts.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { AuthImage } from '@/components/ui/AuthImage';
import { Button } from '@/components/ui/Button';
import { ClippedBarText } from '@/components/ui/ClippedBarText';
import { FadeInText } from '@/components/ui/FadeInText';
import { FitText } from '@/components/ui/FitText';
import { MonthCalendar } from '@/components/ui/MonthCalendar';
import { ProgressRing } from '@/components/ui/ProgressRing';
import { TwoWaveMark, useWaveSweep } from '@/components/ui/TwoWaveMark';
import { AppFonts, Colors, fade, Radius, Space, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { addMonths, monthOf } from '@/lib/dates/month';
import { restsOffScreen } from '@/lib/platform/off-screen';

/**
 * The English moreAdvice starts with a space because it is appended directly to advice. The
 * Chinese text needs no space after its full stop.
 */
const texts = {
  advice: {
    zh: '这顿午餐很均衡：蛋白质 32 克，豆类带来了充足的膳食纤维。\n再喝一杯水，今晚少放一点盐。',
    en: 'A balanced lunch: 32 g of protein and plenty of fiber from the beans.\nAdd a glass of water, and go easy on salt tonight.',
  },
  moreAdvice: {
    zh: '明天早餐可以试试燕麦配浆果。',
    en: ' Tomorrow, try oats with berries for breakfast.',
  },
  again: { zh: '重新输入', en: 'Type again' },
  goOn: { zh: '继续输入', en: 'Type on' },
  more: { zh: '展开更多', en: 'Show more' },
  less: { zh: '收起', en: 'Show less' },
  inner: { zh: '里面的按钮', en: 'Inner button' },
  photo: { zh: '午餐照片', en: 'A photo of lunch' },
};

/**
 * Two ways to change the text are tried here. A new run changes the key and mounts a fresh
 * FadeInText, while longer keeps the key, so the same instance receives a text that begins with
 * the one it already has.
 */
export function TypedTextSample() {
  const colors = useColors();
  const t = useTexts(texts);
  const locale = useLanguage();
  const [run, setRun] = useState(0);
  const [longer, setLonger] = useState(false);
  return (
    <>
      <FadeInText
        key={run}
        text={longer ? t.advice + t.moreAdvice : t.advice}
        locale={locale}
        caretColor={colors.tint}
        style={[styles.advice, { color: colors.text }]}
      />
      <View style={styles.row}>
        <Button
          kind="outline"
          label={t.again}
          onPress={() => {
            // Both updates land in one render, so the fresh instance starts with the short text.
            // Without resetting longer, it would start with the extended one.
            setRun(run + 1);
            setLonger(false);
          }}
        />
        <Button kind="outline" label={t.goOn} onPress={() => setLonger(true)} />
      </View>
    </>
  );
}

/**
 * The outer button toggles and the button inside the collapsed content just closes, so the content
 * can fold itself away. The estimatedHeight is a guess passed in beforehand, not a measurement of
 * the four items and the button.
 */
export function CollapseSample() {
  const t = useTexts(texts);
  const [open, setOpen] = useState(false);
  return (
    <View>
      <Button kind="outline" label={open ? t.less : t.more} onPress={() => setOpen(!open)} />
      <AnimatedCollapse expanded={open} estimatedHeight={100}>
        {['Calcium', 'Iron', 'Zinc', 'Magnesium'].map((name) => (
          <AppText key={name} size="body" style={styles.item}>
            {name}
          </AppText>
        ))}
        <Button label={t.inner} onPress={() => setOpen(false)} />
      </AnimatedCollapse>
    </View>
  );
}

/**
 * Opens one month before the current one, with today selected. The marks may cross a month
 * boundary: on the 2nd they fall on the 2nd, the 1st and the second last day of the previous
 * month.
 */
export function CalendarSamples() {
  // Read again on each render, while day keeps its first value. A render after midnight therefore
  // moves the limit and the marks but not the selection.
  const today = getLocalDateString();
  const [day, setDay] = useState(today);
  return (
    <MonthCalendar
      selected={day}
      onSelect={setDay}
      maxDate={today}
      firstMonth={addMonths(monthOf(today), -1)}
      marked={[today, addDays(today, -1), addDays(today, -3)]}
    />
  );
}

/** The photo only exists if it was put into the storage, as the browser tests do. */
export function PhotoSample() {
  const t = useTexts(texts);
  return <AuthImage path="dev/lunch.png" alt={t.photo} style={styles.photo} />;
}

/**
 * Percent serves as the React key for both bars and rings, so no two entries may share it. The
 * entries cover nothing eaten, a partly filled bar and a value above 100; eaten is display text
 * and takes no part in any calculation.
 */
const AMOUNTS = [
  { eaten: '0', percent: 0, color: Status.good },
  { eaten: '1,234', percent: 62, color: Status.over },
  { eaten: '10,400', percent: 120, color: Status.bad },
];

/**
 * The child is a function because ClippedBarText supplies the text colours: value for the amount,
 * accent for the percentage and rest for what lies between.
 */
export function BarSamples() {
  return AMOUNTS.map(({ eaten, percent, color }) => (
    <ClippedBarText key={percent} percent={percent} color={color} height={22}>
      {({ value, accent, rest }) => (
        <AppText numberOfLines={1} style={[styles.small, { color: rest }]}>
          <AppText style={[styles.strong, { color: value }]}>{eaten}</AppText>
          {'/2000 kcal\u00a0\u00a0\u00a0'}
          <AppText style={[styles.strong, { color: accent }]}>{percent}%</AppText>
        </AppText>
      )}
    </ClippedBarText>
  ));
}

/**
 * ProgressRing takes a fraction where the bar takes a percentage, hence the division: 62 becomes
 * 0.62 and 120 becomes 1.2, more than a full turn.
 */
export function RingSamples() {
  const colors = useColors();
  return (
    <View style={styles.rings}>
      {AMOUNTS.map(({ eaten, percent, color }) => (
        <ProgressRing key={percent} size={70} stroke={6} progress={percent / 100} color={color}>
          <FitText style={[styles.strong, { color: colors.text }]}>{eaten}</FitText>
        </ProgressRing>
      ))}
    </View>
  );
}

/**
 * One sweep drives the third mark alone; the first two get no dash offsets. The gradient reads the
 * light palette directly, so it looks the same in the dark theme.
 */
export function WaveSample() {
  const sweep = useWaveSweep();
  return (
    <LinearGradient colors={[Colors.light.gradientStart, Colors.light.gradientEnd]} style={styles.waves}>
      <TwoWaveMark width={120} height={40} />
      <TwoWaveMark width={28} height={28} bold />
      <TwoWaveMark width={84} height={28} bold dashOffsets={sweep} />
    </LinearGradient>
  );
}

/**
 * In waves, restsOffScreen is spread last, so its properties win over those of the same name above
 * it.
 */
const styles = StyleSheet.create({
  small: { fontSize: 11 },
  strong: { fontFamily: AppFonts.bold },
  rings: { flexDirection: 'row', justifyContent: 'space-around' },
  advice: { fontSize: 15, lineHeight: 24, paddingVertical: 6 },
  row: { flexDirection: 'row', gap: 10 },
  item: { paddingVertical: Space.s },
  photo: { width: 96, height: 96, borderRadius: Radius.card, backgroundColor: fade(Status.none, 0.2) },
  waves: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    padding: 16,
    borderRadius: Radius.card,
    ...restsOffScreen(40),
  },
});
