import { Fragment, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line, Text as SvgText } from 'react-native-svg';

import { fitLabels, LABEL_SIZE, labelWidth, type AxisLabel } from '@/components/charts/layout';
import { Readout, type Reading } from '@/components/charts/Readout';
import { generateYTicks, scaleX, scaleY, type Extent } from '@/components/charts/scales';
import { ScalesContext, type Scales } from '@/components/charts/useScales';
import { AppText } from '@/components/ui/AppText';
import { AppFonts } from '@/constants/theme';
import { useTextScale } from '@/hooks/useTextScale';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

interface Props {
  /** The name of the chart for screen readers, such as "Weight". */
  label: string;
  x: Extent;
  /** The range of the y axis in the user's unit, so that its ticks are round numbers. Without it there are no ticks. */
  y?: Extent;
  xLabels?: readonly AxisLabel[];
  /** Draws a line upwards from each of these labels. */
  xLines?: boolean;
  /**
   * The values that the user can read off, from left to right. Without any, the frame shows a text instead of the
   * chart.
   */
  readings: readonly Reading[];
  /** The summary of all values for screen readers. By default it names the lowest, the highest and the latest. */
  summary?: string;
  /** Draws the mark of the selected reading, such as a bar at full strength. By default it is a line with a ring. */
  marker?: (index: number) => ReactNode;
  height?: number;
  /** The drawing: parts of `parts.tsx`, or custom shapes that call `useScales()`. */
  children: ReactNode;
}

const TICK_GAP = 8;
const NO_SCALE = [0, 1] as const;

/** Draws the axes, grid and tooltip around a chart. The frame fills the available width. */
export function ChartFrame({ height = 140, readings, ...chart }: Props) {
  const t = useTexts();
  const [width, setWidth] = useState(0);
  return (
    <View style={{ height }} onLayout={({ nativeEvent: { layout } }) => setWidth(layout.width)}>
      {readings.length === 0 ? (
        <View style={styles.empty}>
          <AppText size="small" tone="muted">
            {t.noHistoryData}
          </AppText>
        </View>
      ) : (
        width > 0 && <Chart {...chart} readings={readings} width={width} height={height} />
      )}
    </View>
  );
}

type ChartProps = Omit<Props, 'height'> & { width: number; height: number };

function Chart({
  label,
  x,
  y,
  xLabels = [],
  xLines = false,
  readings,
  summary,
  marker,
  width,
  height,
  children,
}: ChartProps) {
  const colors = useColors();
  const textScale = useTextScale();
  const ticks = y ? generateYTicks(...y).filter((tick) => tick >= y[0] && tick <= y[1]) : [];

  const [right, top, bottom] = [12, 12, xLabels.length ? 22 : 12];
  const left = y ? Math.max(...ticks.map((tick) => labelWidth(String(tick), textScale))) + TICK_GAP : right;
  const scales: Scales = {
    x: (value) => scaleX(value, ...x, width, left, right),
    y: (value) => scaleY(value, ...(y ?? NO_SCALE), height, top, bottom),
    left,
    right: width - right,
    top,
    bottom: height - bottom,
  };

  const grid = { stroke: colors.border, strokeWidth: 1 };
  const text = { fill: colors.icon, fontSize: LABEL_SIZE * textScale, fontFamily: AppFonts.regular };
  const marks = xLabels.map(({ at, text: name }) => ({ at: scales.x(at), text: name }));
  return (
    <ScalesContext value={scales}>
      <Svg aria-hidden width={width} height={height}>
        {ticks.map((tick) => (
          <Fragment key={tick}>
            <Line x1={left} x2={scales.right} y1={scales.y(tick)} y2={scales.y(tick)} {...grid} />
            <SvgText x={left - TICK_GAP} y={scales.y(tick) + 3.5} textAnchor="end" {...text}>
              {tick}
            </SvgText>
          </Fragment>
        ))}
        {xLines &&
          marks.map(({ at }) => <Line key={at} x1={at} x2={at} y1={top} y2={scales.bottom} {...grid} />)}
        {fitLabels(marks, width, textScale).map(({ at, text: name }) => (
          <SvgText key={at} x={at} y={height - 6} textAnchor="middle" {...text}>
            {name}
          </SvgText>
        ))}
        {children}
      </Svg>
      <Readout
        label={label}
        readings={readings}
        summary={summary}
        marker={marker}
        frame={{ width, height }}
      />
    </ScalesContext>
  );
}

const styles = StyleSheet.create({ empty: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
