const WINDOW_MS = 3000;
const FEWEST_SAMPLES = 8;
/** A level counts as a voice when it exceeds the baseline by more than this. */
const MARGIN = 3;

export interface VoiceReading {
  voice: boolean;
  /** The level of the room's own noise; null until there are enough samples. */
  baseline: number | null;
}

/**
 * Distinguishes a voice from the noise of the room by the recogniser's volume. Only the differences between levels
 * matter, not where their scale begins.
 */
export function makeAndroidVoiceDetector() {
  let samples: { level: number; time: number }[] = [];
  return {
    /** `time` in epoch milliseconds */
    feed(level: number, time: number): VoiceReading {
      samples = [...samples, { level, time }].filter((sample) => time - sample.time <= WINDOW_MS);
      if (samples.length < FEWEST_SAMPLES) return { voice: false, baseline: null };
      const levels = samples.map((sample) => sample.level).sort((a, b) => a - b);
      const baseline = levels[Math.floor(levels.length * 0.25)];
      return { voice: level > baseline + MARGIN, baseline };
    },
    reset(): void {
      samples = [];
    },
  };
}
