/*
 * Draws one body measure over a range of days that the user picks with pills. The weight series,
 * the range, today's date and the weight unit go through `weightTrend`, and its result decides
 * between no output, a chart and a short notice.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { NutrientTrendChart } from '@/components/charts/NutrientTrendChart';
import { TrendRangePills, type TrendRange } from '@/components/charts/TrendRangePills';
import type { BodyWeights } from '@/components/track/useBodyWeightSeries';
import { AppText } from '@/components/ui/AppText';
import { LoadFailedLine } from '@/components/ui/LoadState';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useToday } from '@/hooks/useToday';
import { getWeightUnit, weightUnitLabel } from '@/lib/settings/units';
import { bmiPointColor, weightTrend } from '@/lib/track/health-trends';

export interface BodyTrendChartProps extends BodyWeights {
  kind: 'weight' | 'bmi';
  /** Needed for the BMI only. */
  heightCm?: number | null;
  color: string;
}

/** A chart of the user's weight, or of the BMI that follows from it. */
export function BodyTrendChart({ kind, series, onRetry, heightCm, color }: BodyTrendChartProps) {
  const t = useTexts();
  const today = useToday();
  const [range, setRange] = useState<TrendRange>(7);
  // Passing the function itself makes React call it once, at mount. A unit changed later shows
  // after the next mount.
  const [unit] = useState(getWeightUnit);
  // A series that is still null counts as empty here, while the notice below tells the two apart.
  const data = weightTrend({ kind, series: series ?? [], range, today, unit, heightCm });
  // Null hides the heading and the pills too, whereas an empty list keeps them.
  if (!data) return null;
  const label = kind === 'bmi' ? 'BMI' : t.healthMetricLabels.body_weight;
  // A line needs two points. With fewer, the box shows the retry line if `onRetry` is given and
  // the "no data" text if a series is there. With neither it stays blank.
  return (
    <View style={styles.trend}>
      <AppText role="heading" aria-level={3} size="caption" tone="muted" weight="medium">
        {label}
      </AppText>
      <TrendRangePills value={range} onChange={setRange} />
      {data.length > 1 ? (
        <NutrientTrendChart
          label={label}
          data={data}
          unit={kind === 'bmi' ? '' : weightUnitLabel(unit)}
          color={color}
          getPointColor={kind === 'bmi' ? bmiPointColor : undefined}
        />
      ) : (
        <View style={styles.none}>
          {onRetry && <LoadFailedLine onRetry={onRetry} />}
          {series && (
            <AppText size="caption" tone="muted">
              {t.noHistoryData}
            </AppText>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  trend: { gap: Space.s },
  none: { height: 90, alignItems: 'center', justifyContent: 'center' },
});
