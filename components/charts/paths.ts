import { between } from '@/components/charts/scales';

/** In the units of the drawing or of the axes. */
export interface Point {
  x: number;
  y: number;
}

/**
 * A soft line through all points. Between two neighbours it never leaves the box that they span:
 * a bend below zero or a peak that nobody measured would be a false statement.
 */
export function smoothPath(points: readonly Point[], tension = 0.3): string {
  if (points.length < 3) return points.map(({ x, y }, index) => `${index ? 'L' : 'M'}${x},${y}`).join('');
  const curves = points.slice(1).map((to, index) => {
    const from = points[index];
    const before = points[index - 1] ?? from;
    const after = points[index + 2] ?? to;
    const control = (near: Point, a: Point, b: Point) =>
      (['x', 'y'] as const)
        .map((axis) => between(near[axis] + (b[axis] - a[axis]) * tension, from[axis], to[axis]).toFixed(1))
        .join();
    return ` C${control(from, before, to)} ${control(to, after, from)} ${to.x.toFixed(1)},${to.y.toFixed(1)}`;
  });
  return `M${points[0].x},${points[0].y}${curves.join('')}`;
}

/** The region between a line through these points and the baseline. */
export function areaPath(line: string, points: readonly Point[], baseline: number): string {
  const last = points.at(-1);
  if (points.length < 2 || !last) return '';
  return `${line} L${last.x.toFixed(1)},${baseline} L${points[0].x.toFixed(1)},${baseline} Z`;
}

/** Cuts a series where neighbours lie further apart than `reach`: there nothing was measured. */
export function splitAtGaps(points: readonly Point[], reach: number): Point[][] {
  const runs: Point[][] = [];
  points.forEach((point, index) => {
    if (index > 0 && point.x - points[index - 1].x <= reach) runs[runs.length - 1].push(point);
    else runs.push([point]);
  });
  return runs;
}
