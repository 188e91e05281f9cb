import { createMMKV, deleteMMKV } from 'react-native-mmkv';

import { randomUUID } from './random';
import { secureStore } from './secure-store';

const STORE_ID = 'session';
const KEY_NAME = 'session_store_key';

/** The key is lost when a backup comes to another phone; what it closed is then lost too. */
function readKey(): string | null {
  try {
    return secureStore.get(KEY_NAME);
  } catch {
    return null;
  }
}

function makeKey(): string {
  const key = randomUUID().replace(/-/g, ''); // 32 bytes, what AES-256 takes
  secureStore.set(KEY_NAME, key);
  deleteMMKV(STORE_ID);
  return key;
}

function openStore(): Pick<ReturnType<typeof createMMKV>, 'getString' | 'set' | 'remove'> {
  try {
    return createMMKV({ id: STORE_ID, encryptionKey: readKey() ?? makeKey(), encryptionType: 'AES-256' });
  } catch {
    // Without the system's key store the session lasts until the app closes, rather than lie open on the disk.
    const memory = new Map<string, string>();
    return {
      getString: (key) => memory.get(key),
      set: (key, value) => void memory.set(key, String(value)),
      remove: (key) => memory.delete(key),
    };
  }
}

const store = openStore();

/**
 * Holds the signed-in session, encrypted. It is too long for the system's key store, which keeps the
 * key of this store instead.
 */
export const sessionStore = {
  getItem: (key: string): string | null => store.getString(key) ?? null,
  setItem: (key: string, value: string): void => store.set(key, value),
  removeItem: (key: string): void => void store.remove(key),
};
