/*
 * Draws the chart parts with fixed data, including awkward cases such as missing days, a single
 * value, equal values and no values. Each sample turns its data into `readings`, which carry the
 * position and the texts for a point, and passes them to `ChartFrame` together with the axis
 * ranges. The marks inside the frame are drawn from the same data, so marks and readings must stay
 * in step. Samples over several days count x in days from `DAY`, the glucose sample uses times in
 * milliseconds, and the sleep sample uses hours.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Rect } from 'react-native-svg';

import { ChartFrame } from '@/components/charts/ChartFrame';
import { dayAxis, dayStartMs, formatTime } from '@/components/charts/day-axis';
import { Band, Bars, Curve, Dots, GoalLine, type Mark } from '@/components/charts/parts';
import { extentOf } from '@/components/charts/scales';
import { useScales } from '@/components/charts/useScales';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { fade, Radius, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { addDays } from '@/lib/dates/local-date';
import { round } from '@/lib/utils/round';

/**
 * `deep` and `light` must match the stage names in `NIGHT`, because `SleepSample` looks up its
 * texts with `t[stage]`.
 */
const texts = {
  glucose: { zh: '血糖', en: 'Blood sugar' },
  calories: { zh: '热量', en: 'Calories' },
  weight: { zh: '体重', en: 'Weight' },
  oneWeight: { zh: '体重，只有一次', en: 'Weight, a single one' },
  sameWeight: { zh: '体重，没有变化', en: 'Weight, always the same' },
  noWeight: { zh: '体重，没有记录', en: 'Weight, none' },
  gap: { zh: '热量缺口', en: 'Calorie gap' },
  normal: { zh: '正常', en: 'Normal' },
  high: { zh: '偏高', en: 'High' },
  low: { zh: '偏低', en: 'Low' },
  sleep: { zh: '睡眠', en: 'Sleep' },
  deep: { zh: '深睡', en: 'Deep' },
  light: { zh: '浅睡', en: 'Light' },
  asleep: { zh: '共 {hours} 小时', en: '{hours} hours in all' },
};

/**
 * A fixed day, so the charts show the same dates whenever the page is opened.
 */
const DAY = '2026-03-05';
const HALF_HOUR = 30 * 60_000;

/** A day of a glucose sensor with a value every half hour, in mmol/L. The sensor was off twice. */
const GLUCOSE = [
  ...[92, 90, 88, 87, 89, 91, 90, 88, 86, 87, 90, 95, 101, 98, 112, 141, 158, 149, 131, 117],
  ...[104, 99, 96, 95, 118, null, null, null, null, 121, 98, 82, 68, 71, 79, 88, 94, 99, 133, 171],
  ...[187, 168, 144, null, null, 112, 104, 98],
].flatMap((y, slot) => (y === null ? [] : [{ x: dayStartMs(DAY) + slot * HALF_HOUR, y: round(y / 18, 1) }]));

/** Daily calories in kcal. Two days have no record. */
const CALORIES = [
  ...[1840, 2010, 1765, 2240, 1930, 1710, 2480, 1890, 1950, null, 1820, 2105, 1680, 1990, 2310],
  ...[1870, 1920, 1745, 2050, 1880, 2620, null, 1795, 1910, 1860, 2020, 1730, 1985, 2150, 1320],
].flatMap((y, x) => (y === null ? [] : [{ x, y }]));

/**
 * Daily weights in kg, where x is the position in the list. Null days are dropped only after
 * numbering, so the others keep their place: day 5 is missing and x goes from 4 to 6.
 */
const WEIGHTS = [
  ...[72.4, 72.1, 72.3, 71.8, 71.9, null, 71.5, 71.2, 71.4, 71.0, null, null, null, null, 70.6],
  ...[70.8, 70.3, 70.4, null, 70.1, 69.8, 69.9, 69.5, 69.7, 69.2, 69.3, 69.0, null, 68.8, 68.6],
].flatMap((y, x) => (y === null ? [] : [{ x, y }]));

/**
 * Daily gaps in kcal, with negative values and an exact 0. `ChartSamples` colours only values
 * below 0 as bad, so 0 counts as good.
 */
const GAPS = [320, -150, 410, 85, 0, -420, 260, 510, -60, 190, 340, -230, 120, 290].map((y, x) => ({ x, y }));

/** The phases of a night: start and end in hours, and the stage. */
const NIGHT = [
  [0, 1.5, 'light'],
  [1.5, 2, 'deep'],
  [2, 7.5, 'light'],
] as const;

/**
 * Turns a day number into a short date without leading zeros: 0 gives "03-05" and then "3/5", and
 * 29 gives "4/3".
 */
const monthDay = (day: number) => addDays(DAY, day).slice(5).split('-').map(Number).join('/');
/**
 * The range reaches half a day past both ends, so the first and last bars have room for their full
 * width. Labels go back from the last day in steps of a week and are then reversed: 30 days give
 * 29, 22, 15, 8, 1 and so labels at 1, 8, 15, 22 and 29.
 */
const days = (count: number) => ({
  x: [-0.5, count - 0.5] as const,
  xLabels: Array.from({ length: Math.ceil(count / 7) }, (_, week) => count - 1 - week * 7)
    .reverse()
    .map((at) => ({ at, text: monthDay(at) })),
});

