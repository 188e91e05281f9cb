/**
 * The slowest drag that ends in a fling, in points per second. After a slower one the list snaps to the nearest stop.
 */
const SLOWEST = 50;

/** How far a fling runs on, in points: 48 at 1000 points per second, 160 at 2000. */
const reachOf = (speed: number): number => 48 * (speed / 1000) ** 1.74;

/**
 * Returns the offset at which a list that snaps to every `interval` comes to rest when it is let go at `offset`.
 * Android's events do not report it. `velocity` is that of the finger in points per millisecond: when it moves down,
 * the offset shrinks. A fling goes on to the next stop in its direction.
 */
export function restAfterFling(offset: number, velocity: number, interval: number): number {
  const speed = Math.abs(velocity) * 1000;
  if (speed <= SLOWEST) return Math.round(offset / interval) * interval;
  const stop = velocity < 0 ? Math.ceil : Math.floor;
  return stop((offset - Math.sign(velocity) * reachOf(speed)) / interval) * interval;
}
