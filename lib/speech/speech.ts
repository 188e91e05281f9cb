import { createStore } from '@/lib/utils/store';

interface Speaker {
  /** Silences it at once. */
  stop(): void;
}

/** What is reading aloud now, or null. Whoever begins to speak puts itself here, and takes itself away at the end. */
export const speaker = createStore<Speaker | null>(null);

export const isSpeaking = async (): Promise<boolean> => speaker.get() !== null;

/** Ends all speech of the app. */
export function stop(): void {
  const current = speaker.get();
  speaker.set(null);
  current?.stop();
}
