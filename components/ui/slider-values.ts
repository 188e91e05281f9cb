import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

export interface SliderRange {
  min: number;
  max: number;
  /** Values between the two ends are whole multiples of this. */
  step: number;
}

const within = (value: number, { min, max }: SliderRange) => clamp(value, min, max);

/** Where a value stands, from 0 at the left end to 1 at the right. */
export const shareOf = (value: number, range: SliderRange): number =>
  range.max > range.min ? (within(value, range) - range.min) / (range.max - range.min) : 0;

/** The value at a share of the track. Both ends can be reached even if they are no multiples of the step. */
export function valueAt(share: number, range: SliderRange): number {
  const { min, max, step } = range;
  if (share <= 0) return min;
  if (share >= 1) return max;
  return within(round(round((min + share * (max - min)) / step) * step, 6), range);
}

/** The value `by` steps up or down, rounded to whole steps. An infinite `by` gives the end of the range. */
export function stepped(value: number, by: number, range: SliderRange): number {
  if (!Number.isFinite(by)) return by > 0 ? range.max : range.min;
  const steps = round(within(value, range) / range.step, 6);
  return within(round(((by > 0 ? Math.floor(steps) : Math.ceil(steps)) + by) * range.step, 6), range);
}

/** Creates a function that returns whether its value differs from that of the call before. */
export function createNews(): (value: number | null) => boolean {
  let last: number | null = null;
  return (value) => {
    const news = value !== last;
    last = value;
    return news;
  };
}