export function ChartSamples() {
  const colors = useColors();
  const t = useTexts(texts);
  return (
    <>
      <GlucoseSample />
      <BarSample
        title={t.calories}
        count={30}
        target={2000}
        marks={CALORIES.map((day) => ({ ...day, color: colors.tint }))}
      />
      <BarSample
        title={t.gap}
        count={14}
        target={300}
        marks={GAPS.map((day) => ({ ...day, color: day.y < 0 ? Status.bad : Status.good }))}
      />
      <WeightSample title={t.weight} weights={WEIGHTS} />
      <WeightSample title={t.oneWeight} weights={WEIGHTS.slice(-1)} />
      <WeightSample title={t.sameWeight} weights={WEIGHTS.map(({ x }) => ({ x, y: 70 }))} />
      <WeightSample title={t.noWeight} weights={[]} />
      <SleepSample />
    </>
  );
}

function GlucoseSample() {
  const t = useTexts(texts);
  // The order matters, since values above 10 also pass the check for 7.8. The limits themselves
  // belong to the milder side: 10 is only 'attention', and 7.8 and 3.9 are normal. The values are
  // already rounded to one decimal, so the 141 in the list becomes 7.8 and counts as normal.
  const statusOf = (value: number) =>
    value > 10
      ? { status: t.high, color: Status.bad }
      : value > 7.8
        ? { status: t.high, color: Status.attention }
        : value < 3.9
          ? { status: t.low, color: Status.attention }
          : { status: t.normal, color: Status.good };
  const readings = GLUCOSE.map((point) => ({
    ...point,
    ...statusOf(point.y),
    when: formatTime(point.x),
    value: `${point.y.toFixed(1)} mmol/L`,
  }));
  // Including 3.5 and 8.5 keeps the whole normal band from 3.9 to 7.8 in view, even if the
  // readings cover a narrower range.
  return (
    <Sample title={t.glucose}>
      <ChartFrame
        label={t.glucose}
        {...dayAxis(DAY)}
        y={extentOf(
          readings.map(({ y }) => y),
          { margin: 0.5, include: [3.5, 8.5] },
        )}
        readings={readings}
      >
        <Band from={3.9} to={7.8} color={Status.good} />
        <Dots marks={readings} />
      </ChartFrame>
    </Sample>
  );
}

interface BarSampleProps {
  title: string;
  count: number;
  target: number;
  marks: readonly Mark[];
}

/**
 * The y range includes 0 and the target, so the bars' baseline and the goal line are in view
 * whatever the values are. The marker gets the index of a reading and uses it on `marks`, which
 * works because the readings are mapped from `marks` in the same order. It draws that bar again
 * without the reduced opacity.
 */
function BarSample({ title, count, target, marks }: BarSampleProps) {
  const colors = useColors();
  return (
    <Sample title={title}>
      <ChartFrame
        label={title}
        {...days(count)}
        y={extentOf(
          marks.map(({ y }) => y),
          { include: [0, target] },
        )}
        readings={marks.map((mark) => ({ ...mark, when: monthDay(mark.x), value: `${mark.y} kcal` }))}
        marker={(index) => <Bars marks={[marks[index]]} />}
      >
        <Bars marks={marks} opacity={0.55} />
        <GoalLine at={target} color={colors.gradientEnd} />
      </ChartFrame>
    </Sample>
  );
}

/**
 * The x axis covers 30 days however many weights there are, so a single last weight sits at day
 * 29. The y range comes from the weights alone, which is why equal or missing weights are worth a
 * sample.
 */
function WeightSample({ title, weights }: { title: string; weights: readonly { x: number; y: number }[] }) {
  const colors = useColors();
  return (
    <Sample title={title}>
      <ChartFrame
        label={title}
        {...days(30)}
        y={extentOf(weights.map(({ y }) => y))}
        readings={weights.map((point) => ({
          ...point,
          when: monthDay(point.x),
          value: `${point.y.toFixed(1)} kg`,
        }))}
      >
        <Curve points={weights} color={colors.tint} reach={3} />
      </ChartFrame>
    </Sample>
  );
}

/**
 * The 7.5 in the summary and in the x range is the end of the last phase in `NIGHT`, and all three
 * must change together. The value of a phase is its length, so the one from 2 to 7.5 reads "5.5
 * h".
 */
function SleepSample() {
  const t = useTexts(texts);
  const { tint } = useColors();
  return (
    <Sample title={t.sleep}>
      <ChartFrame
        label={t.sleep}
        summary={fmt(t.asleep, { hours: 7.5 })}
        height={90}
        x={[0, 7.5]}
        readings={NIGHT.map(([x, until, stage]) => ({
          x,
          until,
          y: 0.5,
          when: t[stage],
          value: `${until - x} h`,
        }))}
      >
        {NIGHT.map(([from, until, stage]) => (
          <Stretch key={from} from={from} until={until} color={fade(tint, stage === 'deep' ? 1 : 0.4)} />
        ))}
      </ChartFrame>
    </Sample>
  );
}

/**
 * Takes its scales from the chart around it, so it belongs inside a `ChartFrame`. The width is the
 * difference of two scaled positions, and the block fills the full height of the plot.
 */
function Stretch({ from, until, color }: { from: number; until: number; color: string }) {
  const { x, top, bottom } = useScales();
  return <Rect x={x(from)} width={x(until) - x(from)} y={top} height={bottom - top} fill={color} />;
}

function Sample({ title, children }: { title: string; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <AppText size="small" weight="medium">
        {title}
      </AppText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: Space.m, gap: Space.s, borderRadius: Radius.card, borderWidth: StyleSheet.hairlineWidth },
});
