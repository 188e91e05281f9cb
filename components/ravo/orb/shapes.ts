/** The drawing inside the orb, on a square of 130 points. */
export const ORB_SIZE = 130;
/**
 * Half of ORB_SIZE; the two must change together.
 */
export const ORB_CENTER = 65;

type ColorKey = 'c1' | 'c2' | 'c3';

export interface Wave {
  y: number;
  ampBase: number;
  /**
   * Scales how fast the wave travels, not how many crests it has.
   */
  freq: number;
  phase: number;
  color: ColorKey;
  width: number;
  opacity: number;
}

/**
 * `y` doubles as the React key in OrbWaves, so no two waves may share it.
 */
export const WAVES: readonly Wave[] = [
  { y: 41, ampBase: 10, freq: 1, phase: 0, color: 'c1', width: 3, opacity: 0.9 },
  { y: 55, ampBase: 7, freq: 1.3, phase: 0.8, color: 'c2', width: 2.5, opacity: 0.6 },
  { y: 65, ampBase: 14, freq: 0.8, phase: 1.5, color: 'c1', width: 3.5, opacity: 1 },
  { y: 77, ampBase: 6, freq: 1.6, phase: 2.3, color: 'c3', width: 2, opacity: 0.45 },
  { y: 89, ampBase: 9, freq: 1.1, phase: 3, color: 'c2', width: 2.5, opacity: 0.7 },
];

/** The path of a wave. `phase` is the time in seconds, multiplied by the current speed. */
export function wavePath(wave: Wave, phase: number, strength: number): string {
  'worklet';
  // At freq 1, one unit of phase moves the wave by a full period. `wave.phase` is a fixed start in
  // radians that keeps the waves out of step.
  const shift = phase * wave.freq * 2 * Math.PI + wave.phase;
  let path = '';
  // Runs from -20 to 148, past both edges of the drawing, so the round line ends fall outside the
  // orb's clip circle.
  for (let x = -20; x <= ORB_SIZE + 20; x += 4) {
    // One period spans the 130 points. At strength 1.5 the middle wave swings by 14 * 1.5 = 21,
    // from 44 to 86.
    const y = wave.y + wave.ampBase * strength * Math.sin((2 * Math.PI * x) / ORB_SIZE + shift);
    path += `${x === -20 ? 'M' : 'L'}${x},${y.toFixed(1)} `;
  }
  return path;
}

type Point = readonly [x: number, y: number];
const closedPath = (points: readonly Point[]) =>
  points.map(([x, y], k) => `${k === 0 ? 'M' : 'L'}${x.toFixed(1)},${y.toFixed(1)}`).join(' ') + 'Z';

/**
 * Returns one angle more than `steps`: the last is 2π, which brings the outline back to its first
 * point.
 */
const around = (steps: number) => Array.from({ length: steps + 1 }, (_, k) => (2 * Math.PI * k) / steps);

export interface Blob {
  baseR: number;
  /**
   * `n` is the number of bulges and must be whole, or the outline would not meet at 2π. The
   * amplitudes must add up to less than `baseR` to keep the radius positive: for the first blob it
   * stays at or above 40 - 8 - 4 = 28.
   */
  harmonics: readonly { n: number; amp: number; phase: number }[];
  speed: number;
  opacity: number;
  color: ColorKey;
}

/**
 * `color` doubles as the React key in ThinkingScene, so each blob needs its own.
 */
export const BLOBS: readonly Blob[] = [
  {
    baseR: 40,
    harmonics: [
      { n: 3, amp: 8, phase: 0 },
      { n: 5, amp: 4, phase: 1.5 },
    ],
    speed: 0.7,
    opacity: 0.18,
    color: 'c1',
  },
  {
    baseR: 35,
    harmonics: [
      { n: 4, amp: 6, phase: 2 },
      { n: 2, amp: 5, phase: 0.5 },
    ],
    speed: 0.5,
    opacity: 0.14,
    color: 'c2',
  },
  {
    baseR: 30,
    harmonics: [
      { n: 2, amp: 9, phase: 3.5 },
      { n: 6, amp: 3, phase: 1 },
    ],
    speed: 0.9,
    opacity: 0.16,
    color: 'c3',
  },
];

export function blobPath({ baseR, harmonics, speed }: Blob, t: number): string {
  return closedPath(
    around(36).map((angle) => {
      const r = harmonics.reduce(
        (sum, { n, amp, phase }) => sum + amp * Math.sin(n * angle + phase + t * speed),
        baseR,
      );
      return [ORB_CENTER + r * Math.cos(angle), ORB_CENTER + r * Math.sin(angle)];
    }),
  );
}

