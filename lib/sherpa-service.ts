import { createRecognizerSlot } from '@/lib/speech/recognizer-slot';

/** The slot for an on-device recogniser of Chinese. The app has none yet, so the status keeps its initial values. */
const slot = createRecognizerSlot({
  initStarted: false,
  initDone: false,
  initOk: false,
  initError: null as string | null,
  loadedModelKey: null as string | null,
  lastResult: null as string | null,
  lastMs: null as number | null,
  recognizeCount: 0,
  everInitOk: false,
});

export type SherpaStatus = ReturnType<typeof slot.getStatus>;

export const getSherpaStatus = slot.getStatus;
export const scheduleUnloadSherpa = slot.scheduleUnload;
export const unloadSherpa = slot.unload;
