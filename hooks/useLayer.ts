import { useId, useLayoutEffect, useSyncExternalStore } from 'react';

import { createStore } from '@/lib/utils/store';

/**
 * What lies over the screens, lowest first; sheets and dialogs share a level. Within a level the newest layer
 * is on top. A layer that would open above a higher level waits until that one has closed.
 */
const LEVELS = ['sheet', 'welcome', 'toast', 'maintenance', 'update', 'speech'] as const;
export type Level = (typeof LEVELS)[number];

export const isAbove = (one: Level, other: Level): boolean => LEVELS.indexOf(one) > LEVELS.indexOf(other);

/** The open layers, the topmost last. */
const layers = createStore<readonly { id: string; level: Level }[]>([]);

function useLayers<T extends string | boolean | null>(read: () => T): T {
  return useSyncExternalStore(layers.subscribe, read, read);
}

function placeOf(id: string, level: Level): 'top' | 'open' | 'closed' | 'blocked' {
  const all = layers.get();
  if (all.at(-1)?.id === id) return 'top';
  if (all.some((layer) => layer.id === id)) return 'open';
  return all.some((layer) => isAbove(layer.level, level)) ? 'blocked' : 'closed';
}

/** Opens a layer for as long as it is wanted, or as soon as nothing of a higher level is open. */
export function useLayer(wanted: boolean, level: Level): { open: boolean; onTop: boolean } {
  const id = useId();
  const place = useLayers(() => placeOf(id, level));
  const opens = wanted && place !== 'blocked';

  useLayoutEffect(() => {
    if (!opens) return;
    layers.set((all) => (placeOf(id, level) === 'blocked' ? all : [...all, { id, level }]));
    return () => layers.set((all) => all.filter((layer) => layer.id !== id));
  }, [opens, id, level]);

  return { open: wanted && (place === 'top' || place === 'open'), onTop: wanted && place === 'top' };
}

/** The level of the topmost layer, null while the screens are free. */
export const useTopLevel = (): Level | null => useLayers(() => layers.get().at(-1)?.level ?? null);

/** True while a page covers the whole app: a greeting, maintenance or a forced update. */
export const useScreensCovered = (): boolean =>
  useLayers(() => layers.get().some(({ level }) => level !== 'sheet'));
