import type { ExpoSpeechRecognitionModule } from 'expo-speech-recognition';

import { withTimeout } from '@/lib/utils/wait';

import { permissions } from './permissions';
import { createSpeechRecognizer, type Recognizer } from './speech-session';

export interface SpeechOptions {
  language: 'en-US' | 'zh-CN';
  /** Whether to report what is recognised so far while the user still speaks. */
  interimResults?: boolean;
  /** Whether to continue after a final result, until `stop` is called or nothing is heard for long. */
  continuous?: boolean;
  /** Words that the user is likely to say. The browser ignores them. */
  phrases?: readonly string[];
  punctuation?: boolean;
  /**
   * Recognises speech on the phone itself, so that no sound leaves it. Where the phone cannot do this or has not loaded
   * the language, "preferred" may use a server and "required" ends as "unavailable". Before Android 13 both are only a
   * hint to the phone's recogniser. Browsers ignore this option.
   */
  onDevice?: 'required' | 'preferred';
  /** Whether to report the volume, about ten times a second. */
  volume?: boolean;
}

export type SpeechEvent =
  /** The microphone is open. */
  | { kind: 'start' }
  /** The words since the last final result. */
  | { kind: 'result'; text: string; isFinal: boolean }
  /** `level` is between -2 (quiet) and 10 (loud). */
  | { kind: 'volume'; level: number }
  /** The recogniser noticed a voice, or that it fell silent. */
  | { kind: 'speaking'; speaking: boolean }
  /** The last event of a session. Every start gets exactly one. `message` is for the log. */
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
 * Resolves when the last run has ended. The phone has only one recogniser: a new run that starts before that would end
 * together with the last one.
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
      // Whether this run has begun. Until then an "end" event belongs to the run before: an aborted run may report its
      // end twice.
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
            // This error only confirms a call of `abort`, perhaps for the run before.
            if (error === 'aborted') return;
            begun = true;
            failure = { error, message };
          }),
          // The "end" event comes after an error, too.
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
    // A run that never reports its end must not block the next one for ever.
    await withTimeout(1000, lastRun);
    return { success: true, data: createRecognizer(native, options) };
  },
});
