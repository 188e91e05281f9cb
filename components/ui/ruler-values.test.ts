/*
 * Checks the ruler's arithmetic and the reports that it sends to its parent. The arithmetic is
 * tested with plain calls. The reports run on a fake clock, since the time since the last report
 * decides whether a value goes out at once or has to wait.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import {
  createRulerReports,
  restingOffset,
  startValue,
  ticksBetween,
  valueAtOffset,
} from '@/components/ui/ruler-values';

const kg = { min: 30, max: 250, step: 0.1 };

// The last report counts as made at time 0, so with the clock this far on the first move is
// reported at once.
beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

it('starts at a tenth within its ends', () => {
  expect(startValue(72.58, kg)).toBe(72.6);
  expect(startValue(20, kg)).toBe(30);
});

it('rests on a tenth and gives no other decimals, wherever it was let go', () => {
  for (const offset of [0, 3, 100.3, 2999.7, 18_479.9]) {
    const rest = restingOffset(offset, kg);
    // A step of 0.1 is 8.4 px wide, so the nearest one is at most 4.2 px away.
    expect(Math.abs(rest - offset)).toBeLessThanOrEqual(4.2 + 1e-6);
    expect(String(valueAtOffset(rest, kg))).toMatch(/^\d+(\.\d)?$/);
  }
  expect(valueAtOffset(restingOffset(99_999, kg), kg)).toBe(250);
});

it('marks half, whole and labelled units, and stops at the ends of the scale', () => {
  expect(ticksBetween(-5, 1, kg, 5)).toEqual([
    { index: 0, size: 'major', label: 30 },
    { index: 1, size: 'half' },
  ]);
  expect(ticksBetween(437, 900, kg, 5).map(({ size }) => size)).toEqual(['half', 'whole', 'half', 'major']);
  // 484 units make 968 gaps of half a unit, hence 969 ticks.
  expect(ticksBetween(0, 9999, { min: 66, max: 550, step: 0.1 }, 5)).toHaveLength(969);
  // Half units counted from 130.1 never meet a whole number, so no tick gets a label.
  expect(
    ticksBetween(0, 9, { min: 130.1, max: 131, step: 0.1 }, 5).every(({ size }) => size === 'half'),
  ).toBe(true);
});

it('reports a moving scale about fourteen times a second, and its resting place at once', () => {
  const heard: number[] = [];
  const units = vi.fn();
  const reports = createRulerReports(70.5, units);
  reports.connect((value) => heard.push(value));
  // A second of dragging over 2 kg, one value each frame.
  for (let frame = 1; frame <= 60; frame++) {
    reports.moved(Math.round((70.5 + frame / 30) * 10) / 10);
    vi.advanceTimersByTime(16);
  }
  // Reports go out 80 ms apart, at frames 1, 6, 11 and so on up to 56: twelve in all.
  expect(heard.length).toBeGreaterThan(5);
  expect(heard.length).toBeLessThanOrEqual(15);
  // The scale passes 71 and 72.
  expect(units).toHaveBeenCalledTimes(2);
  // This also drops the 72.5 of the last frame, which is still waiting.
  reports.rested(72.4);
  expect(heard.at(-1)).toBe(72.4);
  reports.rested(72.4);
  expect(heard.filter((value) => value === 72.4)).toHaveLength(1);
});

it('a ruler that was replaced brings no old value back', () => {
  const heard: number[] = [];
  const reports = createRulerReports(70, () => {});
  const disconnect = reports.connect((value) => heard.push(value));
  reports.moved(70.1);
  reports.moved(70.2);
  // 70.2 came too soon after 70.1 and waits for its timer, which this call clears.
  disconnect();
  vi.advanceTimersByTime(1000);
  expect(heard).toEqual([70.1]);
});
