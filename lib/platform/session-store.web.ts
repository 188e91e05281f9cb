import { kvStore } from './kv-store';

/** A browser keeps the session where it keeps the page's other local keys. */
export const sessionStore = { getItem: kvStore.get, setItem: kvStore.set, removeItem: kvStore.remove };
