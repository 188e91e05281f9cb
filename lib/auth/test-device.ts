import { vi } from 'vitest';

import { startTestBackend } from '@/backend/testing';

/** For the tests of this folder: a backend of their own, and phones that know nothing of each other. */
export async function startWorld() {
  const backend = await startTestBackend();
  vi.stubEnv('EXPO_PUBLIC_SUPABASE_URL', backend.url);
  vi.stubEnv('EXPO_PUBLIC_SUPABASE_ANON_KEY', backend.anonKey);
  const { faults, db } = backend.backend;
  const closing: (() => void)[] = [];
  let people = 0;

  return {
    ...backend,
    sql: (text: string, params?: unknown[]) => db.admin((sql) => sql(text, params)),
    /** The next matching calls meet this instead of an answer. */
    fail: (path: string, fault: Partial<(typeof faults)[number]>) =>
      void faults.push({ path, times: 1, ...fault }),
    heal: () => void faults.splice(0),

    /** A confirmed account that can sign in with the password "secret1". */
    async person(profile: Record<string, unknown> = {}) {
      const email = `person${++people}@example.com`;
      const answer = await fetch(`${backend.url}/__dev/users`, {
        method: 'POST',
        headers: { 'x-zuruvuz-dev': '1' },
        body: JSON.stringify({ email, password: 'secret1', profile }),
      });
      const { user } = await answer.json();
      return { id: String(user.id), email };
    },

    /** The app's account modules after a start; `stored` is what an earlier run has left on the phone. */
    async phone(stored: Record<string, string> = {}) {
      vi.resetModules();
      const { kvStore } = await import('@/lib/platform/kv-store');
      for (const [key, value] of Object.entries(stored)) kvStore.set(key, value);
      const session = await import('./session');
      const { authStore } = await import('./state');
      const { supabase } = await import('@/lib/supabase');
      const { notifications } = await import('@/lib/platform/notifications');
      const phone = {
        ...session,
        ...(await import('./sign-in')),
        ...(await import('./identities')),
        ...(await import('./profile-update')),
        ...(await import('./google')),
        supabase,
        state: authStore.get,
        kv: kvStore,
        notices: notifications.listPresented,
        stored: () => Object.fromEntries(kvStore.keys().map((key) => [key, kvStore.get(key) ?? ''])),
        stop: session.startSession(),
        settled: () => vi.waitFor(() => expectTrue(!authStore.get().loading)),
        async enter(email: string) {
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
      for (const close of closing) close();
      vi.unstubAllEnvs();
      await backend.close();
    },
  };
}

function expectTrue(held: boolean): void {
  if (!held) throw new Error('not yet');
}

export type World = Awaited<ReturnType<typeof startWorld>>;
