/*
 * Checks how a slider turns a share of its track into a value and back, and how it moves by whole
 * steps, above all where the ends are no multiples of the step.
 */
import { expect, it } from 'vitest';

import { shareOf, stepped, valueAt } from './slider-values';

const water = { min: 50, max: 355, step: 5 };
/** Neither end is a multiple of the step. */
const goal = { min: 2137, max: 2620, step: 50 };
const fine = { min: 0, max: 1, step: 0.1 };

// For example, 0.01 of `goal` is 2141.83, or 42.8 steps, which rounds to 43 × 50 = 2150.
it.each([
  [water, -0.2, 50],
  [water, 0.5, 205],
  [water, 1.4, 355],
  [goal, 0, 2137],
  [goal, 0.01, 2150],
  [goal, 0.99, 2600],
  [goal, 1, 2620],
  [fine, 0.31, 0.3],
  [{ min: 7, max: 7, step: 1 }, 0.5, 7],
])('%o at %d gives %d', (range, share, value) => expect(valueAt(share, range)).toBe(value));

// A value between two steps first goes to the next multiple: 2620 is 52.4 steps, and one down
// gives 52, not 51.4.
it.each([
  [water, 250, 1, 255],
  [water, 250, -10, 200],
  [water, 353, 1, 355],
  [water, 250, -Infinity, 50],
  [goal, 2137, 1, 2150],
  [goal, 2620, -1, 2600],
  [goal, 2150, -1, 2137],
  [fine, 0.2, 1, 0.3],
])('%o from %d by %d gives %d', (range, value, by, next) => expect(stepped(value, by, range)).toBe(next));

it('puts the thumb where the value stands, and no further than the ends', () => {
  expect([50, 202.5, 355, 400, 0].map((value) => shareOf(value, water))).toEqual([0, 0.5, 1, 1, 0]);
  // An empty range would otherwise divide 0 by 0.
  expect(shareOf(7, { min: 7, max: 7, step: 1 })).toBe(0);
});
