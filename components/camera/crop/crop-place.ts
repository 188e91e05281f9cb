import type { Square } from '@/constants/camera-layout';
import type { CropArea } from '@/lib/platform/picture-editing';
import { round } from '@/lib/utils/round';

interface Size {
  width: number;
  height: number;
}

/** How the photo lies in the window. At scale 1 it is as wide as the window. */
export interface Place {
  scale: number;
  /** From the window's centre to the photo's, in points. */
  x: number;
  y: number;
}

/** The photo at scale 1, in points. */
export function layoutOf(photo: Size, window: Size): Size {
  const ratio = photo.width / (photo.height || 1) || 1;
  return { width: window.width, height: window.width / ratio };
}

const centreOf = ({ x, y, size }: Square, window: Size) => {
  'worklet';
  return { x: x + size / 2 - window.width / 2, y: y + size / 2 - window.height / 2 };
};

/** Fills the square with as much of the photo as there is room for. */
export const fittedTo = (square: Square, layout: Size, window: Size): Place => ({
  scale: Math.max(square.size / layout.width, square.size / layout.height),
  ...centreOf(square, window),
});

/** How small and how large people may make a photo that fills the square at `fitted`. */
export const scaleLimits = (fitted: number) => ({
  least: Math.min(fitted, 0.3),
  most: Math.max(4 * fitted, 3),
});

/** The photo goes as far as its edges touch the square. */
export function heldAt({ scale, x, y }: Place, square: Square, layout: Size, window: Size): Place {
  'worklet';
  const centre = centreOf(square, window);
  const held = (at: number, middle: number, length: number) => {
    const reach = (length * scale + square.size) / 2;
    return Math.min(middle + reach, Math.max(middle - reach, at));
  };
  return { scale, x: held(x, centre.x, layout.width), y: held(y, centre.y, layout.height) };
}

/** Less does not show, and would come from rounding alone. */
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

/** Of the square's side. A narrower strip shows no food, and at the width that is sent it would be a huge picture. */
const STRIP = 1 / 8;

/** Whether the square holds more of the photo than a strip at one of its edges. */
export function isFilled({ scale, x, y }: Place, square: Square, layout: Size, window: Size): boolean {
  const centre = centreOf(square, window);
  const covered = (away: number, length: number) =>
    Math.min(square.size, length * scale, (length * scale + square.size) / 2 - Math.abs(away));
  const least = Math.min(covered(x - centre.x, layout.width), covered(y - centre.y, layout.height));
  return least > square.size * STRIP;
}

/** The part of the photo in the square, in its pixels; null when the square holds hardly any photo. */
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
