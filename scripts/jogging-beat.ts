/**
 * Writes the beat of the jogging page as a WAV file to the standard output. It is half an hour long, since the page
 * plays it only once. `npx tsx scripts/jogging-beat.ts | oggenc -q -1 -o assets/sounds/jogging-beat.ogg -`
 */
import { wav } from '@/backend/speech/audio';

const RATE = 16_000;
const SECONDS = 1800;
const STEPS_A_MINUTE = 180;

interface Knock {
  /** Hertz */
  pitch: number;
  volume: number;
}
/** The sounds of the left foot, of the right foot and, a little brighter, of the first of every eight steps. */
const LEFT: Knock = { pitch: 520, volume: 0.55 };
const RIGHT: Knock = { pitch: 415, volume: 0.45 };
const FIRST: Knock = { pitch: 780, volume: 0.7 };

/** A wooden knock: two partials that die away within a tenth of a second. */
function sampleOf({ pitch, volume }: Knock, seconds: number): number {
  const attack = Math.min(1, seconds / 0.002);
  const body = Math.sin(2 * Math.PI * pitch * seconds) * Math.exp(-seconds / 0.022);
  const click = 0.35 * Math.sin(2 * Math.PI * pitch * 2.7 * seconds) * Math.exp(-seconds / 0.008);
  return volume * attack * (body + click);
}

const samples = new Int16Array(RATE * SECONDS);
const length = RATE / 10;
for (let step = 0; step < (SECONDS * STEPS_A_MINUTE) / 60; step++) {
  // The place of each step is counted from the start, so that rounding errors do not add up.
  const start = Math.round((step * 60 * RATE) / STEPS_A_MINUTE);
  const knock = step % 8 === 0 ? FIRST : step % 2 === 0 ? LEFT : RIGHT;
  for (let at = 0; at < length && start + at < samples.length; at++) {
    samples[start + at] = Math.round(sampleOf(knock, at / RATE) * 32_000);
  }
}

process.stdout.write(wav(Buffer.from(samples.buffer), RATE));
