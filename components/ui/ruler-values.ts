import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

export interface RulerRange {
  min: number;
  max: number;
  step: number;
}

export const PX_PER_UNIT = 84;
/** Ticks stand at every half unit. */
export const TICK_GAP = PX_PER_UNIT / 2;

export const lastOffset = ({ min, max }: RulerRange): number => {
  'worklet';
  return Math.max(0, (max - min) * PX_PER_UNIT);
};

/** The offset of the step nearest to `offset`, where a released scale comes to rest. */
export const restingOffset = (offset: number, range: RulerRange): number => {
  'worklet';
  const stepPx = range.step * PX_PER_UNIT;
  return Math.min(Math.max(0, Math.round(offset / stepPx) * stepPx), lastOffset(range));
};

/** The value under the needle: a multiple of the step, to one decimal. */
export const valueAtOffset = (offset: number, { min, max, step }: RulerRange): number => {
  'worklet';
  const value = Math.round((min + offset / PX_PER_UNIT) / step) * step;
  return Math.round(Math.min(max, Math.max(min, value)) * 10) / 10;
};

export const startValue = (initial: number, { min, max }: RulerRange): number =>
  clamp(round(initial, 1), min, max);

export interface Tick {
  /** Counted from the left end of the scale */
  index: number;
  size: 'half' | 'whole' | 'major';
  /** Under major ticks only */
  label?: number;
}

/** The ticks between two places of the scale. All ticks together would be a thousand views. */
export function ticksBetween(first: number, last: number, range: RulerRange, majorEvery: number): Tick[] {
  const end = Math.min(last, Math.round((range.max - range.min) * 2));
  const ticks: Tick[] = [];
  for (let index = Math.max(0, first); index <= end; index++) {
    const value = range.min + index / 2;
    const whole = Math.round(value);
    if (Math.abs(value - whole) > 1e-6) ticks.push({ index, size: 'half' });
    else if (whole % majorEvery !== 0) ticks.push({ index, size: 'whole' });
    else ticks.push({ index, size: 'major', label: whole });
  }
  return ticks;
}

/** Shortest time between two reports of a moving scale, in milliseconds. */
const QUIET_MS = 70;
const TRAILING_MS = 80;

/**
 * Reports new values to the parent: now and then while the scale moves, at once when it rests, and never the same value
 * twice in a row.
 */
export function createRulerReports(start: number, onUnit: () => void) {
  let latest = start;
  let unit = Math.floor(start);
  let reportedAt = 0;
  let reported: number | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let listener: ((value: number) => void) | null = null;

  const report = () => {
    reportedAt = Date.now();
    if (latest === reported) return;
    reported = latest;
    listener?.(latest);
  };

  return {
    latest: () => latest,

    /**
     * Returns a function that disconnects the listener and drops a pending report, since the parent has set another
     * value by then.
     */
    connect(next: (value: number) => void) {
      listener = next;
      return () => {
        clearTimeout(timer);
        listener = null;
      };
    },

    moved(value: number) {
      latest = value;
      clearTimeout(timer);
      if (Date.now() - reportedAt > QUIET_MS) report();
      else timer = setTimeout(report, TRAILING_MS);
      const passed = Math.floor(value + 1e-6);
      if (passed === unit) return;
      unit = passed;
      onUnit();
    },

    rested(value: number) {
      clearTimeout(timer);
      latest = value;
      report();
    },
  };
}
