/*
 * Pins the numbers that `cameraLayout` returns: full layouts for three upright windows, the
 * heights at which the small photo changes, and the limits in a wide window.
 */
import { expect, it } from 'vitest';

import { cameraLayout } from './camera-layout';

// Squares are centred across the window, with halves rounded up: (393 - 330) / 2 = 31.5 gives an
// `x` of 32.
it.each([
  {
    window: { width: 393, height: 852 },
    viewfinder: { x: 32, y: 221, size: 330 },
    expanded: { x: 8, y: 198, size: 377 },
    compact: { x: 95, y: 82, size: 204 },
    rows: [6, 3],
  },
  {
    window: { width: 360, height: 640 },
    viewfinder: { x: 29, y: 129, size: 302 },
    expanded: { x: 7, y: 107, size: 346 },
    compact: { x: 97, y: 74, size: 166 },
    rows: [4, 2],
  },
  {
    window: { width: 412, height: 915 },
    viewfinder: { x: 33, y: 245, size: 346 },
    expanded: { x: 8, y: 220, size: 396 },
    compact: { x: 87, y: 82, size: 239 },
    rows: [6, 3],
  },
])('a window of $window.width × $window.height', ({ window, rows, ...squares }) => {
  const layout = cameraLayout(window);
  expect(layout.viewfinder(layout.viewfinderSize)).toEqual(squares.viewfinder);
  expect(layout.viewfinder(layout.expandedSize)).toEqual(squares.expanded);
  // The argument moves the frame down: at a height of 852 the top is 52 + 30 = 82, at 640 it is 44
  // + 30 = 74.
  expect(layout.compactFrame(30)).toEqual(squares.compact);
  expect([layout.parseStreamRows, layout.parseStreamTipLines]).toEqual(rows);
});

// Heights come in pairs around the steps at 750 and 850, so a shifted comparison fails here.
it.each([
  [749, 184, 44],
  [750, 192, 52],
  [849, 192, 52],
  [850, 208, 52],
  [900, 232, 52],
])('a window 400 wide and %i high has a small photo of %i at %i', (height, size, y) => {
  expect(cameraLayout({ width: 400, height }).compactFrame(0)).toMatchObject({ size, y });
});

it('keeps the largest viewfinder inside a window that is wider than high', () => {
  const { viewfinder, expandedSize } = cameraLayout({ width: 1280, height: 720 });
  const { x, y, size } = viewfinder(expandedSize);
  expect(y).toBeGreaterThan(60);
  expect(y + size).toBeLessThan(720 - 60);
  expect(x).toBe(Math.round((1280 - size) / 2));
});
