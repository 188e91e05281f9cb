import { keepPending, readPending } from '@/lib/auth/pending';
import type { AuthState } from '@/lib/auth/types';
import { createStore } from '@/lib/utils/store';

export const authStore = createStore<AuthState>({
  session: null,
  user: null,
  profile: null,
  loading: true,
  error: null,
  profileLoadFailed: false,
  showWelcomeBack: false,
  ...readPending(),
});

/** A patch without changes notifies no listener, because the whole app renders from this state. */
export function patchAuth(patch: Partial<AuthState>): void {
  authStore.set((current) => {
    const next = { ...current, ...patch };
    const keys = Object.keys(patch) as (keyof AuthState)[];
    if (keys.every((key) => Object.is(current[key], next[key]))) return current;
    keepPending(current, next);
    return next;
  });
}

let starting = true;
const waits = new Set<symbol>();
const showLoading = () => patchAuth({ loading: starting || waits.size > 0 });

/** Called when the app has read the stored session, or found that there is none. */
export function endStartup(): void {
  starting = false;
  showLoading();
}

/** Keeps `loading` true while `work` runs. */
export async function whileLoading<T>(work: () => Promise<T>): Promise<T> {
  const wait = Symbol();
  waits.add(wait);
  showLoading();
  try {
    return await work();
  } finally {
    waits.delete(wait);
    showLoading();
  }
}

/** Called when the user leaves a flow: work that still runs no longer keeps `loading` true. */
export function endWaits(): void {
  waits.clear();
  showLoading();
}
