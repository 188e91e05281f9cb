import { createRecognizerSlot } from '@/lib/speech/recognizer-slot';

/** The slot for an on-device recogniser of English. The app has none yet, so the status keeps its initial values. */
const slot = createRecognizerSlot({
  initStarted: false,
  initDone: false,
  initOk: false,
  initError: null as string | null,
  loadedModelKey: null as string | null,
  lastResult: null as string | null,
  lastTranscribeMs: null as number | null,
  transcribeCount: 0,
  everInitOk: false,
});

export type WhisperStatus = ReturnType<typeof slot.getStatus>;

export const getWhisperStatus = slot.getStatus;
export const scheduleUnloadWhisper = slot.scheduleUnload;
export const unloadWhisper = slot.unload;

/** Whether English is recognised on the device when the user has not chosen. */
export const defaultUseWhisper = (): boolean => false;
