import { createAudioPlayer, type PlayEnd, type Progress } from '@/lib/platform/audio-player';
import { files } from '@/lib/platform/files';
import type { Result } from '@/lib/utils/result';

/** The address of a sound in the cache, or why there is none. */
export type Clip = Result<string>;

/** What every speech passes down. */
export interface Reading {
  /** Aborted by a stop. */
  signal: AbortSignal;
  /** Nothing sounds before it settles, but sounds are made meanwhile. */
  gate?: Promise<unknown>;
}

interface Playlist extends Reading {
  /**
   * Makes the next clip; null after the last. Called as soon as the clip before is there, so that one is made and
   * loaded while another plays.
   */
  next: () => Promise<Clip | null>;
  /** The next clip starts so long before the end of the one that plays. */
  overlapMs?: number;
}

/**
 * Plays clips one after the other and leaves out those that fail. `heard` counts the others, `error` is the last
 * failure.
 */
export async function playInOrder({ next, signal, gate, overlapMs = 0 }: Playlist) {
  let heard = 0;
  let error: string | null = null;

  /** Gives what plays the clip, loaded already. */
  async function load(coming: Promise<Clip | null>): Promise<(() => Promise<PlayEnd>) | null> {
    const clip = await coming;
    if (!clip || signal.aborted) return null;
    if (!clip.success) return async () => clip;

    let passOn = (_end: PlayEnd) => {};
    const nearEnd = ({ position, duration }: Progress) => {
      if (position > 0 && duration - position < overlapMs) passOn({ success: true, data: 'ended' });
    };
    const player = createAudioPlayer(clip.data, overlapMs > 0 ? nearEnd : undefined);
    const release = () => {
      signal.removeEventListener('abort', release);
      player.release();
      files.releaseCache(clip.data);
    };
    signal.addEventListener('abort', release);
    return () =>
      new Promise((resolve) => {
        passOn = resolve;
        void player.play().then((end) => {
          release();
          resolve(end);
        });
      });
  }

  let coming = load(next());
  await gate?.catch(() => {});
  for (let play = await coming; play && !signal.aborted; play = await coming) {
    coming = load(next());
    const end = await play();
    if (end.success) heard++;
    else error = end.error;
  }
  return { heard, error };
}
