/** Writes the three short sounds around speech to assets/sounds: `npx tsx scripts/speech-sounds.ts`. */
import { writeFileSync } from 'node:fs';

import { SAMPLE_RATE, wav } from '@/backend/speech/audio';

interface Note {
  /** Hertz */
  pitch: number;
  /** The start and the length are in seconds. */
  start: number;
  length: number;
}

const A5 = 880;
const E5 = 659.26;
const C6 = 1046.5;

/** Reading aloud waits for the end of `Notification_Ring`, so that sound is over within 0.7 s. */
const SOUNDS: Record<string, Note[]> = {
  'ai-turn': [
    { pitch: E5, start: 0, length: 0.12 },
    { pitch: A5, start: 0.09, length: 0.2 },
  ],
  'user-turn': [{ pitch: A5, start: 0, length: 0.16 }],
  Notification_Ring: [
    { pitch: A5, start: 0, length: 0.45 },
    { pitch: C6, start: 0.14, length: 0.5 },
  ],
};

/** A small bell: it swells for a hundredth of a second and dies away. */
function sampleOf({ pitch, length }: Note, seconds: number): number {
  if (seconds < 0 || seconds >= length) return 0;
  const swell = Math.min(1, seconds / 0.01);
  const fade = (1 - seconds / length) ** 2.5;
  const tone = (part: number) => Math.sin(2 * Math.PI * pitch * part * seconds);
  return 0.22 * swell * fade * (tone(1) + 0.25 * tone(2) + 0.08 * tone(3));
}

for (const [name, notes] of Object.entries(SOUNDS)) {
  const seconds = Math.max(...notes.map(({ start, length }) => start + length));
  const pcm = Buffer.alloc(Math.round(seconds * SAMPLE_RATE) * 2);
  for (let at = 0; at < pcm.length / 2; at++) {
    const sum = notes.reduce((all, note) => all + sampleOf(note, at / SAMPLE_RATE - note.start), 0);
    pcm.writeInt16LE(Math.round(sum * 32_767), at * 2);
  }
  writeFileSync(`assets/sounds/${name}.wav`, wav(pcm));
}
