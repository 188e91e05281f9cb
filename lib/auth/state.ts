import type { AppLocale } from '@/constants/i18n';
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
  pendingVerification: null,
  pendingPhoneVerification: null,
  pendingPasswordReset: null,
  passwordResetVerified: false,
  pendingPhonePasswordReset: null,
  phonePasswordResetVerified: false,
});

/** Nobody hears of a patch that changes nothing: the whole app hangs on this value. */
export function patchAuth(patch: Partial<AuthState>): void {
  authStore.set((current) => {
    const next = { ...current, ...patch };
    const keys = Object.keys(patch) as (keyof AuthState)[];
    return keys.every((key) => Object.is(current[key], next[key])) ? current : next;
  });
}

/** For messages to the signed-in user: English where the profile says so, else Chinese. */
export const profileLocale = (): AppLocale => (authStore.get().profile?.language === 'en' ? 'en' : 'zh');

let starting = true;
const waits = new Set<symbol>();
const showLoading = () => patchAuth({ loading: starting || waits.size > 0 });

/** The stored session is known now, or known to be none. */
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

/** The user has turned away from what still runs. */
export function endWaits(): void {
  waits.clear();
  showLoading();
}
