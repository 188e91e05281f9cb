/** Delay of an action on a home screen that was already mounted. The screen is at rest by then. */
const SETTLED_MS = 600;
/** Delay of an action on a home screen that has just been mounted, which takes longer to come to rest. */
const MOUNTED_MS = 1_200;

let ready = false;
/** The action that waits for the home screen. A newer action replaces it. */
let waiting: (() => void) | null = null;

function run(callback: () => void, delay: number): void {
  setTimeout(() => {
    try {
      callback();
    } catch {
      // The caller has long returned, so there is nobody to report the error to.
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
