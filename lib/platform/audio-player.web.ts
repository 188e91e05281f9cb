import type { AudioMode, AudioPlayer, Progress, SoundSource } from './audio-player';
import { createPlayback } from './playback';

/** A page cannot choose the audio mode. */
export async function setAudioMode(_mode: AudioMode): Promise<void> {}

export const createAudioPlayer = (
  source: SoundSource,
  onProgress?: (progress: Progress) => void,
): AudioPlayer =>
  createPlayback(async (report) => {
    // The bundler turns a packaged sound into its address for the browser.
    const audio = new Audio(String(source));
    let ticks: ReturnType<typeof setInterval> | undefined;
    const tick = () => {
      if (audio.duration > 0) {
        report.progress({ position: audio.currentTime * 1000, duration: audio.duration * 1000 });
      }
    };
    // A phone's browser may load the sound only when it is played.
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
    // The event can come after the sound was started again.
    audio.onended = () => {
      if (audio.ended) report.ended();
    };
    audio.onerror = () => report.failed(audio.error?.message || `media error ${audio.error?.code}`);
    return {
      async play() {
        try {
          await audio.play();
        } catch (error) {
          // "AbortError" means that a pause came first. Other errors are refusals, for example before the
          // first touch of the page.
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
