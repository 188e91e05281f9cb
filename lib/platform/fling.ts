/**
 * Android's own reckoning of a fling, since its events do not tell where the list will stop. Distances in points,
 * speeds in points a second; the friction is that of the deceleration "fast".
 */
const FRICTION = 0.1;
const GRAVITY = 9.80665 * 39.37 * 160 * 0.84;
const INFLEXION = 0.35;
const SLOWING = Math.log(0.78) / Math.log(0.9);
const SLOWEST = 50;
const FASTEST = 8000;

function reachOf(speed: number): number {
  const drag = FRICTION * GRAVITY;
  return drag * ((INFLEXION * Math.min(speed, FASTEST)) / drag) ** (SLOWING / (SLOWING - 1));
}

/**
 * Where a list that snaps to every `interval` comes to rest when it is let go at `offset`. `velocity` is that of the
 * finger in points a millisecond: downwards the offset shrinks. A fling goes on to the next stop in its direction.
 */
export function restAfterFling(offset: number, velocity: number, interval: number): number {
  const speed = Math.abs(velocity) * 1000;
  if (speed <= SLOWEST) return Math.round(offset / interval) * interval;
  const stop = velocity < 0 ? Math.ceil : Math.floor;
  return stop((offset - Math.sign(velocity) * reachOf(speed)) / interval) * interval;
}
