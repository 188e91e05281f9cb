/** The line that a `GlowRing` follows, 2 points inside its box. */
export function outlineOf(box: { width: number; height: number }, wantedRadius: number) {
  const width = Math.max(0, box.width - 4);
  const height = Math.max(0, box.height - 4);
  const radius = Math.min(wantedRadius, height / 2, width / 2);
  const length = 2 * (width + height) - (8 - 2 * Math.PI) * radius;
  /** The length of the lit part. */
  const dash = Math.min(110, 0.35 * length);
  return { width, height, radius, length, dash };
}

/**
 * The time for one lap. The light moves at 500 points per second, within limits: short laps would be over in a flash,
 * and long ones would take too long.
 */
export const lapMs = (length: number): number => Math.min(2200, Math.max(800, 2 * length));

/** The opacity of the light, which fades in on its first lap and out on its last. */
export function glowOpacity(progress: number, laps: number): number {
  'worklet';
  if (progress <= 0 || progress >= 1) return 0;
  return Math.min(1, progress / (0.2 / laps), (1 - progress) / (0.3 / laps));
}

/** The opacity of the whole line, which is faintly visible while the light runs. */
export function baseOpacity(progress: number): number {
  'worklet';
  return 0.36 * Math.max(0, Math.min(progress, 1 - progress));
}
