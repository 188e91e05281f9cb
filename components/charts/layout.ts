import type { Point } from '@/components/charts/paths';
import { between } from '@/components/charts/scales';
import { unitLength } from '@/lib/utils/text-width';

export const LABEL_SIZE = 10;
/** The width of a Latin letter or digit at `LABEL_SIZE`. A Chinese character takes two. */
const UNIT_WIDTH = 6.5;
const LABEL_GAP = 4;

export interface AxisLabel {
  /** The position, in units of the axis. */
  at: number;
  text: string;
}

export const labelWidth = (text: string, scale: number): number => unitLength(text) * UNIT_WIDTH * scale;

/**
 * Places the labels below a drawing of this width. Their positions run from left to right. A label that would touch the
 * next one is left out. The last one always stays, because users look for the latest day first. `scale` is the app's
 * text scale.
 */
export function fitLabels(labels: readonly AxisLabel[], width: number, scale: number): AxisLabel[] {
  let free = width;
  return labels.reduceRight<AxisLabel[]>((kept, { at, text }) => {
    const half = labelWidth(text, scale) / 2;
    const centre = between(at, half, width - half);
    if (centre + half > free) return kept;
    free = centre - half - LABEL_GAP;
    return [{ at: centre, text }, ...kept];
  }, []);
}

/** The index of the place under the finger or nearest to it. Of equally near places the first one wins. */
export function nearestIndex(places: readonly { from: number; to: number }[], finger: number): number {
  const away = places.map(({ from, to }) => Math.max(from - finger, finger - to));
  return away.indexOf(Math.min(...away));
}

export interface Size {
  width: number;
  height: number;
}

const POINT_GAP = 10;

/** The position of a tooltip: above its point if there is room, otherwise beside it, and always inside the frame. */
export function placeTooltip(point: Point, tooltip: Size, frame: Size): Point {
  const above = point.y - POINT_GAP - tooltip.height;
  if (above >= 0)
    return { x: between(point.x - tooltip.width / 2, 0, frame.width - tooltip.width), y: above };
  const right = point.x + POINT_GAP;
  const fits = right + tooltip.width <= frame.width;
  return { x: Math.max(0, fits ? right : point.x - POINT_GAP - tooltip.width), y: 0 };
}
