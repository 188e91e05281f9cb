/*
 * Holds a table of small line drawings that MiniIcon looks up by name, plus a separate check mark.
 * The shapes carry no colour or stroke width themselves; MiniIcon hands both to the LineDrawing
 * around them. CheckIcon brings its own Svg and stroke settings instead.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';

/**
 * Has to stay above SHAPES, which calls it while the module loads.
 */
const line = (d: string) => <Path d={d} />;

/** Line drawings for a view box of 24 by 24. */
const SHAPES = {
  heart: line(
    'M12 20.5C7 16.6 3.5 13.4 3.5 9.3A4.6 4.6 0 0 1 12 6.8a4.6 4.6 0 0 1 8.5 2.5c0 4.1-3.5 7.3-8.5 11.2z',
  ),
  grid: (
    <>
      <Rect x={4} y={4} width={7} height={7} rx={2} />
      <Rect x={13} y={4} width={7} height={7} rx={2} />
      <Rect x={4} y={13} width={7} height={7} rx={2} />
      <Rect x={13} y={13} width={7} height={7} rx={2} />
    </>
  ),
  chip: (
    <>
      <Rect x={8} y={8} width={8} height={8} rx={1.5} />
      {line('M10 5v3M14 5v3M10 16v3M14 16v3M5 10h3M5 14h3M16 10h3M16 14h3')}
    </>
  ),
  shield: line('M12 3l7.5 2.8v5.4c0 4.6-3 7.7-7.5 9.8-4.5-2.1-7.5-5.2-7.5-9.8V5.8zM8.6 12l2.4 2.4 4.4-4.6'),
  flask: line(
    'M9 3.5h6M10 3.5v5.6l-5 8.7a1.9 1.9 0 0 0 1.7 2.7h10.6a1.9 1.9 0 0 0 1.7-2.7l-5-8.7V3.5M7.4 14.5h9.2',
  ),
  chart: line('M4 20h16M7 20v-6M12 20V6M17 20v-9'),
  camera: (
    <>
      {line(
        'M4 8.5h3.4l1.6-2.7h6l1.6 2.7H20a1.2 1.2 0 0 1 1.2 1.2v8.1A1.2 1.2 0 0 1 20 19H4a1.2 1.2 0 0 1-1.2-1.2V9.7A1.2 1.2 0 0 1 4 8.5z',
      )}
      <Circle cx={12} cy={13} r={3.2} />
    </>
  ),
  mic: (
    <>
      <Rect x={9} y={3} width={6} height={10.5} rx={3} />
      {line('M5.8 11.2a6.2 6.2 0 0 0 12.4 0M12 17.4V20')}
    </>
  ),
  baby: (
    <>
      <Circle cx={10.5} cy={4.8} r={2.5} />
      {line(
        'M9 20.5v-4.6c-1.6-1.3-2-3-1.6-5 .3-1.6 1.4-2.6 3-2.6 2 0 3.1 1.3 3.6 3 1.7.5 2.6 1.8 2.6 3.2 0 1.8-1.4 3.1-3.4 3.2v2.8',
      )}
      <Circle cx={13} cy={14.2} r={2.4} />
    </>
  ),
  pill: line('M13.6 4.6a4.1 4.1 0 0 1 5.8 5.8l-9 9a4.1 4.1 0 0 1-5.8-5.8zM9.1 9.1l5.8 5.8'),
} satisfies Record<string, ReactNode>;

/**
 * Derived from the table, so a new drawing becomes a valid name by being added there. This works
 * because satisfies checks the values yet keeps the exact keys; a plain Record annotation would
 * widen the names to string.
 */
export type MiniIconName = keyof typeof SHAPES;

export function MiniIcon({ name, color, size = 22 }: { name: MiniIconName; color: string; size?: number }) {
  return (
    <LineDrawing color={color} size={size} width={1.9}>
      {SHAPES[name]}
    </LineDrawing>
  );
}

/**
 * The stroke of 2.6 is in view box units and scales with size: at the default 14 it is 14 / 24 *
 * 2.6, about 1.5 wide.
 */
export function CheckIcon({ color, size = 14 }: { color: string; size?: number }) {
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24">
      <Path
        d="M4.5 12.8l4.8 4.8L19.5 7"
        fill="none"
        stroke={color}
        strokeWidth={2.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
