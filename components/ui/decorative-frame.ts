/** Waves that only decorate are redrawn about 30 times a second at most. 0: on every frame. */
export const DECORATIVE_FRAME_MIN_MS = 33;

const FRAME_MS = 16;
/** However long a frame took, the wave must not jump. */
const LONGEST_FRAME_MS = 64;

/**
 * Adds a frame to the time that has gathered; `step` is what the drawing may now move on by. On a phone a worklet
 * knows the file's constants only within its body, so `least` has no default in the list of arguments.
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
