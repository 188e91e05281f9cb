import { clamp } from '@/lib/utils/clamp';

/** The dial runs from -1000 kcal at its left end over the top to +1000 kcal at its right end. */
const LIMIT = 1000;

export const DIAL = { width: 192, height: 96, x: 96, y: 88, radius: 64 } as const;

interface Point {
  x: number;
  y: number;
}

/** The angle on the dial: π at its left end, 0 at its right end. Larger values are drawn at the ends. */
export function deficitToAngle(kcal: number): number {
  const value = clamp(kcal, -LIMIT, LIMIT);
  return Math.PI * (1 - (value + LIMIT) / (2 * LIMIT));
}

export const angleToXY = (angle: number, radius: number = DIAL.radius): Point => ({
  x: DIAL.x + radius * Math.cos(angle),
  y: DIAL.y - radius * Math.sin(angle),
});

const text = ({ x, y }: Point) => `${x.toFixed(2)},${y.toFixed(2)}`;

/** A path along the dial, clockwise. It never spans more than half a circle. */
export const partialArcPath = (from: number, to: number): string =>
  `M${text(angleToXY(from))} A${DIAL.radius},${DIAL.radius} 0 0 1 ${text(angleToXY(to))}`;

export const arcPath = (): string => partialArcPath(Math.PI, 0);

const TIP = 71;
const BASE = 80;
const HALF_WIDTH = 5;

/** A triangle just outside the dial that points at the angle. */
export function needlePath(angle: number): string {
  const base = angleToXY(angle, BASE);
  const [dx, dy] = [HALF_WIDTH * Math.sin(angle), HALF_WIDTH * Math.cos(angle)];
  const corners = [
    angleToXY(angle, TIP),
    { x: base.x + dx, y: base.y + dy },
    { x: base.x - dx, y: base.y - dy },
  ];
  return `M${corners.map(text).join(' L')} Z`;
}
