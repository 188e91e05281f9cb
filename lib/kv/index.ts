import { isOfUser, type LocalKey } from '@/lib/kv/keys';
import { kvStore } from '@/lib/platform/kv-store';
import { parseJson } from '@/lib/utils/json';

/**
 * The app's local keys. Nothing here throws: a broken store reads as empty, and a write returns whether it succeeded.
 */
export const kv = {
  get(key: LocalKey): string | null {
    try {
      return kvStore.get(key);
    } catch {
      return null;
    }
  },

  set(key: LocalKey, value: string): boolean {
    try {
      kvStore.set(key, value);
      return true;
    } catch {
      return false;
    }
  },

  remove(key: LocalKey): boolean {
    try {
      kvStore.remove(key);
      return true;
    } catch {
      return false;
    }
  },

  /** In the browser the list may also contain keys that are not the app's. Callers pick the ones they know. */
  keys(): LocalKey[] {
    try {
      return kvStore.keys() as LocalKey[];
    } catch {
      return [];
    }
  },

  /** Removes all keys that belong to the signed-in user. */
  removeUserKeys(): void {
    // The keys are listed first, because removing one shifts the positions of the others.
    for (const key of kv.keys().filter(isOfUser)) kv.remove(key);
  },

  /** The parsed value, or null when the key is absent or holds no JSON. The caller checks its shape. */
  getJson(key: LocalKey): unknown {
    const text = kv.get(key);
    return text === null ? null : (parseJson(text) ?? null);
  },

  setJson(key: LocalKey, value: unknown): boolean {
    return kv.set(key, JSON.stringify(value));
  },
};
