/** The value, or the limit that it exceeds. */
export const clamp = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));
