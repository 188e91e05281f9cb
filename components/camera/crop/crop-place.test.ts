/*
 * Checks the geometry that places a photo under the crop square and turns that place into a pixel
 * area. Cases start from the fitted place, some shift or scale it by hand, and then compare the
 * limits, the bare sides or the resulting area. The expected numbers depend on the camera layout
 * for the window, so a change to that layout changes them too.
 */
import { describe, expect, it } from 'vitest';

import {
  cropAreaOf,
  fittedTo,
  heldAt,
  isFilled,
  layoutOf,
  uncovered,
  type Place,
} from '@/components/camera/crop/crop-place';
import { cameraLayout } from '@/constants/camera-layout';

const window = { width: 400, height: 800 };
const { viewfinder, viewfinderSize, expandedSize } = cameraLayout(window);
/**
 * The small square is 336 points wide here and its centre lies 40 points above the window's
 * centre. The offsets in the cases below rely on both.
 */
const small = viewfinder(viewfinderSize);
const large = viewfinder(expandedSize);
const portrait = { width: 3000, height: 4000 };

const opened = (photo = portrait, square = small) => fittedTo(square, layoutOf(photo, window), window);
const sidesBare = (place: Place, photo = portrait, square = small) =>
  Object.entries(uncovered(place, square, layoutOf(photo, window), window))
    .filter(([, bare]) => bare)
    .map(([side]) => side);

describe('cropping a photo', () => {
  // The portrait is fitted at scale 336 / 400 = 0.84, which makes it 448 points high. The 112
  // points too many are split evenly, and 56 points at 3000 / 336 pixels each give the origin of
  // 500.
  it.each([
    ['a portrait', portrait, small, { originX: 0, originY: 500, width: 3000, height: 3000 }],
    [
      'a wide one',
      { width: 4000, height: 3000 },
      small,
      { originX: 500, originY: 0, width: 3000, height: 3000 },
    ],
    ['a square', { width: 1000, height: 1000 }, small, { originX: 0, originY: 0, width: 1000, height: 1000 }],
    ['a large square', portrait, large, { originX: 0, originY: 500, width: 3000, height: 3000 }],
  ])('cuts the middle out of %s that nobody moved', (_, photo, square, area) => {
    const place = opened(photo, square);
    expect(cropAreaOf(place, square, photo, window)).toEqual(area);
    expect(sidesBare(place, photo, square)).toEqual([]);
  });

  it('covers the square also where its edges fall between two points', () => {
    const odd = { width: 392.73, height: 800 };
    const layout = cameraLayout(odd);
    const square = layout.viewfinder(layout.viewfinderSize);
    const photo = layoutOf(portrait, odd);
    const place = fittedTo(square, photo, odd);
    expect(Object.values(uncovered(place, square, photo, odd))).toEqual([false, false, false, false]);
  });

  it('cuts out what was moved and enlarged into the square', () => {
    // Twice the fitted scale makes the photo 672 points wide, so half as many pixels fit: 1500.
    // Its left edge is at (400 - 672) / 2 + 84 = -52, which is 84 points or 375 pixels left of the
    // square.
    const place = { ...opened(), scale: 1.68, x: 84 };
    expect(cropAreaOf(place, small, portrait, window)).toEqual({
      originX: 375,
      originY: 1250,
      width: 1500,
      height: 1500,
    });
  });

  // Photo and square are both 336 wide, so they just touch at an offset of 336. At -327 only 9
  // points overlap, less than the required eighth of 42; at -224 it is 112 points, or 1000 pixels.
  it.each([
    ['far', -1000, -336, ['right'], null],
    ['to a sliver', -327, -327, ['right'], null],
    ['to a third', -224, -224, ['right'], { originX: 2000, originY: 500, width: 1000, height: 3000 }],
    ['far to the other side', 1000, 336, ['left'], { originX: 0, originY: 500, width: 3000, height: 3000 }],
  ])('holds a photo that is dragged %s, and tells which side is bare', (_, x, held, bare, area) => {
    const place = heldAt({ ...opened(), x }, small, layoutOf(portrait, window), window);
    expect(place.x).toBe(held);
    expect(sidesBare(place)).toEqual(bare);
    expect(cropAreaOf(place, small, portrait, window)).toEqual(area);
  });

  // Vertically the limit is (448 + 336) / 2 = 392 points, counted from the square's centre at -40.
  it.each([
    ['left', { x: -336 }, false],
    ['right', { x: 336 }, false],
    ['up', { y: -40 - 392 }, false],
    ['down', { y: -40 + 392 }, false],
    ['right, but for a strip', { x: 327 }, false],
    ['right by two thirds', { x: 224 }, true],
    ['nowhere, but made small', { scale: 0.3 }, true],
  ])('knows whether the square still holds a photo that was moved %s', (_, move, filled) => {
    const place = { ...opened(), ...move };
    expect(isFilled(place, small, layoutOf(portrait, window), window)).toBe(filled);
  });

  it('tells all four sides of a photo that is smaller than the square', () => {
    const place = { ...opened(), scale: 0.3 };
    expect(sidesBare(place)).toEqual(['left', 'right', 'top', 'bottom']);
    expect(cropAreaOf(place, small, portrait, window)).toEqual({
      originX: 0,
      originY: 0,
      width: 3000,
      height: 4000,
    });
  });
});
