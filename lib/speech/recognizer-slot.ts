const IDLE_MS = 60_000;

interface EngineState {
  initStarted: boolean;
  initDone: boolean;
  initOk: boolean;
  loadedModelKey: string | null;
}

/** Holds an on-device recogniser, which is released some time after a conversation. */
export function createRecognizerSlot<Status extends EngineState>(initial: Status) {
  let status = initial;
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function unload(): Promise<void> {
    clearTimeout(timer);
    status = { ...status, initStarted: false, initDone: false, initOk: false, loadedModelKey: null };
  }

  return {
    getStatus: (): Status => ({ ...status }),
    unload,
    /** Replaces an earlier call whose delay is still running. */
    scheduleUnload(delayMs: number = IDLE_MS): void {
      clearTimeout(timer);
      timer = setTimeout(unload, delayMs);
    },
  };
}
