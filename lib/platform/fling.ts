/** In points a second. A slower finger lets the list go without a push. */
const SLOWEST = 50;

/** How far, in points, a fling runs on: 48 at 1000 points a second, 160 at 2000. */
const reachOf = (speed: number): number => 48 * (speed / 1000) ** 1.74;

/**
 * Where a list that snaps to every `interval` comes to rest when it is let go at `offset`, since Android's events do not
 * tell. `velocity` is that of the finger in points a millisecond: downwards the offset shrinks. A fling goes on to the
 * next stop in its direction.
 */
export function restAfterFling(offset: number, velocity: number, interval: number): number {
  const speed = Math.abs(velocity) * 1000;
  if (speed <= SLOWEST) return Math.round(offset / interval) * interval;
  const stop = velocity < 0 ? Math.ceil : Math.floor;
  return stop((offset - Math.sign(velocity) * reachOf(speed)) / interval) * interval;
}
