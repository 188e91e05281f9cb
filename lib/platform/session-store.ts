import { createMMKV, deleteMMKV } from 'react-native-mmkv';

import { uuid } from './random';
import { secureStore } from './secure-store';
import { type SessionStore, withMemory } from './session-memory';

const STORE_ID = 'session';
const KEY_NAME = 'session_store_key';

/** The key is lost when a backup is restored on another phone. What it encrypted is then lost, too. */
function readKey(): string | null {
  try {
    return secureStore.get(KEY_NAME);
  } catch {
    return null;
  }
}

function makeKey(): string {
  const key = uuid().replace(/-/g, ''); // 32 bytes, what AES-256 takes
  secureStore.set(KEY_NAME, key);
  deleteMMKV(STORE_ID);
  return key;
}

function openStore(): SessionStore | null {
  try {
    const store = createMMKV({
      id: STORE_ID,
      encryptionKey: readKey() ?? makeKey(),
      encryptionType: 'AES-256',
    });
    return {
      getItem: (key) => store.getString(key) ?? null,
      setItem: (key, value) => store.set(key, value),
      removeItem: (key) => void store.remove(key),
    };
  } catch {
    // Without the system's key store the session stays in memory, rather than unencrypted on the disk.
    return null;
  }
}

/**
 * Stores the signed-in session, encrypted. The session is too long for the system's key store, which
 * therefore has only the key.
 */
export const sessionStore = withMemory(openStore());
