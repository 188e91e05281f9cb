import { errorMessage } from '@/lib/utils/error-message';
import type { Done } from '@/lib/utils/result';

import type { AudioPlayer, PlayEnd, Progress } from './audio-player';

/** The platform's own player. */
export interface Sound {
  /** Rejects when the system refuses to start the sound now. */
  play(): Promise<void>;
  pause(): void;
  rewind(): void;
  release(): void;
}

/** What the platform's player reports. Reports may come late, twice or without a preceding call. */
export interface SoundReport {
  loaded(): void;
  playing(now: boolean): void;
  progress(progress: Progress): void;
  ended(): void;
  /** The sound cannot be played, not even later. */
  failed(error: unknown): void;
}

/** A play ends after this time without sound: the system did not respond, or another app keeps the speaker. */
const LONGEST_SILENCE_MS = 30_000;

const failure = (error: unknown) => ({ success: false, error: errorMessage(error) }) as const;
const STOPPED: PlayEnd = { success: true, data: 'stopped' };

/** The rules of a player, the same on every platform. */
export function createPlayback(
  open: (report: SoundReport) => Promise<Sound>,
  onProgress?: (progress: Progress) => void,
): AudioPlayer {
  let sound: Sound | null = null;
  let broken: ReturnType<typeof failure> | null = null;
  let released = false;
  /** True from `play` until the next `pause` or the end. */
  let wanted = false;
  let heard = false;
  let silence: ReturnType<typeof setTimeout> | undefined;
  let callers: ((end: PlayEnd) => void)[] = [];

  let settleLoaded: (done: Done) => void = () => {};
  const loaded = new Promise<Done>((resolve) => (settleLoaded = resolve));

  function finish(end: PlayEnd) {
    wanted = false;
    clearTimeout(silence);
    sound?.pause();
    sound?.rewind();
    const waiting = callers;
    callers = [];
    for (const resolve of waiting) resolve(end);
  }

  function expectSound() {
    clearTimeout(silence);
    silence = setTimeout(() => finish(heard ? STOPPED : failure('No sound came.')), LONGEST_SILENCE_MS);
  }

  function start() {
    sound?.play().catch((error) => {
      if (wanted) finish(failure(error));
    });
  }

  const report: SoundReport = {
    loaded: () => settleLoaded({ success: true }),
    playing(now) {
      // After a phone call the system resumes the sound, even if it was paused during the call.
      if (!wanted) return now ? sound?.pause() : undefined;
      if (!now) return expectSound();
      heard = true;
      clearTimeout(silence);
    },
    progress(progress) {
      if (wanted) onProgress?.(progress);
    },
    ended: () => finish({ success: true, data: 'ended' }),
    failed(error) {
      broken = failure(error);
      settleLoaded(broken);
      finish(broken);
    },
  };

  open(report).then((opened) => {
    if (released) return opened.release();
    sound = opened;
    if (wanted) start();
  }, report.failed);

  return {
    loaded,
    play: () =>
      new Promise((resolve) => {
        if (released) return resolve(STOPPED);
        if (broken) return resolve(broken);
        if (callers.length === 0) heard = false;
        callers.push(resolve);
        if (wanted) return;
        wanted = true;
        expectSound();
        start();
      }),
    pause() {
      wanted = false;
      clearTimeout(silence);
      sound?.pause();
    },
    stop: () => finish(STOPPED),
    release() {
      if (released) return;
      released = true;
      finish(STOPPED);
      settleLoaded(failure('The player was released.'));
      sound?.release();
      sound = null;
    },
  };
}
