/** The faint circles that rise behind the welcome page. */
export const WIZARD_PARTICLES = Array.from({ length: 12 }, (_, i) => ({
  /** The centre, as a share of the screen's width */
  x: 0.04 + ((i * 0.085 + Math.sin(i * 2.3) * 0.08) % 0.92),
  size: 8 + ((i * 3.7) % 18),
  opacity: 0.04 + ((i * 0.013) % 0.14),
  /** Milliseconds of one whole rise */
  duration: 9000 + ((i * 1400) % 7000),
  /** The share of the rise at which it starts */
  phase: i / 12,
}));
