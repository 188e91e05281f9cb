import { kvStore } from './kv-store';
import { withMemory } from './session-memory';

/** In the browser the session is stored among the page's other local keys. */
export const sessionStore = withMemory({
  getItem: kvStore.get,
  setItem: kvStore.set,
  removeItem: kvStore.remove,
});
