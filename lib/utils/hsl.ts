/*
 * Converts colours between #rrggbb and hue, saturation and lightness, so that a caller can change
 * one of these and convert back.
 */
import { round } from '@/lib/utils/round';

/** A colour by its hue (0 to 360 degrees), saturation and lightness (0 to 1). */
export interface Hsl {
  hue: number;
  saturation: number;
  lightness: number;
}

/** `color` has the form #rrggbb. */
export function toHsl(color: string): Hsl {
  const [red, green, blue] = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16) / 255);
  const most = Math.max(red, green, blue);
  const least = Math.min(red, green, blue);
  const lightness = (most + least) / 2;
  const spread = most - least;
  // A grey has no hue, and dividing by a `spread` of 0 below would give NaN.
  if (spread === 0) return { hue: 0, saturation: 0, lightness };
  const saturation = spread / (1 - Math.abs(2 * lightness - 1));
  const sector =
    most === red
      ? (green - blue) / spread
      : most === green
        ? (blue - red) / spread + 2
        : (red - green) / spread + 4;
  // The sector is negative when red is strongest and blue exceeds green: -0.5 becomes 330 degrees.
  return { hue: (sector * 60 + 360) % 360, saturation, lightness };
}

/** Returns #rrggbb. The hue may lie outside of 0 to 360. */
export function fromHsl({ hue, saturation, lightness }: Hsl): string {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    // `%` keeps the sign of a negative number, hence the added 12: a hue of -30 gives red the
    // place 11, not -1.
    const place = (((offset + hue / 30) % 12) + 12) % 12;
    const value = lightness - reach * Math.max(-1, Math.min(place - 3, 9 - place, 1));
    return round(value * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${channel(0)}${channel(8)}${channel(4)}`;
}
