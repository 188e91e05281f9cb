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

/** A patch that changes nothing notifies nobody: the whole app renders from this value. */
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

/** Ends the start: the stored session is known, or known not to exist. */
export function endStartup(): void {
  starting = false;
  showLoading();
}

/** `loading` is true for as long as any of these runs. */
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

/** Drops what is still running, since the user has left the flow. */
export function endWaits(): void {
  waits.clear();
  showLoading();
}
