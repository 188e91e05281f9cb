import { spawn } from 'node:child_process';
import { hum, pcmOfWav } from './audio';

const PROGRAM = 'espeak-ng';
const LONGEST_RUN_MS = 20_000;

/** Whether the program is installed; null until the first text. */
let installed: boolean | null = null;

/** The program reads the text from its input, so that no part of it can count as an option. */
function speakAloud(text: string): Promise<Buffer> {
  return new Promise((resolve, reject) => {
    const voice = /\p{Script=Han}/u.test(text) ? 'cmn+f3' : 'en-us+f3';
    const child = spawn(PROGRAM, ['--stdin', '--stdout', '-s', '165', '-v', voice], {
      stdio: ['pipe', 'pipe', 'ignore'],
      timeout: LONGEST_RUN_MS,
    });
    const pieces: Buffer[] = [];
    child.stdout.on('data', (piece: Buffer) => pieces.push(piece));
    child.on('error', reject);
    child.stdin.on('error', () => {}); // the program may end before it has read everything
    child.on('close', (code) =>
      code === 0 ? resolve(Buffer.concat(pieces)) : reject(new Error(`${PROGRAM} ended with ${code}`)),
    );
    child.stdin.end(text);
  });
}

/** The text as samples: speech if the program is installed, else a hum. Never empty. */
export async function synthesize(text: string): Promise<Buffer> {
  if (installed !== false) {
    try {
      const pcm = pcmOfWav(await speakAloud(text));
      installed = true;
      if (pcm.length) return pcm;
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') installed = false;
    }
  }
  return hum(text);
}

/** Splits a reply into sentences. Numbers such as 3.5 stay whole. */
export const spokenSentences = (text: string) =>
  (text.match(/[^。！？!?；;\n.]+(?:\.(?=\S)[^。！？!?；;\n.]*)*[。！？!?；;.]*/g) ?? [])
    .map((sentence) => sentence.trim())
    .filter((sentence) => /[\p{L}\p{N}]/u.test(sentence));
