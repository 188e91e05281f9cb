/*
 * Checks `calculateCropRect` for a window of 390 by 844, with photos wider and narrower than it
 * and with viewfinders that reach past its edges.
 */
import { expect, it } from 'vitest';

import { calculateCropRect } from '@/lib/image-utils';

const phone = { width: 390, height: 844 };
const viewfinder = { x: 31, y: 218, size: 328 };

// For 750 by 1000 the scale is 1000 / 844 = 1.185 and 144 pixels are cut off at the left, so x is
// 31 * 1.185 + 144 = 181.
it.each([
  ['wider than the window', viewfinder, [750, 1000], [181, 258, 389, 389]],
  ['as a webcam sees it', viewfinder, [1920, 1080], [750, 279, 420, 420]],
  ['narrower than the window', viewfinder, [390, 1000], [31, 296, 328, 328]],
  [
    'a viewfinder beyond the right and bottom edges',
    { x: 200, y: 700, size: 328 },
    [390, 844],
    [200, 700, 190, 144],
  ],
  ['a viewfinder beyond the left and top edges', { x: -5, y: -5, size: 328 }, [390, 844], [0, 0, 328, 328]],
])('the part of a photo that the viewfinder showed: %s', (_, square, [width, height], expected) => {
  const { originX, originY, ...size } = calculateCropRect(square, phone, { width, height });
  expect([originX, originY, size.width, size.height]).toEqual(expected);
});
