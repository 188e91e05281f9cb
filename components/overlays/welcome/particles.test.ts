/*
 * Checks the number, order and paths of the particles with a fixed random source, so that each
 * expected position can be worked out by hand.
 */
import { expect, it } from 'vitest';

import { frameAt, makeParticles } from './particles';

/**
 * A constant 0.5 puts each random value in the middle of its range: a dot flies 70 + 45 = 115
 * points at an angle of 0.15.
 */
const half = () => 0.5;
const particles = makeParticles(400, 800, half);
const first = (kind: string) => particles.find((particle) => particle.kind === kind)!;

it('draws the lot: 22 petals behind 60 pieces of confetti behind 5 bursts of 14', () => {
  const kinds = particles.map(({ kind }) => kind);
  expect(kinds).toEqual([
    ...Array(22).fill('petal'),
    ...Array(60).fill('confetti'),
    ...Array(70).fill('firework'),
  ]);
});

it('throws a dot out of its burst, lets it drop, and fires again', () => {
  // The first dot belongs to the burst at 0.5 × 400 = 200 and 0.32 × 800 = 256, which starts at
  // 200 ms.
  const dot = first('firework');
  expect(frameAt(dot, 199).opacity).toBe(0);
  expect(frameAt(dot, 200)).toEqual({ x: 200, y: 256, opacity: 0, scale: 0.3, rotate: 0 });
  // A dot slows down: after half the time it has covered seven eighths of the way.
  const middle = frameAt(dot, 950);
  expect(middle.x).toBeCloseTo(200 + 115 * Math.cos(0.15) * 0.875);
  expect(middle.y).toBeCloseTo(256 + 115 * Math.sin(0.15) * 0.875 + 120 * 0.875 ** 2);
  // The progress 0.875 lies between the stops 0.7 and 1, 0.175 into a stretch of 0.3.
  expect(middle.opacity).toBeCloseTo(0.9 * (1 - 0.175 / 0.3));
  expect(middle.scale).toBeCloseTo(1 - 0.45 * (0.755 / 0.88));
  expect(frameAt(dot, 950 + 1500).x).toBeCloseTo(middle.x);
});

it('lets confetti and petals fall from above the window to below it, swaying', () => {
  const piece = first('confetti');
  const petal = first('petal');
  const at = (particle: typeof piece, part: number) =>
    frameAt(particle, particle.delay + part * particle.cycle);
  // At 0.9999 below, the piece is about to leave. At exactly 1 the cycle would wrap and put it
  // back at the top.
  expect(at(piece, 0)).toMatchObject({ x: 200, y: -40, opacity: 0 });
  expect(at(piece, 0.125)).toMatchObject({ x: 260, y: 70, opacity: 1, rotate: 90 });
  expect(at(piece, 0.9999).y).toBeCloseTo(840, 0);
  expect(at(petal, 0)).toMatchObject({ x: 200, y: -50, opacity: 0 });
  const middle = at(petal, 0.5);
  // Half-way through, the sine of the sway is −1, so the petal is its full 75 points to the left.
  expect(middle.x).toBeCloseTo(200 - 75);
  expect(middle.y).toBeCloseTo(400);
  expect(middle.rotate).toBeCloseTo(60);
  expect(at(petal, 0.9999).y).toBeCloseTo(850, 0);
});
