import { HOME_CUP } from '@/lib/water/cup-geometry';

const { fillTopY, fillBotY } = HOME_CUP;

/** Speed of the waves, in radians per second. */
export const WAVE_SPEED = 2.2;
/** Height of the waves at rest, in units of the drawing. */
export const CALM = 1.6;

const frac = (value: number): number => {
  'worklet';
  return value - Math.floor(value);
};

/** The y position of the water's surface, for a level from 0 to 1. */
export function surfaceOf(level: number): number {
  'worklet';
  return fillBotY - level * (fillBotY - fillTopY);
}

export interface Wave {
  surface: number;
  amplitude: number;
  phase: number;
  /** Phase difference in radians, so that two waves do not move alike. */
  shift?: number;
}

/** The outline of the water, from its wavy surface to below the cup's bottom. */
export function wavePath({ surface, amplitude, phase, shift = 0 }: Wave): string {
  'worklet';
  let path = '';
  for (let x = 0; x <= 80; x += 4) {
    const angle = (x / 24) * 2 * Math.PI + phase + shift;
    const y = surface + amplitude * (Math.sin(angle) + 0.28 * Math.sin(2 * angle + Math.PI / 4));
    path += `${x === 0 ? 'M' : 'L'}${x} ${y.toFixed(2)} `;
  }
  return `${path}L80 220 L0 220 Z`;
}

/** A second wave, drawn behind the given one. */
export function behind({ surface, amplitude, phase }: Wave): Wave {
  'worklet';
  return { surface: surface + 1.6, amplitude: amplitude * 0.75, phase, shift: 1.3 };
}

/** The x position of the light that glides along the surface. */
export const shimmerX = (phase: number): number => {
  'worklet';
  return 6 + frac(phase * 0.11) * 52;
};

export interface Bubble {
  x: number;
  /** Share of the way to the surface that the bubble rises while the waves move on by one radian. */
  speed: number;
  offset: number;
  r: number;
}

/** The position of a bubble on its way up. It fades just below the surface. */
export function bubbleAt({ x, speed, offset }: Bubble, phase: number, surface: number) {
  'worklet';
  const span = fillBotY - 4 - surface;
  const way = frac(phase * speed + offset);
  return {
    cx: x + 1.4 * Math.sin(2 * Math.PI * way + 6 * offset),
    cy: fillBotY - 4 - way * span,
    // Shallow water has no bubbles.
    opacity: span < 10 ? 0 : 0.7 * Math.min(1, (1 - way) / 0.15),
  };
}

/** A spark above the rim, for a progress from 0 to 1. Each spark starts a little after the one before. */
export function sparkAt(index: number, y: number, progress: number) {
  'worklet';
  const way = Math.min(1, Math.max(0, progress * 1.15 - index * 0.08));
  const glow = Math.sin(Math.PI * way);
  return { cy: y - 16 * way, r: 1.6 + 0.6 * glow, opacity: 0.95 * glow };
}
