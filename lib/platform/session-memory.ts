export interface SessionStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/**
 * What the store does not take lasts until the app closes: a full disk must not keep people from signing
 * in, nor lose a renewed session, whose old tokens the server no longer accepts.
 */
export function withMemory(store: SessionStore | null): SessionStore {
  const memory = new Map<string, string>();
  return {
    getItem: (key) => memory.get(key) ?? store?.getItem(key) ?? null,
    setItem(key, value) {
      memory.set(key, value);
      if (!store) return;
      try {
        store.setItem(key, value);
        memory.delete(key);
      } catch {
        // It stays in memory.
      }
    },
    removeItem(key) {
      memory.delete(key);
      store?.removeItem(key);
    },
  };
}
