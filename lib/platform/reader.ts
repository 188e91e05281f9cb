import { errorMessage } from '@/lib/utils/error-message';

import type { PlayEnd } from './audio-player';
import type { ReadingOptions, SystemTts } from './system-tts';

/** The platform's speech engine. */
export interface SpeechEngine extends Pick<SystemTts, 'getVoices'> {
  /** Reads the piece after all earlier ones. */
  read(piece: string, options: ReadingOptions & { rate: number }, report: ReadingReport): Promise<void>;
  /** Stops reading and drops the waiting pieces. */
  cancel(): Promise<void>;
}

/** What an engine reports about a piece. Some engines report nothing. */
export interface ReadingReport {
  started(): void;
  ended(): void;
  stopped(): void;
  failed(error: unknown): void;
}

/**
 * Longest reading time of one piece. Android takes at most 4,000 characters at once, and some browsers' voices stop
 * after 15 s without an error.
 */
const LONGEST_PIECE_MS = 12_000;

/** An engine that reports nothing for this long has failed. */
const PATIENCE_MS = 10_000;

/** Roughly how long a voice needs: a Chinese character is a syllable, a Latin letter part of one. */
const readingMs = (text: string): number =>
  Array.from(text).reduce((ms, char) => ms + (char > '\u2e80' ? 250 : 75), 0);

/** Patterns for the start of a text up to its last possible cut, the best first: after a sentence, a clause, a word. */
const CUTS = [/^[^]*(?:[。！？!?…\n]|\.(?=\s))/, /^[^]*(?:[，；：、]|[,;:](?=\s))/, /^[^]*\s/];

/** Cuts a text into pieces that are read in a few seconds each. */
export function splitForReading(text: string): string[] {
  const pieces: string[] = [];
  let rest = text.trim();
  while (rest) {
    let length = 0;
    let ms = 0;
    for (const char of rest) {
      ms += readingMs(char);
      if (ms > LONGEST_PIECE_MS) break;
      length += char.length;
    }
    const most = rest.slice(0, length);
    const piece = most === rest ? rest : (CUTS.map((cut) => cut.exec(most)?.[0]).find(Boolean) ?? most);
    pieces.push(piece.trim());
    rest = rest.slice(piece.length).trim();
  }
  return pieces;
}

/** The rules of reading aloud, the same for every engine. */
export function createReader(engine: SpeechEngine): SystemTts {
  /** Ends the reading of the current text. Null while nothing is read. */
  let finish: ((how: PlayEnd) => void) | null = null;

  const stop = () => finish?.({ success: true, data: 'stopped' });

  function speak(text: string, { language, voice, rate = 1 }: ReadingOptions = {}): Promise<PlayEnd> {
    stop();
    return new Promise((resolve) => {
      let silence: ReturnType<typeof setTimeout> | undefined;
      finish = end;
      read().catch(fail);

      async function read() {
        const pieces = splitForReading(text);
        if (pieces.length === 0) return end({ success: true, data: 'ended' });
        const voices = await engine.getVoices();
        if (finish !== end) return;
        if (!voices.success) return end(voices);
        const known = voices.data.find(({ identifier }) => identifier === voice)?.identifier;
        expectReport(PATIENCE_MS);
        // All pieces are sent at once, so that the engine leaves no gap between them.
        await Promise.all(
          pieces.map((piece, index) =>
            engine.read(
              piece,
              { language, voice: known, rate },
              {
                started: () => expectReport(PATIENCE_MS + (3 * readingMs(piece)) / rate),
                ended() {
                  if (index < pieces.length - 1) expectReport(PATIENCE_MS);
                  else end({ success: true, data: 'ended' });
                },
                stopped: () => end({ success: true, data: 'stopped' }),
                failed: fail,
              },
            ),
          ),
        );
      }

      function expectReport(ms: number) {
        clearTimeout(silence);
        if (finish === end) silence = setTimeout(() => fail('The speech engine fell silent.'), ms);
      }

      function fail(error: unknown) {
        end({ success: false, error: errorMessage(error) });
      }

      function end(how: PlayEnd) {
        if (finish !== end) return;
        finish = null;
        clearTimeout(silence);
        if (!how.success || how.data === 'stopped') engine.cancel().catch(() => {});
        resolve(how);
      }
    });
  }

  return { speak, stop, getVoices: engine.getVoices };
}
