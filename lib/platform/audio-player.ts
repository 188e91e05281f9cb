import type { AudioMode as NativeMode } from 'expo-audio';

import type { Done, Result } from '@/lib/utils/result';

import { createPlayback } from './playback';

/** The address of a sound, or a packaged one: `require('@/assets/sounds/…')`. */
export type SoundSource = string | number;

/** Position and duration in milliseconds. */
export interface Progress {
  position: number;
  duration: number;
}

/** How a play ended: by itself, by `stop` or `release`, or with an error for the log. */
export type PlayEnd = Result<'ended' | 'stopped'>;

export interface AudioPlayer {
  /**
   * Whether the sound can be played. Loading starts when the player is created, so create the next one while one plays.
   */
  readonly loaded: Promise<Done>;
  /** Resumes after `pause`, otherwise plays from the start once the sound is loaded. Resolves when the play ends. */
  play(): Promise<PlayEnd>;
  /** Does not end the play: the next `play` resumes it. */
  pause(): void;
  stop(): void;
  /** Frees the system's player. There are only a few, so every player needs this call once. */
  release(): void;
}

/** What happens to other apps' sound while ours plays. */
export type AudioMode = 'doNotMix' | 'duckOthers';

const nativeMode = (interruptionMode: AudioMode): NativeMode => ({
  interruptionMode,
  // The callers pause the sound in the background (see app-state). If the package did it, it would also resume sounds
  // on return that a caller had paused meanwhile.
  shouldPlayInBackground: true,
  // Otherwise `play` does nothing on a phone set to vibrate, and reports no error.
  playsInSilentMode: true,
  allowsRecording: false,
  allowsBackgroundRecording: false,
  shouldRouteThroughEarpiece: false,
});

let loading: Promise<typeof import('expo-audio')> | undefined;

const load = () =>
  (loading ??= import('expo-audio').then(async (audio) => {
    await audio.setAudioModeAsync(nativeMode('doNotMix')).catch(() => {});
    return audio;
  }));

/** The mode stays until the next call. */
export async function setAudioMode(mode: AudioMode): Promise<void> {
  try {
    await (await load()).setAudioModeAsync(nativeMode(mode));
  } catch {
    // The previous mode stays.
  }
}

/** Calls `onProgress` every 30 ms while the sound plays. */
export const createAudioPlayer = (
  source: SoundSource,
  onProgress?: (progress: Progress) => void,
): AudioPlayer =>
  createPlayback(async (report) => {
    const audio = await load();
    const native = audio.createAudioPlayer(source, { updateInterval: onProgress ? 30 : 500 });
    native.addListener('playbackStatusUpdate', (status) => {
      if (status.error) return report.failed(status.error);
      if (status.isLoaded) report.loaded();
      if (status.didJustFinish) return report.ended();
      if (status.playbackState === 'ready') report.playing(status.playing);
      if (status.playing && status.duration > 0) {
        report.progress({ position: status.currentTime * 1000, duration: status.duration * 1000 });
      }
    });
    // A short sound may be ready before the listener is added.
    if (native.isLoaded) report.loaded();
    return {
      play: async () => native.play(),
      pause: () => native.pause(),
      rewind: () => void native.seekTo(0).catch(() => {}),
      release() {
        // `remove` only takes the player off the package's list, `release` frees the memory.
        native.remove();
        native.release();
      },
    };
  }, onProgress);
