import { kv } from '@/lib/kv';
import { onAppPhase } from '@/lib/platform/app-state';
import { type AudioMode, type PlayEnd, setAudioMode } from '@/lib/platform/audio-player';
import { allowSleep, keepAwake } from '@/lib/platform/keep-awake';
import { speechRecognizer } from '@/lib/platform/speech-recognizer';
import { speaker, stop } from '@/lib/speech/speaker';
import { errorMessage } from '@/lib/utils/error-message';

export const PLAYBACK_AUDIO_MODE: AudioMode = 'doNotMix';
export const RELEASED_AUDIO_MODE: AudioMode = 'doNotMix';

const AWAKE_TAG = 'tts-playback';

/** The voice conversation keeps the microphone's route for headsets, whose switch takes a second. */
export const isLowLatencyMode = (): boolean => kv.get('ravo_audio_mode') === 'bluetooth';

/** Before speech: the screen stays on, and the microphone does not listen to our own voice. */
export async function activatePlaybackSession(): Promise<void> {
  keepAwake(AWAKE_TAG);
  speechRecognizer.abort();
  await setAudioMode(PLAYBACK_AUDIO_MODE);
}

/** Back to speaking after listening. */
export async function forcePlaybackMode(): Promise<void> {
  if (!isLowLatencyMode()) await setAudioMode(PLAYBACK_AUDIO_MODE);
}

/** After speech or listening. */
export async function deactivateAudioSession(): Promise<void> {
  allowSleep(AWAKE_TAG);
  await setAudioMode(RELEASED_AUDIO_MODE);
}

/** Only iOS asks for a category before the microphone opens. */
export function forcePlayAndRecordMode(): void {}
export function prewarmAudioSession(): void {}

export interface Speech {
  /** Aborted by a stop, for good. */
  signal: AbortSignal;
  /** Resolves once, and at once after a stop, whatever the work still does. */
  ended: Promise<PlayEnd>;
  /** Ends this speech and no other. */
  stop(): void;
}

/**
 * Runs `read` as the app's one speaker. What spoke before is silenced, so that two texts never sound together.
 */
export function startSpeech(read: (signal: AbortSignal) => Promise<PlayEnd>): Speech {
  stop();
  const controller = new AbortController();
  const own = { stop: () => controller.abort() };
  speaker.set(own);

  const stopped = new Promise<PlayEnd>((resolve) => {
    controller.signal.addEventListener('abort', () => resolve({ success: true, data: 'stopped' }));
  });
  const work = read(controller.signal).catch((error): PlayEnd => ({
    success: false,
    error: errorMessage(error),
  }));
  const ended = Promise.race([stopped, work]).then((end) => {
    if (speaker.get() === own) speaker.set(null);
    if (speaker.get() === null) allowSleep(AWAKE_TAG);
    return end;
  });
  return {
    signal: controller.signal,
    ended,
    stop() {
      if (speaker.get() === own) stop();
    },
  };
}

onAppPhase((phase) => {
  if (phase === 'active') return;
  speechRecognizer.abort();
  stop();
  void deactivateAudioSession();
});
