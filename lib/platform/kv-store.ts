import { createMMKV } from 'react-native-mmkv';

const store = createMMKV();

/** The phone's synchronous key-value store. Call it through `lib/kv`, which guards every access. */
export const kvStore = {
  get: (key: string): string | null => store.getString(key) ?? null,
  set: (key: string, value: string): void => store.set(key, value),
  remove: (key: string): void => void store.remove(key),
  keys: (): string[] => store.getAllKeys(),
};
