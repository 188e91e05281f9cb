import { createStore } from '@/lib/utils/store';

/** Small and by itself: every start of the app loads it, but not the players. */
interface Speaker {
  /** Silences it at once. */
  stop(): void;
}

/** What reads aloud now, or null. `startSpeech` sets it. */
export const speaker = createStore<Speaker | null>(null);

export const isSpeaking = async (): Promise<boolean> => speaker.get() !== null;

/** Ends all speech of the app. */
export function stop(): void {
  const current = speaker.get();
  speaker.set(null);
  current?.stop();
}
