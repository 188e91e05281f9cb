/*
 * Checks the pure functions behind the cup's motion with fixed phases, so no animation has to run.
 */
import { expect, it } from 'vitest';

import { bubbleAt, sparkAt, surfaceOf, wavePath } from '@/components/home/water/cup-motion';

// The surface moves 113.5 from empty to full, so half is 129.5 - 56.75 = 72.75. The path has 21
// points from 0 to 80 in steps of 4, and two corners at the bottom.
it('fills the cup from below its glass up to the rim', () => {
  expect([0, 0.5, 1].map(surfaceOf)).toEqual([129.5, 72.75, 16]);
  const points = wavePath({ surface: 50, amplitude: 0, phase: 3 }).match(/[\d.]+ [\d.]+/g);
  expect(points).toHaveLength(23);
  expect(points?.slice(0, 2)).toEqual(['0 50.00', '4 50.00']);
  expect(points?.slice(-3)).toEqual(['80 50.00', '80 220', '0 220']);
});

// Bubbles are hidden at a level of 0.12 and visible at 0.13.
it('lets bubbles rise to the surface and fade there, once the water is deep enough', () => {
  const bubble = { x: 40, speed: 1, offset: 0, r: 2 };
  expect(bubbleAt(bubble, 0, 50)).toEqual({ cx: 40, cy: 125.5, opacity: 0.7 });
  expect(bubbleAt(bubble, 0.9999, 50).cy).toBeCloseTo(50, 1);
  expect(bubbleAt(bubble, 0.9999, 50).opacity).toBeCloseTo(0, 2);
  expect(bubbleAt(bubble, 0, surfaceOf(0.12)).opacity).toBe(0);
  expect(bubbleAt(bubble, 0, surfaceOf(0.13)).opacity).toBe(0.7);
});

it('lights each spark after the one before, and puts all out at the end', () => {
  expect(sparkAt(0, 10, 0.05).opacity).toBeGreaterThan(0);
  expect(sparkAt(2, 10, 0.05).opacity).toBe(0);
  for (const index of [0, 1, 2]) expect(sparkAt(index, 10, 1).opacity).toBeLessThan(0.05);
});
