import { between } from '@/components/charts/scales';

/** A point in units of the drawing or of the axes. */
export interface Point {
  x: number;
  y: number;
}

/**
 * The path of a soft line through all points. Between two neighbours it stays inside the box that they span, because a
 * dip below zero or an unmeasured peak would be wrong.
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

/** The path of the area between a line through these points and the baseline. */
export function areaPath(line: string, points: readonly Point[], baseline: number): string {
  const last = points.at(-1);
  if (points.length < 2 || !last) return '';
  return `${line} L${last.x.toFixed(1)},${baseline} L${points[0].x.toFixed(1)},${baseline} Z`;
}

/** Splits a series where neighbours are further apart than `reach`, because nothing was measured between them. */
export function splitAtGaps(points: readonly Point[], reach: number): Point[][] {
  const runs: Point[][] = [];
  points.forEach((point, index) => {
    if (index > 0 && point.x - points[index - 1].x <= reach) runs[runs.length - 1].push(point);
    else runs.push([point]);
  });
  return runs;
}
