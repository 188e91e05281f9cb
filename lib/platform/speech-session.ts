import { errorMessage } from '@/lib/utils/error-message';
import type { Result } from '@/lib/utils/result';

import type { SpeechEnd, SpeechEvent, SpeechOptions, SpeechSession } from './speech-recognizer';

/** What each platform implements. An `error` is the platform's own code. */
export interface SpeechPlatform {
  isAvailable(): Promise<boolean>;
  /** Does all that takes time before the start: permission, code, microphone. */
  prepare(options: SpeechOptions): Promise<Result<Recognizer>>;
}

/** One run of the platform's recogniser. */
export interface Recognizer {
  start(report: (event: RecognizerEvent) => void): void;
  /** Stops listening. The last result and the end are still reported. */
  stop(): void;
  /** Frees the microphone. Called once, however the session ends, even if it never started. */
  close(): void;
}

export type RecognizerEvent =
  Exclude<SpeechEvent, { kind: 'end' }> | { kind: 'end'; error?: string; message?: string };

/** The platforms' codes for the end of a session. All others mean that it failed. */
const REASONS: Partial<Record<string, SpeechEnd>> = {
  'no-speech': 'no-speech',
  'speech-timeout': 'no-speech',
  'not-allowed': 'denied',
  NotAllowedError: 'denied',
  network: 'network',
  'service-not-allowed': 'unavailable',
  'language-not-supported': 'unavailable',
  // Reported by phones without an on-device recogniser, and by browsers without a recognition service.
  'audio-capture': 'unavailable',
  NotFoundError: 'unavailable',
};

/** Codes of Android and the browser for a stop before the first word. */
const STOPPED_EARLY = ['client', 'aborted'];

/** How long to wait for the end after a stop. Some recognisers never report it. */
const LAST_RESULT_MS = 5000;

/** The rules of a session, the same on every platform. */
export function createSpeechRecognizer(platform: SpeechPlatform) {
  /** The newest session, and the newest that has begun to listen. Both may be over. */
  let newest: SpeechSession | null = null;
  let listening: SpeechSession | null = null;

  /** Listens until the one `end` event. A session that still runs is aborted first. */
  function start(options: SpeechOptions, listener: (event: SpeechEvent) => void): SpeechSession {
    let recognizer: Recognizer | null = null;
    let lastResultTimer: ReturnType<typeof setTimeout> | undefined;
    let heard = false;
    let over = false;

    function end(reason: SpeechEnd, message = '') {
      if (over) return;
      over = true;
      clearTimeout(lastResultTimer);
      recognizer?.close();
      listener({ kind: 'end', reason: reason === 'no-speech' && heard ? 'done' : reason, message });
    }

    function report(event: RecognizerEvent) {
      if (over) return;
      if (event.kind === 'end') {
        const { error, message } = event;
        const quiet = !error || (lastResultTimer !== undefined && STOPPED_EARLY.includes(error));
        end(quiet ? 'no-speech' : (REASONS[error] ?? 'failed'), message || error);
      } else if (event.kind === 'result') {
        const text = event.text.trim();
        if (!text) return;
        heard = true;
        listener({ ...event, text });
      } else {
        listener(event);
      }
    }

    async function open() {
      try {
        const prepared = await platform.prepare(options);
        if (!prepared.success) return end(REASONS[prepared.error] ?? 'failed', prepared.error);
        if (over) return prepared.data.close();
        recognizer = prepared.data;
        listening = session;
        recognizer.start(report);
      } catch (error) {
        end('failed', errorMessage(error));
      }
    }

    const session: SpeechSession = {
      stop() {
        if (!recognizer) return end('no-speech');
        if (over || lastResultTimer !== undefined) return;
        lastResultTimer = setTimeout(() => end('no-speech'), LAST_RESULT_MS);
        recognizer.stop();
      },
      abort: () => end('aborted'),
    };
    const former = newest;
    newest = session;
    former?.abort();
    void open();
    return session;
  }

  return {
    isAvailable: platform.isAvailable,
    start,
    /**
     * Ends the session that is listening now, whoever started it. Speech output calls this, and so does the app when it
     * goes to the background. A session that still asks for the microphone continues, because that question itself puts
     * the app in the background.
     */
    abort: () => listening?.abort(),
  };
}
