import { withTimeout } from '@/lib/utils/wait';

/** How long a sign-out waits for unsent data, in milliseconds. */
export const FAREWELL_MS = 3_000;

/** Functions by which open pages store unfinished work before they are closed. */
const stores = new Set<() => Promise<unknown>>();
let storing: Promise<void> | null = null;

/**
 * Registers a page with unfinished work: `store` is called when another device signs in, before the app closes the
 * page. Returns the function that unregisters it.
 */
export function beforeKickOut(store: () => Promise<unknown>): () => void {
  stores.add(store);
  return () => void stores.delete(store);
}

/** Calls each `store` only once, even if the end of the session is reported repeatedly. Null when none is running. */
export function storeOpenWork(): Promise<void> | null {
  if (stores.size > 0) {
    const asked = [...stores].map((store) => store());
    stores.clear();
    storing = withTimeout(FAREWELL_MS, Promise.all(asked)).then(() => void (storing = null));
  }
  return storing;
}
