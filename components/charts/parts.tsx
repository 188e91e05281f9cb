import { useId } from 'react';
import { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

import { areaPath, smoothPath, splitAtGaps, type Point } from '@/components/charts/paths';
import { useScales } from '@/components/charts/useScales';

interface CurveProps {
  points: readonly Point[];
  color: string;
  /** The colour of the line. `color` is then used only for the area. */
  lineColor?: string;
  /**
   * The largest distance between connected neighbours on the x axis. Beyond it nothing was measured, so the line has a
   * gap.
   */
  reach?: number;
}

/** A soft line above a fading area. A value without neighbours is drawn as a dot. */
export function Curve({ points, color, lineColor = color, reach = Infinity }: CurveProps) {
  const { x, y, top, bottom } = useScales();
  // In the browser, ids must be unique on the whole page.
  const shade = useId();
  return (
    <>
      <Defs>
        <LinearGradient id={shade} gradientUnits="userSpaceOnUse" x1={0} x2={0} y1={top} y2={bottom}>
          <Stop offset={0} stopColor={color} stopOpacity={0.25} />
          <Stop offset={1} stopColor={color} stopOpacity={0.02} />
        </LinearGradient>
      </Defs>
      {splitAtGaps(points, reach).map((run) => {
        const places = run.map((point) => ({ x: x(point.x), y: y(point.y) }));
        const [first] = places;
        if (places.length === 1)
          return <Circle key={first.x} cx={first.x} cy={first.y} r={3} fill={lineColor} />;
        const line = smoothPath(places, 0.25);
        return (
          <G key={first.x}>
            <Path d={areaPath(line, places, bottom)} fill={`url(#${shade})`} />
            <Path d={line} fill="none" stroke={lineColor} strokeWidth={2} strokeLinecap="round" />
          </G>
        );
      })}
    </>
  );
}

export interface Mark extends Point {
  color: string;
}

/** A dot for each value. All dots of a colour share one path, because a sensor's day has hundreds of them. */
export function Dots({ marks }: { marks: readonly Mark[] }) {
  const { x, y } = useScales();
  return [...new Set(marks.map(({ color }) => color))].map((color) => {
    const places = marks
      .filter((mark) => mark.color === color)
      .map((mark) => `M${x(mark.x)},${y(mark.y)}h.01`);
    return <Path key={color} d={places.join('')} stroke={color} strokeWidth={6} strokeLinecap="round" />;
  });
}

const WIDEST_BAR = 18;
const BAR_GAP = 2;

/** Bars that go up or down from zero. Their x values are whole numbers. */
export function Bars({ marks, opacity = 1 }: { marks: readonly Mark[]; opacity?: number }) {
  const { x, y } = useScales();
  const width = Math.max(1, Math.min(WIDEST_BAR, x(1) - x(0) - BAR_GAP));
  const zero = y(0);
  return (
    <G opacity={opacity}>
      {marks.map((mark) => {
        // Small values are at least 2 points high, so that they are visible.
        const height = mark.y === 0 ? 0 : Math.max(2, Math.abs(y(mark.y) - zero));
        return (
          <Rect
            key={mark.x}
            x={x(mark.x) - width / 2}
            y={mark.y < 0 ? zero : zero - height}
            width={width}
            height={height}
            rx={Math.min(2, width / 2)}
            fill={mark.color}
          />
        );
      })}
    </G>
  );
}

/** A dashed line across the chart, for a target or the edge of a range. */
export function GoalLine({ at, color }: { at: number; color: string }) {
  const { y, left, right } = useScales();
  return (
    <Line
      x1={left}
      x2={right}
      y1={y(at)}
      y2={y(at)}
      stroke={color}
      strokeOpacity={0.7}
      strokeDasharray="4 3"
    />
  );
}

/** A band that marks the normal range. */
export function Band({ from, to, color }: { from: number; to: number; color: string }) {
  const { y, left, right } = useScales();
  return (
    <>
      <Rect x={left} y={y(to)} width={right - left} height={y(from) - y(to)} fill={color} fillOpacity={0.1} />
      <GoalLine at={from} color={color} />
      <GoalLine at={to} color={color} />
    </>
  );
}
