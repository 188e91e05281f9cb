const held = new Set<string>();

/** One call after the other: a release must not overtake the request before it. */
let last: Promise<unknown> = Promise.resolve();

const call = (step: (system: typeof import('expo-keep-awake')) => Promise<void>) => {
  // Without its window the system takes neither call; the screen sleeps then anyway.
  last = last.then(async () => step(await import('expo-keep-awake'))).catch(() => {});
};

/** Keeps the screen on until every tag that asked for it is given back. */
export function keepAwake(tag: string): void {
  held.add(tag);
  call((system) => system.activateKeepAwakeAsync(tag));
}

export function allowSleep(tag: string): void {
  if (held.delete(tag)) call((system) => system.deactivateKeepAwake(tag));
}
