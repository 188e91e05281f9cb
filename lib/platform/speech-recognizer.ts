import type { ExpoSpeechRecognitionModule } from 'expo-speech-recognition';

import { withTimeout } from '@/lib/utils/wait';

import { permissions } from './permissions';
import { createSpeechRecognizer, type Recognizer } from './speech-session';

export interface SpeechOptions {
  language: 'en-US' | 'zh-CN';
  /** Also reports what is recognised so far, while the person still speaks. */
  interimResults?: boolean;
  /** Continues after a final result, until it is stopped or hears nothing for long. */
  continuous?: boolean;
  /** Words that are likely to be said. The browser takes none. */
  phrases?: readonly string[];
  punctuation?: boolean;
  /**
   * Recognises on the phone itself, so that no sound leaves it: always ("required"; ends as "unavailable"
   * where the phone cannot, or has not loaded the language) or where it can ("preferred"). Before Android 13
   * both are only a wish to the phone's recogniser, and browsers have no such choice.
   */
  onDevice?: 'required' | 'preferred';
  /** Reports the volume, about ten times a second. */
  volume?: boolean;
}

export type SpeechEvent =
  /** The microphone is open. */
  | { kind: 'start' }
  /** The words since the last final result. */
  | { kind: 'result'; text: string; isFinal: boolean }
  /** From -2 (quiet) to 10 (loud). */
  | { kind: 'volume'; level: number }
  /** The recogniser noticed a voice, or that it fell silent. */
  | { kind: 'speaking'; speaking: boolean }
  /** Comes once for every start, and nothing after it. `message` is for the log. */
  | { kind: 'end'; reason: SpeechEnd; message: string };

/**
 * - done: words were heard, and then the person or the recogniser was finished
 * - no-speech: nothing was heard
 * - aborted: by `abort`, or by a newer start
 * - denied: the app may not use the microphone
 * - unavailable: no microphone, no recogniser, or none for this language
 */
export type SpeechEnd = 'done' | 'no-speech' | 'aborted' | 'denied' | 'network' | 'unavailable' | 'failed';

export interface SpeechSession {
  /** Stops listening. The last result may still come, then the end. */
  stop(): void;
  /** Ends the session at once and drops what was said. */
  abort(): void;
}

type NativeRecognizer = typeof ExpoSpeechRecognitionModule;

const load = async (): Promise<NativeRecognizer> =>
  (await import('expo-speech-recognition')).ExpoSpeechRecognitionModule;

/**
 * Resolves when the last run has ended. The phone has one recogniser, and a run started earlier would end
 * with it.
 */
let lastRun = Promise.resolve();

function createRecognizer(native: NativeRecognizer, options: SpeechOptions): Recognizer {
  const { onDevice } = options;
  let offline = onDevice === 'required' || (onDevice === 'preferred' && native.supportsOnDeviceRecognition());
  let running = false;

  const listen = () =>
    native.start({
      lang: options.language,
      interimResults: options.interimResults ?? false,
      continuous: options.continuous ?? false,
      contextualStrings: [...(options.phrases ?? [])],
      addsPunctuation: options.punctuation ?? false,
      requiresOnDeviceRecognition: offline,
      volumeChangeEventOptions: { enabled: options.volume ?? false, intervalMillis: 100 },
    });

  return {
    start(report) {
      // An aborted run may report its end twice. The second one comes before anything of this run.
      let begun = false;
      let failure: { error: string; message: string } | undefined;
      running = true;
      lastRun = new Promise((resolve) => {
        const subscriptions = [
          native.addListener('audiostart', () => (begun = true)),
          native.addListener('start', () => report({ kind: 'start' })),
          native.addListener('speechstart', () => report({ kind: 'speaking', speaking: true })),
          native.addListener('speechend', () => report({ kind: 'speaking', speaking: false })),
          native.addListener('volumechange', ({ value }) => report({ kind: 'volume', level: value })),
          native.addListener('result', ({ results, isFinal }) =>
            report({ kind: 'result', text: results[0]?.transcript ?? '', isFinal }),
          ),
          native.addListener('error', ({ error, message }) => {
            // Only the answer to a call of `abort`, perhaps for the run before.
            if (error === 'aborted') return;
            begun = true;
            failure = { error, message };
          }),
          // Comes after an error, too.
          native.addListener('end', () => {
            if (!begun) return;
            // The phone recognises speech by itself, but has not loaded this language.
            const unloaded = offline && failure?.error === 'language-not-supported';
            if (unloaded && onDevice === 'preferred' && running) {
              offline = begun = false;
              failure = undefined;
              return listen();
            }
            running = false;
            for (const subscription of subscriptions) subscription.remove();
            resolve();
            report({ kind: 'end', ...failure });
          }),
        ];
      });
      listen();
    },
    stop: () => native.stop(),
    close() {
      if (running) native.abort();
      running = false;
    },
  };
}

export const speechRecognizer = createSpeechRecognizer({
  async isAvailable() {
    try {
      return (await load()).isRecognitionAvailable();
    } catch {
      return false;
    }
  },

  async prepare(options) {
    const native = await load();
    if (!native.isRecognitionAvailable()) return { success: false, error: 'service-not-allowed' };
    if ((await permissions.request('microphone')) !== 'granted') {
      return { success: false, error: 'not-allowed' };
    }
    // A run that never reported its end must not keep people from speaking again.
    await withTimeout(1000, lastRun);
    return { success: true, data: createRecognizer(native, options) };
  },
});
