/*
 * Sets up a backend in memory and any number of simulated phones for account tests. Each phone is
 * a fresh load of the app's modules, so phones meet only through the backend. `person` creates the
 * account, `phone` loads and starts the app, `enter` signs in, and `end` stops everything.
 */
import { vi } from 'vitest';

import { createTestAccount } from './control/accounts';
import { startTestBackend } from './testing';

/** A backend for tests of the account, and phones that share nothing. */
export async function startWorld() {
  // This must come before any phone loads the app's modules, because it sets the backend address
  // that they use.
  const backend = await startTestBackend();
  const closing: (() => void)[] = [];
  let people = 0;

  return {
    ...backend,
    /** Lets the next matching calls fail or wait. */
    fail: (path: string, fault: Parameters<typeof backend.fault>[0]) => backend.fault({ path, ...fault }),
    heal: backend.clearFaults,

    /** A confirmed account that can sign in with the password "secret1". */
    async person(profile: Record<string, unknown> = {}) {
      const email = `person${++people}@example.com`;
      const { user } = await createTestAccount(backend.backend, { email, password: 'secret1', profile });
      return { id: user.id, email };
    },

    /** Starts the app's account modules. `stored` holds the local keys that an earlier run has left. */
    async phone(stored: Record<string, string> = {}) {
      // Without the reset, the imports below would return the previous phone's modules, along with
      // its session and stores.
      vi.resetModules();
      const { kvStore } = await import('@/lib/platform/kv-store');
      // The keys must be in place before `startSession` runs further down, as they would be after
      // a restart.
      for (const [key, value] of Object.entries(stored)) kvStore.set(key, value);
      const session = await import('@/lib/auth/session');
      const { authStore } = await import('@/lib/auth/state');
      const { supabase } = await import('@/lib/supabase');
      const { notifications } = await import('@/lib/platform/notifications');
      const phone = {
        ...session,
        ...(await import('@/lib/auth/sign-in')),
        ...(await import('@/lib/auth/account-exists')),
        ...(await import('@/lib/auth/identities')),
        ...(await import('@/lib/auth/profile-update')),
        ...(await import('@/lib/auth/google')),
        supabase,
        state: authStore.get,
        kv: kvStore,
        notices: notifications.listPresented,
        // A snapshot that can be passed to `phone` again to imitate a restart.
        stored: () => Object.fromEntries(kvStore.keys().map((key) => [key, kvStore.get(key) ?? ''])),
        stop: session.startSession(),
        settled: () => vi.waitFor(() => expectTrue(!authStore.get().loading)),
        async enter(email: string) {
          // Signing in waits until the start has finished loading, then waits up to five seconds
          // for the profile.
          await phone.settled();
          await phone.signIn(email, 'secret1');
          await vi.waitFor(() => expectTrue(authStore.get().profile !== null), 5_000);
        },
      };
      closing.push(() => {
        phone.stop();
        void supabase.auth.stopAutoRefresh();
      });
      return phone;
    },

    async end() {
      // Phones stop before the backend closes, so none is left calling a closed server.
      for (const close of closing) close();
      await backend.close();
    },
  };
}

/**
 * `vi.waitFor` tries again as long as its callback throws, so a false condition has to become an
 * error.
 */
function expectTrue(held: boolean): void {
  if (!held) throw new Error('not yet');
}

export type World = Awaited<ReturnType<typeof startWorld>>;
