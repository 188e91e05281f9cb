/*
 * Plays the scroll events of a wheel and the choices of its parent, and checks which resting
 * places are reported as the user's own.
 */
import { expect, it } from 'vitest';

import { createWheelMotion, ROW } from './wheel-motion';

const COUNT = 10;

/** Drags the list to the given offset and lets go. Returns the index that is reported to the parent, or null. */
function turn(wheel: ReturnType<typeof createWheelMotion>, y: number) {
  // The detour of 10 px marks the wheel as turned even if it comes to rest on the row where it
  // started.
  wheel.scrolled(y + 10);
  wheel.scrolled(y);
  const index = wheel.settled(y, COUNT);
  return index !== null && wheel.isNews(index) ? index : null;
}

/**
 * Does what happens when a wheel opens: the parent's row is noted, then the list is sent there.
 * Nothing counts as reported yet.
 */
function opened(at: number) {
  const wheel = createWheelMotion();
  wheel.parentChose(at);
  wheel.moveTo(at);
  return wheel;
}

it('keeps quiet about its own moves', () => {
  const wheel = opened(3);
  wheel.scrolled(3 * ROW);
  expect(wheel.settled(3 * ROW, COUNT)).toBeNull();
});

it('reports the first rest even on the chosen row, then changes only', () => {
  const wheel = opened(3);
  expect(turn(wheel, 3 * ROW)).toBe(3);
  expect(turn(wheel, 3 * ROW)).toBeNull();
  // 235 px are 5.3 rows, so row 5 is the nearest.
  expect(turn(wheel, 5 * ROW + 15)).toBe(5);
});

it('stops at the ends of the list', () => {
  const wheel = opened(3);
  expect(turn(wheel, -60)).toBe(0);
  expect(turn(wheel, 5000)).toBe(COUNT - 1);
});

it('reports a value again after the parent turned the wheel away from it', () => {
  const wheel = opened(3);
  expect(turn(wheel, 5 * ROW)).toBe(5);
  expect(wheel.parentChose(5)).toBe(false);
  // Choosing a row other than the reported 5 forgets that report, so the 5 below is news again.
  expect(wheel.parentChose(2)).toBe(true);
  wheel.moveTo(2);
  expect(turn(wheel, 5 * ROW)).toBe(5);
});
