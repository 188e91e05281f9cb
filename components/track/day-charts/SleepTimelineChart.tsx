/*
 * Draws one night as a single row of coloured stretches, with the time asleep above and a legend
 * below. The segments set the time axis, the total, the readings and the rectangles, while two
 * records keyed by stage supply the colours and names for both the chart and the legend. `Stretch`
 * gets its position from the scales, so the segments are passed on in plain milliseconds.
 */
import { StyleSheet, View } from 'react-native';
import { Rect } from 'react-native-svg';

import { ChartFrame } from '@/components/charts/ChartFrame';
import { formatTime } from '@/components/charts/day-axis';
import { useScales } from '@/components/charts/useScales';
import type { SleepSegment } from '@/components/track/health-samples';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { durationStr } from '@/lib/track/vital-value';

/**
 * Each segment needs its own `startMs`, because that is the key of its rectangle.
 */
export interface SleepTimelineChartProps {
  /** In order of time */
  segments: readonly SleepSegment[];
}

type Stage = SleepSegment['stage'];
/**
 * The order of the legend, which lists these stages even when the night has none of them.
 */
const STAGES: readonly Stage[] = ['deep', 'rem', 'core', 'awake'];
const ASLEEP = { deep: '#6d28d9', rem: '#a78bfa', core: '#c4b5fd' };

/** One night as a bar of its stages. */
export function SleepTimelineChart({ segments }: SleepTimelineChartProps) {
  const t = useTexts();
  // This grey depends on the colour scheme, so it is added here and not kept in `ASLEEP`.
  const awake = useColorScheme() === 'dark' ? '#444444' : '#d1d5db';
  if (segments.length === 0) return null;
  const colors: Record<Stage, string> = { ...ASLEEP, awake };
  const names: Record<Stage, string> = {
    deep: t.deepSleepStage,
    rem: 'REM',
    core: t.lightSleepStage,
    awake: t.awakeSleepStage,
  };
  const start = Math.min(...segments.map(({ startMs }) => startMs));
  // The latest end is searched for, because order of time does not promise that the last segment
  // also ends last. Without segments this would be -Infinity, which the early return prevents.
  const end = Math.max(...segments.map(({ endMs }) => endMs));
  // Time awake and gaps between segments do not count. Core 23:00 to 1:00, awake to 1:20 and REM
  // to 3:00 give 120 + 100 = 220 minutes, although the axis spans 240.
  const asleep = segments
    .filter(({ stage }) => stage !== 'awake')
    .reduce((sum, { startMs, endMs }) => sum + endMs - startMs, 0);
  const total = fmt(t.totalDuration, { duration: durationStr(asleep) });
  // The readings share one height, 0.5, because the colour tells the stage and not the position.
  return (
    <View style={styles.chart}>
      <AppText size="caption" tone="muted" style={styles.total}>
        {total}
      </AppText>
      <ChartFrame
        label={t.sleep}
        summary={total}
        height={80}
        x={[start, end]}
        xLabels={[start, (start + end) / 2, end].map((at) => ({ at, text: formatTime(at) }))}
        readings={segments.map(({ stage, startMs, endMs }) => ({
          x: startMs,
          until: endMs,
          y: 0.5,
          when: `${formatTime(startMs)} - ${formatTime(endMs)}`,
          value: `${names[stage]} · ${durationStr(endMs - startMs)}`,
          color: colors[stage],
        }))}
      >
        {segments.map(({ stage, startMs, endMs }) => (
          <Stretch key={startMs} from={startMs} until={endMs} color={colors[stage]} />
        ))}
      </ChartFrame>
      <View style={styles.legend}>
        {STAGES.map((stage) => (
          <View key={stage} style={styles.stage}>
            <View style={[styles.dot, { backgroundColor: colors[stage] }]} />
            <AppText size="caption" tone="muted">
              {names[stage]}
            </AppText>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * If 320 points show 8 hours, a point stands for 90 seconds, so a stretch of 30 seconds would be a
 * third of a point wide and is drawn as one.
 */
function Stretch({ from, until, color }: { from: number; until: number; color: string }) {
  const { x, top, bottom } = useScales();
  // At least one point wide, so that a few seconds are visible, too.
  return (
    <Rect x={x(from)} width={Math.max(1, x(until) - x(from))} y={top} height={bottom - top} fill={color} />
  );
}

const styles = StyleSheet.create({
  chart: { gap: Space.xs },
  total: { textAlign: 'right' },
  legend: { flexDirection: 'row', justifyContent: 'center', gap: Space.m },
  stage: { flexDirection: 'row', alignItems: 'center', gap: Space.xs },
  dot: { width: 8, height: 8, borderRadius: 2 },
});
