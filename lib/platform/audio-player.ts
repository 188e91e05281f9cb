import type { AudioMode as NativeMode } from 'expo-audio';

import type { Done, Result } from '@/lib/utils/result';

import { createPlayback } from './playback';

/** The address of a file or a web page's sound, or a packaged one: `require('@/assets/sounds/…')`. */
export type SoundSource = string | number;

/** In milliseconds. */
export interface Progress {
  position: number;
  duration: number;
}

/** A play ends by itself, by `stop` or `release`, or with an error for the log. */
export type PlayEnd = Result<'ended' | 'stopped'>;

export interface AudioPlayer {
  /** Whether the sound can be played. It loads at once, so make the next player while one plays. */
  readonly loaded: Promise<Done>;
  /** Plays on after `pause`, else from the start, as soon as it is loaded. Answers once, at the end of the play. */
  play(): Promise<PlayEnd>;
  /** Leaves the play open: the next `play` goes on with it. */
  pause(): void;
  stop(): void;
  /** Gives up the player. The system has only so many: every player needs this once. */
  release(): void;
}

/** What other apps' sound does while ours plays. It stays in force until the next call. */
export type AudioMode = 'doNotMix' | 'duckOthers';

const nativeMode = (interruptionMode: AudioMode): NativeMode => ({
  interruptionMode,
  // Whoever plays decides what happens in the background (app-state). The package would pause there, and on
  // return also start what was paused meanwhile.
  shouldPlayInBackground: true,
  // Otherwise a phone set to vibrate refuses every `play` without a word.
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

export async function setAudioMode(mode: AudioMode): Promise<void> {
  try {
    await (await load()).setAudioModeAsync(nativeMode(mode));
  } catch {
    // The sound then plays in the mode before.
  }
}

/** `onProgress` hears every 30 ms how far the sound is, while it plays. */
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
    // A short sound may be ready before anybody listens.
    if (native.isLoaded) report.loaded();
    return {
      play: async () => native.play(),
      pause: () => native.pause(),
      rewind: () => void native.seekTo(0).catch(() => {}),
      release() {
        // The first takes it off the package's list, the second frees the memory.
        native.remove();
        native.release();
      },
    };
  }, onProgress);
