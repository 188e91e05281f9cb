/*
 * Draws the history of one health value over a chosen range, with today's row added to what was
 * read before. The caller owns the history, the range and the retry, and this component turns them
 * into points and picks what to show. A failed read comes first, then loading, then the chart,
 * then a note that there is too little data.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { NutrientTrendChart } from '@/components/charts/NutrientTrendChart';
import { TrendRangePills, type TrendRange } from '@/components/charts/TrendRangePills';
import type { HealthHistory } from '@/components/track/useHealthHistory';
import { AppText } from '@/components/ui/AppText';
import { LoadFailedLine } from '@/components/ui/LoadState';
import { Space } from '@/constants/theme';
import { useLive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import type { VitalCard } from '@/lib/health/metric-cards';
import type { DailyOutputRow } from '@/lib/records/activity';
import { getGlucoseUnit, getWeightUnit } from '@/lib/settings/units';
import { healthTrend, trendStatus } from '@/lib/track/health-trends';

interface Props {
  metric: VitalCard;
  /** Null until it was read. */
  past: HealthHistory | null;
  /** Given when the history could not be read. */
  onRetry?: () => void;
  /**
   * Null when the day on show is not today.
   */
  todayRow: DailyOutputRow | null;
  heightCm?: number | null;
  range: TrendRange;
  onRange: (range: TrendRange) => void;
}

/** The trend of a measured value. Each point shows its status. */
export function HealthTrend({ metric: { key, label, unit }, past, onRetry, range, onRange, ...day }: Props) {
  const t = useTexts();
  const { tint } = useColors();
  const today = useToday();
  // Read live, so a changed unit setting redraws the chart. Points and statuses are worked out
  // with the same units, otherwise a value could be judged on the wrong scale.
  const units = { glucose: useLive(getGlucoseUnit, false), weight: useLive(getWeightUnit, false) };
  // Stays null while the history is null, which shows the spinner. A finished read with no points
  // gives an empty list instead. The chart needs at least two points, so a single one gets the
  // note as well.
  const data = past && healthTrend(key, { ...past, ...day, range, today, units });
  const statusOf = (value: number) => trendStatus(key, value, units);
  return (
    <View style={styles.panel}>
      <TrendRangePills value={range} onChange={onRange} />
      {onRetry ? (
        <LoadFailedLine onRetry={onRetry} />
      ) : !data ? (
        <ActivityIndicator color={tint} style={styles.loading} />
      ) : data.length > 1 ? (
        <NutrientTrendChart
          label={label}
          data={data}
          unit={unit}
          getPointColor={(value) => statusOf(value)?.color ?? tint}
          getPointLabel={(value) => {
            // Some values have no status. Their points take the theme's tint and an empty label.
            const status = statusOf(value);
            return status ? t[status.text] : '';
          }}
        />
      ) : (
        <View style={styles.none}>
          <AppText size="small" tone="muted">
            {t.noHistoryData}
          </AppText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { paddingHorizontal: Space.l, paddingBottom: Space.m, gap: Space.m },
  loading: { height: 120 },
  none: { height: 60, alignItems: 'center', justifyContent: 'center' },
});
