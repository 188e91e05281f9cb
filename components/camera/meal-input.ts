import type { SpeechEnd, SpeechEvent, SpeechOptions, SpeechSession } from '@/lib/platform/speech-recognizer';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';

/** A recogniser that heard nothing is restarted, but only within this time after the user has started it. */
const VOICE_RESTART_WINDOW_MS = 25_000;
const VOICE_RESTART_DELAY_MS = 350;

/** 'describe' for the words of a new meal, 'correct' for words that correct the food on the card. */
export type Purpose = 'describe' | 'correct';

export interface MealInputState {
  /** Null while the sheet is closed. */
  mode: 'voice' | 'text' | null;
  /**
   * Set by the button that opened the sheet and kept until it closes, because spoken words may be sent as text later.
   */
  purpose: Purpose;
  listening: boolean;
  draft: string;
}

const CLOSED: MealInputState = { mode: null, purpose: 'describe', listening: false, draft: '' };

interface Recognizer {
  isAvailable(): Promise<boolean>;
  start(options: SpeechOptions, listener: (event: SpeechEvent) => void): SpeechSession;
  abort(): void;
}

export interface MealInputListener {
  onWords(text: string, purpose: Purpose): void;
  /** Called when listening ended for a reason that the user should see. */
  onProblem(reason: SpeechEnd): void;
}

/** The state of the sheet where the user describes a meal by voice or keyboard. */
export function createMealInput(recognizer: Recognizer) {
  const state = createStore(CLOSED);
  const change = (part: Partial<MealInputState>) => state.set((current) => ({ ...current, ...part }));
  const runs = createLatest();
  let listener: MealInputListener | null = null;
  let session: SpeechSession | null = null;
  let restart: ReturnType<typeof setTimeout> | undefined;
  let startedAt = 0;

  /** Turns the microphone off at once and ignores everything that the session still reports. */
  function hush() {
    runs.cancel();
    clearTimeout(restart);
    restart = undefined;
    session?.abort();
    session = null;
  }

  function close() {
    hush();
    state.set(CLOSED);
  }

  function send(text: string) {
    const { purpose } = state.get();
    close();
    listener?.onWords(text, purpose);
  }

  async function listen(language: SpeechOptions['language']) {
    const run = runs.begin();
    restart = undefined;
    const available = await recognizer.isAvailable();
    if (!run.isCurrent()) return;
    if (!available) return change({ mode: 'text', listening: false });
    session = recognizer.start({ language, interimResults: true, onDevice: 'required' }, (event) => {
      if (!run.isCurrent()) return;
      if (event.kind === 'result') hear(event.text, event.isFinal);
      if (event.kind === 'end') end(event.reason, language);
    });
  }

  function hear(text: string, isFinal: boolean) {
    change({ draft: text });
    if (!isFinal) return;
    if (state.get().purpose === 'correct') return send(text);
    hush();
    change({ mode: 'text', listening: false });
  }

  function end(reason: SpeechEnd, language: SpeechOptions['language']) {
    session = null;
    // The last result was not final, but the user can still edit and send the words.
    if (state.get().draft) return change({ mode: 'text', listening: false });
    if (reason === 'no-speech' && Date.now() - startedAt <= VOICE_RESTART_WINDOW_MS) {
      restart = setTimeout(() => void listen(language), VOICE_RESTART_DELAY_MS);
      return;
    }
    if (reason === 'denied' || reason === 'failed') close();
    // Speaking again would fail, too, so the sheet switches to typing.
    else if (reason === 'unavailable' || reason === 'network') change({ mode: 'text', listening: false });
    else change({ listening: false });
    if (reason !== 'no-speech' && reason !== 'aborted') listener?.onProblem(reason);
  }

  return {
    state,

    /** Sets the listener. Returns a function that removes it and turns the microphone off. */
    connect(next: MealInputListener): () => void {
      listener = next;
      return () => {
        close();
        listener = null;
      };
    },

    /** Opens the sheet and starts listening. Without a `purpose` the current one is kept. */
    speak(language: SpeechOptions['language'], purpose = state.get().purpose) {
      hush();
      startedAt = Date.now();
      state.set({ mode: 'voice', purpose, listening: true, draft: '' });
      void listen(language);
    },

    type(purpose: Purpose) {
      hush();
      state.set({ ...CLOSED, mode: 'text', purpose });
    },

    edit: (draft: string) => change({ draft }),

    submit() {
      const text = state.get().draft.trim();
      if (text) send(text);
    },

    /** Called when the user has finished speaking. The words heard so far can then be edited and sent. */
    stop() {
      hush();
      if (state.get().draft) change({ mode: 'text', listening: false });
      else close();
    },

    /**
     * Called when the app goes to the background. The system's permission dialog also puts the app there, so a session
     * that still waits for the permission continues.
     */
    pause() {
      if (restart !== undefined) {
        hush();
        change({ listening: false });
      }
      recognizer.abort();
    },

    close,
  };
}
