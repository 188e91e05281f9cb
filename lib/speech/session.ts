import { kv } from '@/lib/kv';
import { type AudioMode, setAudioMode } from '@/lib/platform/audio-player';
import { allowSleep, keepAwake } from '@/lib/platform/keep-awake';
import { speechRecognizer } from '@/lib/platform/speech-recognizer';
import { AWAKE_TAG } from '@/lib/speech/speaker';

export const PLAYBACK_AUDIO_MODE: AudioMode = 'doNotMix';
export const RELEASED_AUDIO_MODE: AudioMode = 'doNotMix';

/** The user talks through a headset, whose microphone takes a second to open: it stays open between turns. */
export const isLowLatencyMode = (): boolean => kv.get('ravo_audio_mode') === 'bluetooth';

/** Before speech. The microphone must not listen to our own voice. */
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

// Only iOS wants to know before the microphone opens.
export function forcePlayAndRecordMode(): void {}
export function prewarmAudioSession(): void {}
