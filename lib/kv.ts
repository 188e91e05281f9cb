import { kvStore } from '@/lib/platform/kv-store';
import { parseJson } from '@/lib/utils/json';

/**
 * The app's local keys. Nothing here throws: a full or broken store reads as empty,
 * and a write tells by its result whether it took.
 */
export const kv = {
  get(key: string): string | null {
    try {
      return kvStore.get(key);
    } catch {
      return null;
    }
  },

  set(key: string, value: string): boolean {
    try {
      kvStore.set(key, value);
      return true;
    } catch {
      return false;
    }
  },

  remove(key: string): boolean {
    try {
      kvStore.remove(key);
      return true;
    } catch {
      return false;
    }
  },

  keys(): string[] {
    try {
      return kvStore.keys();
    } catch {
      return [];
    }
  },

  /** The parsed value, or null when the key is absent or holds no JSON. The caller checks its shape. */
  getJson(key: string): unknown {
    const text = kv.get(key);
    return text === null ? null : (parseJson(text) ?? null);
  },

  setJson(key: string, value: unknown): boolean {
    return kv.set(key, JSON.stringify(value));
  },
};
