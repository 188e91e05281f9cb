/** All sound here has 16-bit little-endian samples and one channel. */
export const SAMPLE_RATE = 24_000;

const HEADER_BYTES = 44;

export function wav(pcm: Buffer, rate = SAMPLE_RATE): Buffer {
  const header = Buffer.alloc(HEADER_BYTES);
  header.write('RIFF', 0, 'latin1');
  header.writeUInt32LE(36 + pcm.length, 4);
  header.write('WAVEfmt ', 8, 'latin1');
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20); // PCM
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate * 2, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36, 'latin1');
  header.writeUInt32LE(pcm.length, 40);
  return Buffer.concat([header, pcm]);
}

/**
 * The samples of a WAV file at `SAMPLE_RATE`. The lengths in its header are not used, since a program that
 * writes to a pipe does not know them.
 */
export function pcmOfWav(file: Buffer): Buffer {
  const data = file.indexOf('data', 12, 'latin1');
  if (file.toString('latin1', 0, 4) !== 'RIFF' || data < 0) throw new Error('not a WAV file');
  return resample(file.subarray(data + 8), file.readUInt32LE(24), SAMPLE_RATE);
}

export function resample(pcm: Buffer, from: number, to: number): Buffer {
  const count = Math.floor(pcm.length / 2);
  if (from === to || !count) return pcm.subarray(0, count * 2);
  const result = Buffer.alloc(Math.floor((count * to) / from) * 2);
  for (let i = 0; i < result.length / 2; i++) {
    const at = (i * from) / to;
    const left = Math.floor(at);
    const a = pcm.readInt16LE(left * 2);
    const b = pcm.readInt16LE(Math.min(left + 1, count - 1) * 2);
    result.writeInt16LE(Math.round(a + (b - a) * (at - left)), i * 2);
  }
  return result;
}

const PITCH_HZ = 220;
const LOUDNESS = 0.12 * 32_767;
const FADE_SECONDS = 0.05;

/** A soft hum, about as long as it takes to say the text. It replaces speech where no voice is installed. */
export function hum(text: string): Buffer {
  const characters = [...text];
  const han = characters.filter((character) => /\p{Script=Han}/u.test(character)).length;
  const seconds = Math.min(20, Math.max(0.4, han * 0.2 + (characters.length - han) * 0.06));
  const count = Math.round(seconds * SAMPLE_RATE);
  const fade = FADE_SECONDS * SAMPLE_RATE;
  const pcm = Buffer.alloc(count * 2);
  for (let i = 0; i < count; i++) {
    const edge = Math.min(1, i / fade, (count - 1 - i) / fade);
    pcm.writeInt16LE(
      Math.round(Math.sin((2 * Math.PI * PITCH_HZ * i) / SAMPLE_RATE) * LOUDNESS * edge),
      i * 2,
    );
  }
  return pcm;
}
