import { createAudioPlayer, type PlayEnd, type Progress } from '@/lib/platform/audio-player';
import { files } from '@/lib/platform/files';
import type { Result } from '@/lib/utils/result';

/** The address of a sound in the cache, or why there is none. */
export type Clip = Result<string>;

/** Options that each speech passes on to the functions that play it */
export interface Reading {
  /** Aborted when the speech is stopped */
  signal: AbortSignal;
  /** Playing waits until this settles. Sounds are synthesised in the meantime. */
  gate?: Promise<unknown>;
}

interface Playlist extends Reading {
  /**
   * Makes the next clip; null after the last. Called just before a clip plays, so that the next one is synthesised and
   * loaded in the meantime.
   */
  next: () => Promise<Clip | null>;
  /** How long before the end of a clip the next one starts */
  overlapMs?: number;
}

/**
 * Plays clips one after the other and skips those that fail. `heard` is the number of clips that played, `error` the
 * last failure.
 */
export async function playInOrder({ next, signal, gate, overlapMs = 0 }: Playlist) {
  let heard = 0;
  let error: string | null = null;

  /** Loads a clip and returns a function that plays it. Null after the last clip. */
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
