/*
 * Shows past daily deficits as a chart in a folding area, with a choice of 7, 14 or 30 points. The
 * history hook gets `open`, so days are only requested while the panel is open. Its points go to
 * the chart, cut to the chosen range. Without points, a load state takes the chart's place and
 * offers the hook's `retry`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { DeficitChartProps } from '@/components/charts/DeficitChart';
import type { Tone } from '@/components/ui/balance-tones';
import { Folding } from '@/components/ui/Folding';
import { texts } from '@/components/home/deficit/texts';
import { useDeficitHistory } from '@/components/home/deficit/useDeficitHistory';
import { lazyView } from '@/components/ui/lazyView';
import { LoadState } from '@/components/ui/LoadState';
import { Segments } from '@/components/ui/Segments';
import { useOpened } from '@/components/ui/useOpened';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * Shared by the chart, its placeholder and the fold's height (150 + 70 = 220), so change it here
 * and the three stay in step.
 */
const CHART_HEIGHT = 150;
const DeficitChart = lazyView<DeficitChartProps>(
  async () => (await import('@/components/charts/later')).DeficitChart,
  () => <View style={{ height: CHART_HEIGHT }} />,
);

/**
 * Strings, because they are also the segment keys. In `slice(-range)` the minus makes a number of
 * them: '14' becomes -14 and keeps the last 14 points, or all if there are fewer.
 */
const RANGES = ['7', '14', '30'] as const;

export interface HistoryPanelProps {
  open: boolean;
  userId: string;
  profile: ProfileRow;
  /** Deficit to reach each day, in kcal. Null without such a goal. */
  goalGap: number | null | undefined;
  /** Whether the bars have a neutral colour instead of one for good or bad days. */
  unjudged: boolean;
  tone: Tone;
  onOpened: () => void;
}

/** The chart of the last weeks. */
export function HistoryPanel(props: HistoryPanelProps) {
  const { open, userId, profile, goalGap, unjudged, tone, onOpened } = props;
  const t = useTexts(texts);
  const [range, setRange] = useState<(typeof RANGES)[number]>('14');
  const { points, failed, retry } = useDeficitHistory(userId, profile, open);

  useOpened(open, onOpened);

  // Only used when there are no points to draw, so a failed reload leaves earlier points on
  // screen. Null points mean loading, an empty array means there is no history.
  const state = failed ? 'failed' : points ? 'empty' : 'loading';
  return (
    <Folding open={open} height={CHART_HEIGHT + 70}>
      <View style={styles.panel}>
        <Segments
          look="tinted"
          color={tone.shape}
          label={t.days}
          items={RANGES.map((key) => ({ key, label: fmt(t.recentN, { n: key }) }))}
          selected={range}
          onSelect={setRange}
        />
        {points?.length ? (
          <DeficitChart data={points.slice(-range)} height={CHART_HEIGHT} {...{ goalGap, unjudged }} />
        ) : (
          <LoadState state={state} text={t.noHistoryDataShort} icon="bar-chart" onRetry={retry} />
        )}
      </View>
    </Folding>
  );
}

const styles = StyleSheet.create({ panel: { paddingTop: Space.s, gap: Space.m } });
