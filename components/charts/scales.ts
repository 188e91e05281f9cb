import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

/** From the lowest to the highest value of an axis. */
export type Extent = readonly [min: number, max: number];

/** The value, kept between the two limits, whichever of them is the higher. */
export const between = (value: number, a: number, b: number): number =>
  clamp(value, Math.min(a, b), Math.max(a, b));

/** The place of a value on an axis that runs from left to right, between the two insets. */
export function scaleX(value: number, min: number, max: number, size: number, start = 0, end = 0): number {
  return max > min ? start + ((value - min) / (max - min)) * (size - start - end) : start;
}

/** The same from bottom to top. An axis without any length puts all its values in the middle. */
export function scaleY(value: number, min: number, max: number, size: number, start = 0, end = 0): number {
  const share = max > min ? 1 - (value - min) / (max - min) : 0.5;
  return start + share * (size - start - end);
}

/**
 * About `count` values in steps that people count in: 1, 2 or 5 times a power of ten.
 * The first may lie below `min`, the last up to half a step above `max`.
 */
export function generateYTicks(min: number, max: number, count = 4): number[] {
  if (!(min < max)) return [min];
  const rough = (max - min) / (count - 1);
  const magnitude = 10 ** Math.floor(Math.log10(rough));
  const ratio = rough / magnitude;
  const step = magnitude * (ratio <= 1.5 ? 1 : ratio <= 3 ? 2 : ratio <= 7 ? 5 : 10);
  const first = Math.floor(min / step);
  const last = Math.floor(max / step + 0.5);
  return Array.from({ length: last - first + 1 }, (_, index) => round((first + index) * step, 9));
}

interface Room {
  /** Kept free above and below the values; by default 15 % of their spread, and at least 1. */
  margin?: number;
  /** What the axis always shows, such as the normal range or a target. */
  include?: readonly number[];
}

/** The axis for these values. It goes below zero only for values that do. */
export function extentOf(values: readonly number[], { margin, include = [] }: Room = {}): Extent {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const room = margin ?? Math.max((high - low) * 0.15, 1);
  const bottom = low < 0 ? low - room : Math.max(0, low - room);
  return [Math.min(bottom, ...include), Math.max(high + room, ...include)];
}