export interface Orbit {
  /** Rotation in the plane (`alpha`) and tilt (`beta`), in radians. */
  alpha: number;
  beta: number;
  r: number;
  /** Turns per unit of the scene's clock. */
  speed: number;
  /** Start angles of the particles, in radians. */
  phases: readonly number[];
}

export const ORBITS: readonly Orbit[] = [
  { alpha: 0.17, beta: 1.26, r: 44, speed: 0.12, phases: [0, Math.PI] },
  { alpha: 1.22, beta: 1.19, r: 38, speed: 0.09, phases: [Math.PI / 3] },
  { alpha: 2.27, beta: 1.31, r: 41, speed: 0.15, phases: [(2 * Math.PI) / 3, 1.4 * Math.PI] },
];

/** A point on a tilted orbit; in front when `z` is above 0. */
export function orbitXY({ alpha, beta, r }: Orbit, angle: number): { x: number; y: number; z: number } {
  const x0 = r * Math.cos(angle);
  const y0 = r * Math.sin(angle);
  // The tilt flattens the circle before `alpha` turns it: with beta 1.26, a radius of 44 shrinks
  // to about 13 across.
  const y1 = y0 * Math.cos(beta);
  return {
    x: ORB_CENTER + x0 * Math.cos(alpha) - y1 * Math.sin(alpha),
    y: ORB_CENTER + x0 * Math.sin(alpha) + y1 * Math.cos(alpha),
    z: y0 * Math.sin(beta),
  };
}

/**
 * Computed once on loading, since the rings keep their shape and only their opacity changes.
 */
export const ORBIT_PATHS: readonly string[] = ORBITS.map((orbit) =>
  closedPath(
    around(64).map((angle) => {
      const { x, y } = orbitXY(orbit, angle);
      return [x, y];
    }),
  ),
);

export interface Dot {
  x: number;
  y: number;
  r: number;
  color: ColorKey | 'white';
  opacity: number;
}

/** A particle with its halo, and the trail behind it. */
function particle(orbit: Orbit, angle: number): Dot[] {
  const head = orbitXY(orbit, angle);
  // Particles behind the centre are dimmed to a third. The trail and halo take the head's value,
  // so they switch together.
  const depth = head.z > 0 ? 0.9 : 0.3;
  // Each step lies 0.1 radians further back and is smaller and fainter: radius 1.7 for the first,
  // and 0.8 for the third, where the lower limit applies.
  const trail = [1, 2, 3].map((j): Dot => {
    const { x, y } = orbitXY(orbit, angle - 0.1 * j);
    return { x, y, r: Math.max(2.2 - 0.5 * j, 0.8), color: 'c3', opacity: depth * (0.45 - 0.12 * j) };
  });
  const { x, y } = head;
  return [
    ...trail,
    { x, y, r: 5, color: 'c1', opacity: depth * 0.12 },
    { x, y, r: 2.5, color: 'white', opacity: depth * 0.85 },
  ];
}

/** Dust streams outwards from the centre, fading in and out. */
function dust(t: number): Dot[] {
  return Array.from({ length: 8 }, (_, i) => {
    // Goes from 0 at the centre to 1 at 50 points out, then starts over. Both ends have opacity 0,
    // which hides the jump; at 0.15 it is half of the full 0.3. `t` must not be negative, as `%`
    // keeps the sign.
    const way = (0.15 * t + 0.125 * i) % 1;
    const angle = (i * Math.PI) / 4;
    return {
      x: ORB_CENTER + 50 * way * Math.cos(angle),
      y: ORB_CENTER + 50 * way * Math.sin(angle),
      r: 1,
      color: 'c3',
      opacity: 0.3 * Math.min(1, way / 0.3, (1 - way) / 0.3),
    };
  });
}

/** All dots of the thinking orb at the time `t`, lowest first. */
export function dotsAt(t: number): Dot[] {
  const core = (r: number, color: Dot['color'], opacity: number): Dot => ({
    x: ORB_CENTER,
    y: ORB_CENTER,
    r,
    color,
    opacity,
  });
  // The number and order of dots are the same for every `t`, which lets ThinkingScene use the
  // index as key.
  return [
    ...ORBITS.flatMap((orbit) =>
      orbit.phases.flatMap((start) => particle(orbit, t * orbit.speed * 2 * Math.PI + start)),
    ),
    ...dust(t),
    core(12 + 2 * Math.sin(0.6 * t), 'c1', 0.08 + 0.03 * Math.sin(0.5 * t)),
    core(6 + Math.sin(0.9 * t), 'c1', 0.5 + 0.1 * Math.sin(0.7 * t)),
    core(3, 'white', 0.65 + 0.2 * Math.sin(1.1 * t)),
  ];
}

/** Opacity of an orbit's ring at the time `t`. */
export const orbitOpacity = (index: number, t: number): number =>
  0.15 + 0.05 * Math.sin(0.4 * t + 1.2 * index);
