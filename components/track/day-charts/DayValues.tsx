import { ChartFrame } from '@/components/charts/ChartFrame';
import { dayAxis, formatTime } from '@/components/charts/day-axis';
import { Band, Dots } from '@/components/charts/parts';
import { extentOf } from '@/components/charts/scales';
import type { Sample } from '@/components/track/health-samples';
import { Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import type { PointStatus } from '@/lib/track/health-trends';

interface Props {
  label: string;
  /** In the user's unit, in any order */
  samples: readonly Sample[];
  dateStr: string;
  unit: string;
  /** The normal range. */
  normal: readonly [from: number, to: number];
  /** Values that the axis always includes. */
  include: readonly number[];
  /** Space above and below the values, in their unit. */
  margin: number;
  statusOf: (value: number) => PointStatus | null;
}

/** The measurements of a day as dots, above a band that shows the normal range. */
export function DayValues({ label, samples, dateStr, unit, normal, include, margin, statusOf }: Props) {
  const t = useTexts();
  const readings = [...samples]
    .sort((a, b) => a.timestamp - b.timestamp)
    .map(({ timestamp, value }) => {
      const status = statusOf(value);
      return {
        x: timestamp,
        y: value,
        when: formatTime(timestamp),
        value: `${unit === 'mmol/L' ? value.toFixed(1) : value} ${unit}`,
        status: status ? t[status.text] : undefined,
        color: status?.color ?? Status.none,
      };
    });
  return (
    <ChartFrame
      label={label}
      {...dayAxis(dateStr)}
      y={extentOf(
        readings.map(({ y }) => y),
        { margin, include },
      )}
      readings={readings}
    >
      <Band from={normal[0]} to={normal[1]} color={Status.good} />
      <Dots marks={readings} />
    </ChartFrame>
  );
}
