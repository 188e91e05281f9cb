import { onForeground } from './app-state';

const held = new Set<string>();
let lock: Promise<WakeLockSentinel | null> = Promise.resolve(null);

/** Resolves to null where the browser has no wake lock or refuses it, for example when the battery is low. */
async function takeLock(): Promise<WakeLockSentinel | null> {
  try {
    return await navigator.wakeLock.request('screen');
  } catch {
    return null;
  }
}

export function keepAwake(tag: string): void {
  if (held.size === 0) lock = takeLock();
  held.add(tag);
}

export function allowSleep(tag: string): void {
  if (!held.delete(tag) || held.size > 0) return;
  lock.then((sentinel) => sentinel?.release()).catch(() => {});
}

// A page that is hidden loses its lock.
onForeground(() => {
  if (held.size > 0) lock = takeLock();
});
