import { useId } from 'react';
import { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

import { areaPath, smoothPath, splitAtGaps, type Point } from '@/components/charts/paths';
import { useScales } from '@/components/charts/useScales';

interface CurveProps {
  points: readonly Point[];
  color: string;
  /** In place of `color`, which then is only that of the area. */
  lineColor?: string;
  /** Neighbours further apart than this stay unconnected: nothing was measured between them. */
  reach?: number;
}

/** A soft line over a fading area. A value without neighbours is a dot. */
export function Curve({ points, color, lineColor = color, reach = Infinity }: CurveProps) {
  const { x, y, top, bottom } = useScales();
  // In the browser these names count for the whole page.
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

/** A dot for each value. One path draws all of a colour, since a sensor's day has hundreds. */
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

/** Bars up or down from zero. Each stands on a whole number of the x axis. */
export function Bars({ marks, opacity = 1 }: { marks: readonly Mark[]; opacity?: number }) {
  const { x, y } = useScales();
  const width = Math.max(1, Math.min(WIDEST_BAR, x(1) - x(0) - BAR_GAP));
  const zero = y(0);
  return (
    <G opacity={opacity}>
      {marks.map((mark) => {
        // A small value must show, none must not.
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

/** A dashed line across the chart: a target, the edge of a range. */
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

/** The range in which values are as they should be. */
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
