/**
 * The petals, confetti and fireworks of the celebration. Each particle gets its random values once. After
 * that it depends only on the time, so one clock on the animation thread moves them all.
 */
type ParticleKind = 'firework' | 'confetti' | 'petal';

export interface Particle {
  kind: ParticleKind;
  color: string;
  /** Diameter of a firework dot, width of a piece of confetti, side of a petal. */
  size: number;
  /** Start position in the window, in points. */
  x: number;
  y: number;
  /** Time before the first cycle, in ms. */
  delay: number;
  /** Length of a cycle, in ms. Cycles repeat until the celebration ends. */
  cycle: number;
  /** How far a firework dot flies. Confetti and petals sway by `dx` to both sides and fall by `dy`. */
  dx: number;
  dy: number;
}

interface Frame {
  x: number;
  y: number;
  opacity: number;
  scale: number;
  /** In degrees. */
  rotate: number;
}

const PALETTE = ['#818cf8', '#c084fc', '#f0abfc', '#fbcfe8', '#a5b4fc', '#fde68a', '#fca5a5', '#bbf7d0'];
const PETAL_PALETTE = ['#fbcfe8', '#f9a8d4', '#fde68a', '#e9d5ff'];

/** The centre of each burst as fractions of the window's width and height, and its start in ms. */
const BURSTS = [
  [0.5, 0.32, 200],
  [0.22, 0.24, 600],
  [0.78, 0.27, 1000],
  [0.35, 0.45, 1500],
  [0.68, 0.42, 1900],
] as const;
const DOTS = 14;
const CONFETTI = 60;
const PETALS = 22;

/** Returns the particles in drawing order, back to front. `random` works like `Math.random`. */
export function makeParticles(width: number, height: number, random: () => number): Particle[] {
  const petals = Array.from({ length: PETALS }, (_, index): Particle => ({
    kind: 'petal',
    color: PETAL_PALETTE[index % PETAL_PALETTE.length],
    size: 12 + 12 * random(),
    x: width * random(),
    y: -50,
    delay: 3000 * random(),
    cycle: 5000 + 3000 * random(),
    dx: 40 + 70 * random(),
    dy: height + 100,
  }));
  const confetti = Array.from({ length: CONFETTI }, (_, index): Particle => ({
    kind: 'confetti',
    color: PALETTE[index % PALETTE.length],
    size: 7 + 7 * random(),
    x: width * random(),
    y: -40,
    delay: 2500 * random(),
    cycle: 3200 + 2200 * random(),
    dx: 30 + 60 * random(),
    dy: height + 80,
  }));
  const fireworks = BURSTS.flatMap(([x, y, delay]) =>
    Array.from({ length: DOTS }, (_, index): Particle => {
      const direction = (2 * Math.PI * index) / DOTS + 0.3 * random();
      const distance = 70 + 90 * random();
      return {
        kind: 'firework',
        color: PALETTE[Math.floor(PALETTE.length * random())],
        size: 5 + 5 * random(),
        x: x * width,
        y: y * height,
        delay,
        cycle: 1500,
        dx: distance * Math.cos(direction),
        dy: distance * Math.sin(direction),
      };
    }),
  );
  return [...petals, ...confetti, ...fireworks];
}

/** Interpolates linearly between `values` at `p`. The `stops` run from 0 to 1. */
function along(p: number, stops: readonly number[], values: readonly number[]): number {
  'worklet';
  let next = 1;
  while (next < stops.length - 1 && p > stops[next]) next++;
  const part = (p - stops[next - 1]) / (stops[next] - stops[next - 1]);
  return values[next - 1] + (values[next] - values[next - 1]) * part;
}

/** The state of a particle `ms` after the celebration began. It is invisible until its delay is over. */
export function frameAt(particle: Particle, ms: number): Frame {
  'worklet';
  const { kind, x, y, dx, dy, delay, cycle } = particle;
  if (ms < delay) return { x, y, opacity: 0, scale: 1, rotate: 0 };
  const time = ((ms - delay) % cycle) / cycle;

  if (kind === 'firework') {
    const p = 1 - (1 - time) ** 3;
    return {
      x: x + dx * p,
      y: y + dy * p + 120 * p * p,
      opacity: along(p, [0, 0.12, 0.7, 1], [0, 1, 0.9, 0]),
      scale: along(p, [0, 0.12, 1], [0.3, 1, 0.55]),
      rotate: 0,
    };
  }
  if (kind === 'confetti') {
    return {
      x: x + dx * Math.sin(4 * Math.PI * time),
      y: y + dy * time,
      opacity: along(time, [0, 0.05, 0.85, 1], [0, 1, 1, 0]),
      scale: 1,
      rotate: 720 * time,
    };
  }
  const p = (1 - Math.cos(Math.PI * time)) / 2;
  return {
    x: x + dx * Math.sin(3 * Math.PI * p),
    y: y + dy * p,
    opacity: along(p, [0, 0.08, 0.9, 1], [0, 0.95, 0.85, 0]),
    scale: 1,
    rotate: 60 * Math.sin(5 * Math.PI * p),
  };
}
