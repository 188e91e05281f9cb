import { wait } from '@/lib/utils/wait';

import { createReader } from './reader';
import type { SystemTts } from './system-tts';

/** Looked up at each use, because tests set their own: Chromium without a screen has no voices. */
const synthesis = (): SpeechSynthesis | undefined =>
  typeof window === 'undefined' ? undefined : window.speechSynthesis;

let loaded = false;

/** The browser loads its voices after the first call, and does not report that it has none. */
async function listVoices(): Promise<SpeechSynthesisVoice[]> {
  for (let tries = 0; !loaded && tries < 10 && !synthesis()?.getVoices().length; tries++) await wait(100);
  loaded = true;
  return synthesis()?.getVoices() ?? [];
}

export const systemTts: SystemTts = createReader({
  async getVoices() {
    if (!synthesis()) return { success: false, error: 'This browser does not speak.' };
    const voices = await listVoices();
    return {
      success: true,
      data: voices.map(({ voiceURI, lang }) => ({ identifier: voiceURI, language: lang })),
    };
  },

  async read(piece, { language = '', voice, rate }, report) {
    const utterance = new SpeechSynthesisUtterance(piece);
    utterance.lang = language;
    utterance.rate = rate;
    utterance.voice =
      synthesis()
        ?.getVoices()
        .find(({ voiceURI }) => voiceURI === voice) ?? null;
    utterance.onstart = report.started;
    utterance.onend = report.ended;
    utterance.onerror = ({ error }) =>
      error === 'interrupted' || error === 'canceled' ? report.stopped() : report.failed(error);
    synthesis()?.speak(utterance);
  },

  async cancel() {
    synthesis()?.cancel();
  },
});
