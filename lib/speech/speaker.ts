import { onAppPhase } from '@/lib/platform/app-state';
import type { PlayEnd } from '@/lib/platform/audio-player';
import { allowSleep } from '@/lib/platform/keep-awake';
import { createStore } from '@/lib/utils/store';
import { errorMessage } from '@/lib/utils/error-message';

/*
 * Keeps track of the current speech and can silence it. Every start of the app loads this file, so it must not import
 * the code that makes speech.
 */

export interface Speaker {
  /** Silences this speech at once. */
  stop(): void;
}

/** The current speech; null while nothing is read aloud. */
export const speaker = createStore<Speaker | null>(null);

export const isSpeaking = async (): Promise<boolean> => speaker.get() !== null;

/** Ends all speech of the app. */
export function stop(): void {
  const current = speaker.get();
  speaker.set(null);
  current?.stop();
}

onAppPhase((phase) => {
  if (phase === 'background') stop();
});

/** Keeps the screen on from `activatePlaybackSession` to the end of the speech. */
export const AWAKE_TAG = 'tts-playback';

export interface Speech extends Speaker {
  /** Aborted when the speech is stopped */
  signal: AbortSignal;
  /** Resolves at the end of the speech. After a stop it resolves at once, even if `read` is still running. */
  ended: Promise<PlayEnd>;
}

/** Runs `read` as the app's only speech. An earlier one is silenced, so that two texts never overlap. */
export function startSpeech(read: (signal: AbortSignal) => Promise<PlayEnd>): Speech {
  stop();
  const controller = new AbortController();
  const { signal } = controller;
  const own: Speaker = { stop: () => controller.abort() };
  speaker.set(own);

  const stopped = new Promise<PlayEnd>((resolve) => {
    signal.addEventListener('abort', () => resolve({ success: true, data: 'stopped' }));
  });
  const work = read(signal).catch((error): PlayEnd => ({ success: false, error: errorMessage(error) }));
  const ended = Promise.race([stopped, work]).then((end) => {
    if (speaker.get() === own) speaker.set(null);
    if (speaker.get() === null) allowSleep(AWAKE_TAG);
    return end;
  });
  return {
    signal,
    ended,
    stop() {
      if (speaker.get() === own) stop();
    },
  };
}
