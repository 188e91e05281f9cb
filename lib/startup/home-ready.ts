/** Lets things that the home screen must show wait until it is there. */
const SETTLED_MS = 600;
/** After it has just come up, the screen needs longer to stand still. */
const MOUNTED_MS = 1_200;

let ready = false;
/** Only the newest waits. */
let waiting: (() => void) | null = null;

function run(callback: () => void, delay: number): void {
  setTimeout(() => {
    try {
      callback();
    } catch {
      // Whoever asked has no one left to tell.
    }
  }, delay);
}

/** The home screen tells when it comes and goes. */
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
