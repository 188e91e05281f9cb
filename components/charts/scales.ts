import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

/** The lowest and highest value of an axis. */
export type Extent = readonly [min: number, max: number];

/** Limits the value to the range between `a` and `b`, whichever of them is larger. */
export const between = (value: number, a: number, b: number): number =>
  clamp(value, Math.min(a, b), Math.max(a, b));

/** The position of a value on an axis from left to right, between two insets. */
export function scaleX(value: number, min: number, max: number, size: number, start = 0, end = 0): number {
  return max > min ? start + ((value - min) / (max - min)) * (size - start - end) : start;
}

/** The position of a value on an axis from bottom to top. If `min` equals `max`, all values are in the middle. */
export function scaleY(value: number, min: number, max: number, size: number, start = 0, end = 0): number {
  const share = max > min ? 1 - (value - min) / (max - min) : 0.5;
  return start + share * (size - start - end);
}

/**
 * Returns about `count` ticks with a step of 1, 2 or 5 times a power of ten. The first may be below `min`, the last up
 * to half a step above `max`.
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
  /** The free space above and below the values. By default it is 15 % of their spread, and at least 1. */
  margin?: number;
  /** Values that the axis always includes, such as the normal range or a target. */
  include?: readonly number[];
}

/** The range of an axis for these values. It only goes below zero if a value does. */
export function extentOf(values: readonly number[], { margin, include = [] }: Room = {}): Extent {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const room = margin ?? Math.max((high - low) * 0.15, 1);
  const bottom = low < 0 ? low - room : Math.max(0, low - room);
  return [Math.min(bottom, ...include), Math.max(high + room, ...include)];
}
