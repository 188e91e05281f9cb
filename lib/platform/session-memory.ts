export interface SessionStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

/**
 * Keeps a value in memory when the store fails to write it. A full disk must not prevent a sign-in, nor lose
 * a renewed session, whose old tokens the server no longer accepts.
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
        // The value stays in memory.
      }
    },
    removeItem(key) {
      memory.delete(key);
      store?.removeItem(key);
    },
  };
}
