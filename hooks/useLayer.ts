import { createContext, use, useId, useLayoutEffect, useSyncExternalStore } from 'react';

import { createStore, useStore } from '@/lib/utils/store';

/**
 * The levels of everything that lies over the screens, lowest first.
 *
 * Sheets, dialogs and full-screen pages are layers (`Overlay`). Each is a window of the system, which no view
 * of the app can cover and which always opens on top. So
 * - a layer waits while one of a higher level is open, since it would open above that;
 * - toasts and the button that stops speech are shown by whichever layer is the topmost (`AboveAll`).
 */
const LEVELS = ['sheet', 'welcome', 'toast', 'maintenance', 'update', 'speech'] as const;
export type Level = (typeof LEVELS)[number];

export const isAbove = (one: Level, other: Level): boolean => LEVELS.indexOf(one) > LEVELS.indexOf(other);

interface Layer {
  id: string;
  level: Level;
}

/** The open layers, the topmost last. */
const layers = createStore<readonly Layer[]>([]);

/** Opens a layer while `wanted` is true. The layer waits until no layer of a higher level is open. */
export function useLayer(level: Level, wanted: boolean): { id: string; open: boolean; onTop: boolean } {
  const id = useId();
  const all = useStore(layers);
  const open = all.some((layer) => layer.id === id);
  const waits = !open && isCovered(level, all);

  useLayoutEffect(() => {
    if (!wanted || waits) return;
    // Checked again, because a higher layer may have opened in the same moment.
    layers.set((all) => (isCovered(level, all) ? all : [...all, { id, level }]));
    return () => layers.set((all) => all.filter((layer) => layer.id !== id));
  }, [wanted, waits, id, level]);

  return { id, open: wanted && open, onTop: wanted && all.at(-1)?.id === id };
}

const isCovered = (level: Level, all: readonly Layer[]) => all.some((layer) => isAbove(layer.level, level));

/** The id of the layer that holds a view; null on the screens. */
export const OwnLayer = createContext<string | null>(null);

/** Returns a function that checks whether no layer lies over the calling view. */
export function useIsUncovered(): () => boolean {
  const own = use(OwnLayer);
  return () => (layers.get().at(-1)?.id ?? null) === own;
}

/** True while no layer lies over the calling view. */
export function useUncovered(): boolean {
  const uncovered = useIsUncovered();
  return useSyncExternalStore(layers.subscribe, uncovered, uncovered);
}

/** True while no layer is open. */
export const useScreensOnTop = (): boolean => useStore(layers).length === 0;

/** True while a page covers the whole app: a greeting, maintenance or a forced update. */
export const useScreensCovered = (): boolean => useStore(layers).some(({ level }) => level !== 'sheet');
