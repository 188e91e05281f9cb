import { kvStore } from './kv-store';

/** A page has no encrypted store. These values are kept among its other local keys. */
export const secureStore = {
  get: (key: string): string | null => kvStore.get(`secure::${key}`),
  set: (key: string, value: string): void => kvStore.set(`secure::${key}`, value),
  remove: async (key: string): Promise<void> => kvStore.remove(`secure::${key}`),
};
