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
import { AppFonts } from '@/constants/theme';
import { useLocale } from '@/hooks/useLocale';
import { useColors } from '@/hooks/useTheme';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';

const ADVICE = {
  en: [
    'A balanced lunch: 32 g of protein and plenty of fibre from the beans.\nAdd a glass of water, and go easy on salt tonight.',
    ' Tomorrow, try oats with berries for breakfast.',
  ],
  zh: [
    '这顿午餐很均衡：蛋白质 32 克，豆类带来了充足的膳食纤维。\n再喝一杯水，今晚少放一点盐。',
    '明天早餐可以试试燕麦配浆果。',
  ],
};

export function TypedTextSample() {
  const colors = useColors();
  const locale = useLocale();
  const [run, setRun] = useState(0);
  const [parts, setParts] = useState(1);
  return (
    <>
      <FadeInText
        key={run}
        text={ADVICE[locale].slice(0, parts).join('')}
        locale={locale}
        caretColor={colors.tint}
        style={[styles.advice, { color: colors.text }]}
      />
      <View style={styles.row}>
        <Button
          kind="outline"
          label={locale === 'zh' ? '重新输入' : 'Type again'}
          onPress={() => {
            setRun(run + 1);
            setParts(1);
          }}
        />
        <Button kind="outline" label={locale === 'zh' ? '继续输入' : 'Type on'} onPress={() => setParts(2)} />
      </View>
    </>
  );
}

export function CollapseSample() {
  const colors = useColors();
  const zh = useLocale() === 'zh';
  const [open, setOpen] = useState(false);
  return (
    <View>
      <Button
        kind="outline"
        label={open ? (zh ? '收起' : 'Show less') : zh ? '展开更多' : 'Show more'}
        onPress={() => setOpen(!open)}
      />
      <AnimatedCollapse expanded={open} estimatedHeight={100}>
        {['Calcium', 'Iron', 'Zinc', 'Magnesium'].map((name) => (
          <AppText key={name} style={[styles.item, { color: colors.text }]}>
            {name}
          </AppText>
        ))}
        <Button label={zh ? '里面的按钮' : 'Inner button'} onPress={() => setOpen(false)} />
      </AnimatedCollapse>
    </View>
  );
}

export function CalendarSamples() {
  const today = getLocalDateString();
  const [day, setDay] = useState(today);
  return (
    <MonthCalendar
      selected={day}
      onSelect={setDay}
      maxDate={today}
      marked={[today, addDays(today, -1), addDays(today, -3)]}
    />
  );
}

/** The photo is there only where somebody put one, as the browser tests do. */
export function PhotoSample() {
  const zh = useLocale() === 'zh';
  return <AuthImage path="dev/lunch.png" alt={zh ? '午餐照片' : 'A photo of lunch'} style={styles.photo} />;
}

const AMOUNTS = [
  { eaten: '0', percent: 0, color: '#22c55e' },
  { eaten: '1,234', percent: 62, color: '#f97316' },
  { eaten: '10,400', percent: 120, color: '#ef4444' },
];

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

export function WaveSample() {
  const sweep = useWaveSweep();
  return (
    <LinearGradient colors={['#667eea', '#764ba2']} style={styles.waves}>
      <TwoWaveMark width={120} height={40} />
      <TwoWaveMark width={28} height={28} bold />
      <TwoWaveMark width={84} height={28} bold dashOffsets={sweep} />
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  small: { fontSize: 11 },
  strong: { fontFamily: AppFonts.bold },
  rings: { flexDirection: 'row', justifyContent: 'space-around' },
  advice: { fontSize: 15, lineHeight: 24, paddingVertical: 6 },
  row: { flexDirection: 'row', gap: 10 },
  item: { fontSize: 16, paddingVertical: 8 },
  photo: { width: 96, height: 96, borderRadius: 16, backgroundColor: '#9ca3af33' },
  waves: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-around',
    padding: 16,
    borderRadius: 16,
  },
});
