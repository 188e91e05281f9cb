import { useSyncExternalStore } from 'react';

export interface Store<T> {
  get(): T;
  /** Takes the new value, or a function of the old one. Listeners are called only when the value changes. */
  set(next: T | ((current: T) => T)): void;
  subscribe(listener: (value: T) => void): () => void;
}

/** A store for callers that may only read it. */
export type ReadableStore<T> = Pick<Store<T>, 'get' | 'subscribe'>;

/** A piece of state for the whole process, with its listeners. */
export function createStore<T>(initial: T): Store<T> {
  let value = initial;
  const listeners = new Set<(value: T) => void>();
  return {
    get: () => value,
    set(next) {
      const resolved = typeof next === 'function' ? (next as (current: T) => T)(value) : next;
      if (Object.is(resolved, value)) return;
      value = resolved;
      for (const listener of [...listeners]) listener(value);
    },
    subscribe(listener) {
      // Each call adds a new function, so that subscribing the same listener twice makes two subscriptions.
      const own = (v: T) => listener(v);
      listeners.add(own);
      return () => void listeners.delete(own);
    },
  };
}

/** Renders the calling view again whenever the store changes. */
export function useStore<T>(store: ReadableStore<T>): T {
  return useSyncExternalStore(store.subscribe, store.get, store.get);
}
