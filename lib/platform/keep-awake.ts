import { createQueue } from '@/lib/utils/queue';

const held = new Set<string>();

/** Each call waits for the one before, so that a release cannot overtake its request. */
const inTurn = createQueue();

const call = (step: (system: typeof import('expo-keep-awake')) => Promise<void>) => {
  // Both calls fail while the app has no window, and the screen may sleep then anyway.
  inTurn(async () => step(await import('expo-keep-awake'))).catch(() => {});
};

/** Keeps the screen on until `allowSleep` has been called with each tag. */
export function keepAwake(tag: string): void {
  held.add(tag);
  call((system) => system.activateKeepAwakeAsync(tag));
}

export function allowSleep(tag: string): void {
  if (held.delete(tag)) call((system) => system.deactivateKeepAwake(tag));
}
