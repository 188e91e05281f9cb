import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';
import { CUP_CENTER_X, CUP_FILL_BOT_Y, CUP_FILL_TOP_Y } from '@/lib/water/cup-geometry';

/** Milliseconds between two pictures, and between two readings of the phone's tilt. */
export const TICK_MS = 100;
export const SENSOR_MS = 67;

/** The waves repeat after this many units of the drawing. */
const SCROLL = 88;
const MOST_SHAKE = 2;

/** What the phone's movement does to the water. */
export interface CupMotion {
  /** -1 to 1 */
  tilt: number;
  /** 0 to 2 */
  shake: number;
  /** How far the waves are shifted to one side, -26 to 26. */
  slosh: number;
}

/** The water's movement, with the speeds and the last reading that the next step starts from. */
export interface Swing extends CupMotion {
  tiltSpeed: number;
  sloshSpeed: number;
  x: number;
  y: number;
}
export const AT_REST: Swing = { tilt: 0, shake: 0, slosh: 0, tiltSpeed: 0, sloshSpeed: 0, x: 0, y: 0 };

/** The water's movement after one more reading of the sensor, in g. The water follows the phone like a weak spring. */
export function swung(before: Swing, reading: { x: number; y: number }): Swing {
  const step = SENSOR_MS / 1000;
  const [x, y] = [-reading.x, reading.y];
  const pull = (clamp(x, -0.95, 0.95) - before.tilt) * 12 - before.tiltSpeed * 2.2;
  const tiltSpeed = before.tiltSpeed + pull * step;
  const dx = x - before.x;
  const jerk = Math.hypot(dx, y - before.y);
  const sloshSpeed = before.sloshSpeed * 0.82 - dx * 110;
  return {
    tiltSpeed,
    tilt: clamp(before.tilt + tiltSpeed * step, -1, 1),
    shake: Math.max(0, before.shake * 0.88 + jerk * 0.85),
    sloshSpeed,
    slosh: clamp(before.slosh * 0.93 + sloshSpeed * 0.07, -26, 26),
    x,
    y,
  };
}

interface Bubble {
  id: number;
  x: number;
  speed: number;
  /** How far the bubble has risen, 0 to 1. */
  progress: number;
  phase: number;
  r: number;
}

const TURN = 2 * Math.PI;

/** The bubbles in the cup. Their `x` is in units of the cup's drawing. */
export const initialBubbles = (random = Math.random): Bubble[] =>
  Array.from({ length: 5 }, (_, id) => ({
    id,
    x: 22 + random() * 36,
    r: 1.1 + random() * 1.4,
    speed: 0.004 + random() * 0.006,
    progress: random(),
    phase: random() * TURN,
  }));

/** The bubbles behind the cup. Their `x` is a share of the background's width, their `r` is in points. */
export const initialBgBubbles = (random = Math.random): Bubble[] =>
  Array.from({ length: 10 }, (_, id) => ({
    id,
    x: 0.05 + (id / 10) * 0.9 + (random() - 0.5) * 0.07,
    progress: random(),
    speed: 0.0022 + random() * 0.003,
    r: 2.5 + random() * 5.5,
    phase: random() * TURN,
  }));

/** Everything in the drawing that changes from tick to tick. */
export interface Scene {
  /** The visible water level, 0 to 1. It moves gradually to the day's level. */
  fill: number;
  /** How far each of the three waves has moved. */
  scroll: readonly [number, number, number];
  clock: number;
  motion: CupMotion;
  bubbles: Bubble[];
  bgBubbles: Bubble[];
}

export const firstScene = (fill = 0): Scene => ({
  fill,
  scroll: [0, 0, 0],
  clock: 0,
  motion: AT_REST,
  bubbles: initialBubbles(),
  bgBubbles: initialBgBubbles(),
});

