import { kvStore } from './kv-store';

/** A browser has no store that hides from its own page: these values lie with the other local keys. */
export const secureStore = {
  get: (key: string): string | null => kvStore.get(`secure::${key}`),
  set: (key: string, value: string): void => kvStore.set(`secure::${key}`, value),
  remove: async (key: string): Promise<void> => kvStore.remove(`secure::${key}`),
};
