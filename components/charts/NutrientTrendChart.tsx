import { ChartFrame } from '@/components/charts/ChartFrame';
import { Curve, Dots, GoalLine } from '@/components/charts/parts';
import { extentOf } from '@/components/charts/scales';
import { labelledDays, monthDay } from '@/components/charts/trend';
import { useColors } from '@/hooks/useTheme';
import { round } from '@/lib/utils/round';

/** One day of a series, in the user's unit. */
export interface TrendPoint {
  /** YYYY-MM-DD */
  date: string;
  value: number;
  /** 0 when there is no target. */
  target: number;
}

export interface NutrientTrendChartProps {
  /** The name of the values for screen readers. */
  label: string;
  /** The days, oldest first. Only the latest target is drawn. */
  data: readonly TrendPoint[];
  unit: string;
  /** Replaces the theme's accent colour. */
  color?: string;
  lineColor?: string;
  getPointColor?: (value: number, index: number) => string;
  /** Returns the status of a value in words. */
  getPointLabel?: (value: number, index: number) => string;
}

/** The trend of a daily value: a soft line, its target, and a dot for each day. */
export function NutrientTrendChart({
  label,
  data,
  unit,
  color,
  lineColor,
  getPointColor,
  getPointLabel,
}: NutrientTrendChartProps) {
  const { tint } = useColors();
  const own = color ?? tint;
  if (data.length === 0) return null;
  const target = data[data.length - 1].target;
  const marks = data.map(({ value }, day) => ({
    x: day,
    y: value,
    color: getPointColor?.(value, day) ?? own,
  }));
  return (
    <ChartFrame
      label={label}
      height={130}
      // A single day is shown in the middle.
      x={data.length > 1 ? [0, data.length - 1] : [-1, 1]}
      y={extentOf([...data.map(({ value }) => value), ...(target > 0 ? [target] : [])])}
      xLabels={labelledDays(data.length).map((at) => ({ at, text: monthDay(data[at].date) }))}
      readings={data.map(({ date, value }, day) => ({
        ...marks[day],
        when: monthDay(date),
        value: `${round(value, 1)} ${unit}`.trim(),
        status: getPointLabel?.(value, day),
      }))}
    >
      {target > 0 && <GoalLine at={target} color={own} />}
      <Curve points={marks} color={own} lineColor={lineColor} />
      <Dots marks={marks} />
    </ChartFrame>
  );
}