/** The scene after one more tick, with the water closer to `level`. */
export function nextScene(scene: Scene, level: number, swing: Swing, random = Math.random): Scene {
  const [w1, w2, w3] = scene.scroll;
  const rest = level - scene.fill;
  const rise = (bubble: Bubble, haste: number) => ({
    ...bubble,
    progress: bubble.progress + bubble.speed * 2 * (1 + haste * swing.shake),
  });
  return {
    fill: Math.abs(rest) < 0.002 ? level : scene.fill + 0.25 * rest,
    scroll: [(w1 + 1.8) % SCROLL, (w2 - 1.2 + SCROLL) % SCROLL, (w3 + 0.8) % SCROLL],
    clock: scene.clock + 0.04375,
    motion: { tilt: swing.tilt, slosh: swing.slosh, shake: Math.min(MOST_SHAKE, swing.shake) },
    bubbles: scene.bubbles.map((bubble) => {
      const next = rise(bubble, 2.5);
      return next.progress > 1
        ? { ...next, progress: 0, x: 18 + random() * 44, r: 1.1 + random() * 1.4 }
        : next;
    }),
    bgBubbles: scene.bgBubbles.map((bubble) => {
      const next = rise(bubble, 0.4);
      return next.progress >= 1 ? { ...next, progress: 0, x: 0.05 + random() * 0.88 } : next;
    }),
  };
}

// The cup

export const surfaceOf = (fill: number): number => CUP_FILL_BOT_Y - fill * (CUP_FILL_BOT_Y - CUP_FILL_TOP_Y);

interface Wave {
  surface: number;
  slope: number;
  scroll: number;
  amplitude: number;
  length: number;
  phase: number;
  slosh: number;
  chop: number;
  lower: number;
}

/** The water below a wavy surface, down past the cup's bottom. */
export function genWaterPoly(wave: Wave): string {
  const { surface, slope, scroll, amplitude, length, phase, slosh, chop, lower } = wave;
  const points: string[] = [];
  for (let x = -20; x <= 100; x += 4) {
    const angle = ((x + scroll + slosh) / length) * TURN + phase;
    let y = (Math.sin(angle) + 0.28 * Math.sin(2 * angle + Math.PI / 4)) * amplitude;
    if (chop > 0.05) {
      const rough = amplitude * chop;
      y += Math.sin(((1.7 * x + 1.3 * scroll) / length) * TURN + 0.8 * phase) * rough * 0.6;
      y += Math.cos(((2.3 * x - 0.7 * scroll) / length) * TURN + 1.4 * phase) * rough * 0.4;
    }
    points.push(`${x} ${(surface + lower + slope * (x - CUP_CENTER_X) + y).toFixed(1)}`);
  }
  return `M${points.join(' L')} L100 220 L-20 220 Z`;
}

/** The outlines of the three waves, the front one first. */
export function waterPolys({ fill, scroll, motion }: Scene): [front: string, middle: string, back: string] {
  const { tilt, shake, slosh } = motion;
  const surface = surfaceOf(fill);
  // The fuller the cup, the smaller the slope, so that no water spills.
  const slope = (-tilt * Math.max(0, surface - CUP_FILL_TOP_Y)) / 36;
  const boost = shake * 14;
  const chop = Math.min(1, shake * 0.7);
  const both = { surface, slope, chop };
  return [
    genWaterPoly({
      ...both,
      scroll: scroll[0],
      amplitude: 0.8 + boost,
      length: 30,
      phase: 0,
      slosh,
      lower: 0,
    }),
    genWaterPoly({
      ...both,
      scroll: scroll[1],
      amplitude: 1.2 + 1.2 * boost,
      length: 24,
      phase: 0.3 * Math.PI,
      slosh: 0.65 * slosh,
      lower: 1.2,
    }),
    genWaterPoly({
      ...both,
      scroll: scroll[2],
      amplitude: 1.6 + 1.4 * boost,
      length: 20,
      phase: 0.7 * Math.PI,
      slosh: 0.35 * slosh,
      chop: 1.1 * chop,
      lower: 2.4,
    }),
  ];
}

