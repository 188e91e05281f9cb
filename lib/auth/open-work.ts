import { withTimeout } from '@/lib/utils/wait';

/** How long a sign-out waits for what is still to be sent. */
export const FAREWELL_MS = 3_000;

/** What open pages do before they are closed. */
const stores = new Set<() => Promise<unknown>>();
let storing: Promise<void> | null = null;

/** For a page with something begun: `store` is called when another device signs in, before the app closes the page. */
export function beforeKickOut(store: () => Promise<unknown>): () => void {
  stores.add(store);
  return () => void stores.delete(store);
}

/** Asks each page once, however often the app hears that the session ends. Null when there is nothing to wait for. */
export function storeOpenWork(): Promise<void> | null {
  if (stores.size > 0) {
    const asked = [...stores].map((store) => store());
    stores.clear();
    storing = withTimeout(FAREWELL_MS, Promise.all(asked)).then(() => void (storing = null));
  }
  return storing;
}
