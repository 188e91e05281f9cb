import type { Point } from '@/components/charts/paths';
import { between } from '@/components/charts/scales';
import { unitLength } from '@/lib/utils/text-width';

export const LABEL_SIZE = 10;
/** Of a Latin letter or a digit at that size; a Chinese character takes two. */
const UNIT_WIDTH = 6.5;
const LABEL_GAP = 4;

export interface AxisLabel {
  /** Its place, in the units of the axis. */
  at: number;
  text: string;
}

export const labelWidth = (text: string, scale: number): number => unitLength(text) * UNIT_WIDTH * scale;

/**
 * The labels under a drawing of this width, centred on their places from left to right. One that would run
 * into the next is left out; the last always stays: the latest day is what people look for first.
 * `scale` is that of the app's texts.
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

/** Which place is nearest to the finger, or under it; of equally near ones the first. */
export function nearestIndex(places: readonly { from: number; to: number }[], finger: number): number {
  const away = places.map(({ from, to }) => Math.max(from - finger, finger - to));
  return away.indexOf(Math.min(...away));
}

export interface Size {
  width: number;
  height: number;
}

const POINT_GAP = 10;

/** Where a tooltip stands: above its point, else beside it, never over it and always inside the frame. */
export function placeTooltip(point: Point, tooltip: Size, frame: Size): Point {
  const above = point.y - POINT_GAP - tooltip.height;
  if (above >= 0)
    return { x: between(point.x - tooltip.width / 2, 0, frame.width - tooltip.width), y: above };
  const right = point.x + POINT_GAP;
  const fits = right + tooltip.width <= frame.width;
  return { x: Math.max(0, fits ? right : point.x - POINT_GAP - tooltip.width), y: 0 };
}
