import { withTimeout } from '@/lib/utils/wait';

/** How long a sign-out waits for what is still to be sent. */
export const FAREWELL_MS = 3_000;

/** What open pages do before they are closed. */
const stores = new Set<() => Promise<unknown>>();

/** For a page with something begun: `store` is called when another device signs in, before the app closes the page. */
export function beforeKickOut(store: () => Promise<unknown>): () => void {
  stores.add(store);
  return () => void stores.delete(store);
}

export const hasOpenWork = (): boolean => stores.size > 0;

/** Asks each page once: the app may hear several times that the session ends, and waits only the first time. */
export async function storeOpenWork(): Promise<void> {
  const asked = [...stores];
  stores.clear();
  await withTimeout(FAREWELL_MS, Promise.all(asked.map((store) => store())));
}
