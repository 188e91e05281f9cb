/*
 * Draws the reminder icons as single SVG paths, looked up by kind in one table. The keys of that
 * table also define `ReminderKind`, the type by which cards, schedules and texts tell the kinds
 * apart.
 */
import Svg, { Path } from 'react-native-svg';

/**
 * Coordinates are on the 24 by 24 grid of the `viewBox`. The line width scales with them: 1.8
 * becomes about 1.6 at the default size of 21.
 */
const SHAPES = {
  water:
    'M7 4 H17 L15.6 19 Q12 20.4 8.4 19 Z M7.7 11 Q9.9 9.6 12 11 T16.3 11 M8.1 14.6 Q10 13.4 12 14.6 T15.9 14.6',
  meals: 'M6 3.5 V8 Q6 10.5 8 10.5 Q10 10.5 10 8 V3.5 M8 3.5 V20.5 M16 20.5 V3.5 Q12.8 6.5 13.4 13 H16',
  supplement:
    'M4.9 19.1 A4.2 4.2 0 0 1 4.9 13.2 L13.2 4.9 A4.2 4.2 0 0 1 19.1 10.8 L10.8 19.1 A4.2 4.2 0 0 1 4.9 19.1 Z M9 9 L15 15',
  exercise: 'M13.2 3 5.5 13.6 H11 L10.2 21 18.5 10 H12.6 Z',
};
export type ReminderKind = keyof typeof SHAPES;

/** The icon of a kind of reminder: a glass, cutlery, a capsule or a bolt. */
export function ReminderIcon({
  kind,
  color,
  size = 21,
}: {
  kind: ReminderKind;
  color: string;
  size?: number;
}) {
  const line = { stroke: color, strokeWidth: 1.8, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      <Path d={SHAPES[kind]} {...line} fill={kind === 'exercise' ? color : 'none'} />
    </Svg>
  );
}
