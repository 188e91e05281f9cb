/*
 * Plots each blood pressure reading as a vertical bar with a dot at both ends. The readings become
 * one sorted array that feeds the axis range, the frame's readings, the bars and the marker, so an
 * index means the same measurement in all of them. `PressureBar` works in mmHg and timestamps and
 * turns them into positions through `useScales`.
 */
import { Circle, G, Line } from 'react-native-svg';

import { ChartFrame } from '@/components/charts/ChartFrame';
import { dayAxis, formatTime } from '@/components/charts/day-axis';
import { Band } from '@/components/charts/parts';
import { extentOf } from '@/components/charts/scales';
import { useScales } from '@/components/charts/useScales';
import type { PressureSample } from '@/components/track/health-samples';
import { Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { pressureStatus } from '@/lib/track/health-trends';

export interface BloodPressureChartProps {
  readings: readonly PressureSample[];
  dateStr: string;
}

/** The blood pressure over a day: a bar from the lower to the upper value of each measurement. */
export function BloodPressureChart({ readings, dateStr }: BloodPressureChartProps) {
  const t = useTexts();
  if (readings.length === 0) return null;
  // Copied first, because `sort` changes its array in place and the prop is read-only.
  const bars = [...readings]
    .sort((a, b) => a.timestamp - b.timestamp)
    .map(({ timestamp, systolic, diastolic }) => {
      const { text, color } = pressureStatus(systolic, diastolic);
      // A reading of 120 over 80 gives `y` 120, `low` 80 and the text "120/80 mmHg".
      return {
        x: timestamp,
        y: systolic,
        low: diastolic,
        when: formatTime(timestamp),
        value: `${systolic}/${diastolic} mmHg`,
        status: t[text],
        color,
      };
    });
  // Both values of a reading count for the axis range; with `y` alone the lower dots could fall
  // outside.
  return (
    <ChartFrame
      label={t.bloodPressureLabel}
      {...dayAxis(dateStr)}
      y={extentOf(
        bars.flatMap(({ y, low }) => [y, low]),
        { margin: 10, include: [65, 135] },
      )}
      readings={bars}
      marker={(index) => <PressureBar {...bars[index]} chosen />}
    >
      <Band from={80} to={120} color={Status.good} />
      {bars.map((bar, index) => (
        <PressureBar key={index} {...bar} />
      ))}
    </ChartFrame>
  );
}

interface BarProps {
  x: number;
  y: number;
  low: number;
  color: string;
  chosen?: boolean;
}

function PressureBar({ x, y, low, color, chosen = false }: BarProps) {
  const scales = useScales();
  const [at, top, bottom] = [scales.x(x), scales.y(y), scales.y(low)];
  // The marker draws the same bar again, told apart by larger dots and a fully opaque line.
  const radius = chosen ? 5 : 3;
  return (
    <G stroke={color} fill={color}>
      <Line x1={at} x2={at} y1={top} y2={bottom} strokeWidth={2.5} strokeOpacity={chosen ? 1 : 0.6} />
      <Circle cx={at} cy={top} r={radius} />
      <Circle cx={at} cy={bottom} r={radius} />
    </G>
  );
}