/** The places of the cup's bubbles; none while the water is too low. Bubbles fade before they reach the surface. */
export function cupBubbles({ fill, motion, bubbles }: Scene) {
  const bottom = CUP_FILL_BOT_Y - 2;
  const way = surfaceOf(fill) - bottom;
  if (Math.abs(way) <= 4) return [];
  return bubbles.map(({ id, x, r, progress, phase }) => ({
    id,
    r,
    cx: x + 1.4 * (1 + 4 * motion.shake) * Math.sin(progress * TURN + phase) + 0.2 * motion.slosh,
    cy: bottom + progress * way,
    opacity: 0.75 * (progress > 0.85 ? 1 - (progress - 0.85) / 0.15 : 1),
  }));
}

// The background behind the cup

/** `x` and `sway` are shares of the background's width, `height` is a share of its height. */
export const SEAWEED_STRANDS = [
  { x: 0.07, height: 0.78, sway: 0.065, speed: 1, phase: 0, width: 6, color: 'rgba(74,222,128,0.42)' },
  { x: 0.14, height: 0.54, sway: 0.05, speed: 1.4, phase: 1.5, width: 4, color: 'rgba(110,231,183,0.34)' },
  { x: 0.04, height: 0.32, sway: 0.038, speed: 1.9, phase: 2.3, width: 3, color: 'rgba(167,243,208,0.28)' },
  { x: 0.89, height: 0.72, sway: 0.058, speed: 0.85, phase: 0.9, width: 6, color: 'rgba(74,222,128,0.40)' },
  { x: 0.95, height: 0.46, sway: 0.048, speed: 1.55, phase: 2.7, width: 4, color: 'rgba(110,231,183,0.32)' },
  { x: 0.82, height: 0.28, sway: 0.036, speed: 2.1, phase: 1.1, width: 3, color: 'rgba(167,243,208,0.25)' },
];
type Strand = (typeof SEAWEED_STRANDS)[number];

/** `from` and `to` are the beam's edges, as shares of the background's height. */
export const SUNBEAMS = [
  { from: -0.06, to: 0.05, opacity: 0.18, phase: 0 },
  { from: 0.13, to: 0.22, opacity: 0.14, phase: 1.7 },
  { from: 0.3, to: 0.37, opacity: 0.1, phase: 3.1 },
];

export interface Size {
  width: number;
  height: number;
}

/** A band that falls at 45 degrees across the width. */
export function genSunbeamPath({ from, to }: { from: number; to: number }, { width, height }: Size): string {
  const [top, bottom] = [from * height, to * height].map((y) => round(y, 1));
  return `M0 ${top} L${width} ${top + width} L${width} ${bottom + width} L0 ${bottom} Z`;
}

export const beamOpacity = ({ opacity, phase }: (typeof SUNBEAMS)[number], clock: number): number =>
  opacity * (0.5 + 0.5 * Math.sin(0.2 * clock + phase));

/** One curve from the ground up, whose parts sway one after the other. */
export function genSeaweedPath(strand: Strand, { width, height }: Size, clock: number): string {
  const [x, y] = [strand.x * width, height + 4];
  const tall = strand.height * height;
  const sway = strand.sway * width;
  const at = clock * strand.speed + strand.phase;
  const point = (dx: number, dy: number) => `${(x + dx).toFixed(1)} ${(y - dy).toFixed(1)}`;
  return `M${point(0, 0)} C${point(sway * Math.sin(at), 0.38 * tall)} ${point(
    0.62 * sway * Math.sin(at + 1.6),
    0.72 * tall,
  )} ${point(0.32 * sway * Math.sin(at + 3.2), tall)}`;
}

export function backgroundBubbles({ bgBubbles }: Scene, { width, height }: Size) {
  return bgBubbles.map(({ id, x, r, progress, phase }) => ({
    id,
    r,
    cx: round(x * width + Math.sin(2 * TURN * progress + phase) * 0.022 * width, 1),
    cy: round(height * (1 - progress), 1),
    opacity: round(0.38 * (progress > 0.82 ? (1 - progress) / 0.18 : 1), 2),
  }));
}
