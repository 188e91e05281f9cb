import type { Square } from '@/constants/camera-layout';
import type { CropArea } from '@/lib/platform/picture-editing';
import { round } from '@/lib/utils/round';

interface Size {
  width: number;
  height: number;
}

/** The position and size of the photo in the window. At scale 1 it is as wide as the window. */
export interface Place {
  scale: number;
  /** The distance from the window's centre to the photo's centre, in points. */
  x: number;
  y: number;
}

/** The size of the photo at scale 1, in points. */
export function layoutOf(photo: Size, window: Size): Size {
  const ratio = photo.width / (photo.height || 1) || 1;
  return { width: window.width, height: window.width / ratio };
}

const centreOf = ({ x, y, size }: Square, window: Size) => {
  'worklet';
  return { x: x + size / 2 - window.width / 2, y: y + size / 2 - window.height / 2 };
};

/** The place at which the photo just fills the square. */
export const fittedTo = (square: Square, layout: Size, window: Size): Place => ({
  scale: Math.max(square.size / layout.width, square.size / layout.height),
  ...centreOf(square, window),
});

/**
 * The smallest and largest scale that the user can choose. `fitted` is the scale at which the photo fills the square.
 */
export const scaleLimits = (fitted: number) => ({
  least: Math.min(fitted, 0.3),
  most: Math.max(4 * fitted, 3),
});

/** Limits the place, so that the photo always touches the square. */
export function heldAt({ scale, x, y }: Place, square: Square, layout: Size, window: Size): Place {
  'worklet';
  const centre = centreOf(square, window);
  const held = (at: number, middle: number, length: number) => {
    const reach = (length * scale + square.size) / 2;
    return Math.min(middle + reach, Math.max(middle - reach, at));
  };
  return { scale, x: held(x, centre.x, layout.width), y: held(y, centre.y, layout.height) };
}

/** Gaps up to this size, in points, are invisible and may come from rounding. */
const VISIBLE = 0.5;

/** Which sides of the square the photo leaves uncovered. */
export function uncovered({ scale, x, y }: Place, square: Square, layout: Size, window: Size) {
  'worklet';
  const centre = centreOf(square, window);
  const spare = (length: number) => (length * scale - square.size) / 2 + VISIBLE;
  return {
    left: x - centre.x > spare(layout.width),
    right: centre.x - x > spare(layout.width),
    top: y - centre.y > spare(layout.height),
    bottom: centre.y - y > spare(layout.height),
  };
}

/**
 * The least share of the square's side that must be filled. A narrower strip shows no food, and scaled up to the width
 * that is sent it would be a huge picture.
 */
const STRIP = 1 / 8;

/** Whether the photo covers more of the square than a narrow strip at one edge. */
export function isFilled({ scale, x, y }: Place, square: Square, layout: Size, window: Size): boolean {
  const centre = centreOf(square, window);
  const covered = (away: number, length: number) =>
    Math.min(square.size, length * scale, (length * scale + square.size) / 2 - Math.abs(away));
  const least = Math.min(covered(x - centre.x, layout.width), covered(y - centre.y, layout.height));
  return least > square.size * STRIP;
}

/** The part of the photo inside the square, in pixels of the photo. Null when the square holds hardly any of it. */
export function cropAreaOf(
  { scale, x, y }: Place,
  square: Square,
  photo: Size,
  window: Size,
): CropArea | null {
  const layout = layoutOf(photo, window);
  const pixels = photo.width / (layout.width * scale);
  const left = (window.width - layout.width * scale) / 2 + x;
  const top = (window.height - layout.height * scale) / 2 + y;
  const originX = Math.max(0, round((square.x - left) * pixels));
  const originY = Math.max(0, round((square.y - top) * pixels));
  const side = round(square.size * pixels);
  const width = Math.min(side, photo.width - originX);
  const height = Math.min(side, photo.height - originY);
  return Math.min(width, height) > side * STRIP ? { originX, originY, width, height } : null;
}
