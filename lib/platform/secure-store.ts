import * as SecureStore from 'expo-secure-store';

/**
 * Small secrets (keys, tokens), encrypted by the system's key store. Synchronous, values up to 2 kB.
 * Keys hold letters, digits, ".", "-" and "_" only.
 */
export const secureStore = {
  get: (key: string): string | null => SecureStore.getItem(key),
  set: (key: string, value: string): void => SecureStore.setItem(key, value),
  remove: (key: string): Promise<void> => SecureStore.deleteItemAsync(key),
};
