/*
 * Checks that the square cut from a sideways picture contains what the viewfinder showed, by
 * comparing it with the crop of an upright picture of the same size.
 */
import { expect, it } from 'vitest';

import { calculateCropRect } from '@/lib/image-utils';

import { sidewaysCrop } from './sideways';

it('keeps all that the viewfinder showed, to whichever side the phone was turned', () => {
  const window = { width: 390, height: 844 };
  const viewfinder = { x: 31, y: 218, size: 328 };
  const picture = { width: 1000, height: 750 };
  const upright = calculateCropRect(viewfinder, window, { width: 750, height: 1000 });
  const crop = sidewaysCrop(viewfinder, window, picture);

  const [near, far] = [upright.originY, upright.originY + upright.height];
  // Turned the other way, the span is mirrored and starts at width minus far, so the smaller start
  // is the outermost left edge.
  const left = Math.min(near, picture.width - far);
  expect(crop.originX).toBeLessThanOrEqual(left);
  expect(crop.originX + crop.width).toBeGreaterThanOrEqual(picture.width - left);
  expect(crop.originY).toBeLessThanOrEqual(upright.originX);
  // The crop is not the whole picture, because a neighbour's plate must not be counted.
  expect(crop.width).toBeLessThan(500);
  expect(crop.height).toBe(crop.width);
});
