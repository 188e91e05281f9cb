import { kv } from '@/lib/kv';
import { type AudioMode, setAudioMode } from '@/lib/platform/audio-player';
import { allowSleep, keepAwake } from '@/lib/platform/keep-awake';
import { speechRecognizer } from '@/lib/platform/speech-recognizer';
import { AWAKE_TAG } from '@/lib/speech/speaker';

export const PLAYBACK_AUDIO_MODE: AudioMode = 'doNotMix';
export const RELEASED_AUDIO_MODE: AudioMode = 'doNotMix';

/** Whether the user talks through a headset. Its microphone takes a second to open, so it stays open between turns. */
export const isLowLatencyMode = (): boolean => kv.get('ravo_audio_mode') === 'bluetooth';

/** Call this before speech. It also stops the recogniser, which must not hear the app's own voice. */
export async function activatePlaybackSession(): Promise<void> {
  keepAwake(AWAKE_TAG);
  speechRecognizer.abort();
  await setAudioMode(PLAYBACK_AUDIO_MODE);
}

/** Switches back to playing sound after listening. */
export async function forcePlaybackMode(): Promise<void> {
  if (!isLowLatencyMode()) await setAudioMode(PLAYBACK_AUDIO_MODE);
}

/** Call this after speech or listening. */
export async function deactivateAudioSession(): Promise<void> {
  allowSleep(AWAKE_TAG);
  await setAudioMode(RELEASED_AUDIO_MODE);
}
