/*
 * Checks the calculations behind the charts with exact numbers, without rendering a component. It
 * follows a value from ticks and scales through line paths and day boundaries to the placing of
 * labels, touches and tooltips. The tests share no state except the time zone, which the tests of
 * a day set and restore.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

import { dayAxis, dayEndMs, dayStartMs, formatTime } from '@/components/charts/day-axis';
import { fitLabels, nearestIndex, placeTooltip } from '@/components/charts/layout';
import { areaPath, smoothPath, splitAtGaps } from '@/components/charts/paths';
import { extentOf, generateYTicks, scaleX, scaleY } from '@/components/charts/scales';
import { labelledDays, monthDay } from '@/components/charts/trend';

const points = (...pairs: [number, number][]) => pairs.map(([x, y]) => ({ x, y }));

describe('axes', () => {
  it.each([
    [0, 100, [0, 50, 100]],
    [55, 105, [40, 60, 80, 100]],
    [57, 83, [50, 60, 70, 80]],
    [0.1, 0.4, [0.1, 0.2, 0.3, 0.4]],
    [0, 0.01, [0, 0.005, 0.01]],
    [-420, 510, [-500, 0, 500]],
    [5, 5, [5]],
  ])('from %f to %f there are ticks that people count in', (min, max, ticks) => {
    // Ticks may lie outside the range, such as 40 for 55 to 105. `ChartFrame` filters those out
    // before it draws.
    expect(generateYTicks(min, max)).toEqual(ticks);
  });

  it('the ends of an axis lie at its insets, and one without length divides by nothing', () => {
    // Pixels count downwards, so the minimum lands at 120 - 20 = 100 and the maximum at the top
    // inset, 8.
    expect([55, 105].map((value) => scaleY(value, 55, 105, 120, 8, 20))).toEqual([100, 8]);
    expect([55, 105].map((value) => scaleX(value, 55, 105, 300, 30, 8))).toEqual([30, 292]);
    // When both ends are equal, x falls back to the left inset and y to the middle of the plot, (8
    // + 100) / 2 = 54.
    expect([scaleX(5, 5, 5, 300, 30, 8), scaleY(5, 5, 5, 120, 8, 20)]).toEqual([30, 54]);
  });

  it.each([
    ['values and a target', [60, 80], { include: [65] }, [57, 83]],
    ['nothing eaten', [0, 0], {}, [0, 1]],
    ['one value', [70], {}, [69, 71]],
    ['a surplus', [-300, 100], {}, [-360, 160]],
    ['a normal range', [100], { margin: 10, include: [60, 150] }, [60, 150]],
  ])('leaves room around %s', (_, values, room, extent) => {
    // By default the room is 15% of the span: 60 to 80 gains 3 on each side. Included values get
    // no room of their own, so 100 with a margin of 10 reaches 90 to 110 and is then widened to
    // exactly 60 and 150.
    expect(extentOf(values, room)).toEqual(extent);
  });
});

describe('lines', () => {
  it('run softly through their points', () => {
    const peak = points([0, 0], [10, 10], [20, 0]);
    const line = smoothPath(peak, 0.25);
    // The control points beside the peak, at x 5 and 15, share its height of 10, so the curve is
    // level there and does not overshoot.
    expect(line).toBe('M0,0 C2.5,2.5 5.0,10.0 10.0,10.0 C15.0,10.0 17.5,2.5 20.0,0.0');
    expect(areaPath(line, peak, 106)).toBe(`${line} L20.0,106 L0.0,106 Z`);
    expect(smoothPath(points([1, 2], [3, 4.5]))).toBe('M1,2L3,4.5');
    expect([smoothPath([]), areaPath('M1,2', points([1, 2]), 106)]).toEqual(['', '']);
  });

  it('stay between neighbours, in value and in time, however unevenly these lie', () => {
    const series = points([0, 100], [80, 100], [81, 20], [90, 20], [91, 0], [150, 0]);
    const curves = smoothPath(series).split(' C').slice(1);
    expect(curves).toHaveLength(5);
    curves.forEach((curve, index) => {
      const [from, to] = [series[index], series[index + 1]];
      // A Bézier curve stays within the hull of its control points, so checking these and the end
      // point covers the whole curve. The values in `series` never rise, which is why `from.y` is
      // the upper bound.
      for (const [x, y] of curve.split(' ').map((pair) => pair.split(',').map(Number))) {
        expect(x >= from.x && x <= to.x && y <= from.y && y >= to.y, curve).toBe(true);
      }
    });
  });

  it('break where nothing was measured', () => {
    const days = points([1, 5], [2, 6], [4, 7], [8, 8]);
    // A gap of exactly 2 still connects, as from 2 to 4; the gap of 4 before 8 starts a new run.
    expect(splitAtGaps(days, 2).map((run) => run.map(({ x }) => x))).toEqual([[1, 2, 4], [8]]);
    expect(splitAtGaps([], 2)).toEqual([]);
  });
});

describe('a day', () => {
  const zone = process.env.TZ;
  // The expected 23 and 25 hours depend on a zone that changes its clock on these dates, so the
  // machine's own zone must not apply.
  beforeEach(() => void (process.env.TZ = 'Europe/Berlin'));
  afterEach(() => {
    // Assigning undefined to an entry of `process.env` would store the text "undefined", so a zone
    // that was not set is deleted instead.
    if (zone === undefined) delete process.env.TZ;
    else process.env.TZ = zone;
  });

  it.each([
    ['2026-03-05', 24],
    ['2026-03-29', 23],
    ['2026-10-25', 25],
  ])('%s has %i hours, and its labels follow the clock', (date, hours) => {
    expect(dayEndMs(date) - dayStartMs(date)).toBe(hours * 3_600_000 - 1);
    expect(dayAxis(date).xLabels.map(({ at, text }) => `${text} ${formatTime(at)}`)).toEqual([
      '0 0:00',
      '6 6:00',
      '12 12:00',
      '18 18:00',
      '24 0:00',
    ]);
  });

  it('that does not exist has no place', () => {
    expect([dayStartMs('2026-02-30'), dayEndMs('today')]).toEqual([NaN, NaN]);
  });
});

// The last day is added even when it breaks the step: 15 days go in steps of 3 up to 12, and then
// 14 follows.
it.each([
  [1, [0]],
  [8, [0, 1, 2, 3, 4, 5, 6, 7]],
  [9, [0, 2, 4, 6, 8]],
  [15, [0, 3, 6, 9, 12, 14]],
  [31, [0, 7, 14, 21, 28, 30]],
])('a trend of %i days names a few of them, and always the last', (count, days) => {
  expect(labelledDays(count)).toEqual(days);
  expect(monthDay('2025-03-07')).toBe('3/7');
});

describe('texts in the frame', () => {
  it('a label that would touch the next gives way; the outer ones stay inside', () => {
    const labels = [2, 60, 120, 180, 240, 256, 298].map((at) => ({ at, text: `3/${at}` }));
    const fitted = fitLabels(labels, 300, 1);
    // Labels are placed from the right. 298 is moved inside the edge first, which leaves too
    // little room for 256.
    expect(fitted.map(({ text }) => text)).toEqual(['3/2', '3/60', '3/120', '3/180', '3/240', '3/298']);
    expect(fitted[0].at).toBeGreaterThan(8);
    expect(fitted[5].at).toBeLessThan(290);
    // Larger text needs more room.
    expect(fitLabels(labels, 300, 2).map(({ text }) => text)).toEqual(['3/60', '3/180', '3/298']);
  });

  it('a finger finds the nearest value, of two equally near ones the earlier', () => {
    const places = [10, 20, 20].map((at) => ({ from: at, to: at }));
    // 15 is 5 away from both 10 and 20, so the earlier wins. The two places at 20 tie as well, so
    // index 2 is never found.
    expect([-50, 14, 15, 16, 999].map((finger) => nearestIndex(places, finger))).toEqual([0, 0, 0, 1, 1]);
  });

  it('a finger on a long stretch finds it, however near the middle of a short one is', () => {
    // Each stretch ends where the next begins, and the last ends at 310. Finger 60 lies inside 45
    // to 300, so index 2 wins although the middle of 40 to 45 is closer. Finger 40 touches two
    // stretches and takes the first.
    const night = [0, 40, 45, 300].map((from, index, all) => ({ from, to: all[index + 1] ?? 310 }));
    expect([0, 40, 42, 60, 299, 400].map((finger) => nearestIndex(night, finger))).toEqual([
      0, 0, 1, 2, 2, 3,
    ]);
  });

  const tooltip = { width: 80, height: 50 };
  // At y 100 the tooltip fits above: 100 - 10 - 50 = 40. At y 20 it does not, so it moves beside
  // the point. From x 250 the right side would end at 340, past the frame's 300, so it goes left
  // to 250 - 10 - 80 = 160.
  it.each([
    ['above its value', { x: 150, y: 100 }, { x: 110, y: 40 }],
    ['inside the left edge', { x: 20, y: 100 }, { x: 0, y: 40 }],
    ['inside the right edge', { x: 290, y: 100 }, { x: 220, y: 40 }],
    ['beside a high value', { x: 150, y: 20 }, { x: 160, y: 0 }],
    ['on the other side where the edge is near', { x: 250, y: 20 }, { x: 160, y: 0 }],
  ])('a tooltip stands %s', (_, value, place) => {
    expect(placeTooltip(value, tooltip, { width: 300, height: 140 })).toEqual(place);
  });
});
