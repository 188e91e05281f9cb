import type { Result } from '@/lib/utils/result';
import { withTimeout } from '@/lib/utils/wait';

import type { PlayEnd } from './audio-player';
import { createReader } from './reader';

export interface SystemVoice {
  identifier: string;
  /** A tag such as "en-US". Some engines write "en_US". */
  language: string;
}

export interface ReadingOptions {
  /** A tag such as "zh-CN". Without one, the text is read in the system's language. */
  language?: string;
  /** The `identifier` of a voice. An unknown one is ignored. */
  voice?: string;
  /** 1 is the voice's own speed. */
  rate?: number;
}

/** The system's speech output. */
export interface SystemTts {
  /** Reads a text of any length, after stopping the one that is being read. Resolves at the end. */
  speak(text: string, options?: ReadingOptions): Promise<PlayEnd>;
  stop(): void;
  /**
   * Resolves to an empty list when there are no voices, and to an error when the system has no speech output or does
   * not respond.
   */
  getVoices(): Promise<Result<SystemVoice[]>>;
}

/** An engine needs seconds to wake up. On a phone without one, the calls never settle. */
const WAKE_MS = 10_000;

/** The package is loaded only once, because the pieces of a text must reach the engine in their order. */
let loading: Promise<typeof import('expo-speech')> | undefined;
const load = () => (loading ??= import('expo-speech'));

export const systemTts: SystemTts = createReader({
  async getVoices() {
    const voices = await withTimeout(
      WAKE_MS,
      load().then((speech) => speech.getAvailableVoicesAsync()),
    );
    return voices ? { success: true, data: voices } : { success: false, error: 'No speech engine answers.' };
  },

  async read(piece, { language, voice, rate }, report) {
    (await load()).speak(piece, {
      // The package does not know "zh-CN", only "zh".
      language: language?.split(/[-_]/)[0],
      voice,
      rate,
      onStart: report.started,
      onDone: report.ended,
      onStopped: report.stopped,
      onError: report.failed,
    });
  },

  async cancel() {
    await (await load()).stop();
  },
});
