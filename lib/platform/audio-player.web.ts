import type { AudioMode, AudioPlayer, Progress, SoundSource } from './audio-player';
import { createPlayback } from './playback';

/** Browsers settle this among their tabs and with the system. */
export async function setAudioMode(_mode: AudioMode): Promise<void> {}

export const createAudioPlayer = (
  source: SoundSource,
  onProgress?: (progress: Progress) => void,
): AudioPlayer =>
  createPlayback(async (report) => {
    // The bundler hands out packaged sounds by their address here.
    const audio = new Audio(String(source));
    let ticks: ReturnType<typeof setInterval> | undefined;
    const tick = () => {
      if (audio.duration > 0) {
        report.progress({ position: audio.currentTime * 1000, duration: audio.duration * 1000 });
      }
    };
    // On a phone this may come only with the play.
    audio.oncanplay = report.loaded;
    audio.onplaying = () => {
      clearInterval(ticks);
      if (onProgress) ticks = setInterval(tick, 30);
      report.playing(true);
    };
    audio.onpause = () => {
      clearInterval(ticks);
      if (!audio.ended) report.playing(false);
    };
    // A sound that was started anew meanwhile has not ended.
    audio.onended = () => {
      if (audio.ended) report.ended();
    };
    audio.onerror = () => report.failed(audio.error?.message || `media error ${audio.error?.code}`);
    return {
      async play() {
        try {
          await audio.play();
        } catch (error) {
          // "AbortError" says that a pause came first. The others are refusals: before the first touch of a
          // page, or for good.
          if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
        }
      },
      pause: () => audio.pause(),
      rewind() {
        audio.currentTime = 0;
      },
      release() {
        clearInterval(ticks);
        audio.onerror = null;
        audio.removeAttribute('src');
        audio.load();
      },
    };
  }, onProgress);
