/** Shortest time between two frames of a decorative animation, for about 30 frames a second. 0 draws every frame. */
export const DECORATIVE_FRAME_MIN_MS = 33;

const FRAME_MS = 16;
/** A longer frame counts as this long, so that the animation does not jump. */
const LONGEST_FRAME_MS = 64;

/**
 * Adds a frame to the `gathered` milliseconds. `step` is how far the animation may move on now: 0 while less than
 * `least` has gathered. On a phone a worklet knows the file's constants only within its body, so `least` has no default
 * in the list of arguments.
 */
export function gatherFrame(
  gathered: number,
  sinceLast: number | null,
  least?: number,
): { gathered: number; step: number } {
  'worklet';
  const total = gathered + Math.min(sinceLast ?? FRAME_MS, LONGEST_FRAME_MS);
  return total < (least ?? DECORATIVE_FRAME_MIN_MS)
    ? { gathered: total, step: 0 }
    : { gathered: 0, step: total };
}
