/*
 * Runs speech recognition in the browser and hands it to the session rules of
 * `createSpeechRecognizer`. `prepare` opens the microphone and builds a recogniser around it;
 * `start` then turns the browser's callbacks into reports, and `close` ends recognition, measuring
 * and the microphone stream together. That stream serves the volume alone, so without `volume` it
 * is closed before recognition starts.
 */
import { clamp } from '@/lib/utils/clamp';

import type { SpeechOptions } from './speech-recognizer';
import { createSpeechRecognizer, type Recognizer } from './speech-session';

/** The part of the browser's recogniser that is used here. */
interface BrowserRecognition {
  lang: string;
  continuous: boolean;
  interimResults: boolean;
  onstart: (() => void) | null;
  onspeechstart: (() => void) | null;
  onspeechend: (() => void) | null;
  onresult: ((event: Pick<SpeechRecognitionEvent, 'results'>) => void) | null;
  onerror: ((event: { error: string; message?: string }) => void) | null;
  onend: (() => void) | null;
  start(): void;
  stop(): void;
  abort(): void;
}

declare global {
  interface Window {
    webkitSpeechRecognition?: new () => BrowserRecognition;
  }
}

/** Converts samples to a volume in steps of four decibels: about -2 in a quiet room, 6 to 10 for a voice close by. */
export function volumeLevel(samples: Float32Array): number {
  const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length;
  // Samples of a constant 0.1 have a power of 0.01, which is -20 decibels, so the level is 13 - 5
  // = 8. Pure silence gives a logarithm of -Infinity, which the lower bound turns into -2.
  return clamp(13 + (10 * Math.log10(power)) / 4, -2, 10);
}

/** The browser's recogniser reports no volume, so it is measured at the microphone. */
function measureVolume(microphone: MediaStream, onLevel: (level: number) => void): () => void {
  const context = new AudioContext();
  const analyser = context.createAnalyser();
  analyser.fftSize = 4096;
  // The analyser is not connected to an output, so the user does not hear their own voice.
  context.createMediaStreamSource(microphone).connect(analyser);
  const samples = new Float32Array(analyser.fftSize);
  const timer = setInterval(() => {
    analyser.getFloatTimeDomainData(samples);
    onLevel(volumeLevel(samples));
  }, 100);
  // Leaves the microphone's tracks open; `close` stops them itself.
  return () => {
    clearInterval(timer);
    void context.close();
  };
}

function createRecognizer(
  recognition: BrowserRecognition,
  microphone: MediaStream,
  options: SpeechOptions,
): Recognizer {
  let stopMeasuring = () => {};
  const closeMicrophone = () => microphone.getTracks().forEach((track) => track.stop());

  return {
    start(report) {
      recognition.lang = options.language;
      recognition.continuous = options.continuous ?? false;
      recognition.interimResults = options.interimResults ?? false;
      recognition.onstart = () => report({ kind: 'start' });
      recognition.onspeechstart = () => report({ kind: 'speaking', speaking: true });
      recognition.onspeechend = () => report({ kind: 'speaking', speaking: false });
      // The browser fires `onend` after an error, too. The session takes the first end it gets, so
      // this code decides the reason.
      recognition.onerror = ({ error, message }) => report({ kind: 'end', error, message });
      recognition.onend = () => report({ kind: 'end' });

      // Each event repeats all results so far, and may split text that is not final yet into several results.
      let finals = 0;
      // With a final "a" and then "b" and "c" still open, this reports "a" as final, moves
      // `finals` to 1 and reports "bc" as interim. The next event starts at index 1, so "a" is not
      // told twice.
      recognition.onresult = ({ results }) => {
        let interim = '';
        for (let index = finals; index < results.length; index++) {
          const text = results[index][0].transcript;
          if (results[index].isFinal) {
            finals = index + 1;
            report({ kind: 'result', text, isFinal: true });
          } else {
            interim += text;
          }
        }
        if (interim) report({ kind: 'result', text: interim, isFinal: false });
      };

      if (options.volume) {
        stopMeasuring = measureVolume(microphone, (level) => report({ kind: 'volume', level }));
      } else {
        closeMicrophone();
      }
      recognition.start();
    },
    stop: () => recognition.stop(),
    close() {
      // The session is already over when it calls `close`, so the `onend` that follows an abort is
      // dropped there.
      recognition.abort();
      stopMeasuring();
      closeMicrophone();
    },
  };
}

const isAvailable = () => Boolean(window.webkitSpeechRecognition && navigator.mediaDevices);

export const speechRecognizer = createSpeechRecognizer({
  isAvailable: async () => isAvailable(),

  async prepare(options) {
    const Recognition = window.webkitSpeechRecognition;
    if (!Recognition || !isAvailable()) return { success: false, error: 'service-not-allowed' };
    try {
      // Created before the microphone opens, so that a constructor that throws leaves no open
      // stream behind.
      const recognition = new Recognition();
      // Asks for the microphone first, because the recogniser reports a refused microphone like a missing service.
      const microphone = await navigator.mediaDevices.getUserMedia({ audio: true });
      return { success: true, data: createRecognizer(recognition, microphone, options) };
    } catch (error) {
      // A refused microphone rejects with the name "NotAllowedError" and a missing one with
      // "NotFoundError". The session maps these names to "denied" and "unavailable".
      return { success: false, error: error instanceof Error ? error.name : 'failed' };
    }
  },
});
