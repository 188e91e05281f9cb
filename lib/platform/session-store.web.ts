import { kvStore } from './kv-store';
import { withMemory } from './session-memory';

/** A browser keeps the session where it keeps the page's other local keys. */
export const sessionStore = withMemory({
  getItem: kvStore.get,
  setItem: kvStore.set,
  removeItem: kvStore.remove,
});
