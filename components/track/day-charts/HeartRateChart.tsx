/*
 * Shows a day's heart rate through `DayValues`, rounding each sample first so that the dot, its
 * text and its status rest on the same number.
 */
import { DayValues } from '@/components/track/day-charts/DayValues';
import type { Sample } from '@/components/track/health-samples';
import { useTexts } from '@/hooks/useTexts';
import { heartRateStatus } from '@/lib/track/health-trends';
import { round } from '@/lib/utils/round';

export interface HeartRateChartProps {
  samples: readonly Sample[];
  dateStr: string;
}

export function HeartRateChart({ samples, dateStr }: HeartRateChartProps) {
  const t = useTexts();
  if (samples.length === 0) return null;
  // The axis includes 55 and 105, so the band from 60 to 100 is visible whatever the samples are.
  return (
    <DayValues
      label={t.heartRate}
      samples={samples.map((sample) => ({ ...sample, value: round(sample.value) }))}
      dateStr={dateStr}
      unit="bpm"
      normal={[60, 100]}
      include={[55, 105]}
      margin={5}
      statusOf={heartRateStatus}
    />
  );
}
