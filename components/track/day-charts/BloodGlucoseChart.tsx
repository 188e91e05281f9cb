/*
 * Draws a day's blood sugar by converting each sample from mg/dL to the user's unit and passing
 * the result to `DayValues`, which sorts, labels and plots it. The band, the axis values and the
 * margin take the same conversion, so they stay on the samples' scale.
 */
import { DayValues } from '@/components/track/day-charts/DayValues';
import type { Sample } from '@/components/track/health-samples';
import { useLive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { convertGlucose, getGlucoseUnit } from '@/lib/settings/units';
import { glucoseStatus } from '@/lib/track/health-trends';

export interface BloodGlucoseChartProps {
  /** In mg/dL. */
  samples: readonly Sample[];
  dateStr: string;
}

/** The blood sugar over a day, in the user's unit. */
export function BloodGlucoseChart({ samples, dateStr }: BloodGlucoseChartProps) {
  const t = useTexts();
  const unit = useLive(getGlucoseUnit, false);
  // This return comes after the hooks, so that they run in the same order with and without
  // samples.
  if (samples.length === 0) return null;
  const shown = (mgdl: number) => convertGlucose(mgdl, unit);
  return (
    <DayValues
      label={t.bloodGlucose}
      samples={samples.map((sample) => ({ ...sample, value: shown(sample.value) }))}
      dateStr={dateStr}
      unit={unit}
      normal={[shown(70), shown(140)]}
      include={[shown(60), shown(150)]}
      margin={shown(10)}
      statusOf={(value) => glucoseStatus(value, unit)}
    />
  );
}
