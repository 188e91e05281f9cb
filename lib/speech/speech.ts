import { createStore } from '@/lib/utils/store';

interface Speaker {
  /** Silences it at once. */
  stop(): void;
}

/** The current speaker, or null. Whoever starts to speak sets itself here and removes itself at the end. */
export const speaker = createStore<Speaker | null>(null);

export const isSpeaking = async (): Promise<boolean> => speaker.get() !== null;

/** Ends all speech of the app. */
export function stop(): void {
  const current = speaker.get();
  speaker.set(null);
  current?.stop();
}
