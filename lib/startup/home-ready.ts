/** Delays actions on the home screen until it is mounted and at rest. */
const SETTLED_MS = 600;
/** A freshly mounted screen needs longer to come to rest. */
const MOUNTED_MS = 1_200;

let ready = false;
/** Only the newest action waits. */
let waiting: (() => void) | null = null;

function run(callback: () => void, delay: number): void {
  setTimeout(() => {
    try {
      callback();
    } catch {
      // The caller is gone, so its failure has nobody to report to.
    }
  }, delay);
}

/** Called by the home screen when it is mounted and unmounted. */
export function setHomeReady(now: boolean): void {
  ready = now;
  if (!ready || !waiting) return;
  run(waiting, MOUNTED_MS);
  waiting = null;
}

export function whenHomeReady(callback: () => void): void {
  if (ready) run(callback, SETTLED_MS);
  else waiting = callback;
}
