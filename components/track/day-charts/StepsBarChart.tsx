/*
 * Shows the steps of a day as one bar for each hour inside a card, with the day's total in the
 * header. `stepsByHour` turns the raw hours and the optional total into the numbers shown, and the
 * sorted marks made from them feed the axis, the labels, the readings and the bars. When the day
 * shown is today, the bar of the current hour gets a darker green.
 */
import { StyleSheet, View } from 'react-native';

import { ChartFrame } from '@/components/charts/ChartFrame';
import { Bars } from '@/components/charts/parts';
import { ActivityIcon } from '@/components/health/icons';
import type { HourlySteps } from '@/components/track/health-samples';
import { AppText } from '@/components/ui/AppText';
import { Card, CardHeader } from '@/components/ui/Card';
import { fmt } from '@/constants/i18n';
import { useMinute } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { getLocalDateString } from '@/lib/dates/local-date';
import { stepsByHour } from '@/lib/track/day-steps';
import { groupedNumber } from '@/lib/utils/number-text';

export interface StepsBarChartProps {
  /** Each hour at most once */
  hourlyData: readonly HourlySteps[];
  dateStr: string;
  /** The total of the day. It can be lower than the sum of the hours. */
  totalSteps?: number | null;
}

const BAR = '#34d399';
const NOW = '#059669';
/**
 * An hour listed here is labelled only if it has a mark.
 */
const LABELLED = [0, 6, 12, 18, 23];
/**
 * The lowest top of the axis. If the busiest hour has 40 steps, its bar fills 40% of the height;
 * with 2,300 steps the axis ends at 2,300.
 */
const LEAST = 100;

/** The steps of each hour of a day. */
export function StepsBarChart({ hourlyData, dateStr, totalSteps }: StepsBarChartProps) {
  const t = useTexts();
  const now = useMinute(false);
  if (hourlyData.length === 0) return null;
  // Header and bars both use this result and not the props, so that they match each other.
  const { hours, total } = stepsByHour(hourlyData, totalSteps);
  // On another day this is null, which equals no hour, so no bar is highlighted.
  const thisHour = dateStr === getLocalDateString(now) ? now.getHours() : null;
  // The marker finds its bar by index, so the readings have to keep the order of this array.
  const marks = [...hours]
    .sort((a, b) => a.hour - b.hour)
    .map(({ hour, value }) => ({ x: hour, y: value, color: hour === thisHour ? NOW : BAR }));
  // The axis runs from -0.5 to 23.5, which leaves half an hour of room on either side of the bars
  // centred on 0 and 23.
  return (
    <Card>
      <CardHeader
        title={t.hourlySteps}
        icon={<ActivityIcon name="steps" size={16} color={BAR} />}
        info={{ title: t.stepsDataTitle, body: t.stepsDataBody }}
        right={
          <AppText weight="bold" style={styles.total}>
            {groupedNumber(total)}
            <AppText size="caption" tone="muted" weight="regular">{` ${t.stepsUnit}`}</AppText>
          </AppText>
        }
      />
      <View>
        <ChartFrame
          label={t.hourlySteps}
          x={[-0.5, 23.5]}
          y={[0, Math.max(LEAST, ...marks.map(({ y }) => y))]}
          xLabels={LABELLED.filter((hour) => marks.some(({ x }) => x === hour)).map((hour) => ({
            at: hour,
            text: `${hour}:00`,
          }))}
          readings={marks.map((mark) => ({
            ...mark,
            when: `${mark.x}:00 – ${mark.x + 1}:00`,
            value: fmt(t.nSteps, { n: groupedNumber(mark.y) }),
          }))}
          marker={(index) => <Bars marks={[{ ...marks[index], color: NOW }]} />}
        >
          <Bars marks={marks} />
        </ChartFrame>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({ total: { fontSize: 15 } });
